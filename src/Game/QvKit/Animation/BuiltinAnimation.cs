using System.Collections;

namespace Hexbanner;

/// <summary>
/// Plays a timeline that calls these methods by name: <see cref="Event"/> fires an event, <see cref="Release"/> unblocks the
/// waiting sequence while the rest still plays, <see cref="Finished"/> ends the animation.
/// </summary>
public sealed class BuiltinAnimation : AnimationBase
{
    public Timeline animation;
    public bool destroyOnStop;
    public bool moveToTarget;
    public CreatureStackAnimationLocation moveLocation;
    public Vector3 moveOffset;

    private bool _isFinished;
    private bool _released;
    private string? _currentEvent;

    // Also finished when the timeline has ended without calling a method.
    public override bool isFinished => _isFinished || _released || animation == null || !animation.isPlaying;
    public override string? currentEvent => _currentEvent;

    public override void Play()
    {
        _isFinished = false;
        _released = false;
        _currentEvent = null;
        if (target != null && moveToTarget)
            transform.MoveTo(target, moveLocation, moveOffset);
        animation.Play();
    }

    public override void Stop()
    {
        if (!_released)
            animation.Stop();
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence)
    {
        if (this != null && !_released && destroyOnStop)
            DestroyImmediate(gameObject);
    }

    public void Event(string name) => _currentEvent = string.IsNullOrEmpty(name) ? null : name;

    public void Release() => _released = true;

    public void Finished()
    {
        _isFinished = true;
        if (destroyOnStop)
            StartCoroutine(DestroyNextFrame());
    }

    private IEnumerator DestroyNextFrame()
    {
        yield return null;
        Destroy(gameObject);
    }
}

/// <summary>Forwards the calls of a timeline on another object to the animation.</summary>
public sealed class BuiltinAnimationHelper : Component
{
    public BuiltinAnimation animation;

    public void ReportEvent(string name) => animation.Event(name);

    public void ReportRelease() => animation.Release();

    public void ReportFinished() => animation.Finished();
}
