/*
 * Fills the figures of healing, resurrecting and life-draining abilities into their descriptions.
 * Each ProcessDescription reads a value from the action or aura its component refers to,
 * multiplies it by CountOf(stack) where the ability grows with the number of creatures, and hands
 * the result to Put. A missing reference is treated in one of two ways: some overrides return the
 * text as it came, others still call Put with null as the value. The creature argument isn't read,
 * and no fields are changed.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

public sealed class CreatureActionDescriptionRessurect : CreatureActionDescription
{
    public ActionTargetedRaiseMajor? action;
    public string lead0 = "";
    public string lead1 = "";

    /// <summary>
    /// Both leadership values are shown as stored in the action; unlike the healing figures below,
    /// they aren't multiplied by the stack's count.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null
            ? description
            : description.Put(lead0, action.specialSpawnLeadership).Put(lead1, action.defaultSpawnLeadership);
}

public sealed class CreatureActionDescriptionHeal : CreatureActionDescription
{
    public ActionHeal? action;
    public string template = "";

    /// <summary>
    /// Healing is per creature: a value of 5 and a count of 20 give 100. A missing action reaches
    /// Put as null instead of ending the method early.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(template, action != null ? CountOf(stack) * action.value : null);
}

public sealed class CreatureActionDescriptionHealAndDamage : CreatureActionDescription
{
    public ActionHealMinion? action;
    public string template = "";

    /// <summary>
    /// Reads the action's damage and nothing about its healing, so a healing figure in the same
    /// text has to come from another component.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(template, action != null ? CountOf(stack) * action.damage : null);
}

public sealed class CreatureActionDescriptionHealWithGainAnimal : CreatureActionDescription
{
    public ActionHealWithAnimalGain? action;
    public string template = "";
    public string templatePercent = "";

    /// <summary>
    /// The healing grows with the count, but the gain doesn't. The gain is converted with
    /// Hundredfold, not with Percent as the vampiric factor below.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(template, CountOf(stack) * action.value)
            .Put(templatePercent, Hundredfold(action.gainPercent));
}

public sealed class CreatureActionDescriptionTargetedHeal : CreatureActionDescription
{
    public ActionTargetedHeal? effect;
    public ActionTargetingImmunity? effect2;
    public string value = "";
    public string cells = "";

    /// <summary>
    /// The heal effect is the gate: without it the cells are left alone, even when effect2 is set.
    /// When just effect2 is missing, the healing is filled and the range is passed as null.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        effect == null ? description : description
            .Put(value, CountOf(stack) * effect.healingInput.value)
            .Put(cells, effect2 != null ? effect2.range : null);
}

public sealed class CreatureActionDescriptionCook : CreatureActionDescription
{
    public ActionTargetedPlaceHealingItem? action;
    public string template = "";

    /// <summary>
    /// The healing stored for the placed item is multiplied by the stack's count, in the same way
    /// as a direct heal.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(template, action != null ? CountOf(stack) * action.healing : null);
}

public sealed class CreatureActionDescriptionAlchemistBuff : CreatureActionDescription
{
    public ActionRandomEffectAlchemist? special;
    public string template = "";
    public string charges = "";

    /// <summary>
    /// The value grows with the stack, while the number of charges stays fixed. An empty template
    /// skips the charges too.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        special == null || template == ""
            ? description
            : description.Put(template, CountOf(stack) * special.value).Put(charges, special.charges);
}

public sealed class CreatureActionDescriptionVampiric : CreatureActionDescription
{
    public ActionMeleeVampiricAura? aura;
    public string template = "";

    /// <summary>
    /// A rate rather than an amount, so the stack's count plays no part.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(template, aura != null ? Percent(aura.factorVampiric) : null);
}
