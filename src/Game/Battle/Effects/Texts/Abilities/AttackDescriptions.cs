/*
 * Puts the numbers of melee, ranged, charged and targeted attacks into the descriptions of
 * creature abilities. Each class reads damage from an action and, where needed, ranges, turns or
 * level limits from a targeting component or an effect, then replaces its tokens one after
 * another. Usually a missing action leaves the text unchanged, but the ranged damage and silence
 * classes still fill the tokens of their effects. Stored ranges and turns aren't shown in the same
 * way everywhere: some classes subtract 1 and others don't, so check the class before copying an
 * expression to another one.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

/// <summary>
/// The turns token serves two sources: the stun from the conditional effect, and the duration of
/// the poison spot for a dragon's attack. The stun is put in first.
/// </summary>
public sealed class CreatureActionDescriptionActionMeleeDamage : CreatureActionDescription
{
    public ActionMelee? action;
    public LevelConditionalEffectBuilder? stunEffectBuilder;
    public string template = "";
    public string turns = "";
    public string level = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action == null || template == "")
            return description;
        description = description.Put(template, Damage(action.damage, stack));
        if (stunEffectBuilder != null && stunEffectBuilder.effect is StunEffect stun && turns != "")
            // The turn in which the stun is applied counts as the first.
            description = description.Put(turns, stun.turns - 1).Put(level, stunEffectBuilder.maxLevel);
        // For an action that isn't an ActionMeleeDragon, the cast gives null, and so does the
        // whole value.
        return description.Put(turns, (action as ActionMeleeDragon)?.poisonSpotRoundDuration);
    }
}

/// <summary>
/// Unlike the melee class, this one has no early return: damage, stun turns and stun level are
/// filled independently, so any of the components can be missing.
/// </summary>
public sealed class CreatureActionDescriptionActionRangedDamage : CreatureActionDescription
{
    public ActionRanged? action;
    public StunEffect? stunEffect;
    public LevelConditionalEffectBuilder? stunEffectBuilder;
    public string template = "";
    public string range = "";
    public string radius = "";
    public string turns = "";
    public string level = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        // One stored range feeds two tokens. A range of 4 is shown as 3 for the range token and as
        // 4 for the radius token.
        if (action != null)
            description = description
                .Put(template, DamageIfAny(action.damage, stack))
                .Put(range, action.range - 1)
                .Put(radius, action.range);
        if (stunEffect != null)
            description = description.Put(turns, stunEffect.turns - 1);
        // Only the level limit is read from the builder; the turns come from stunEffect. The type
        // check keeps the limit of a builder with another effect out of the text.
        return stunEffectBuilder != null && stunEffectBuilder.effect is StunEffect
            ? description.Put(level, stunEffectBuilder.maxLevel)
            : description;
    }
}

/// <summary>
/// Has the same structure as the ranged damage class, with silence in place of the stun and without
/// a radius.
/// </summary>
public sealed class CreatureActionDescriptionActionRangedSilence : CreatureActionDescription
{
    public ActionRanged? action;
    public SilenceEffect? silenceEffect;
    public LevelConditionalEffectBuilder? silenceEffectBuilder;
    public string template = "";
    public string range = "";
    public string turns = "";
    public string level = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action != null)
            description = description
                .Put(template, DamageIfAny(action.damage, stack))
                .Put(range, action.range - 1);
        // The turns of silence are shown as stored, without the deduction made for a stun: 2 turns
        // appear as 2.
        if (silenceEffect != null)
            description = description.Put(turns, silenceEffect.turns);
        return silenceEffectBuilder != null && silenceEffectBuilder.effect is SilenceEffect
            ? description.Put(level, silenceEffectBuilder.maxLevel)
            : description;
    }
}

/// <summary>
/// Shows the range as stored, whereas the other two texts for ActionRanged subtract 1 for their
/// range token.
/// </summary>
public sealed class CreatureActionDescriptionSpearman : CreatureActionDescription
{
    public ActionRanged? action;
    public string template = "";
    public string range = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(template, DamageIfAny(action.damage, stack))
            .Put(range, action.range);
}

/// <summary>
/// The damage belongs to the action that the charge leads to, so both the charge and its charged
/// action must be set.
/// </summary>
public sealed class CreatureActionDescriptionActionChargeDamage : CreatureActionDescription
{
    public ActionCharge? action;
    public string template = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null || action.chargedAction == null
            ? description
            : description.Put(template, Damage(action.chargedAction.chargedDamage, stack));
}

/// <summary>
/// Three components supply one number each. Only the action is required; without the targeting or
/// the speed effect, null is passed for its token.
/// </summary>
public sealed class CreatureActionDescriptionTargetedRangedDamage : CreatureActionDescription
{
    public ActionTargetedThrowEnemyBack? action;
    public ActionTargetingThrowEnemyBack? actionTargeting;
    public SpeedEffect? speedEffect;
    public string template = "";
    public string range = "";
    public string speed = "";

    /// <summary>
    /// The speed is shown without its sign, so a bonus of -2 appears as 2 and the text itself has
    /// to say whether the stack gets slower or faster.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(template, DamageIfAny(action.damage, stack))
            .Put(range, actionTargeting != null ? actionTargeting.range : null)
            .Put(speed, speedEffect != null ? Math.Abs(speedEffect.bonus) : null);
}

public sealed class CreatureActionDescriptionRangeReduce : CreatureActionDescription
{
    public ActionRangedShotgun? action;
    public string templateFactor = "";
    public string templateRange = "";
    public string templateDamage = "";

    /// <summary>
    /// The range reduction only gets a number if the action has a range above 0. The damage is
    /// based on the lower bound alone, so a damage of 4 to 6 is shown from the 4.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(templateFactor, Decimal(action.reduceFactor))
            .Put(templateRange, action.range > 0 ? action.rangeReduce : null)
            .Put(templateDamage, action.damage.minValue > 0 ? Damage(action.damage.minValue, stack) : null);
}

/// <summary>
/// The healing share is filled whether or not there is damage to show.
/// </summary>
public sealed class CreatureActionDescriptionRangeVampiric : CreatureActionDescription
{
    public ActionRangedVampiricHeal? action;
    public string damageMin = "";
    public string damageMax = "";
    public string healPercantage = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action == null)
            return description;
        // The damageMax token works as a switch here: if it is empty, no damage is shown, and the
        // whole damage goes to the damageMin token. A damage of 0 to 5 passes the check, 0 to 0
        // doesn't.
        var hasDamage = damageMax != "" && action.damage.minValue >= 0 && action.damage.maxValue > 0;
        return description
            .Put(damageMin, hasDamage ? Damage(action.damage, stack) : null)
            .Put(healPercantage, Hundredfold(action.factorVampiric));
    }
}

/// <summary>
/// The damage can be shown without the targeting component; only the span from the smallest to the
/// largest range needs it.
/// </summary>
public sealed class CreatureActionDescriptionActionTargetedBarbarian : CreatureActionDescription
{
    public ActionTargetedBarbarian? action;
    public ActionTargetingBarbarian? actionTargeting;
    public string template = "";
    public string range = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action == null || template == "")
            return description;
        description = description.Put(template, Damage(action.damage, stack));
        return actionTargeting == null
            ? description
            : description.Put(range, Span(actionTargeting.minRange, actionTargeting.maxRange));
    }
}

/// <summary>
/// The bonus is read from the action, but it is filled only when the targeting component is set,
/// together with the ranges.
/// </summary>
public sealed class CreatureActionDescriptionActionTargetedChampion : CreatureActionDescription
{
    public ActionTargetedChampion? action;
    public ActionTargetingBarbarian? actionTargeting;
    public string template = "";
    public string range = "";
    public string max_range = "";
    public string bonus = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action == null || template == "")
            return description;
        description = description.Put(template, Damage(action.damage, stack));
        // The largest range is available twice: as the end of the span and alone under its own
        // token.
        return actionTargeting == null ? description : description
            .Put(range, Span(actionTargeting.minRange, actionTargeting.maxRange))
            .Put(max_range, actionTargeting.maxRange)
            .Put(bonus, Hundredfold(action.increasedDamage));
    }
}

/// <summary>
/// Here the action field holds the targeting component, which supplies the ranges. The attack
/// itself is the optional targetedBarbarian.
/// </summary>
public sealed class CreatureActionDescriptionBarbarian : CreatureActionDescription
{
    public ActionTargetingBarbarian? action;
    public ActionTargetedBarbarian? targetedBarbarian;
    public string min = "";
    public string max = "";
    public string damage = "";

    /// <summary>
    /// Only the upper bound of the damage is used: 8 to 12 is shown from the 12.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(min, action.minRange)
            .Put(max, action.maxRange)
            .Put(damage, targetedBarbarian != null ? Damage(targetedBarbarian.damage.maxValue, stack) : null);
}

/// <summary>For an ability that names its damage in <see cref="ActionBase.GetDamageDisplayInfo"/>.</summary>
public class CreatureActionDescriptionSimpleDamage : CreatureActionDescription
{
    /// <summary>
    /// Any creature action fits, since the damage is requested from the action and not read from a
    /// field of a certain type.
    /// </summary>
    public CreatureAction? action;
    public string template = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description.Put(template, Damage(action.GetDamageDisplayInfo(), stack));
}

/// <summary>
/// Adds nothing to its base class, so a change to the base changes this text too.
/// </summary>
public sealed class CreatureActionDescriptionTeleportDamage : CreatureActionDescriptionSimpleDamage;

public sealed class CreatureActionDescriptionTeleportWave : CreatureActionDescriptionSimpleDamage;
