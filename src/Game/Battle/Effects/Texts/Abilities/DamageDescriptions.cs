/*
 * Declares the components that tie attack abilities (melee, ranged, charge, wave, teleport,
 * lightning and similar) to the strings used for describing them. Each class derives from
 * CreatureActionDescription and pairs nullable references to actions, effects or effect builders
 * with public strings for separate parts of the text. The references start as null and the strings
 * and string arrays start empty, and nothing in these classes assigns them, so their values have
 * to come from whoever sets up the component. The classes share no state with each other.
 */
namespace Hexbanner;

public sealed class CreatureActionDescriptionActionMeleeDamage : CreatureActionDescription
{
    public ActionMelee? action;
    /// <summary>
    /// The stun is reachable here through its builder alone; the ranged counterpart below also has
    /// a direct StunEffect reference.
    /// </summary>
    public LevelConditionalEffectBuilder? stunEffectBuilder;
    public string template = "";
    public string turns = "";
    public string level = "";
}

public sealed class CreatureActionDescriptionActionRangedDamage : CreatureActionDescription
{
    public ActionRanged? action;
    /// <summary>
    /// Separate from the builder below: either reference can be null while the other is set, so a
    /// null check on one says nothing about the other.
    /// </summary>
    public StunEffect? stunEffect;
    public LevelConditionalEffectBuilder? stunEffectBuilder;
    public string template = "";
    public string range = "";
    public string radius = "";
    public string turns = "";
    public string level = "";
}

public sealed class CreatureActionDescriptionActionRangedSilence : CreatureActionDescription
{
    public ActionRanged? action;
    /// <summary>
    /// Same pairing as for the ranged stun: a direct effect and a level-conditional builder, each
    /// nullable independently of the other.
    /// </summary>
    public SilenceEffect? silenceEffect;
    public LevelConditionalEffectBuilder? silenceEffectBuilder;
    public string template = "";
    public string range = "";
    public string turns = "";
    public string level = "";
}

public sealed class CreatureActionDescriptionSpearman : CreatureActionDescription
{
    public ActionRanged? action;
    public string template = "";
    public string range = "";
}

