/*
 * Holds the data behind texts for creature passives that are mostly driven by battle features such
 * as damage, initiative, resistance and retaliation bonuses. Each class keeps a nullable reference
 * to its feature and the strings that belong to its text, and nearly all also name the
 * CreaturePassive concerned. There are no methods here, so filling the text is left to the
 * inherited base or to code that reads the fields. References stay null and strings stay empty
 * until something outside assigns them, and readers have to allow for that.
 */
namespace Hexbanner;

public sealed class AlliesFactionDamageFeaturePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public AlliesFactionDamageFeature? feature;
    public string factor = "";
}

public sealed class ArchdemonPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// Typed as a damage feature although the field is called effect; DemonologPassiveDescription
    /// follows the same naming with DamageFeatureDemons.
    /// </summary>
    public DamageFeatureArchdemon? effect;
    public string damageBonus = "";
    public string maxBonus = "";
}

/// <summary>
/// The increase and maxfactor pair describes a bonus by its step and its limit. The gambling,
/// hot-blooded, malevolent and rooting passives use the same two names, so keep them aligned when
/// renaming.
/// </summary>
public sealed class BattleFuryPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public BattleFuryFeature? feature;
    public string increase = "";
    public string maxfactor = "";
}

public sealed class BattleResolveFeaturePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public BattleResolveFeature? feature;
    public string factor = "";
}

public sealed class BeastPunisherPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public BeastsPunisherFeature? feature;
    public string factor = "";
}

/// <summary>
/// Declares no passive field, unlike its neighbours, so code that treats these classes alike can't
/// count on reading one from here.
/// </summary>
public sealed class CreaturePassiveProximityDamage : CreaturePassiveDescription
{
    public ProximityDamageFeature? feature;
    public string templateDamage = "";
}

public sealed class CrusherPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public StonePunisherFeature? feature;
    public string factor = "";
}

public sealed class DeadShootPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public DeadShootFeature? feature;
    public string factor = "";
    public string range = "";
}

/// <summary>
/// Shares DefensePiercingFeature with IgnoreArmorPassiveDescription but calls its token pierce
/// instead of factor. A change to that feature touches both texts.
/// </summary>
public sealed class DefencePiercingPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public DefensePiercingFeature? feature;
    public string pierce = "";
}

public sealed class DeftPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// The chance and levels strings accompany this evasion feature; it is null until assigned.
    /// </summary>
    public EvasionFeature? feature;
    public string chance = "";
    public string levels = "";
}

public sealed class DemonologPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public DamageFeatureDemons? effect;
    public string damageBonus = "";
    public string maxBonus = "";
}

public sealed class DoublePunchPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public DoublePunchFeature? feature;
    public string chance = "";
    /// <summary>
    /// A plain number, not a text token like chance. It starts at -1 instead of the usual int
    /// default, so an assigned 0 can be told apart from a value that was not set.
    /// </summary>
    public int level = -1;
}

public sealed class DruidPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// An initiative feature despite the field name effect; null until assigned.
    /// </summary>
    public InitiativeFeatureAnimal? effect;
    public string maxInitiativeBonus = "";
}

public sealed class GamblingBattlePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public GamblingFeature? feature;
    public string increase = "";
    public string maxfactor = "";
}

public sealed class HotBloodedPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public HotBloodFeature? feature;
    public string increase = "";
    public string maxfactor = "";
}

public sealed class IgnoreArmorPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public DefensePiercingFeature? feature;
    public string factor = "";
}

/// <summary>
/// Needs two more tokens than InitiativeFeatureDragonPassivesDescription: lead and initiative come
/// on top of the level range.
/// </summary>
public sealed class InitiativeFeatureDragonBonePassivesDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public InitiativeFeatureDragonBone? feature;
    public string minLevel = "";
    public string maxLevel = "";
    public string lead = "";
    public string initiative = "";
}

public sealed class InitiativeFeatureDragonPassivesDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public InitiativeFeatureDragon? feature;
    public string minLevel = "";
    public string maxLevel = "";
}

public sealed class KnowledgePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// The feature type concerns weak enemies, which the class name does not reveal; look there for
    /// the numbers behind factor and level.
    /// </summary>
    public OffenseWeakEnemiesFeature? feature;
    public string factor = "";
    public string level = "";
}

public sealed class LazyPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public LazyFeature? feature;
    public string chance = "";
    public string speed = "";
}

public sealed class MagePunisherPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public MagePunisherFeature? feature;
    public string factor = "";
}

public sealed class MalevolentPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public MalevolentFeature? feature;
    public string increase = "";
    public string maxfactor = "";
}

public sealed class NecroAuraFeaturePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// One feature serves both strings, so a single null check covers factor and template.
    /// </summary>
    public NecroAuraFeature? feature;
    public string factor = "";
    public string template = "";
}

public sealed class OverlordFeaturePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// An anticontrol feature, separate from the DamageFeatureArchdemon used by
    /// ArchdemonPassiveDescription. The two passives share part of a name, not a source of numbers.
    /// </summary>
    public ArchdemonFeatureAnticontrol? feature;
    public string minLevel = "";
    public string maxLevel = "";
    public string lead = "";
}

public sealed class PerfectPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// The three tokens of this class, a percentage and a level range, go with this single
    /// retaliation feature.
    /// </summary>
    public ReceiveRetaliationFeature? feature;
    public string percent = "";
    public string minLevel = "";
    public string maxLevel = "";
}

public sealed class ReapingSoulsPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ReapingSoulsFeature? feature;
    public string factor = "";
}

public sealed class RegenerationPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public RegenerationFeature? feature;
    public string factor = "";
}

public sealed class RetaliateDamagePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public RetaliationDamageFeature? feature;
    public string factor = "";
}

public sealed class RootingPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public RootingFeature? feature;
    public string increase = "";
    public string maxfactor = "";
}

public sealed class SightingShotPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public SightingShotFeature? feature;
    public string bonusDamage = "";
}

public sealed class SteelShieldPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// Refers to the skeleton resistance feature, so edits to that type can affect this text even
    /// though the class name does not mention it.
    /// </summary>
    public SkeletonResistanceFeature? feature;
    public string factor = "";
}

public sealed class StormArmorPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// Factor, level and activations all accompany this one feature, so they are usable only once
    /// it is assigned.
    /// </summary>
    public StormArmorFeature? feature;
    public string factor = "";
    public string level = "";
    public string activations = "";
}

/// <summary>
/// Has the same token names as WildUnityPassiveDescription but takes an InitiativeFeature, where
/// that class takes a DamageFeature. Their bonus tokens therefore stand for different kinds of
/// value.
/// </summary>
public sealed class UnityPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public InitiativeFeature? feature;
    public string factor = "";
    public string bonus = "";
}

/// <summary>
/// Combines two features in one text, an attack-side punisher and a defence-side resistance, with
/// two numbered factors. Either feature may be null while the other is set.
/// </summary>
public sealed class WarriorArmorPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public WarriorPunisherFeature? attack;
    public WarriorResistanceFeature? defensee;
    public string factor1 = "";
    public string factor2 = "";
}

public sealed class WarriorResistancePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// The same feature type also appears as defensee in WarriorArmorPassiveDescription, so changes
    /// to it concern both passives.
    /// </summary>
    public WarriorResistanceFeature? feature;
    public string factor = "";
}

public sealed class WildUnityPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public DamageFeature? feature;
    public string factor = "";
    public string bonus = "";
}

public sealed class WoodenPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public WoodenFeature? feature;
    public string factor = "";
}
