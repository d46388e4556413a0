/*
 * Holds the data behind texts for creature passives that draw on combat actions and effects. Each
 * class pairs a CreaturePassive with one or more nullable references to the action, effect or
 * builder the text is about, plus strings that start empty. The classes declare fields and no
 * methods, so whatever turns them into text works through the inherited CreaturePassiveDescription
 * or through code that reads the public fields. In passives that override Fill, such strings are
 * the tokens handed to Put, not the values a player sees.
 */
namespace Hexbanner;

public sealed class AncientSpearPassiveDescription : CreaturePassiveDescription
{
    /// <summary>
    /// Has no initializer, so it holds its type's default until something assigns it.
    /// </summary>
    public CreaturePassive passive;
    /// <summary>
    /// Null until assigned; a reader has to check it before taking numbers from the action.
    /// </summary>
    public ActionMelee? feature;
    public string factor = "";
    public string damage = "";
    public string turns = "";
}

public sealed class ArsonistPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public BurnEffect? effect;
    public string templateRounds = "";
}

public sealed class AttackEffectDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public AttackEffect? effect;
    public string template = "";
}

public sealed class BadArcherPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionRangedMissProximity? feature;
    public string chance = "";
    public string dist = "";
}

/// <summary>
/// Draws on three separate sources: an initiative effect, a level-conditional builder and a melee
/// action. Each is nullable by itself, so one being set says nothing about the other two.
/// </summary>
public sealed class BrigadierPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public InitiativeEffect? effect;
    public LevelConditionalEffectBuilder? builder;
    public ActionMelee? action;
    public string templateBonus = "";
    public string templateLevel = "";
    public string templateLevelMax = "";
    public string percent = "";
}

public sealed class Bully2PassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionMeleeRetaliation? feature;
    public string level = "";
}

/// <summary>
/// Has the same fields as Bully2PassiveDescription except for the ability type, which is
/// ActionMeleeEffectedRetaliation here and ActionMeleeRetaliation there.
/// </summary>
public sealed class BullyPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionMeleeEffectedRetaliation? feature;
    public string level = "";
}

public sealed class DispelPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionRangedHealer? feature;
    public string factor = "";
}

public sealed class EvilEyeMeleeDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// Named effect but typed as a melee action. EvilEyeRangedDescription uses the same field name
    /// for an ActionRanged, and EvilEyePassiveDescription for an AttackEffect, so go by the type
    /// when moving code between them.
    /// </summary>
    public ActionMelee? effect;
    public string template = "";
    public string weaknessTemplate = "";
}

public sealed class EvilEyePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public AttackEffect? effect;
    public string templateRounds = "";
}

public sealed class EvilEyeRangedDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionRanged? effect;
    public string template = "";
    public string weaknessTemplate = "";
}

public sealed class HeavySwordPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionMelee? feature;
    /// <summary>
    /// A second nullable source beside feature; check the two separately.
    /// </summary>
    public ActionMeleeLimitedEffects? actionMeleeLimited;
    public string factor = "";
}

public sealed class HoofPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionMeleeRetaliationAnimation? effect;
    public string damageBonus = "";
}

public sealed class IceBladePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionMelee? feature;
    /// <summary>
    /// Independent of feature: the melee action can be present while this is null, and the other
    /// way round.
    /// </summary>
    public SpeedEffect? speedEffect;
    public string factor = "";
    public string bonus = "";
}

public sealed class LeachHandPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionRanged? attack;
    public string percent = "";
}

public sealed class MultiheadPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionMeleeHydra? action;
    public string percent = "";
}

/// <summary>
/// Carries the same three tokens as AncientSpearPassiveDescription, but its numbers come from a
/// ranged action instead of a melee one.
/// </summary>
public sealed class OutworldFlamePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionRanged? feature;
    public string factor = "";
    public string damage = "";
    public string turns = "";
}

public sealed class PawnHealDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionHeal? effect;
    public string template = "";
}

public sealed class ResurrectPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ResurrectOnDeath? resurrect;
    public string template = "";
}

public sealed class RiflePassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionRangedShotgun? feature;
    public string factor = "";
    public string range = "";
}

public sealed class SharpBladesPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionMelee? feature;
    public string factor = "";
}

/// <summary>
/// Field for field the same shape as RiflePassiveDescription, including the ActionRangedShotgun
/// source, so a change to how that action is described concerns both.
/// </summary>
public sealed class SharpCardPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    public ActionRangedShotgun? feature;
    public string factor = "";
    public string range = "";
}

public sealed class SmellyShellPassiveDescription : CreaturePassiveDescription
{
    public CreaturePassive passive;
    /// <summary>
    /// The effect and the ranged action below are separate nullable sources, so a reader needs a
    /// null check for each.
    /// </summary>
    public FearEffect? effect;
    public ActionRanged? actionRanged;
    public string templateRounds = "";
    public string chance = "";
}
