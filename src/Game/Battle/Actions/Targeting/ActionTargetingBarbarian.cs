namespace Hexbanner;

/// <summary>Enemies and tiles on a clear straight line.</summary>
public sealed class ActionTargetingBarbarian : ActionTargetingBase
{
    public int range;
    public int minRange;
    public int maxRange;

    public override ActionTargetType GetTargetType() => ActionTargetType.Enemy;
    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
}
