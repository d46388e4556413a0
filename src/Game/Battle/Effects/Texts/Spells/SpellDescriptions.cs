/*
 * Ties the description of each kind of hero spell to the objects that supply its numbers. The
 * classes are components derived from SpellDescription and share no state; their references may be
 * null. Applicators carry tables that are read by spell level and then by hero level, while effect
 * builders such as AttackEffect or BurnEffect carry plain values such as a bonus or a number of
 * turns. The strings name the tokens in the text that TextValues.Put swaps for those numbers. Put
 * skips an empty token, and a missing value leaves its token standing in the text.
 */
namespace Hexbanner;

public sealed class SpellDescriptionAttack : SpellDescription
{
    public SpellAttackEffectConfigurator? attackConfigurator;
    public AttackEffect? attackEffect;
    public string turns = "";
}

public sealed class SpellDescriptionBerserk : SpellDescription
{
    public ActionTargetingBuffLeadership? berserkConfigurator;
    public BerserkEffect? berserkEffect;
    public string template = "";
}

public sealed class SpellDescriptionBoost : SpellDescription
{
    public SpellInitiativeEffectConfigurator? initiativeConfigurator;
    public SpeedEffect? speedEffect;
    public InitiativeEffect? initiativeEffect;
    public string speed = "";
    public string turns = "";
}

public sealed class SpellDescriptionCourageBomb : SpellDescription
{
    /// <summary>
    /// Supplies both numbers: the damage, which depends on the levels, and the share for
    /// neighbours, which doesn't.
    /// </summary>
    public SpellSplashDamageApplicator? damageApplicator;
    public string template0 = "";
    public string template1 = "";
}

public sealed class SpellDescriptionCourageBrew : SpellDescription
{
    public SpellDefensePercentEffectConfigurator? effect;
    public DefensePercentEffect? defenseEffect;
    public string template = "";
    public string templateTurns = "";
}

public sealed class SpellDescriptionCourageCounter : SpellDescription
{
    /// <summary>
    /// The bonus of this builder multiplies the damage of a retaliation, so 1.5 stands for one and
    /// a half times the damage. It can't be read like AttackEffect.bonus, which is added to a
    /// factor.
    /// </summary>
    public AttackProximityEffect? effect;
    public SpellAttackProximityEffectConfigurator? attack;
    public string factor = "";
    public string turns = "";
}

public sealed class SpellDescriptionCurse : SpellDescription
{
    public SpellCurseEffectConfigurator? curseConfigurator;
    /// <summary>
    /// Its factor is a signed share: 0.1 means ten percent more damage taken, and a negative one
    /// means less.
    /// </summary>
    public CurseEffect? curseEffect;
    public string turns = "";
}

public sealed class SpellDescriptionDamage : SpellDescription
{
    public SpellDamageApplicator? damageConfigurator;
    public SpeedEffect? speedEffect;
    /// <summary>
    /// Gives only the number of turns for the text; the damage comes from damageConfigurator.
    /// </summary>
    public BurnEffect? burnEffect;
    public string template = "";
    public string speed = "";
    public string turns = "";
}

public sealed class SpellDescriptionDarknessDestroyArmor : SpellDescription
{
    public SpellDefenseFactorEffectConfigurator? effect;
    public DefenseFactorEffect? defenseFactorEffect;
    public string template = "";
    public string turns = "";
}

public sealed class SpellDescriptionDarknessParcel : SpellDescription
{
    public SpellSpawnInfernalApplicator? app;
    public string template = "";
}

public sealed class SpellDescriptionFireRain : SpellDescription
{
    public SpellDamageApplicator? damageApplicator;
    /// <summary>
    /// Gives the number of targets, independently of the damage, so either reference can be missing
    /// without losing the other number.
    /// </summary>
    public CompositeRandomTargetedSpell? targetedSpell;
    public string template1 = "";
    public string template2 = "";
}

public sealed class SpellDescriptionFireShield : SpellDescription
{
    public SpellBackfireEffectConfigurator? fireShieldConfigurator;
    public BackfireEffect? backfireEffect;
    public string turns = "";
}

