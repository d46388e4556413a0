namespace Hexbanner;

// Operations that events share: starting map script routines, and changing the map.
public abstract partial class NodeEvent
{
    /// <summary>
    /// Starts a map script routine by its name, with this event as its argument. Returns null for an empty name. An unknown name
    /// is logged as an error, and the map goes on.
    /// </summary>
    protected Routine? StartScript(string? routine)
    {
        if (string.IsNullOrEmpty(routine))
            return null;
        var story = node.map.script;
        if (story != null && Messages.Find(story.GetType(), routine) is not null)
            return story.StartCoroutine(routine, this);
        Log.Error($"{node.name}: the story of the map has no {routine}.");
        return null;
    }

    /// <summary>
    /// Map script routines call this in the same frame in which they give the player something. It marks the event as done, so
    /// that closing the game during the reward popup neither loses nor repeats the reward.
    /// </summary>
    public virtual void Settle() { }

    /// <summary>
    /// Map script routines call this when the player declines. The event stays enabled, and the hero steps back.
    /// </summary>
    public void Cancel() => isCancelled = true;

    /// <summary>Whether <see cref="Cancel"/> was called since the map last started the event.</summary>
    public bool isCancelled { get; internal set; }

    /// <summary>
    /// Marks a notification, and returns false if it was marked before. A notification is processed again when the game is closed
    /// before its routine has ended, so anything that must happen only once has to check this first.
    /// </summary>
    protected static bool IsFirstTime(JValue notification, string mark = "handled")
    {
        if (notification.Bool(mark))
            return false;
        ((JObject)notification)[mark] = true;
        return true;
    }

    /// <summary>Sends the hero back and keeps the next event of the node from starting.</summary>
    protected void LeaveNode()
    {
        stopExecution = true;
        node.map.StepBack();
    }

    /// <summary>
    /// Disables the event, unless it stays enabled, and enables the next nodes and events. Null entries are ignored.
    /// </summary>
    protected void Finish(bool stayEnabled, Node?[] nodes, NodeEvent?[] events)
    {
        if (!stayEnabled)
            isEnabled = false;
        foreach (var next in nodes)
            if (next != null)
                next.isEnabled = true;
        foreach (var next in events)
            if (next != null)
                next.isEnabled = true;
    }
}
