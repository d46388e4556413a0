namespace Hexbanner;

/// <summary>Free tiles on a straight line, whatever lies between.</summary>
public sealed class ActionTargetingDragonBlack : ActionTargetingBase
{
    public int range = -1;
    public int minRange;
    public int maxRange;

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;
    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
}
