namespace Hexbanner;

/// <summary>Enemies within reach of a throw.</summary>
public sealed class ActionTargetingThrowEnemyBack : ActionTargetingBase
{
    public int range;

    public override ActionTargetType GetTargetType() => ActionTargetType.Enemy;
    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
}