public sealed class CreatureActionDescriptionActionChargeDamage : CreatureActionDescription
{
    public ActionCharge? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionActionBuffDamage : CreatureActionDescription
{
    public ActionBuff? action;
    public FreezeEffect? freezeEffect;
    /// <summary>
    /// The two level bounds have a string each here (minLevel and maxLevel), unlike the melee and
    /// ranged classes above, which have a single level string.
    /// </summary>
    public LevelConditionalEffectBuilder? levelConditional;
    public string template = "";
    public string range = "";
    public string turns = "";
    public string minLevel = "";
    public string maxLevel = "";
}

public sealed class CreatureActionDescriptionActionBuffMassDamage : CreatureActionDescription
{
    public ActionBuffMass? action;
    /// <summary>
    /// Of a different type than action and nullable on its own, so code that reads a value from one
    /// of the two can't assume that the other is set.
    /// </summary>
    public ActionBuffRandom? action2;
    public string template = "";
    public string targets = "";
}

public sealed class CreatureActionDescriptionActionBuffObliviate : CreatureActionDescription
{
    public ActionBuffObliviate? action;
    public string template = "";
    public string maxLevel = "";
    public string maxLeadership = "";
}

public sealed class CreatureActionDescriptionActionTargetedBarbarian : CreatureActionDescription
{
    public ActionTargetedBarbarian? action;
    public ActionTargetingBarbarian? actionTargeting;
    public string template = "";
    public string range = "";
}

public sealed class CreatureActionDescriptionActionTargetedChampion : CreatureActionDescription
{
    public ActionTargetedChampion? action;
    /// <summary>
    /// The same targeting type as in the Barbarian classes, so a change to ActionTargetingBarbarian
    /// affects the champion's component too.
    /// </summary>
    public ActionTargetingBarbarian? actionTargeting;
    public string template = "";
    public string range = "";
    /// <summary>
    /// Distinct from range: the two strings are set separately, and one may stay empty while the
    /// other is filled.
    /// </summary>
    public string max_range = "";
    public string bonus = "";
}

public sealed class CreatureActionDescriptionBarbarian : CreatureActionDescription
{
    /// <summary>
    /// The roles are swapped compared with the targeted classes above: here action is the targeting
    /// part, and the targeted part is the secondary reference. Check the types, not the field
    /// names, when moving code between these classes.
    /// </summary>
    public ActionTargetingBarbarian? action;
    public ActionTargetedBarbarian? targetedBarbarian;
    public string min = "";
    public string max = "";
    public string damage = "";
}

public sealed class CreatureActionDescriptionActionWaveDamage : CreatureActionDescription
{
    public ActionWave? action;
    public string template = "";
    public string radius = "";
}

public sealed class CreatureActionDescriptionActionWaveImpSplashDamage : CreatureActionDescription
{
    public ActionWaveSplashImp? action;
    /// <summary>
    /// Wave and splash have a string each, so the two parts can be set independently.
    /// </summary>
    public string templateWave = "";
    public string templateSplash = "";
}

public sealed class CreatureActionDescriptionActionWaveSplashDamage : CreatureActionDescription
{
    public ActionWaveSplash? action;
    public string templateWave = "";
    public string templateSplash = "";
    public string range = "";
}

public sealed class CreatureActionDescriptionActionWaveSplashLeach : CreatureActionDescription
{
    public ActionWaveSplashLeach? action;
    public string templateWave = "";
}

public sealed class CreatureActionDescriptionTeleportDamage : CreatureActionDescription
{
    public ActionTeleportDragonBlack? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionTeleportWave : CreatureActionDescription
{
    public ActionTeleportWave? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionTargetedRangedDamage : CreatureActionDescription
{
    public ActionTargetedThrowEnemyBack? action;
    public ActionTargetingThrowEnemyBack? actionTargeting;
    /// <summary>
    /// A third independent reference next to the two halves of the action; it can be null even when
    /// both of them are set.
    /// </summary>
    public SpeedEffect? speedEffect;
    public string template = "";
    public string range = "";
    public string speed = "";
}

public sealed class CreatureActionDescriptionRangeReduce : CreatureActionDescription
{
    public ActionRangedShotgun? action;
    public string templateFactor = "";
    public string templateRange = "";
    public string templateDamage = "";
}

public sealed class CreatureActionDescriptionRangeVampiric : CreatureActionDescription
{
    public ActionRangedVampiricHeal? action;
    public string damageMin = "";
    public string damageMax = "";
    public string healPercantage = "";
}

public sealed class CreatureActionDescriptionLightningBolt : CreatureActionDescription
{
    public ActionLightningBolt? action;
    /// <summary>
    /// An array rather than a single string, so it can hold several entries. It starts empty, not
    /// null, so it can be looped over without a null check unless null is assigned from outside.
    /// </summary>
    public string[] damage = [];
    public string radius = "";
}

public sealed class CreatureActionDescriptionLightningBoltHammerman : CreatureActionDescription
{
    /// <summary>
    /// The same action type as in the plain lightning bolt class; the two components differ in the
    /// extra damageSize and percent strings.
    /// </summary>
    public ActionLightningBolt? action;
    public string[] damage = [];
    public string radius = "";
    public string damageSize = "";
    public string percent = "";
}

public sealed class CreatureActionDescriptionCyclopsStone : CreatureActionDescription
{
    public ActionTargetedSpawnCyclopsStone? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionTrapSpawn : CreatureActionDescription
{
    public ActionTargetedSpawnTrap? action;
    /// <summary>
    /// The place is chosen by an action of its own, which is separate from the spawning action and
    /// may be null by itself.
    /// </summary>
    public ActionTargetingProximityCurrent? actionPlace;
    public string template = "";
    public string range = "";
}
