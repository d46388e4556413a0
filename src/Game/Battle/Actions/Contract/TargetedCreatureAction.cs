namespace Hexbanner;

/// <summary>An ability whose targets are chosen by a component of their own.</summary>
public abstract class TargetedCreatureAction : CreatureAction
{
    public ActionTargetingBase? targeting;

    public virtual ActionTargetingBase? GetTargeting() => targeting;

    public override ActionTargetType GetTargetType() => targeting!.GetTargetType();

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        targeting!.CheckTarget(target);

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) =>
        targeting!.GetDistanceToAct(tile, out from);
}
