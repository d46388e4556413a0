namespace Hexbanner;

/// <summary>Flies in an arc from its owner to the target.</summary>
public sealed class ProjectileParabolaAnimation : ArcFlight
{
    /// <summary>The start position relative to an owner who faces right.</summary>
    public Vector2 projectileOffset;
    public Vector2 projectileTargetOffset;

    protected override bool isToTheLeft => requiredOwner.creature.isLookingLeft;

    protected override (Vector3 Start, Vector3 End) FindPath() =>
        (new Vector3(FindStart(projectileOffset), 0), new Vector3(FindEnd(requiredTarget, projectileTargetOffset), 0));

    protected override Vector3 PlaceAt(Vector3 point) => InFrontOf(requiredOwner.tile.field, Flat(point), 10);
}
