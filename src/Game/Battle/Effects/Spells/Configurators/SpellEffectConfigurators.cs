/*
 * Copies the strength for a spell's level into the effect builder that each class handles. Apart
 * from the burn class, the inherited Configure checks the builder's type, picks the table entry
 * and calls Set, so a builder of another type stays as it is. Set assigns and doesn't add, so
 * configuring twice gives the same result as once. The burn class overrides Configure itself,
 * because its damage comes from another component and also depends on the player's level.
 */
namespace Hexbanner;

public sealed class SpellAttackEffectConfigurator : SpellEffectConfigurator<AttackEffect, float>
{
    protected override void Set(AttackEffect builder, float value) => builder.bonus = value;
}

public sealed class SpellAttackProximityEffectConfigurator : SpellEffectConfigurator<AttackProximityEffect, float>
{
    protected override void Set(AttackProximityEffect builder, float value) => builder.bonus = value;
}

public sealed class SpellBackfireEffectConfigurator : SpellEffectConfigurator<BackfireEffect, float>
{
    protected override void Set(BackfireEffect builder, float value) => builder.backfireFactor = value;
}

public sealed class SpellConcentrationFactorEffectConfigurator
    : SpellEffectConfigurator<ConcentrationFactorEffect, float>
{
    protected override void Set(ConcentrationFactorEffect builder, float value) => builder.factor = value;
}

public sealed class SpellCurseEffectConfigurator : SpellEffectConfigurator<CurseEffect, float>
{
    protected override void Set(CurseEffect builder, float value) => builder.factor = value;
}

public sealed class SpellDefenseEffectConfigurator : SpellEffectConfigurator<DefenseEffect, SpellLevelDefenseValue>
{
    /// <summary>
    /// One table entry holds both defences, so each level has to state both: a 0 overwrites the
    /// builder's number as well.
    /// </summary>
    protected override void Set(DefenseEffect builder, SpellLevelDefenseValue value)
    {
        builder.physicalDefenseBuff = value.physicalDefense;
        builder.magicalDefenseBuff = value.magicalDefense;
    }
}

public sealed class SpellDefenseFactorEffectConfigurator : SpellEffectConfigurator<DefenseFactorEffect, float>
{
    protected override void Set(DefenseFactorEffect builder, float value) => builder.factor = value;
}

public sealed class SpellDefensePercentEffectConfigurator
    : SpellEffectConfigurator<DefensePercentEffect, SpellLevelDefensePercent>
{
    protected override void Set(DefensePercentEffect builder, SpellLevelDefensePercent value)
    {
        builder.physicalDefenseBuff = value.physicalDefense;
        builder.magicalDefenseBuff = value.magicalDefense;
    }
}

public sealed class SpellInitiativeEffectConfigurator : SpellEffectConfigurator<InitiativeEffect, int>
{
    protected override void Set(InitiativeEffect builder, int value) => builder.initiativeBonus = value;
}

public sealed class SpellRageFuriosityEffectConfigurator : SpellEffectConfigurator<SpellRageFuriosityEffect, float>
{
    protected override void Set(SpellRageFuriosityEffect builder, float value) => builder.factor = value;
}

public sealed class SpellRageTranceEffectConfigurator : SpellEffectConfigurator<SpellRageTranceEffect, float>
{
    protected override void Set(SpellRageTranceEffect builder, float value) => builder.factor = value;
}

/// <summary>Sets the damage of burning to that of the spell.</summary>
public sealed class SpellBurnEffectConfigurator : SpellEffectConfigurator
{
    /// <summary>
    /// The source of the damage table. Without it the burn keeps the damage it already has.
    /// </summary>
    public SpellDamageApplicator? damage;

    public override void Configure(int level, BattlePlayerBase player, ref ActionEffect effect)
    {
        if (effect.effect is not BurnEffect burn || damage == null)
            return;
        // Equal bounds make the damage a fixed number. An entry with base 10 and 3 per level gives
        // 25 at player level 5.
        burn.damage.minValue = burn.damage.maxValue = damage.levels.AtLevel(level).At(player.level);
        // The flag is added to those already set; the burn of another side doesn't get it.
        if (player.side == PlayerSide.Player)
            burn.damage.flags |= ActionDamageFlags.DamageFromPlayerSpell;
    }
}
