namespace Hexbanner;

/// <summary>Hurts the enemies around the place where the owner lands.</summary>
public sealed class ActionTeleportWave : TargetedCreatureAction
{
    public ActionDamage damage;
    public int radius = 1;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
