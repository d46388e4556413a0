namespace Hexbanner;

/// <summary>Flies a number of tiles in one direction, ignoring everything on the way.</summary>
public sealed class ProjectileDirectionAnimation : StraightFlight
{
    /// <summary>From the owner's tile to the end, which may be outside the field.</summary>
    public IntVector2 projectileDirection;

    protected override float depth => 10;

    protected override Vector2 FindEnd() =>
        Flat(requiredOwner.tile.field.GetPositionAtIndex(requiredOwner.tile.index + projectileDirection)) + projectileTargetOffset;
}
