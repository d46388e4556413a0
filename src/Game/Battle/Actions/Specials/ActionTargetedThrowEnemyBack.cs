namespace Hexbanner;

/// <summary>Strikes a stack and throws it one tile away.</summary>
public sealed class ActionTargetedThrowEnemyBack : TargetedCreatureAction
{
    public ActionDamage damage;
    public ActionEffect[]? effects;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
