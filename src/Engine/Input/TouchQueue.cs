namespace Hexbanner.Engine;

/// <summary>Converts touch events into one phase per frame for each finger, however fast they occur.</summary>
internal sealed class TouchQueue
{
    private readonly List<Touch> waiting = [];
    private readonly HashSet<int> settled = [];

    public readonly List<Touch> current = [];

    public void Add(int finger, TouchPhase phase, Vector2 pixel) => waiting.Add(new Touch(finger, phase, pixel));

    /// <summary>Cancels the active touches. Taps that were completed before are kept.</summary>
    public void CancelAll()
    {
        foreach (var last in current.Concat(waiting).GroupBy(touch => touch.fingerId).Select(touches => touches.Last()).ToArray())
            if (!IsOver(last))
                waiting.Add(last with { phase = TouchPhase.Canceled });
    }

    public void NextFrame()
    {
        current.RemoveAll(static touch => IsOver(touch));
        for (var i = 0; i < current.Count; i++)
            current[i] = current[i] with { phase = TouchPhase.Stationary };
        if (waiting.Count == 0)
            return;
        settled.Clear();
        waiting.RemoveAll(Apply);
    }

    /// <summary>False when the touch has already begun or ended in this frame, so that the event must wait.</summary>
    private bool Apply(Touch change)
    {
        if (settled.Contains(change.fingerId))
            return false;
        var index = current.FindIndex(touch => touch.fingerId == change.fingerId);
        if (change.phase == TouchPhase.Began)
        {
            if (index >= 0)
                current[index] = change;
            else
                current.Add(change);
        }
        else if (index < 0 || (change.phase == TouchPhase.Moved && current[index].position == change.position))
        {
            return true;
        }
        else
        {
            current[index] = change;
        }
        if (change.phase != TouchPhase.Moved)
            settled.Add(change.fingerId);
        return true;
    }

    private static bool IsOver(Touch touch) => touch.phase is TouchPhase.Ended or TouchPhase.Canceled;

    public void Clear()
    {
        waiting.Clear();
        current.Clear();
    }
}
