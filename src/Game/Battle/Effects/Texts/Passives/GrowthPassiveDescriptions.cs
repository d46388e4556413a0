/*
 * Fills creature passive texts with numbers taken from the passive's battle feature. Each class
 * overrides Fill, which receives the text, passes it through a chain of Put calls that pair a
 * token with a value, and returns the result. The helpers from TextValues turn raw factors into
 * display numbers, and which helper is used depends on how the feature stores its value. Where a
 * feature or a required token is missing, a class either returns the text unchanged or hands Put a
 * null value. Nothing is cached, so each call reads the feature's current numbers.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

public sealed class AlliesFactionDamageFeaturePassiveDescription : CreaturePassiveDescription
{
    public AlliesFactionDamageFeature? feature;
    public string factor = "";

    /// <summary>
    /// The missing-feature case is not cut short here: Put still runs, with null as the value.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? feature.factor : null);
}

public sealed class NecroAuraFeaturePassiveDescription : CreaturePassiveDescription
{
    public NecroAuraFeature? feature;
    public string factor = "";
    public string template = "";

    /// <summary>
    /// Lists the titles of the affected creatures, so two kinds titled Ghoul and Lich give "Ghoul,
    /// Lich". A null or empty creatures array passes null instead of an empty joined string.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null ? description : description
            .Put(factor, feature.factor)
            .Put(template, feature.creatures is { Length: > 0 } kinds
                ? string.Join(", ", kinds.Select(kind => kind.title))
                : null);
}

public sealed class OverlordFeaturePassiveDescription : CreaturePassiveDescription
{
    public ArchdemonFeatureAnticontrol? feature;
    public string minLevel = "";
    public string maxLevel = "";
    public string lead = "";

    /// <summary>
    /// An unset minLevel switches off all three replacements, not just its own. The lead value is
    /// the stack count times the leadership per creature: a count of 3 and a leadership of 50 give
    /// 150.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || minLevel == "" ? description : description
            .Put(minLevel, feature.minAllyLevel)
            .Put(maxLevel, feature.maxAllyLevel)
            .Put(lead, CountOf(feature.stack) * feature.leadership);
}

public sealed class InitiativeFeatureDragonBonePassivesDescription : CreaturePassiveDescription
{
    public InitiativeFeatureDragonBone? feature;
    public string minLevel = "";
    public string maxLevel = "";
    public string lead = "";
    public string initiative = "";

    /// <summary>
    /// Works like the overlord text, with minLevel guarding all four tokens. The lead value scales
    /// with the stack, so a count of 4 and a lead of 20 give 80, while initiative is shown as
    /// stored.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || minLevel == "" ? description : description
            .Put(minLevel, feature.minLevel)
            .Put(maxLevel, feature.maxLevel)
            .Put(lead, CountOf(feature.stack) * feature.lead)
            .Put(initiative, feature.initiative);
}

public sealed class InitiativeFeatureDragonPassivesDescription : CreaturePassiveDescription
{
    public InitiativeFeatureDragon? feature;
    public string minLevel = "";
    public string maxLevel = "";

    /// <summary>
    /// Only minLevel is tested, so it has to be set for maxLevel to be filled as well.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || minLevel == ""
            ? description
            : description.Put(minLevel, feature.minLevel).Put(maxLevel, feature.maxLevel);
}

public sealed class DruidPassiveDescription : CreaturePassiveDescription
{
    public InitiativeFeatureAnimal? effect;
    public string maxInitiativeBonus = "";

    protected override string Fill(string description) =>
        description.Put(maxInitiativeBonus, effect != null ? effect.maxInitiativeBonus : null);
}

public sealed class DemonologPassiveDescription : CreaturePassiveDescription
{
    public DamageFeatureDemons? effect;
    public string damageBonus = "";
    public string maxBonus = "";

    /// <summary>
    /// The feature stores its maximum ready-made, so both values get the same conversion and no
    /// multiplication is needed.
    /// </summary>
    protected override string Fill(string description) =>
        effect == null ? description : description
            .Put(damageBonus, Hundredfold(effect.damageBonus))
            .Put(maxBonus, Hundredfold(effect.maxDamageBonus));
}

public sealed class ArchdemonPassiveDescription : CreaturePassiveDescription
{
    public DamageFeatureArchdemon? effect;
    public string damageBonus = "";
    public string maxBonus = "";

    /// <summary>
    /// This feature stores a step and a number of steps, not a maximum, so the cap is worked out
    /// here. A damageBonus of 0.05 with 10 increases gives 0.05 * 10 * 100 = 50. The factor 100 is
    /// already in the product, which is why it goes to Decimal and not to Hundredfold.
    /// </summary>
    protected override string Fill(string description) =>
        effect == null ? description : description
            .Put(damageBonus, Hundredfold(effect.damageBonus))
            .Put(maxBonus, Decimal(effect.damageBonus * effect.maxIncreases * 100));
}

public sealed class BattleFuryPassiveDescription : CreaturePassiveDescription
{
    public BattleFuryFeature? feature;
    public string increase = "";
    public string maxfactor = "";

    protected override string Fill(string description) =>
        feature == null ? description : FillGrowth(description, feature, increase, maxfactor);

    /// <summary>
    /// Shared with HotBloodedPassiveDescription, so a change here alters both texts. Both tokens
    /// must be set or neither is filled. The cap is multiplied out before conversion: a step of
    /// -0.1 with 5 increases sends -0.5 to Percent, and Abs then drops the sign, so the wording of
    /// the text has to say whether it is a gain or a loss.
    /// </summary>
    internal static string FillGrowth(string text, GrowingDamageFeature feature, string increase, string maxfactor) =>
        increase == "" || maxfactor == "" ? text : text
            .Put(increase, Math.Abs(Percent(feature.deltaIncreaseFactor)))
            .Put(maxfactor, Math.Abs(Percent(feature.deltaIncreaseFactor * feature.maxIncreases)));
}

public sealed class HotBloodedPassiveDescription : CreaturePassiveDescription
{
    public HotBloodFeature? feature;
    public string increase = "";
    public string maxfactor = "";

    /// <summary>
    /// The null check has to come first because FillGrowth reads the feature without testing it.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null
            ? description
            : BattleFuryPassiveDescription.FillGrowth(description, feature, increase, maxfactor);
}

public sealed class GamblingBattlePassiveDescription : CreaturePassiveDescription
{
    public GamblingFeature? feature;
    public string increase = "";
    public string maxfactor = "";

    /// <summary>
    /// The step comes from deltaIncreaseFactor, but the cap is maxIncreases times 10, so 5
    /// increases show as 50. That is why FillGrowth is not used here.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || increase == "" || maxfactor == "" ? description : description
            .Put(increase, Math.Abs(Percent(feature.deltaIncreaseFactor)))
            .Put(maxfactor, Math.Abs(feature.maxIncreases * 10));
}

public sealed class MalevolentPassiveDescription : CreaturePassiveDescription
{
    public MalevolentFeature? feature;
    public string increase = "";
    public string maxfactor = "";

    /// <summary>
    /// Both numbers are shown as stored, with no percent conversion and no Abs, so a negative step
    /// keeps its minus sign.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || increase == "" || maxfactor == ""
            ? description
            : description.Put(increase, feature.deltaIncrease).Put(maxfactor, feature.maxIncreases);
}

public sealed class RootingPassiveDescription : CreaturePassiveDescription
{
    public RootingFeature? feature;
    public string increase = "";
    public string maxfactor = "";

    /// <summary>
    /// The factor is shown without scaling by 100: a step of 1.5 with 4 increases gives 1.5 and 6.
    /// The sign is kept as well.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || increase == "" || maxfactor == "" ? description : description
            .Put(increase, Decimal(feature.deltaIncreaseFactor))
            .Put(maxfactor, Decimal(feature.deltaIncreaseFactor * feature.maxIncreases));
}

public sealed class LazyPassiveDescription : CreaturePassiveDescription
{
    public LazyFeature? feature;
    public string chance = "";
    public string speed = "";

    /// <summary>
    /// The probability is converted to a percentage without its sign, while speedBonus goes in as
    /// stored, so a speed penalty keeps its minus.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || chance == "" || speed == "" ? description : description
            .Put(chance, Math.Abs(Percent(feature.probability)))
            .Put(speed, feature.speedBonus);
}

public sealed class BattleResolveFeaturePassiveDescription : CreaturePassiveDescription
{
    public BattleResolveFeature? feature;
    public string factor = "";

    /// <summary>
    /// Shows the upper limit, maxFactor, not the bonus currently reached.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? Percent(feature.maxFactor) : null);
}

public sealed class UnityPassiveDescription : CreaturePassiveDescription
{
    public InitiativeFeature? feature;
    public string factor = "";
    public string bonus = "";

    /// <summary>
    /// The two values differ in unit: stackValue is a fraction turned into a percentage, initiative
    /// is a plain number shown with its sign.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || factor == "" || bonus == "" ? description : description
            .Put(factor, Math.Abs(Percent(feature.stackValue)))
            .Put(bonus, feature.initiative);
}

public sealed class WildUnityPassiveDescription : CreaturePassiveDescription
{
    public DamageFeature? feature;
    public string factor = "";
    public string bonus = "";

    /// <summary>
    /// Unlike UnityPassiveDescription, both values are fractions here, so both are converted and
    /// lose their sign.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || factor == "" || bonus == "" ? description : description
            .Put(factor, Math.Abs(Percent(feature.stackValue)))
            .Put(bonus, Math.Abs(Percent(feature.buffValue)));
}

public sealed class RegenerationPassiveDescription : CreaturePassiveDescription
{
    public RegenerationFeature? feature;
    public string factor = "";

    /// <summary>
    /// The heal value is an absolute amount, so it is not converted to a percentage; only its sign
    /// is dropped.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? Math.Abs(feature.healValue) : null);
}
