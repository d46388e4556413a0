/*
 * Connects the bonus of an item with the effect that sits on a stack. The item's component is the
 * builder: CanAffect picks the stacks, and CreateEffect makes an Effect that keeps a reference to
 * the component and forwards each attribute and damage hook to it. The hooks are empty here, so a
 * subclass overrides just those it needs. Every effect made by one component shares its fields, so
 * values for a single stack must not be stored there. The static helpers keep the arithmetic and
 * wording of the subclasses alike.
 */
namespace Hexbanner;

public enum CreatureDefenseItemEffectType { All, Physical, Magical }

/// <summary>
/// A bonus that a worn item gives to stacks of its owner from certain item levels on. Subclasses define which stacks get it, and
/// what it does; the stack's permanent effect delegates to them.
/// </summary>
public abstract class ItemEffect : CreatureStackEffectBuilder
{
    public int activatableLevelFrom;
    public int activatableLevelTo;

    /// <summary>The localized description of the bonus, for the item's screens.</summary>
    public virtual string GetDescription() => "";

    /// <summary>
    /// Ends in a space so that a title can be appended directly; the other format has a second
    /// placeholder for it instead.
    /// </summary>
    protected virtual string GetPercentFormat => Localization.isRightPercentLanguage ? "+{0}% " : "+%{0} ";

    protected virtual string GetPercentFormatExtraValue =>
        Localization.isRightPercentLanguage ? "+{0}% {1}" : "+%{0} {1}";

    public static string GetTitleType(string template) =>
        Localization.GetMessage("CreatureAttributes." + template + ".Title");

    /// <summary>
    /// Accepts only stacks of the Player side. An override that doesn't call this drops that
    /// condition and must check for null itself.
    /// </summary>
    public override bool CanAffect(CreatureStack? stack) =>
        stack != null && stack.player != null && stack.player.side == PlayerSide.Player;

    public override CreatureStackEffect CreateEffect() => new Effect(this);
    public override CreatureStackEffectCookie? CreateEffectCookie() => null;

    public virtual void Affect(CreatureStack target, CreatureAttributes attributes) { }

    public virtual void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage) { }

    public virtual void AffectDealtDamageValue(
        ActionBase? action, CreatureStack? target, bool critical, ref int value)
    { }

    public virtual void AffectTakenDamage(CreatureStack? source, ActionBase? action, ref DamageInput damage) { }

    public virtual void AffectTakenDamageValue(
        CreatureStack? source, ActionBase? action, bool critical, ref int value)
    { }

    /// <summary>
    /// 15 adds 0.15, so a factor of 1 becomes 1.15. Several such bonuses add up rather than
    /// multiply: two of 15 give 1.3.
    /// </summary>
    protected static void AddDamage(CreatureAttributes attributes, int percent) =>
        attributes.damageFactor += (Fix64)percent / 100;

    /// <summary>
    /// Each test rules out only the opposite kind, so All passes both: 5 raises both defences by 5,
    /// while Physical raises just the first.
    /// </summary>
    protected static void AddDefense(CreatureAttributes attributes, CreatureDefenseItemEffectType type, int value)
    {
        if (type != CreatureDefenseItemEffectType.Magical)
            attributes.physicalDefense += value;
        if (type != CreatureDefenseItemEffectType.Physical)
            attributes.magicalDefense += value;
    }

    protected string GetDamageText(int percent) =>
        string.Format(GetPercentFormatExtraValue, percent, GetTitleType("Damage"));

    /// <summary>
    /// The value is shown with a percent sign, although AddDefense adds it as plain points.
    /// </summary>
    protected string GetDefenseText(CreatureDefenseItemEffectType type, int value) =>
        string.Format(GetPercentFormat, value) + GetTitleType(type switch
        {
            CreatureDefenseItemEffectType.Physical => "PhysDef",
            CreatureDefenseItemEffectType.Magical => "MagDef",
            _ => "Defense",
        });

    protected static string GetInitiativeText(int value) => $"+{value} {GetTitleType("Initiative")}";

    protected static string GetLevelText(int lowest, int highest)
    {
        var levels = TextValues.Span(lowest, highest);
        return " " + Localization.GetMessageFormat("Common.LevelGenitive", levels);
    }

    /// <summary>The colour of highlighted words on paper, and the lighter one for tooltips.</summary>
    public const string PaperBlue = "#365f9c", NightBlue = "#9cc8ff";

    /// <summary>
    /// Colours with PaperBlue whatever screen the text is for; a null text leaves an empty pair of
    /// tags.
    /// </summary>
    protected static string Highlight(string? text) => $"<color={PaperBlue}>{text}</color>";

    /// <summary>Stays on its stack for the whole battle and delegates everything to the item's component.</summary>
    public sealed class Effect(ItemEffect effect) : CreatureStackEffect
    {
        /// <summary>
        /// Taken from the component's class name, so effects of the same class have the same id; a
        /// blank name gives "Effect".
        /// </summary>
        private readonly string _id = effect.className.IfWhiteSpace(nameof(Effect));
        private readonly ItemEffect _effect = effect;

        public override string id => _id;
        public override bool isActive => true;
        public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;

        /// <summary>
        /// Here target is the stack that holds the effect.
        /// </summary>
        public override void Affect(CreatureAttributes attributes) => _effect.Affect(target, attributes);

        /// <summary>
        /// The parameter hides the effect's own target: the component receives the stack that is
        /// hit, not the one that holds the bonus.
        /// </summary>
        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage) =>
            _effect.AffectDealtDamage(action, target, ref damage);

        /// <summary>
        /// The damage type isn't passed on, so an item's bonus can't depend on it.
        /// </summary>
        public override void AffectDealtDamageValue(
            ActionBase? action, CreatureStack? target, bool critical, ActionDamageType type, ref int value) =>
            _effect.AffectDealtDamageValue(action, target, critical, ref value);

        public override void AffectTakenDamage(CreatureStack? source, ActionBase? action, ref DamageInput damage) =>
            _effect.AffectTakenDamage(source, action, ref damage);

        public override void AffectTakenDamageValue(
            CreatureStack? source, ActionBase? action, bool critical, ActionDamageType type, ref int value) =>
            _effect.AffectTakenDamageValue(source, action, critical, ref value);
    }
}
