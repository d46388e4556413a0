using System.Collections;

namespace Hexbanner;

/// <summary>Makes a sequence wait for a coroutine; see <see cref="Run"/>.</summary>
public sealed class EnumeratorAnimation
    : PooledObject<EnumeratorAnimation, IEnumerator>, IAnimation, IEnumerator, IDisposable
{
    private IEnumerator? _enumerator;
    private bool isRunning;

    public static EnumeratorAnimation? Acquire(IEnumerator? routine) =>
        routine is null ? null : AcquireInternal(routine);

    /// <summary>
    /// Starts a coroutine on a component and makes the sequence wait for it. Both the coroutine and the sequence may be null.
    /// </summary>
    public static void Run(Component runner, IEnumerator? routine, AnimationSequence? sequence)
    {
        if (Acquire(routine) is not { } watched)
            return;
        sequence?.Monitor(watched);
        runner.StartCoroutine(watched);
        // Released only here: without a sequence there is no other reference before the first step.
        watched.Release();
    }

    protected override void Initialize(IEnumerator data) => _enumerator = data;
    protected override void Cleanup() => _enumerator = null;

    public bool isFinished => _enumerator is null;
    public string? currentEvent => null;
    public object? Current => _enumerator?.Current;

    // The sequence releases its own reference when it removes the animation; this one may be released earlier.
    public void SetAnimationSequence(AnimationSequence sequence) => Retain();
    public void ReleaseAnimationSequence(AnimationSequence sequence) => Release();

    public void SetOwner(CreatureStack? owner) { }
    public void SetTarget(FieldTile? target) { }
    public void Play() { }
    public void Stop() => _enumerator = null;

    public bool MoveNext()
    {
        if (!isRunning)
        {
            // Keeps the wrapper out of the pool while it is in use.
            isRunning = true;
            Retain();
        }
        if (_enumerator is { } steps && steps.MoveNext())
            return true;
        _enumerator = null;
        return false;
    }

    /// <summary>
    /// Also called when the coroutine was aborted by an exception or with its owner, so that nothing waits for it forever.
    /// </summary>
    public void Dispose()
    {
        (_enumerator as IDisposable)?.Dispose();
        _enumerator = null;
        if (!isRunning)
            return;
        isRunning = false;
        Release();
    }

    public void Reset() => _enumerator?.Reset();
}
