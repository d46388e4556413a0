using System.Collections;

namespace Hexbanner.Engine;

/// <summary>A running coroutine: a handle to wait for it or to stop it.</summary>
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

    /// <summary>True when it has finished, was stopped, or has failed.</summary>
    public bool isDone { get; internal set; }

    /// <summary>The exception that has ended it, if any. Waiting coroutines continue and can check it.</summary>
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

/// <summary>Yield this to wait for a time on the scaled clock.</summary>
public sealed class WaitSeconds(float seconds)
{
    public float seconds { get; } = seconds;
}

/// <summary>Yield this to wait for a time that isn't affected by pause and slow motion.</summary>
public sealed class WaitUnscaledSeconds(float seconds)
{
    public float seconds { get; } = seconds;
}

/// <summary>Something that a coroutine can wait for by yielding it; checked once per frame.</summary>
public interface IWaitable
{
    bool isDone { get; }
}
