using System.Collections;

namespace Hexbanner;

/// <summary>
/// Slides the stack on the target tile next to the owner, synchronized with the owner's animation. Only its visual moves; the
/// action itself changes the stack's tile.
/// </summary>
public sealed class TargetMoveAnimation : RoutineAnimation
{
    public EasingType easing;

    /// <summary>The event of the owner's animation at which the movement ends; by default its last frame.</summary>
    public string syncSpeedEvent = "";

    private CreaturePlayback? playback;
    private CreatureStack? pulled;
    private Vector3 end;

    public override bool isFinished => playback is null || playback.isFinished || base.isFinished;

    public override void Play()
    {
        Stop();
        Run(Move());
    }

    public override void Stop()
    {
        Halt();
        playback?.Release();
        playback = null;
    }

    /// <summary>The owner's animation may have ended slightly before the movement.</summary>
    public override void ReleaseAnimationSequence(AnimationSequence sequence)
    {
        if (_isPlaying)
            Arrive();
        Stop();
    }

    protected override void WhenDestroyed() => Stop();

    private IEnumerator Move()
    {
        playback = new CreaturePlayback(requiredOwner.creature);
        var duration = playback.SecondsUntil(syncSpeedEvent);
        if (duration > 0 && FindPath() is { } start)
        {
            for (var t = 0f; t < duration; t += Time.delta)
            {
                var part = Math.Clamp(Easings.easings[easing](0, 1, t / duration), 0, 1);
                var place = Vector3.Lerp(start, end, part);
                pulled!.transform.position = place with { Z = pulled.transform.position.Z };
                yield return null;
            }
            Arrive();
        }
        Finish(null);
        playback.Release();
        playback = null;
    }

    /// <summary>From the target's position to the tile next to the owner; null when there is no such path.</summary>
    private Vector3? FindPath()
    {
        pulled = requiredTarget.creature;
        var (field, from, to) = (requiredTarget.field, requiredTarget.index, requiredOwner.tile.index);
        var direction = new IntVector2(Math.Sign(to.x - from.x), Math.Sign(to.y - from.y));
        if (pulled == null || !Utilities.Directions.Contains(direction) || field.GetTileAtIndex(to - direction) is not { } next)
            return null;
        end = next.transform.position;
        return next == target ? null : requiredTarget.transform.position;
    }

    private void Arrive()
    {
        if (pulled == null)
            return;
        pulled.transform.position = end with { Z = pulled.transform.position.Z };
        pulled.creature.SetZ(requiredTarget.field.GetZForY(end.Y), false);
        pulled = null;
    }
}
