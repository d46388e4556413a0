namespace Hexbanner;

// What the kinds of events do with the map and its story.
public abstract partial class NodeEvent
{
    /// <summary>
    /// Starts a routine of the map's story by its name, with this event as its argument. To be yielded; null for an empty
    /// name. An unknown one is an error in the log, but the map goes on.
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
    /// For routines of the story, in the very frame in which they give the player something: the event is done then. A game
    /// that is closed while the gift is still being shown neither loses nor repeats it.
    /// </summary>
    public virtual void Settle() { }

    /// <summary>For routines of the story: the player has refused. The event stays enabled, and the hero steps back.</summary>
    public void Cancel() => isCancelled = true;

    /// <summary>Whether <see cref="Cancel"/> was called since the map last fired the event.</summary>
    public bool isCancelled { get; internal set; }

    /// <summary>
    /// True once for each mark that a notification gets. It stays in the record until its routine has ended, and comes again
    /// when the game is closed before: what may happen only once asks this first.
    /// </summary>
    protected static bool IsFirstTime(JValue notification, string mark = "handled")
    {
        if (notification.Bool(mark))
            return false;
        ((JObject)notification)[mark] = true;
        return true;
    }

    /// <summary>The player has turned the event down: the hero goes back, and the node's next event doesn't begin.</summary>
    protected void LeaveNode()
    {
        stopExecution = true;
        node.map.StepBack();
    }

    /// <summary>Disables the event, unless it stays, and enables what follows it. Entries can be missing.</summary>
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
