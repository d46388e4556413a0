namespace Hexbanner;

/// <summary>Tiles that are free for an object.</summary>
public sealed class ActionTargetingPlaceItem : ActionTargetingBase
{
    public int range = -1;
    public Placeable? item;

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;
    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
}
