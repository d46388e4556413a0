namespace Hexbanner.Engine;

/// <summary>Turns what happened to the fingers into one phase a frame for each of them, however fast it came.</summary>
internal sealed class TouchQueue
{
    private readonly List<Touch> waiting = [];
    private readonly HashSet<int> settled = [];

    public readonly List<Touch> current = [];

    public void Add(int finger, TouchPhase phase, Vector2 pixel) => waiting.Add(new Touch(finger, phase, pixel));

    /// <summary>Takes off the fingers that still touch. Taps that were complete before it are kept.</summary>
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

    /// <summary>False when the finger has begun or ended in this frame already, so that this has to wait.</summary>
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