public sealed class SpellDescriptionFuriosity : SpellDescription
{
    public SpellRageFuriosityEffectConfigurator? furiosityConfigurator;
}

public sealed class SpellDescriptionIceShield : SpellDescription
{
    public SpellDefenseEffectConfigurator? effectConfigurator;
    public DefenseEffect? defenseEffect;
    public string defense = "";
    public string template = "";
}

public sealed class SpellDescriptionIceTrap : SpellDescription
{
    public SpellSpawnTrapApplicator? trapApplicator;
    public string template = "";
}

public sealed class SpellDescriptionInfernal : SpellDescription
{
    public SpellSpawnInfernalApplicator? infernalApplicator;
    public string template = "";
}

public sealed class SpellDescriptionLeadership : SpellDescription
{
    public ActionTargetingBuffLeadership? leadershipConfigurator;
    public FreezeEffect? freezeEffect;
    public StunEffect? stunEffect;
    public string turns = "";
}

public sealed class SpellDescriptionNatureConcentration : SpellDescription
{
    public SpellConcentrationFactorEffectConfigurator? effect;
    /// <summary>
    /// Its factor is a share of the distance between minimum and maximum damage, not of the damage
    /// itself: 0.5 turns 10–20 into 15–20.
    /// </summary>
    public ConcentrationFactorEffect? factorEffect;
    public string turns = "";
    public string template = "";
}

public sealed class SpellDescriptionNatureResurrect : SpellDescription
{
    public HealingApplicatorLevels? healApplicator;
    public string template = "";
}

public sealed class SpellDescriptionNatureResurrectMass : SpellDescription
{
    public HealingApplicatorLevelsMass? healApplicator;
    public string template = "";
    public string template2 = "";
}

public sealed class SpellDescriptionNatureSlow : SpellDescription
{
    public SpellAttackEffectConfigurator? effect;
    public AttackEffect? attackEffect;
    public SpeedEffect? speedEffect;
    public string speed = "";
    public string turns = "";
    public string template = "";
}

public sealed class SpellDescriptionPhantom : SpellDescription
{
    /// <summary>
    /// The number read from its level table goes to the fixed token X of the base class.
    /// </summary>
    public SpellSpawnPhantomApplicator? phantomConfigurator;
}

public sealed class SpellDescriptionRageFuriosity : SpellDescription
{
    /// <summary>
    /// An AttackEffect, whose bonus raises damage as it grows. SpellRageFuriosityEffect works the
    /// other way round, with a lower factor giving more damage, so the two aren't interchangeable.
    /// </summary>
    public AttackEffect? effect;
    public SpellAttackEffectConfigurator? attack;
    public string template0 = "";
    public string template1 = "";
}

public sealed class SpellDescriptionRageInspiration : SpellDescription
{
    public SpellAttackEffectConfigurator? attackConfigurator;
    public InitiativeEffect? initiativeEffect;
    public string initiative = "";
    public string turns = "";
    public string template0 = "";
}

public sealed class SpellDescriptionTargetingBuff : SpellDescription
{
    public ActionTargetingBuffLeadershipRanged? buffConfigurator;
    public RangedVeilEffect? veilEffect;
    public string turns = "";
}

public sealed class SpellDescriptionTeleport : SpellDescription
{
    public ActionTargetingProximityCreature? actionTeleport;
    public string tripleCell = "";
    public string doubleCell = "";
    public string cells0 = "";
    public string cells1 = "";
    /// <summary>
    /// First creature level of the range that is moved by three tiles. The end of that range is
    /// worked out from the distances.
    /// </summary>
    public int minLevel;
    /// <summary>
    /// Last creature level of the range that is moved by two tiles, which starts right after the
    /// other range.
    /// </summary>
    public int maxLevel;
}

public sealed class SpellTranceDescription : SpellDescription
{
    public SpellRageTranceEffectConfigurator? tranceConfigurator;
    public SpellRageTranceEffect? tranceEffect;
    public string turns = "";
}
