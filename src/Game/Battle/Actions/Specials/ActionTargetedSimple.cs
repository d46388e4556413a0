namespace Hexbanner;

/// <summary>A plain hit.</summary>
public sealed class ActionTargetedSimple : TargetedCreatureAction
{
    public ActionDamage damage;
    public ActionEffect[]? effects;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
