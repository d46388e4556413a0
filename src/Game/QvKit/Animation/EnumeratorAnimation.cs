using System.Collections;

namespace Hexbanner;

/// <summary>
/// Lets a sequence wait for a routine. The caller has the sequence monitor it, releases it, and starts it
/// as a routine in place of the wrapped one.
/// </summary>
public sealed class EnumeratorAnimation : PooledObject<EnumeratorAnimation, IEnumerator>, IAnimation, IEnumerator
{
    private IEnumerator? _enumerator;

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
        if (_enumerator is not { } steps)
            return false;
        if (steps.MoveNext())
            return true;
        _enumerator = null;
        return false;
    }

    public void Reset() => _enumerator?.Reset();
}
