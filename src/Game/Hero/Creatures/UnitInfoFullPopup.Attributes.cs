/*
 * Works out the numbers on the creature's card and colors them by what battle effects have
 * changed. ConfigureAttributes fills two sets of attributes: one takes the Mechanics effects as
 * the base for comparison, the other takes all effects and supplies the numbers shown.
 * ModifyDamage and ModifyDefense change these sets in place and also return Fix64 values, which
 * serve for the comparison alone. Without a stack both sets stay equal, so the labels keep their
 * colors.
 */
namespace Hexbanner;

public partial class UnitInfoFullPopup
{
    /// <summary>
    /// Caps the text, not the comparison: a defense raised from 80 to 90 shows 75% both times but
    /// still gets the buff color.
    /// </summary>
    private const int MaxDefense = 75;

    public QvTextMesh _damageText;
    public QvTextMesh _hpText;
    public QvTextMesh _physDefText;
    public QvTextMesh _magDefText;
    public QvTextMesh _speedText;
    public QvTextMesh _initiativeText;
    public QvTextMesh _leadershipText;

    // Text colors of attributes that effects have raised, lowered, or both.
    public Color _buffColor;
    public Color _debuffColor;
    public Color _mixedColor;

    private void ConfigureAttributes(CreatureMetadata creature, CreatureStack? stack)
    {
        var body = creature.GetComponent<Creature>()!;
        // Two new objects, so that effects can be applied to them separately and the results
        // compared.
        var (baseAttributes, attributes) = (new CreatureAttributes(), new CreatureAttributes());
        baseAttributes.Assign(body.attributes);
        attributes.Assign(body.attributes);
        if (stack != null)
        {
            stack.ApplyEffectsToAttributes(baseAttributes, CreatureStackEffectType.Mechanics);
            stack.ApplyEffectsToAttributes(attributes, CreatureStackEffectType.All);
        }
        ShowDamage(body.defaultAction, stack, baseAttributes, attributes);
        // Must run before the defense texts are made: it writes the scaled defenses back into the
        // attributes that Percent reads below.
        var (baseMagical, basePhysical) = ModifyDefense(baseAttributes);
        var (magical, physical) = ModifyDefense(attributes);
        SetAttribute(_physDefText, basePhysical, physical, Percent(attributes.physicalDefense));
        SetAttribute(_magDefText, baseMagical, magical, Percent(attributes.magicalDefense));
        SetAttribute(_hpText, baseAttributes.maxHitPoints, attributes.maxHitPoints, Utilities.FormatK(attributes.maxHitPoints, 1000, 2));
        SetAttribute(_speedText, baseAttributes.speed, attributes.speed, attributes.speed.ToString());
        SetAttribute(_initiativeText, baseAttributes.initiative, attributes.initiative, attributes.initiative.ToString());
        // Comes straight from the creature and is compared with nothing, so its color doesn't
        // change.
        _leadershipText.text = Utilities.FormatK(creature.leadership, 1000, 2);
    }

    private static string Percent(int defense) => string.Format(
        Localization.isRightPercentLanguage ? "{0}%" : "%{0}", Math.Min(MaxDefense, defense));

    private void ShowDamage(ActionBase? action, CreatureStack? stack, CreatureAttributes baseAttributes, CreatureAttributes attributes)
    {
        // A creature without an action gets zero damage, which ends up as the text "0".
        var baseDamage = action != null ? action.GetDamageDisplayInfo() : default;
        var damage = baseDamage;
        var (baseMin, baseMax) = ModifyDamage(ref baseDamage, baseAttributes, stack, action, CreatureStackEffectType.Mechanics);
        var (min, max) = ModifyDamage(ref damage, attributes, stack, action, CreatureStackEffectType.All);
        // Against a base of 10–20, a damage of 12–20 counts as raised, 8–20 as lowered and 8–25 as
        // mixed. If both ends are equal, the label keeps its color.
        if (baseMin != min || baseMax != max)
            _damageText.color = min >= baseMin && max >= baseMax ? _buffColor
                : min <= baseMin && max <= baseMax ? _debuffColor
                : _mixedColor;
        var (from, to) = (Utilities.FormatK(damage.minValue, 1000, 2), Utilities.FormatK(damage.maxValue, 1000, 2));
        // Equal ends shrink to one number, so 12–12 shows as "12".
        _damageText.text = baseDamage.maxValue <= 0 ? "0" : damage.minValue == damage.maxValue ? from : $"{from}–{to}";
    }

