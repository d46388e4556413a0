/*
 * Fills spell texts with numbers for a given spell level. Each class overrides ProcessDescription,
 * which takes the text, replaces tokens through Put and returns the new string. Strength normally
 * comes from a configurator's level table via AtLevel(level), while durations and fixed bonuses
 * come from a separate effect object. The player level matters only for the berserk, leadership
 * and targeting-buff spells, whose tables are looked up by both levels. Configurators and effects
 * are independently nullable, and a missing one either leads to a null value for Put or skips the
 * step.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

public sealed class SpellDescriptionAttack : SpellDescription
{
    public SpellAttackEffectConfigurator? attackConfigurator;
    public AttackEffect? attackEffect;
    public string turns = "";

    /// <summary>
    /// Abs is applied before the scaling, so a penalty of -0.25 at this level is handled as 0.25
    /// and the text itself must say that it is a reduction. The round count is passed as a bare
    /// number, not through Turns.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(turns, attackEffect != null ? attackEffect.turns : null)
            .Put(
                X, attackConfigurator != null ? Hundredfold(MathF.Abs(attackConfigurator.levels.AtLevel(level))) : null);
}

/// <summary>
/// Two independent halves: the leadership limit depends on spell and player level, while bonus and
/// duration come from the effect and are the same at each level.
/// </summary>
public sealed class SpellDescriptionBerserk : SpellDescription
{
    public ActionTargetingBuffLeadership? berserkConfigurator;
    public BerserkEffect? berserkEffect;
    public string template = "";

    public override string ProcessDescription(int level, int playerLevel, string description)
    {
        // Both the configurator and its table can be missing; the pattern tests the table and
        // names it in one step. If either is absent, the text goes on unchanged to the effect
        // part.
        if (berserkConfigurator != null && berserkConfigurator.levels is { } table)
            description = description.Put(X, table.AtLevel(level).At(playerLevel));
        // Put returns the new text, so this continues from the result of the step above, and both
        // effect tokens are skipped together when there is no effect.
        return berserkEffect == null
            ? description
            : description.Put(Y, Hundredfold(berserkEffect.bonus)).Put(template, Turns(berserkEffect.turns));
    }
}

public sealed class SpellDescriptionBoost : SpellDescription
{
    public SpellInitiativeEffectConfigurator? initiativeConfigurator;
    public SpeedEffect? speedEffect;
    public InitiativeEffect? initiativeEffect;
    public string speed = "";
    public string turns = "";

    /// <summary>
    /// Speed keeps its sign while the initiative value loses it. The duration comes from the
    /// initiative effect, so a speed effect alone leaves no round count to show.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(speed, speedEffect != null ? speedEffect.bonus : null)
            .Put(turns, initiativeEffect != null ? initiativeEffect.turns : null)
            .Put(X, initiativeConfigurator != null ? Math.Abs(initiativeConfigurator.levels.AtLevel(level)) : null);
}

public sealed class SpellDescriptionCourageBrew : SpellDescription
{
    /// <summary>
    /// Despite its name this is the configurator with the per-level table; the effect that supplies
    /// the duration is defenseEffect.
    /// </summary>
    public SpellDefensePercentEffectConfigurator? effect;
    public DefensePercentEffect? defenseEffect;
    public string template = "";
    public string templateTurns = "";

    /// <summary>
    /// Only the magicalDefense part of the level entry is shown. The duration goes through Turns,
    /// unlike the bare numbers most of the other spells use.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(template, effect != null ? effect.levels.AtLevel(level).magicalDefense : null)
            .Put(templateTurns, defenseEffect != null ? Turns(defenseEffect.turns) : null);
}

public sealed class SpellDescriptionCourageCounter : SpellDescription
{
    public AttackProximityEffect? effect;
    public SpellAttackProximityEffectConfigurator? attack;
    public string factor = "";
    public string turns = "";

    /// <summary>
    /// Both tokens have to be set before anything is replaced. The attack value keeps its sign,
    /// since no Abs is applied.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        factor == "" || turns == "" ? description : description
            .Put(factor, attack != null ? Percent(attack.levels.AtLevel(level)) : null)
            .Put(turns, effect != null ? Turns(effect.turns) : null);
}

public sealed class SpellDescriptionCurse : SpellDescription
{
    public SpellCurseEffectConfigurator? curseConfigurator;
    public CurseEffect? curseEffect;
    public string turns = "";

    /// <summary>
    /// The stored curse strength may be negative; Abs removes the sign, so -0.3 is scaled as 0.3.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(turns, curseEffect != null ? curseEffect.turns : null)
            .Put(X, curseConfigurator != null ? Hundredfold(MathF.Abs(curseConfigurator.levels.AtLevel(level))) : null);
}

public sealed class SpellDescriptionDarknessDestroyArmor : SpellDescription
{
    public SpellDefenseFactorEffectConfigurator? effect;
    public DefenseFactorEffect? defenseFactorEffect;
    public string template = "";
    public string turns = "";

    /// <summary>
    /// The table stores the share of defence that remains, and the text shows the share that is
    /// lost: a factor of 0.7 gives 1 - 0.7 = 0.3, which then goes to Percent.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(turns, defenseFactorEffect != null ? defenseFactorEffect.turns : null)
            .Put(template, effect != null ? Percent(1 - effect.levels.AtLevel(level)) : null);
}

public sealed class SpellDescriptionFireShield : SpellDescription
{
    public SpellBackfireEffectConfigurator? fireShieldConfigurator;
    public BackfireEffect? backfireEffect;
    public string turns = "";

    /// <summary>
    /// The level value is scaled without Abs, so a negative entry in the table would show its minus
    /// sign.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(turns, backfireEffect != null ? backfireEffect.turns : null)
            .Put(X, fireShieldConfigurator != null ? Hundredfold(fireShieldConfigurator.levels.AtLevel(level)) : null);
}

public sealed class SpellDescriptionFuriosity : SpellDescription
{
    public SpellRageFuriosityEffectConfigurator? furiosityConfigurator;

    /// <summary>
    /// Only the spell level counts here; there is no effect object and therefore no duration to
    /// fill.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description.Put(
            X, furiosityConfigurator != null ? Hundredfold(furiosityConfigurator.levels.AtLevel(level)) : null);
}

/// <summary>The token <c>defense</c> stands for the number of rounds.</summary>
public sealed class SpellDescriptionIceShield : SpellDescription
{
    public SpellDefenseEffectConfigurator? effectConfigurator;
    public DefenseEffect? defenseEffect;
    public string defense = "";
    public string template = "";

    /// <summary>
    /// Shows the physicalDefense part of the level entry, where SpellDescriptionCourageBrew shows
    /// the magical one. The value is used as stored, without percent conversion.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(defense, defenseEffect != null ? defenseEffect.turns : null)
            .Put(
                template,
                effectConfigurator != null ? effectConfigurator.levels.AtLevel(level).physicalDefense : null);
}

/// <summary>
/// Serves spells that freeze or stun targets up to a leadership limit, so either effect can supply
/// the duration.
/// </summary>
public sealed class SpellDescriptionLeadership : SpellDescription
{
    public ActionTargetingBuffLeadership? leadershipConfigurator;
    public FreezeEffect? freezeEffect;
    public StunEffect? stunEffect;
    public string turns = "";

    public override string ProcessDescription(int level, int playerLevel, string description)
    {
        // Both calls use the same token, with freeze going first. The stun count is shown one
        // lower than stored, so a stun of 3 turns appears as 2, while a freeze of 3 stays 3.
        description = description
            .Put(turns, freezeEffect != null ? freezeEffect.turns : null)
            .Put(turns, stunEffect != null ? stunEffect.turns - 1 : null);
        // The round counts are already in the text at this point, so a missing configurator or
        // table drops only the leadership limit.
        return leadershipConfigurator == null || leadershipConfigurator.levels is not { } table
            ? description
            : description.Put(X, table.AtLevel(level).At(playerLevel));
    }
}

public sealed class SpellDescriptionNatureConcentration : SpellDescription
{
    public SpellConcentrationFactorEffectConfigurator? effect;
    public ConcentrationFactorEffect? factorEffect;
    public string turns = "";
    public string template = "";

    /// <summary>
    /// The factor is converted as it stands, not subtracted from 1 as in the armour-destroying
    /// spell, so 0.4 goes to Percent as 0.4.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(turns, factorEffect != null ? factorEffect.turns : null)
            .Put(template, effect != null ? Percent(effect.levels.AtLevel(level)) : null);
}

public sealed class SpellDescriptionNatureSlow : SpellDescription
{
    public SpellAttackEffectConfigurator? effect;
    public AttackEffect? attackEffect;
    public SpeedEffect? speedEffect;
    public string speed = "";
    public string turns = "";
    public string template = "";

    /// <summary>
    /// A slow stores negative numbers, so both the speed change and the attack change lose their
    /// sign: a speed bonus of -2 is shown as 2. The duration is read from the attack effect, not
    /// from the speed effect.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(speed, speedEffect != null ? Math.Abs(speedEffect.bonus) : null)
            .Put(turns, attackEffect != null ? attackEffect.turns : null)
            .Put(template, effect != null ? Math.Abs(Percent(effect.levels.AtLevel(level))) : null);
}

public sealed class SpellDescriptionRageFuriosity : SpellDescription
{
    public AttackEffect? effect;
    public SpellAttackEffectConfigurator? attack;
    public string template0 = "";
    public string template1 = "";

    /// <summary>
    /// Each token must be set, or the text comes back untouched. Attack strength is taken per level
    /// and keeps its sign; the duration is the same at each level.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        template0 == "" || template1 == "" ? description : description
            .Put(template0, attack != null ? Percent(attack.levels.AtLevel(level)) : null)
            .Put(template1, effect != null ? effect.turns : null);
}

public sealed class SpellDescriptionRageInspiration : SpellDescription
{
    public SpellAttackEffectConfigurator? attackConfigurator;
    public InitiativeEffect? initiativeEffect;
    public string initiative = "";
    public string turns = "";
    public string template0 = "";

    public override string ProcessDescription(int level, int playerLevel, string description)
    {
        // The attack part is mandatory: without its configurator or token, the initiative and
        // duration tokens are left alone too.
        if (attackConfigurator == null || template0 == "")
            return description;
        // The initiative part is optional but all-or-nothing: the effect and both of its tokens
        // are needed before either is filled.
        if (initiativeEffect != null && initiative != "" && turns != "")
            description = description
                .Put(initiative, initiativeEffect.initiativeBonus)
                .Put(turns, initiativeEffect.turns);
        // Runs whether or not the initiative part was filled, using the text as it stands after
        // that step.
        return description.Put(template0, Percent(attackConfigurator.levels.AtLevel(level)));
    }
}

public sealed class SpellDescriptionTargetingBuff : SpellDescription
{
    public ActionTargetingBuffLeadershipRanged? buffConfigurator;
    public RangedVeilEffect? veilEffect;
    public string turns = "";

    public override string ProcessDescription(int level, int playerLevel, string description)
    {
        // The duration is handled before the table check, so it is processed even when no
        // leadership limit can be looked up.
        description = description.Put(turns, veilEffect != null ? veilEffect.turns : null);
        // The limit needs the configurator and its table. With both present, the spell level
        // selects the entry and the player level then determines the value.
        return buffConfigurator == null || buffConfigurator.levels is not { } table
            ? description
            : description.Put(X, table.AtLevel(level).At(playerLevel));
    }
}

public sealed class SpellTranceDescription : SpellDescription
{
    public SpellRageTranceEffectConfigurator? tranceConfigurator;
    public SpellRageTranceEffect? tranceEffect;
    public string turns = "";

    /// <summary>
    /// The trance strength is scaled with its sign kept, and the duration comes from the effect
    /// object, so the two can be missing independently.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description
            .Put(turns, tranceEffect != null ? tranceEffect.turns : null)
            .Put(X, tranceConfigurator != null ? Hundredfold(tranceConfigurator.levels.AtLevel(level)) : null);
}
