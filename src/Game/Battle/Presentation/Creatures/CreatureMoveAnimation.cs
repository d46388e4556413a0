using System.Collections;

namespace Hexbanner;

/// <summary>
/// Moves the figure of the owner while the creature plays an animation, and ends together with it. The action itself changes the
/// stack's tile.
/// </summary>
public abstract class CreatureMoveAnimationBase : AnimationBase
{
    public EasingType easing;

    private Routine? _routine;

    protected CreaturePlayback? _cookie { get; private set; }

    public override bool isFinished => _cookie is null || _cookie.isFinished;

    public override void Play()
    {
        Stop();
        _routine = StartCoroutine(Move());
        if (_cookie is null)
            _routine = null;
    }

    /// <summary>The figure stays at its current position.</summary>
    public override void Stop()
    {
        StopCoroutine(_routine);
        _routine = null;
        Forget();
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Stop();

    protected override void WhenDestroyed() => Forget();

    protected abstract IEnumerator Move();

    /// <summary>Follows the animation that the creature is playing.</summary>
    protected CreaturePlayback Follow()
    {
        var next = new CreaturePlayback(requiredOwner.creature);
        Forget();
        return _cookie = next;
    }

    protected void Forget()
    {
        _cookie?.Release();
        _cookie = null;
    }

    /// <summary>Moves the figure to a point. It arrives at the latest when the creature's animation ends.</summary>
    protected IEnumerator Slide(Vector2 end, float duration, Action? moved = null)
    {
        var figure = requiredOwner.transform;
        var start = figure.position;
        for (var time = 0f; time < duration && !_cookie!.isFinished; time += Time.delta)
        {
            var part = Easings.easings[easing](0, 1, time / duration);
            figure.position = start + new Vector3(end.X - start.X, end.Y - start.Y, 0) * part;
            moved?.Invoke();
            yield return null;
        }
        figure.position = new Vector3(end, start.Z);
        requiredOwner.creature.SetZ(requiredTarget.field.GetZForY(end.Y), false);
    }

    protected static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}

/// <summary>Arrives at the target at a certain event of the creature's animation.</summary>
public sealed class CreatureMoveAnimation : CreatureMoveAnimationBase
{
    /// <summary>The event at which the figure arrives; by default the last frame.</summary>
    public string syncSpeedEvent = "";

    protected override IEnumerator Move()
    {
        while (Follow().SecondsUntil(syncSpeedEvent) is > 0 and var duration)
            yield return Slide(Flat(requiredTarget.transform.position), duration);
        Forget();
    }
}
