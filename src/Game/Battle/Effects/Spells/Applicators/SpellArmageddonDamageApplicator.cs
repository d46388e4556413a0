namespace Hexbanner;

/// <summary>Damages the target. The damage is defined by the battle's <see cref="ArmageddonBattleScript"/>.</summary>
public sealed class SpellArmageddonDamageApplicator : SpellApplicatorBase
{
    public ArmageddonBattleScript script;

    public override void Apply(FieldTile? tile) =>
        FindLiving(tile)?.TakeActionDamage(null, spell, script.GetDamage(), Fix64.One, spell.animationSequence);

    public override void SetDamageInput(ref DamageInput input) =>
        input = script.GetDamage().CreateDamageInput(Fix64.One);
}
