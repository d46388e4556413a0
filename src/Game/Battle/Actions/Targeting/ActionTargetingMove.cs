namespace Hexbanner;

/// <summary>Tiles that the owner can walk to.</summary>
public sealed class ActionTargetingMove : ActionTargetingBase
{
    public int range = -1;

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;
    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
}
