namespace Hexbanner;

/// <summary>The rules of a shot, as for <see cref="ActionRanged"/>.</summary>
public sealed class ActionTargetingRanged : ActionTargetingBase
{
    public ActionTargetType targetType;
    public int range = -1;
    public int rangeMin;
    public int rangeAccurate;
    public ActionRangedProximity proximity;
    public bool reduceMeleeDamage = true;

    public bool inProximity { get; private set; }

    public override ActionTargetType GetTargetType() => targetType;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
}
