using System.Collections;

namespace Hexbanner;

/// <summary>
/// Lets a sequence wait for a routine. The caller has the sequence monitor it, releases it, and starts it
/// as a routine in place of the wrapped one.
/// </summary>
public sealed class EnumeratorAnimation
    : PooledObject<EnumeratorAnimation, IEnumerator>, IAnimation, IEnumerator, IDisposable
{
    private IEnumerator? _enumerator;
    private bool isRunning;

    public static EnumeratorAnimation? Acquire(IEnumerator? routine) =>
        routine is null ? null : AcquireInternal(routine);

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