    /// <summary>Applies the stack's effects of these types to the damage. The result decides the text's color.</summary>
    private static (Fix64 Min, Fix64 Max) ModifyDamage(
        ref ActionDamage damage, CreatureAttributes attributes, CreatureStack? stack, ActionBase? action, CreatureStackEffectType types)
    {
        // The effects act in two passes. The first lets them change the range and the factor of a
        // damage input, the second changes the resulting numbers directly. The factor is
        // multiplied in after both.
        if (stack != null && action != null)
        {
            var input = damage.CreateDamageInput(Fix64.One);
            // The types are flags: an effect takes part if it shares at least one with the types
            // asked for.
            foreach (var effect in stack.effects)
                if ((effect.type & types) != 0)
                    effect.AffectDealtDamage(action, null, ref input);
            (damage.minValue, damage.maxValue) = (input.minValue, input.maxValue);
            // Joins the effects' factor with the one already in the attributes. Both apply
            // together at the end.
            attributes.damageFactor *= input.damageFactor;
            foreach (var effect in stack.effects)
                if ((effect.type & types) != 0)
                {
                    // The lower and upper ends are passed one by one, since this call changes a
                    // single number.
                    effect.AffectDealtDamageValue(action, null, false, damage.type, ref damage.minValue);
                    effect.AffectDealtDamageValue(action, null, false, damage.type, ref damage.maxValue);
                }
        }
        var factor = attributes.damageFactor;
        if (factor == Fix64.One)
            return ((Fix64)damage.minValue, (Fix64)damage.maxValue);
        (damage.minValue, damage.maxValue) = (Scale(damage.minValue, factor), Scale(damage.maxValue, factor));
        // Not rounded, unlike the numbers shown: with a factor of 1.2, a damage of 1 is shown as 1
        // but returned as 1.2, so the color still tells of the raise.
        return (factor * damage.minValue, factor * damage.maxValue);
    }

    /// <summary>
    /// Rounds down: 7 times 1.5 is 10.5 and gives 10.
    /// </summary>
    private static int Scale(int value, Fix64 factor) => (int)Fix64.Floor(factor * value);

    /// <summary>
    /// Returns magical before physical. Callers take the pair apart in this order.
    /// </summary>
    private static (Fix64 Magical, Fix64 Physical) ModifyDefense(CreatureAttributes attributes) => (
        ModifyDefense(ref attributes.magicalDefense, attributes.magicalDefenseFactor),
        ModifyDefense(ref attributes.physicalDefense, attributes.physicalDefenseFactor));

    private static Fix64 ModifyDefense(ref int defense, Fix64 factor)
    {
        if (factor == Fix64.One)
            return (Fix64)defense;
        // Writes the whole number back for the text, with 0 as the lowest. A defense of 30 with a
        // factor of 1.5 becomes 45.
        defense = Math.Max(0, Scale(defense, factor));
        return factor * defense;
    }

    private void SetAttribute(QvTextMesh label, Fix64 old, Fix64 current, string text)
    {
        // Equal values leave the color alone, so the label keeps the one it got from the template.
        if (current != old)
            label.color = current > old ? _buffColor : _debuffColor;
        label.text = text;
    }

    private void SetAttribute(QvTextMesh label, int old, int current, string text) =>
        SetAttribute(label, (Fix64)old, (Fix64)current, text);
}
