/*
 * Removes the spread from a stack's hits by raising the minimum damage to the maximum, so 10–20
 * becomes 20–20. The builder supplies the duration and the indication for the cookie.
 */
namespace Hexbanner;

/// <summary>Every hit of the stack deals its maximum damage.</summary>
public sealed class ConcentrationEffect : DescribedEffectBuilder
{
    public const string Id = "Concentration";

    public CreatureStackEffectIndication indication;
    public int turns = 1;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = indication };

    public sealed class Cookie(ConcentrationEffect data) : BuiltCookie<ConcentrationEffect>(data);

    public sealed class Effect(ConcentrationEffect builder) : QuietEffect<ConcentrationEffect, Cookie>(builder)
    {
        /// <summary>
        /// Neither the action nor the target is looked at, and a second cookie changes nothing, as
        /// the range is already closed.
        /// </summary>
        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage) =>
            damage.minValue = damage.maxValue;
    }
}
