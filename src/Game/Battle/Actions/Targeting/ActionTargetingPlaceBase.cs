namespace Hexbanner;

/// <summary>Tiles where a creature can be put.</summary>
public abstract class ActionTargetingPlaceBase : ActionTargetingBase
{
    public int range = -1;

    /// <summary>Who would stand on the tile.</summary>
    public abstract Creature? GetCreature(FieldTile target);

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;
    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
}
