namespace Hexbanner;

/// <summary>Puts effects on one stack, good or bad, and may hurt it first.</summary>
public class ActionBuff : LegacyCreatureAction
{
    public ActionDamage damage;

    /// <summary>Applied without a roll.</summary>
    public CreatureStackEffectBuilder? effect;

    public ActionEffect effect2;

    /// <summary>Stacks in the air can be targeted too.</summary>
    public bool canApplySoaring = true;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
