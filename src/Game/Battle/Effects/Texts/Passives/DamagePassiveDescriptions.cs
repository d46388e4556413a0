/*
 * Puts the numbers of passive features, chiefly those that change damage given or taken, into
 * their descriptions. ProcessDescription of the base class calls Fill, which reads the feature and
 * replaces the tokens through Put; the helpers of TextValues turn factors into the numbers shown.
 * Classes with a single number often call Put even without a feature, passing null, while those
 * with several numbers tend to check the feature and tokens first and fill all or nothing.
 * CreaturePassiveProximityDamage is shared and so works on the text of each passive, not just on
 * the one it names.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

public sealed class BeastPunisherPassiveDescription : CreaturePassiveDescription
{
    public BeastsPunisherFeature? feature;
    public string factor = "";

    /// <summary>
    /// CrusherPassiveDescription and MagePunisherPassiveDescription apply the same conversion to
    /// other feature types, so a change in how such a factor is told belongs in all three.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? ExcessPercent(feature.factor) : null);
}

public sealed class CrusherPassiveDescription : CreaturePassiveDescription
{
    public StonePunisherFeature? feature;
    public string factor = "";

    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? ExcessPercent(feature.factor) : null);
}

public sealed class MagePunisherPassiveDescription : CreaturePassiveDescription
{
    public MagePunisherFeature? feature;
    public string factor = "";

    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? ExcessPercent(feature.factor) : null);
}

public sealed class WarriorArmorPassiveDescription : CreaturePassiveDescription
{
    public WarriorPunisherFeature? attack;
    public WarriorResistanceFeature? defensee;
    public string factor1 = "";
    public string factor2 = "";

    /// <summary>
    /// The two halves are independent: if one feature is missing, its token gets null and the other
    /// number is still filled. The attack is read from factor, the defence from damageFactor.
    /// </summary>
    protected override string Fill(string description) =>
        description
            .Put(factor1, attack != null ? ExcessPercent(attack.factor) : null)
            .Put(factor2, defensee != null ? ExcessPercent(defensee.damageFactor) : null);
}

public sealed class WarriorResistancePassiveDescription : CreaturePassiveDescription
{
    public WarriorResistanceFeature? feature;
    public string factor = "";

    /// <summary>
    /// Converts damageFactor just as the second half of WarriorArmorPassiveDescription does, so
    /// both tell the same number for the same feature.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? ExcessPercent(feature.damageFactor) : null);
}

public sealed class SteelShieldPassiveDescription : CreaturePassiveDescription
{
    public SkeletonResistanceFeature? feature;
    public string factor = "";

    /// <summary>
    /// Uses the same conversion as the resistance to warriors, for a different feature type.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? ExcessPercent(feature.damageFactor) : null);
}

public sealed class WoodenPassiveDescription : CreaturePassiveDescription
{
    public WoodenFeature? feature;
    public string factor = "";

    /// <summary>
    /// The sign is removed before the conversion, so -0.3 is handed to Hundredfold as 0.3. A
    /// missing feature leaves the text as it came.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null ? description : description.Put(factor, Hundredfold(MathF.Abs(feature.woodenFactor)));
}

public sealed class DeadShootPassiveDescription : CreaturePassiveDescription
{
    public DeadShootFeature? feature;
    public string factor = "";
    public string range = "";

    /// <summary>
    /// If either token is empty, neither number is filled, so a definition has to set both.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || factor == "" || range == ""
            ? description
            : description.Put(factor, ExcessPercent(feature.factor)).Put(range, feature.range);
}

public sealed class KnowledgePassiveDescription : CreaturePassiveDescription
{
    public OffenseWeakEnemiesFeature? feature;
    public string factor = "";
    public string level = "";

    /// <summary>
    /// Both tokens are required. The factor is told without its sign, so the wording must say in
    /// which direction it works; the level is passed on unchanged.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || factor == "" || level == "" ? description : description
            .Put(factor, Math.Abs(Percent(feature.damageFactor)))
            .Put(level, feature.level);
}

public sealed class CreaturePassiveProximityDamage : SharedPassiveDescription
{
    public ProximityDamageFeature? feature;
    public string templateDamage = "";

    /// <summary>
    /// Keeps the sign of the factor, and runs on the text of each passive of the creature, so
    /// templateDamage should be a token that their other numbers don't use.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(templateDamage, feature != null ? Percent(feature.factor) : null);
}

public sealed class RetaliateDamagePassiveDescription : CreaturePassiveDescription
{
    public RetaliationDamageFeature? feature;
    public string factor = "";

    /// <summary>
    /// The sign is dropped after the conversion, so the text can't show whether the factor was
    /// negative.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? Math.Abs(Percent(feature.factor)) : null);
}

public sealed class DefencePiercingPassiveDescription : CreaturePassiveDescription
{
    public DefensePiercingFeature? feature;
    public string pierce = "";

    /// <summary>
    /// IgnoreArmorPassiveDescription tells the same feature in the same way under another token
    /// field; keep the two alike.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(pierce, feature != null ? Math.Abs(Percent(feature.pierce)) : null);
}

public sealed class IgnoreArmorPassiveDescription : CreaturePassiveDescription
{
    public DefensePiercingFeature? feature;
    public string factor = "";

    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? Math.Abs(Percent(feature.pierce)) : null);
}

public sealed class SightingShotPassiveDescription : CreaturePassiveDescription
{
    public SightingShotFeature? feature;
    public string bonusDamage = "";

    /// <summary>
    /// Tells the total, not the gain: a damageBonus of 0.5 gives 50 + 100 = 150. Rounding comes
    /// before the cast because the cast alone cuts off the fraction: 0.257 gives 125.7, told as 126
    /// and not 125.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null
            ? description
            : description.Put(bonusDamage, (int)MathF.Round(MathF.Abs(feature.damageBonus * 100) + 100));
}

public sealed class DeftPassiveDescription : CreaturePassiveDescription
{
    public EvasionFeature? feature;
    public string chance = "";
    public string levels = "";

    /// <summary>
    /// Requires both tokens. The probability is told as a percentage without its sign, and the
    /// levels as a span with both ends taken from the feature.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || chance == "" || levels == "" ? description : description
            .Put(chance, Math.Abs(Percent(feature.evasionProbability)))
            .Put(levels, Span(feature.minLevel, feature.maxLevel));
}

public sealed class DoublePunchPassiveDescription : CreaturePassiveDescription
{
    public DoublePunchFeature? feature;
    public string chance = "";
    /// <summary>
    /// The default of -1 means no restriction by level; a value below 1 adds no sentence about it.
    /// </summary>
    public int level = -1;

    protected override string Fill(string description)
    {
        // An empty chance token also suppresses the sentence about the level, even if level is
        // set.
        if (chance == "")
            return description;
        // The chance has to be filled before the next sentence is added: should its token be {0}
        // too, it would otherwise compete with the level for the same placeholder.
        description = description.Put(chance, feature != null ? Math.Abs(Percent(feature.successFactor)) : null);
        // For a level of 1 or more, a separator and a localized sentence are appended, and {0} is
        // filled with the level. Put works on the joined text, not just on the added sentence, so
        // the description itself should have no {0} left by then.
        return level < 1
            ? description
            : (description + ". " + Localization.GetMessage("DoublePunchPassiveDescription.LevelRestrict"))
                .Put("{0}", level);
    }
}

public sealed class PerfectPassiveDescription : CreaturePassiveDescription
{
    public ReceiveRetaliationFeature? feature;
    public string percent = "";
    public string minLevel = "";
    public string maxLevel = "";

    /// <summary>
    /// All three tokens are required. The percentage is already stored as one and isn't converted,
    /// and the two levels have tokens of their own in place of a span.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || percent == "" || minLevel == "" || maxLevel == "" ? description : description
            .Put(percent, feature.receiveRetaliationPercent)
            .Put(minLevel, feature.minLevel)
            .Put(maxLevel, feature.maxLevel);
}

public sealed class ReapingSoulsPassiveDescription : CreaturePassiveDescription
{
    public ReapingSoulsFeature? feature;
    public string factor = "";

    /// <summary>
    /// A missing feature passes null to Put; otherwise the healing factor is told as a percentage
    /// without its sign.
    /// </summary>
    protected override string Fill(string description) =>
        description.Put(factor, feature != null ? Math.Abs(Percent(feature.healFactor)) : null);
}

public sealed class StormArmorPassiveDescription : CreaturePassiveDescription
{
    public StormArmorFeature? feature;
    public string factor = "";
    public string level = "";
    public string activations = "";

    /// <summary>
    /// Only the factor token is checked, so level and activations go to Put even when their tokens
    /// are empty. A text without a factor gets neither of them.
    /// </summary>
    protected override string Fill(string description) =>
        feature == null || factor == "" ? description : description
            .Put(factor, Math.Abs(Percent(feature.damageFactor)))
            .Put(level, feature.maxLevel)
            .Put(activations, feature.maxActionsPerRound);
}
