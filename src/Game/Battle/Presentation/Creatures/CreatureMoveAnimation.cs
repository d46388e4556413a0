using System.Collections;

namespace Hexbanner;

/// <summary>
/// Moves the picture of its owner's stack while the creature plays an animation, and is over with that animation.
/// On which tile the stack stands is the action's business.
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

    /// <summary>The picture stays where it is.</summary>
    public override void Stop()
    {
        StopCoroutine(_routine);
        _routine = null;
        Forget();
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Stop();

    protected override void WhenDestroyed() => Forget();

    protected abstract IEnumerator Move();

    /// <summary>Follows what the creature plays at this moment.</summary>
    protected CreaturePlayback Follow()
    {
        var next = new CreaturePlayback(owner!.creature);
        Forget();
        return _cookie = next;
    }

    protected void Forget()
    {
        _cookie?.Release();
        _cookie = null;
    }

    /// <summary>Slides to a point; at the latest when the creature's animation ends, the picture is there.</summary>
    protected IEnumerator Slide(Vector2 end, float duration, Action? moved = null)
    {
        var picture = owner!.transform;
        var start = picture.position;
        for (var time = 0f; time < duration && !_cookie!.isFinished; time += Time.delta)
        {
            var part = Easings.easings[easing](0, 1, time / duration);
            picture.position = start + new Vector3(end.X - start.X, end.Y - start.Y, 0) * part;
            moved?.Invoke();
            yield return null;
        }
        picture.position = new Vector3(end, start.Z);
        owner.creature.SetZ(target!.field.GetZForY(end.Y), false);
    }

    protected static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}

/// <summary>Arrives at the target in the very moment that the creature's animation names.</summary>
public sealed class CreatureMoveAnimation : CreatureMoveAnimationBase
{
    /// <summary>A label of the animation; without one, its last frame.</summary>
    public string syncSpeedEvent = "";

    protected override IEnumerator Move()
    {
        while (Follow().SecondsUntil(syncSpeedEvent) is > 0 and var duration)
            yield return Slide(Flat(target!.transform.position), duration);
        Forget();
    }
}
