/*
 * Fills the figures of status effects such as burn, freeze, stun or silence into an ability's
 * description. Each ProcessDescription reads the numbers from the effect, action or builder its
 * component refers to, shapes them with helpers such as Percent, Turns and Span from TextValues,
 * and passes them through a chain of Put calls, each working on the string returned by the one
 * before. Missing references are checked for null: a missing main effect usually returns the text
 * as it came, while secondary references are checked on their own. The stack matters just where a
 * figure grows with the number of creatures, and the creature argument isn't read here. No fields
 * are changed, so the calls keep no state between them.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

/// <summary>
/// Combines the burn itself with an optional buff action that supplies a range and a damage of its
/// own.
/// </summary>
public sealed class CreatureActionDescriptionBurnEffect : CreatureActionDescription
{
    public BurnEffect? effect;
    public ActionBuff? actionBuff;
    public string template = "";
    public string templateRounds = "";
    public string range = "";
    public string turns = "";
    public string actionBuffDamage = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        // The effect is the gate for everything below: without it the buff's range and damage
        // aren't filled in either, even when actionBuff is set.
        if (effect == null)
            return description;
        // The duration goes in twice, as the text made by Turns for templateRounds and as the bare
        // number for turns, so a description can use whichever form its wording needs. Without a
        // buff, the range is passed as null.
        description = description
            .Put(template, PlainDamage(effect.damage, CountOf(stack)))
            .Put(templateRounds, Turns(effect.turns))
            .Put(range, actionBuff != null ? actionBuff.range : null)
            .Put(turns, effect.turns);
        // The buff's damage is worked out from the stack itself, while the burn damage above takes
        // the result of CountOf.
        return actionBuff == null ? description : description.Put(actionBuffDamage, Damage(actionBuff.damage, stack));
    }
}

public sealed class CreatureActionDescriptionAttackEffect : CreatureActionDescription
{
    public AttackEffect? effect;
    public string template = "";
    public string templateRounds = "";

    /// <summary>
    /// The sign of the bonus is dropped: Percent results of -25 and 25 both show as 25. The wording
    /// of the description therefore has to say whether the attack goes up or down.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description
            .Put(template, Math.Abs(Percent(effect.bonus)))
            .Put(templateRounds, Turns(effect.turns));
}

public sealed class CreatureActionDescriptionBackfireEffect : CreatureActionDescription
{
    public BackfireEffect? effect;
    public string damage = "";
    public string rounds = "";

    /// <summary>
    /// Shows the size of the factor without its sign, like the attack bonus above.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description
            .Put(damage, Math.Abs(Percent(effect.backfireFactor)))
            .Put(rounds, Turns(effect.turns));
}

/// <summary>
/// Describes a buff with damage that depends on the stack, plus an optional attack bonus.
/// </summary>
public sealed class CreatureActionDescriptionBuffBackFire : CreatureActionDescription
{
    public ActionBuffBackfire? action;
    public AttackEffect? attackEffect;
    public string damageTemplate = "";
    public string bonus = "";
    public string turns = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        // An empty damageTemplate ends the whole method, so the bonus and turns are left unfilled
        // too, even when attackEffect is set.
        if (action == null || damageTemplate == "")
            return description;
        // With a stack, the action calculates the damage for it; without one, the damage of a
        // single unit is shown. When damagePerUnit is zero or less, Put isn't called for the
        // damage, but the bonus below is still handled.
        if (action.damagePerUnit > 0)
            description = description.Put(
                damageTemplate, stack != null ? action.GetDamage(stack) : action.damagePerUnit);
        // The bonus and turns are filled together or not at all: all three of the effect and the
        // two strings must be set. The percentage keeps its sign here, unlike in the plain attack
        // description.
        return attackEffect == null || bonus == "" || turns == ""
            ? description
            : description.Put(bonus, Percent(attackEffect.bonus)).Put(turns, attackEffect.turns);
    }
}

public sealed class CreatureActionDescriptionBurstEffect : CreatureActionDescription
{
    public BurstEffect? effect;
    public string speed = "";
    public string damage = "";
    public string defense = "";

    /// <summary>
    /// The speed bonus keeps its sign, while damage and defence lose theirs: a speed of -2 is
    /// passed as -2, but a damage Percent of -30 becomes 30.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description
            .Put(speed, effect.speedBonus)
            .Put(damage, Math.Abs(Percent(effect.damageBonus)))
            .Put(defense, Math.Abs(Percent(effect.defenceBonus)));
}

public sealed class CreatureActionDescriptionCurseEffect : CreatureActionDescription
{
    public CurseEffect? effect;
    public string templatePercent = "";
    public string turns = "";

    /// <summary>
    /// An empty templatePercent skips the turns as well, so a description that needs just the
    /// duration must still set it. The percentage keeps its sign.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null || templatePercent == ""
            ? description
            : description.Put(templatePercent, Percent(effect.factor)).Put(turns, effect.turns);
}

public sealed class CreatureActionDescriptionDamageTypeEffect : CreatureActionDescription
{
    public DamageTypeEffect? effect;
    public string templateRounds = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description.Put(templateRounds, Turns(effect.turns));
}

public sealed class CreatureActionDescriptionDefense : CreatureActionDescription
{
    public DefenseEffect? effect;
    public string templatePhys = "";
    public string templateMag = "";

    /// <summary>
    /// Both values go through Points, which rounds to whole numbers and turns 0 into null.
    /// MathF.Round sends halves to the nearest even number, so 0.4 and 0.5 both give null, 1.5
    /// gives 2 and 2.5 gives 2 as well.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description
            .Put(templatePhys, Points(effect.physicalDefenseBuff))
            .Put(templateMag, Points(effect.magicalDefenseBuff));

    /// <summary>Null when the value rounds to 0.</summary>
    private static int? Points(float defense) => (int)MathF.Round(defense) is not 0 and var points ? points : null;
}

public sealed class CreatureActionDescriptionDefenseFactorEffect : CreatureActionDescription
{
    public DefenseFactorEffect? effect;
    public string template = "";
    public string templateRounds = "";

    /// <summary>
    /// The factor is shown in full, with its sign. The golem description below instead subtracts
    /// 100 to show the change.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description
            .Put(template, Percent(effect.factor))
            .Put(templateRounds, Turns(effect.turns));
}

public sealed class CreatureActionDescriptionFreezeEffect : CreatureActionDescription
{
    public FreezeEffect? effect;
    public string template = "";
    /// <summary>
    /// Rounds taken off the effect's duration before it is shown, with a floor of 1. Turns of 3 and
    /// a decrease of 1 show 2; turns of 1 and a decrease of 1 would give 0 and show 1. It changes
    /// the text alone, not the effect.
    /// </summary>
    public int decrease;

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description.Put(template, Turns(Math.Max(1, effect.turns - decrease)));
}

public sealed class CreatureActionDescriptionGolemDefenseEffect : CreatureActionDescription
{
    public GolemDefenseEffect? effect;
    public string templateRounds = "";
    public string speed = "";
    public string factor = "";

    /// <summary>
    /// The factor is shown as a difference from 100: when Percent gives 130 the text gets 30, and
    /// when it gives 80 the text gets -20. The speed penalty is passed unchanged.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description
            .Put(templateRounds, Turns(effect.turns))
            .Put(speed, effect.speedPenalty)
            .Put(factor, Percent(effect.factor) - 100);
}

public sealed class CreatureActionDescriptionInitiativeEffect : CreatureActionDescription
{
    public InitiativeEffect? effect;
    public string template = "";
    public string turns = "";

    /// <summary>
    /// An empty template skips the turns too. The bonus loses its sign, so -3 and 3 both show as 3
    /// and the wording must tell which one is meant.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null || template == ""
            ? description
            : description.Put(template, Math.Abs(effect.initiativeBonus)).Put(turns, effect.turns);
}

/// <summary>
/// The speed effect and the builder are independent: either part is filled in when the other is
/// missing.
/// </summary>
public sealed class CreatureActionDescriptionLevelConditionalEffect : CreatureActionDescription
{
    public SpeedEffect? effect;
    public LevelConditionalEffectBuilder? builder;
    public string template = "";
    public string templateLevel = "";
    public string templateLevelMax = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        // Put is called even without an effect, with null as the value, rather than being skipped.
        description = description.Put(template, effect != null ? Math.Abs(effect.bonus) : null);
        // The upper level goes in twice, as part of the span and by itself, so the description can
        // mention either.
        return builder == null ? description : description
            .Put(templateLevel, Span(builder.minLevel, builder.maxLevel))
            .Put(templateLevelMax, builder.maxLevel);
    }
}

public sealed class CreatureActionDescriptionLeadershipLevelConditionalEffect : CreatureActionDescription
{
    public LeadershipLevelConditionalEffectBuilder? builder;
    public string templateLevel = "";
    public string templateLeadership = "";

    /// <summary>
    /// The leadership limit grows with the stack: with a count of 10 and a coefficient of 50 it is
    /// 500. The level span doesn't depend on the stack.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        builder == null ? description : description
            .Put(templateLevel, Span(builder.minLevel, builder.maxLevel))
            .Put(templateLeadership, CountOf(stack) * builder.leadershipCoef);
}

public sealed class CreatureActionDescriptionRangedVeilEffect : CreatureActionDescription
{
    public RangedVeilEffect? effect;
    public string templateRounds = "";
    public string templatePossibility = "";

    /// <summary>
    /// The percent sign is added here, unlike in the other descriptions of this group, so localized
    /// text with its own sign after this placeholder would show two.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description
            .Put(templateRounds, Turns(effect.turns))
            .Put(templatePossibility, $"{Percent(effect.missChance)}%");
}

public sealed class CreatureActionDescriptionSilenceEffect : CreatureActionDescription
{
    public SilenceEffect? effect;
    public string template = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description.Put(template, Turns(effect.turns));
}

public sealed class CreatureActionDescriptionSilenceConditionalEffect : CreatureActionDescription
{
    public SilenceNonDispellEffect? effect;
    public ActionTargetingBuffAbilitiesConditional? buff;
    public string lead = "";
    public string level = "";
    public string template = "";

    /// <summary>
    /// The buff supplies the limits and the effect supplies the duration, and each part is filled
    /// without the other. The leadership limit is multiplied by the stack's count, while the level
    /// is passed as it is.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (buff != null)
            description = description.Put(lead, CountOf(stack) * buff.leadership).Put(level, buff.level);
        return effect == null ? description : description.Put(template, Turns(effect.turns));
    }
}

public sealed class CreatureActionDescriptionSilenceLevelConditionalEffect : CreatureActionDescription
{
    public SilenceNonDispellEffect? effect;
    public ActionTargetingBuffLevelConditional? buff;
    public string level = "";
    public string template = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        // Without a buff, the level is still passed to Put, as null; the duration below doesn't
        // depend on it.
        description = description.Put(level, buff != null ? buff.level : null);
        return effect == null ? description : description.Put(template, Turns(effect.turns));
    }
}

public sealed class CreatureActionDescriptionSpeedEffect : CreatureActionDescription
{
    public SpeedEffect? effect;
    public LevelSelfConditionalEffectBuilder? effectBuilder;
    public string template = "";
    public string levels = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        // Without the speed effect the levels aren't filled in either, even when effectBuilder is
        // set.
        if (effect == null)
            return description;
        description = description.Put(template, Math.Abs(effect.bonus));
        if (effectBuilder == null)
            return description;
        // A lower bound of 0 is left out: bounds of 0 and 3 show just 3, while 2 and 3 are shown
        // as a span.
        return effectBuilder.minLevel == 0
            ? description.Put(levels, effectBuilder.maxLevel)
            : description.Put(levels, Span(effectBuilder.minLevel, effectBuilder.maxLevel));
    }
}

public sealed class CreatureActionDescriptionStunEffect : CreatureActionDescription
{
    public StunEffect? effect;
    public string template = "";

    /// <summary>
    /// One turn less than the effect's own count is shown, after its sign is dropped: turns of 3 or
    /// -3 both show 2. The result is a bare number, not the text made by Turns.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description.Put(template, Math.Abs(effect.turns) - 1);
}

/// <summary>
/// Joins up to three sources in one text: an initiative effect, the number of targets of a random
/// buff and an attack penalty or bonus.
/// </summary>
public sealed class CreatureActionDescriptionWulfLeader : CreatureActionDescription
{
    public InitiativeEffect? effect;
    public ActionBuffRandomWulfLeader? actionBuff;
    public AttackEffect? attackEffect;
    public string template = "";
    public string turns = "";
    public string minTargets = "";
    public string maxTargets = "";
    public string weakness = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        // The initiative effect and its template decide about the whole text: without either of
        // them the targets and the weakness stay unfilled.
        if (effect == null || template == "")
            return description;
        description = description.Put(template, Math.Abs(effect.initiativeBonus)).Put(turns, effect.turns);
        // The two ends of the target range are filled as a pair; if one of the strings is empty,
        // neither is.
        if (actionBuff != null && minTargets != "" && maxTargets != "")
            description = description.Put(minTargets, actionBuff.minTargets).Put(maxTargets, actionBuff.maxTargets);
        // This Put runs even without an attack effect, with null as the value. Otherwise the
        // percentage is shown without its sign.
        return description.Put(weakness, attackEffect != null ? Math.Abs(Percent(attackEffect.bonus)) : null);
    }
}
