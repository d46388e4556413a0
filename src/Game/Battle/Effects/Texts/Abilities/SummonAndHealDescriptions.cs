/*
 * Declares the components that tie summoning and healing abilities to the strings used for
 * describing them. Each class pairs a nullable action, effect or aura with the strings for its
 * figures, and two flags of the spawn class concern the ending of a name. References start as null
 * and strings start empty, and nothing here assigns them, so the values have to be set from
 * outside.
 */
namespace Hexbanner;

public sealed class CreatureActionDescriptionActionTargetedSpawn : CreatureActionDescription
{
    public ActionTargetedSpawn? action;
    public string template = "";
    public string leadership = "";
    /// <summary>
    /// Starts as true, while extraSuffixFlag starts as false, so a component that sets neither has
    /// the suffix switched on.
    /// </summary>
    public bool appendSuffix = true;
    public bool extraSuffixFlag;
}

public sealed class CreatureActionDescriptionActionTargetedSpawnDemonolog : CreatureActionDescription
{
    public ActionTargetedSpawnDemonolog? action;
    public string template = "";
    public string leadership = "";
}

public sealed class CreatureActionDescriptionActionSpawnPhantom : CreatureActionDescription
{
    public ActionTargetedSpawnPhantom? action;
    public string lead = "";
    public string turns = "";
}

public sealed class CreatureActionDescriptionRessurect : CreatureActionDescription
{
    public ActionTargetedRaiseMajor? action;
    /// <summary>
    /// Two separate leadership strings, each of which can be left empty on its own.
    /// </summary>
    public string lead0 = "";
    public string lead1 = "";
}

public sealed class CreatureActionDescriptionDiggerStone : CreatureActionDescription
{
    public ActionTargetedSpawnDiggerStone? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionHeal : CreatureActionDescription
{
    public ActionHeal? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionHealAndDamage : CreatureActionDescription
{
    public ActionHealMinion? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionHealWithGainAnimal : CreatureActionDescription
{
    public ActionHealWithAnimalGain? action;
    public string template = "";
    public string templatePercent = "";
}

public sealed class CreatureActionDescriptionTargetedHeal : CreatureActionDescription
{
    public ActionTargetedHeal? effect;
    /// <summary>
    /// A different type from effect and nullable by itself; it needs its own null check.
    /// </summary>
    public ActionTargetingImmunity? effect2;
    public string value = "";
    public string cells = "";
}

public sealed class CreatureActionDescriptionCook : CreatureActionDescription
{
    public ActionTargetedPlaceHealingItem? action;
    public string template = "";
}

public sealed class CreatureActionDescriptionAlchemistBuff : CreatureActionDescription
{
    public ActionRandomEffectAlchemist? special;
    public string template = "";
    public string charges = "";
}

public sealed class CreatureActionDescriptionVampiric : CreatureActionDescription
{
    /// <summary>
    /// The one reference here to an aura rather than to an action or effect field.
    /// </summary>
    public ActionMeleeVampiricAura? aura;
    public string template = "";
}
