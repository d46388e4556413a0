namespace Hexbanner;

/// <summary>The places of an arena where infernal creatures may appear: one of its sets, drawn once a battle.</summary>
public sealed class InfernalPoints : Component
{
    /// <summary>Chooses the set, if that hasn't been done. False when the arena has none.</summary>
    public bool EnsureSet(IRandom random) => throw new NotImplementedException();

    /// <summary>Appends up to <paramref name="maxCount"/> free tiles.</summary>
    public void FillTilesFor(Creature? creature, int maxCount, List<FieldTile> target) =>
        throw new NotImplementedException();
}

public sealed class InfernalPointsSet : Component
{
    public Vector2[]? locations;

    public void FillTilesFor(Creature? creature, int maxCount, List<FieldTile> target) =>
        throw new NotImplementedException();
}
