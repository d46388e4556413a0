namespace Hexbanner;

public partial class UnitInfoFullPopup
{
    private const int MostDefense = 75;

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
        var (plain, real) = (new CreatureAttributes(), new CreatureAttributes());
        plain.Assign(body.attributes);
        real.Assign(body.attributes);
        if (stack != null)
        {
            stack.ApplyEffectsToAttributes(plain, CreatureStackEffectType.Mechanics);
            stack.ApplyEffectsToAttributes(real, CreatureStackEffectType.All);
        }
        ShowDamage(body.defaultAction, stack, plain, real);
        var (plainMagical, plainPhysical) = ModifyDefense(plain);
        var (magical, physical) = ModifyDefense(real);
        SetAttribute(_physDefText, plainPhysical, physical, Percent(real.physicalDefense));
        SetAttribute(_magDefText, plainMagical, magical, Percent(real.magicalDefense));
        SetAttribute(_hpText, plain.maxHitPoints, real.maxHitPoints, Utilities.FormatK(real.maxHitPoints, 1000, 2));
        SetAttribute(_speedText, plain.speed, real.speed, real.speed.ToString());
        SetAttribute(_initiativeText, plain.initiative, real.initiative, real.initiative.ToString());
        _leadershipText.text = Utilities.FormatK(creature.leadership, 1000, 2);
    }

    private static string Percent(int defense) => string.Format(
        Localization.isRightPercentLanguage ? "{0}%" : "%{0}", Math.Min(MostDefense, defense));

    private void ShowDamage(ActionBase? action, CreatureStack? stack, CreatureAttributes plain, CreatureAttributes real)
    {
        var plainDamage = action != null ? action.GetDamageDisplayInfo() : default;
        var damage = plainDamage;
        var (plainMin, plainMax) = ModifyDamage(ref plainDamage, plain, stack, action, CreatureStackEffectType.Mechanics);
        var (min, max) = ModifyDamage(ref damage, real, stack, action, CreatureStackEffectType.All);
        if (plainMin != min || plainMax != max)
            _damageText.color = min >= plainMin && max >= plainMax ? _buffColor
                : min <= plainMin && max <= plainMax ? _debuffColor
                : _mixedColor;
        var (from, to) = (Utilities.FormatK(damage.minValue, 1000, 2), Utilities.FormatK(damage.maxValue, 1000, 2));
        _damageText.text = plainDamage.maxValue <= 0 ? "0" : damage.minValue == damage.maxValue ? from : $"{from}-{to}";
    }

    /// <summary>Applies the stack's effects of these types to the damage. The result decides the text's color.</summary>
    private static (Fix64 Min, Fix64 Max) ModifyDamage(
        ref ActionDamage damage, CreatureAttributes attributes, CreatureStack? stack, ActionBase? action, CreatureStackEffectType types)
    {
        if (stack != null && action != null)
        {
            var input = damage.CreateDamageInput(Fix64.One);
            foreach (var effect in stack.effects)
                if ((effect.type & types) != 0)
                    effect.AffectDealtDamage(action, null, ref input);
            (damage.minValue, damage.maxValue) = (input.minValue, input.maxValue);
            attributes.damageFactor *= input.damageFactor;
            foreach (var effect in stack.effects)
                if ((effect.type & types) != 0)
                {
                    effect.AffectDealtDamageValue(action, null, false, damage.type, ref damage.minValue);
                    effect.AffectDealtDamageValue(action, null, false, damage.type, ref damage.maxValue);
                }
        }
        var factor = attributes.damageFactor;
        if (factor == Fix64.One)
            return ((Fix64)damage.minValue, (Fix64)damage.maxValue);
        (damage.minValue, damage.maxValue) = (Scale(damage.minValue, factor), Scale(damage.maxValue, factor));
        return (factor * damage.minValue, factor * damage.maxValue);
    }

    private static int Scale(int value, Fix64 factor) => (int)Fix64.Floor(factor * value);

    private static (Fix64 Magical, Fix64 Physical) ModifyDefense(CreatureAttributes attributes) => (
        ModifyDefense(ref attributes.magicalDefense, attributes.magicalDefenseFactor),
        ModifyDefense(ref attributes.physicalDefense, attributes.physicalDefenseFactor));

    private static Fix64 ModifyDefense(ref int defense, Fix64 factor)
    {
        if (factor == Fix64.One)
            return (Fix64)defense;
        defense = Math.Max(0, Scale(defense, factor));
        return factor * defense;
    }

    private void SetAttribute(QvTextMesh label, Fix64 old, Fix64 current, string text)
    {
        if (current != old)
            label.color = current > old ? _buffColor : _debuffColor;
        label.text = text;
    }

    private void SetAttribute(QvTextMesh label, int old, int current, string text) =>
        SetAttribute(label, (Fix64)old, (Fix64)current, text);
}
