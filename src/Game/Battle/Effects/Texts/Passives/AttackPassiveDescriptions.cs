/*
 * Puts the numbers of passive abilities tied mostly to attacks, such as burning, weakness, fear
 * and retaliation, into their descriptions. CreaturePassive.GetDescription passes the text through
 * each description component of the creature in turn, and ProcessDescription decides whether Fill
 * may change it: a plain component needs a matching passive id, a shared one doesn't. Fill reads
 * its numbers from the feature or effect it refers to. Where a chance belongs to an effect of an
 * attack, Find looks the effect up by type and hands back its success value as well. Melee and
 * ranged variants share FillBurn and FillWeakness, so a change in either helper affects both.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

public sealed class AncientSpearPassiveDescription : CreaturePassiveDescription
{
    public ActionMelee? feature;
    public string factor = "";
    public string damage = "";
    public string turns = "";

    /// <summary>
    /// The factor token also works as a switch: if it is empty, or the attack has no BurnEffect,
    /// FillBurn changes nothing, not even damage and turns. The damage told is the minValue of the
    /// burn.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null ? description : FillBurn(description, feature.effects, factor, damage, turns);

    /// <summary>The burning that an attack may cause.</summary>
    internal static string FillBurn(string text, ActionEffect[]? effects, string chance, string damage, string turns) =>
        chance == "" || effects.Find<BurnEffect>(out var success) is not { } burn ? text : text
            .Put(chance, success)
            .Put(damage, burn.damage.minValue)
            .Put(turns, Turns(burn.turns));
}

public sealed class OutworldFlamePassiveDescription : CreaturePassiveDescription
{
    public ActionRanged? feature;
    public string factor = "";
    public string damage = "";
    public string turns = "";

    /// <summary>
    /// Uses the melee class's helper, so a shot's burning is told by the same rules as a spear's.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null
            ? description
            : AncientSpearPassiveDescription.FillBurn(description, feature.effects, factor, damage, turns);
}

public sealed class SharpBladesPassiveDescription : CreaturePassiveDescription
{
    public ActionMelee? feature;
    public string factor = "";

    /// <summary>
    /// Needs a BurnEffect among the attack's effects but tells only its chance. Without one the
    /// token stays in the text.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || feature.effects.Find<BurnEffect>(out var success) is null
            ? description
            : description.Put(factor, success);
}

public sealed class ArsonistPassiveDescription : CreaturePassiveDescription
{
    public BurnEffect? effect;
    public string templateRounds = "";

    /// <summary>
    /// The effect is referred to directly, so no attack is searched and no chance is known here.
    /// </summary>
    protected override string Fill(string description) =>
        effect == null ? description : description.Put(templateRounds, Turns(effect.turns));
}

public sealed class AttackEffectDescription : CreaturePassiveDescription
{
    public AttackEffect? effect;
    public string template = "";

    /// <summary>
    /// The sign is dropped before the conversion, so a bonus of -0.25 and one of 0.25 give the same
    /// text; the wording has to say whether it is a gain or a loss.
    /// </summary>
    protected override string Fill(string description) =>
        effect == null ? description : description.Put(template, Hundredfold(MathF.Abs(effect.bonus)));
}

public sealed class EvilEyePassiveDescription : CreaturePassiveDescription
{
    public AttackEffect? effect;
    public string templateRounds = "";

    /// <summary>
    /// Tells only the duration. The chance and the strength of the weakness are filled by
    /// EvilEyeMeleeDescription and EvilEyeRangedDescription.
    /// </summary>
    protected override string Fill(string description) =>
        effect == null ? description : description.Put(templateRounds, Turns(effect.turns));
}

public sealed class EvilEyeMeleeDescription : CreaturePassiveDescription
{
    public ActionMelee? effect;
    public string template = "";
    public string weaknessTemplate = "";

    /// <summary>
    /// FillWeakness needs a chance token and an AttackEffect among the effects; otherwise both
    /// tokens stay. The strength is told without its sign, as the word for weakness already implies
    /// a loss.
    /// </summary>
    protected override string Fill(string description) =>
        effect == null ? description : FillWeakness(description, effect.effects, template, weaknessTemplate);

    /// <summary>The weakness that a gaze may cause.</summary>
    internal static string FillWeakness(string text, ActionEffect[]? effects, string chance, string weakness) =>
        chance == "" || effects.Find<AttackEffect>(out var success) is not { } curse
            ? text
            : text.Put(chance, success).Put(weakness, Math.Abs(Percent(curse.bonus)));
}

public sealed class EvilEyeRangedDescription : CreaturePassiveDescription
{
    public ActionRanged? effect;
    public string template = "";
    public string weaknessTemplate = "";

    /// <summary>
    /// Differs from the melee variant only in the type of attack that supplies the effects.
    /// </summary>
    protected override string Fill(string description) =>
        effect == null
            ? description
            : EvilEyeMeleeDescription.FillWeakness(description, effect.effects, template, weaknessTemplate);
}

public sealed class BadArcherPassiveDescription : CreaturePassiveDescription
{
    public ActionRangedMiss? feature;
    public string chance = "";
    public string dist = "";

    /// <summary>
    /// Both tokens must be set or neither is filled. The distance is known only for an
    /// ActionRangedMissProximity and is one more than its proximityAccurate, so 2 gives 3; for
    /// another kind of miss Put gets null.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || chance == "" || dist == "" ? description : description
            .Put(chance, Math.Abs(Percent(feature.missChance)))
            .Put(dist, feature is ActionRangedMissProximity far ? far.proximityAccurate + 1 : null);
}

public sealed class Bully2PassiveDescription : CreaturePassiveDescription
{
    public ActionMeleeRetaliation? feature;
    public string level = "";

    /// <summary>
    /// Tells the level just below the one where retaliation starts: a minRetaliationLevel of 4
    /// gives 3.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(level, feature != null ? feature.minRetaliationLevel - 1 : null);
}

public sealed class BullyPassiveDescription : CreaturePassiveDescription
{
    public ActionMeleeEffectedRetaliation? feature;
    public string level = "";

    /// <summary>
    /// The same subtraction as in Bully2PassiveDescription, for another type of action; the two
    /// have to stay in step.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(level, feature != null ? feature.minRetaliationLevel - 1 : null);
}

public sealed class DispelPassiveDescription : CreaturePassiveDescription
{
    public ActionRangedHealer? feature;
    public string factor = "";

    /// <summary>
    /// A missing feature leads to Put with null, not to an early return.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? Math.Abs(Percent(feature.dispelChance)) : null);
}

public sealed class HeavySwordPassiveDescription : CreaturePassiveDescription
{
    public ActionMelee? feature;
    public ActionMeleeLimitedEffects? actionMeleeLimited;
    public string factor = "";
    public string levels = "";

    protected override string Fill(string description)
    {
        // The levels are known only if the limited effect is built by a
        // LevelConditionalEffectBuilder. This step is independent of the chance below, so the
        // levels can be filled even when the chance comes from the other attack.
        if (actionMeleeLimited != null && actionMeleeLimited.limitedEffect.effect is LevelConditionalEffectBuilder builder)
            description = description.Put(levels, Span(builder.minLevel, builder.maxLevel));
        // A stun among the ordinary attack's effects takes precedence, and its chance ends the
        // search.
        if (feature != null && feature.effects.Find<StunEffect>(out var success) is not null)
            return description.Put(factor, success);
        // Reached when the ordinary attack is missing or has no StunEffect. The limited attack
        // then supplies the chance, and if that is missing too, Put gets null.
        return description.Put(factor, actionMeleeLimited != null ? actionMeleeLimited.limitedSuccessPercent : null);
    }
}

public sealed class HoofPassiveDescription : CreaturePassiveDescription
{
    public ActionMeleeRetaliationAnimation? effect;
    public string damageBonus = "";

    /// <summary>
    /// Turns a multiplier into the extra share in percent: a factor of 1.5 gives (1.5 - 1) * 100 =
    /// 50. The sign is kept, so a factor below 1 gives a negative number.
    /// </summary>
    protected override string Fill(string description) =>
        effect == null
            ? description
            : description.Put(damageBonus, Decimal((effect.retaliationDamageFactor - 1) * 100));
}

public sealed class IceBladePassiveDescription : CreaturePassiveDescription
{
    public ActionMelee? feature;
    public SpeedEffect? speedEffect;
    public string factor = "";
    public string bonus = "";

    protected override string Fill(string description)
    {
        // An empty factor token or an attack without an effects array leaves the bonus unfilled as
        // well.
        if (factor == "" || feature == null || feature.effects is null)
            return description;
        // Only the chance depends on finding a SpeedEffect in the attack; the method goes on to
        // the bonus either way.
        if (feature.effects.Find<SpeedEffect>(out var success) is not null)
            description = description.Put(factor, success);
        // The bonus comes from the separately assigned speedEffect, not from the one found in the
        // attack, so the two references should describe the same effect. The sign is dropped.
        return description.Put(bonus, speedEffect != null ? Math.Abs(speedEffect.bonus) : null);
    }
}

public sealed class LeachHandPassiveDescription : CreaturePassiveDescription
{
    public ActionRanged? attack;
    public string percent = "";

    /// <summary>
    /// The proximity damage factor is told as a percentage without its sign.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(percent, attack != null ? Math.Abs(Percent(attack.proximityDamageFactor)) : null);
}

public sealed class MultiheadPassiveDescription : CreaturePassiveDescription
{
    public ActionMeleeHydra? action;
    public string percent = "";

    /// <summary>
    /// Unlike its neighbours that use Math.Abs, this keeps the sign of the percentage.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(percent, action != null ? Percent(action.damageFactor) : null);
}

public sealed class PawnHealDescription : CreaturePassiveDescription
{
    public ActionHeal? effect;
    public string template = "";

    /// <summary>
    /// The healing value is passed on as it is, with no conversion to percent.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(template, effect != null ? effect.value : null);
}

public sealed class ResurrectPassiveDescription : CreaturePassiveDescription
{
    public ResurrectOnDeath? resurrect;
    public string template = "";

    protected override string Fill(string description) =>
        description.Put(template, resurrect != null ? Percent(resurrect.factor) : null);
}

/// <summary>A shot whose damage decreases with the distance.</summary>
public abstract class FadingShotPassiveDescription : CreaturePassiveDescription
{
    public ActionRangedShotgun? feature;
    public string factor = "";
    public string range = "";

    /// <summary>
    /// RiflePassiveDescription and SharpCardPassiveDescription inherit this unchanged, so an edit
    /// here alters both. Both tokens must be set, or neither number is filled.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || factor == "" || range == ""
            ? description
            : description.Put(factor, Decimal(feature.reduceFactor)).Put(range, feature.rangeReduce);
}

public sealed class RiflePassiveDescription : FadingShotPassiveDescription;

public sealed class SharpCardPassiveDescription : FadingShotPassiveDescription;

public sealed class SmellyShellPassiveDescription : CreaturePassiveDescription
{
    public FearEffect? effect;
    public ActionRanged? actionRanged;
    public ActionMelee? actionMelee;
    public string templateRounds = "";
    public string chance = "";

    protected override string Fill(string description)
    {
        // The effect supplies the duration, but without it the chance isn't filled either.
        if (effect == null)
            return description;
        description = description.Put(templateRounds, Turns(effect.turns));
        // A ranged attack takes precedence, and the melee attack is consulted only if there is
        // none. The ranged choice is final: if it has no FearEffect, the melee effects aren't
        // tried.
        var effects = actionRanged != null ? actionRanged.effects : actionMelee != null ? actionMelee.effects : null;
        return effects.Find<FearEffect>(out var success) is null
            ? description
            : description.Put(chance, success);
    }
}

/// <summary>
/// As a shared description, this runs on the text of each passive of the creature, whatever its id.
/// Its tokens should therefore be distinct from those used by the creature's other descriptions.
/// </summary>
public sealed class BrigadierPassiveDescription : SharedPassiveDescription
{
    public InitiativeEffect? effect;
    public LevelConditionalEffectBuilder? builder;
    public ActionMelee? action;
    public string templateBonus = "";
    public string templateLevel = "";
    public string templateLevelMax = "";
    public string percent = "";

    protected override string Fill(string description)
    {
        // The bonus is the condition for everything else: without the effect or its token, levels
        // and percent stay unfilled too.
        if (effect == null || templateBonus == "")
            return description;
        description = description.Put(templateBonus, Math.Abs(effect.initiativeBonus));
        // The builder is optional. It supplies the level span and, for texts that need only the
        // upper limit, the maximum by itself.
        if (builder != null)
            description = description
                .Put(templateLevel, Span(builder.minLevel, builder.maxLevel))
                .Put(templateLevelMax, builder.maxLevel);
        // Takes the chance of the first effect in the array, whatever its type, so the order of
        // the attack's effects matters. A null or empty array leaves the token in place.
        return action == null || action.effects is not [var first, ..]
            ? description
            : description.Put(percent, first.successPercent);
    }
}

public sealed class ScaryPassiveDescription : CreaturePassiveDescription
{
    public ActionMelee? attack;
    public string levels = "";

    /// <summary>
    /// The type of the attack decides the upper level. ActionMeleeFear has a fixed MaxLevel, while
    /// a custom fear counts its entries with a chance above 0, so chances of 0.5, 0.25 and 0 give
    /// Span(1, 2). Another attack, a custom one without chances, or none at all gives null.
    /// </summary>
    protected override string Fill(string description) => description.Put(levels, attack switch
    {
        ActionMeleeFear => Span(1, ActionMeleeFear.MaxLevel),
        ActionMeleeCustomFear { fearProbs: { } chances } => Span(1, chances.Count(static chance => chance.prob > 0)),
        _ => null,
    });
}
