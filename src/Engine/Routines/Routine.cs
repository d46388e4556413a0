using System.Collections;

namespace Hexbanner.Engine;

/// <summary>A running routine: the handle that others wait for, or stop.</summary>
public sealed class Routine
{
    internal readonly Stack<IEnumerator> nested = new();
    internal Component owner;
    internal string? method;
    internal object? waitsFor;
    internal List<Routine>? waiters;
    internal double due;
    internal int notBeforeFrame;
    internal bool isStepping;

    internal Routine(Component owner, IEnumerator steps, string? method)
    {
        this.owner = owner;
        this.method = method;
        nested.Push(steps);
    }

    /// <summary>True when it ended by itself, was stopped, or failed.</summary>
    public bool isDone { get; internal set; }

    /// <summary>What ended it, when it failed. Whoever waits goes on and can look here.</summary>
    public Exception? error { get; internal set; }

    internal string description
    {
        get
        {
            var own = method ?? (nested.Count > 0 ? nested.Last().GetType().Name : "routine");
            var waiting = waiters is { Count: > 0 } ? " <- " + waiters[0].description : "";
            return $"{own} of {owner.GetType().Name}{waiting}";
        }
    }
}

/// <summary>Yield this to go on after a time of the scaled clock.</summary>
public sealed class WaitSeconds(float seconds)
{
    public float seconds { get; } = seconds;
}

/// <summary>Yield this to go on after a time that pause and slow motion don't stretch.</summary>
public sealed class WaitUnscaledSeconds(float seconds)
{
    public float seconds { get; } = seconds;
}

/// <summary>Something that a routine can wait for by yielding it; asked once a frame.</summary>
public interface IWaitable
{
    bool isDone { get; }
}
