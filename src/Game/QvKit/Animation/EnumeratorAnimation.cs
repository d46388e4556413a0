using System.Collections;

namespace Hexbanner;

/// <summary>Lets a sequence wait for a routine; see <see cref="Run"/>.</summary>
public sealed class EnumeratorAnimation
    : PooledObject<EnumeratorAnimation, IEnumerator>, IAnimation, IEnumerator, IDisposable
{
    private IEnumerator? _enumerator;
    private bool isRunning;

    public static EnumeratorAnimation? Acquire(IEnumerator? routine) =>
        routine is null ? null : AcquireInternal(routine);

    /// <summary>Starts a routine on a component, and lets the sequence wait for it. Either may be absent.</summary>
    public static void Run(Component runner, IEnumerator? routine, AnimationSequence? sequence)
    {
        if (Acquire(routine) is not { } watched)
            return;
        sequence?.Monitor(watched);
        runner.StartCoroutine(watched);
        // Only now: without a sequence, nobody else holds it before its first step.
        watched.Release();
    }

    protected override void Initialize(IEnumerator data) => _enumerator = data;
    protected override void Cleanup() => _enumerator = null;

    public bool isFinished => _enumerator is null;
    public string? currentEvent => null;
    public object? Current => _enumerator?.Current;

    // The sequence's own reference goes when it drops the animation, this one a little earlier.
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
            // Nobody else may get the wrapper as long as it is stepped.
            isRunning = true;
            Retain();
        }
        if (_enumerator is { } steps && steps.MoveNext())
            return true;
        _enumerator = null;
        return false;
    }

    /// <summary>However the routine ended, by a fault or with its owner too: nobody waits for it any longer.</summary>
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
