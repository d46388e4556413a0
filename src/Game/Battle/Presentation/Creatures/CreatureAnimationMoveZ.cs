namespace Hexbanner;

/// <summary>Draws the owner in front of a target in the same row.</summary>
public sealed class CreatureAnimationMoveZ : AnimationBase
{
    private const float Nudge = 0.0001f;

    public override void Play() => Move(-Nudge);

    public override void Stop() => Move(Nudge);

    private void Move(float up)
    {
        if (owner == null || target == null || target.creature == null)
            return;
        var place = owner.creature.transform.position;
        if (place.Z == target.creature.creature.transform.position.Z)
            owner.creature.SetZ(target.field.GetZForY(place.Y + up), false);
    }
}
