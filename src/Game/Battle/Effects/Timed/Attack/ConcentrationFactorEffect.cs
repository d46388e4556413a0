/*
 * Narrows the damage range of a stack's hits from below; the maximum stays as it is. The share is
 * read from the cookies at each hit.
 */
namespace Hexbanner;

/// <summary>Raises the minimum damage of the stack's hits by a share of the range.</summary>
public sealed class ConcentrationFactorEffect : DescribedEffectBuilder
{
    public const string Id = "ConcentrationFactor";

    public CreatureStackEffectIndication indication;
    public float factor;
    public int turns = 1;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = indication };

    public sealed class Cookie(ConcentrationFactorEffect data) : BuiltCookie<ConcentrationFactorEffect>(data);

    public sealed class Effect(ConcentrationFactorEffect builder)
        : QuietEffect<ConcentrationFactorEffect, Cookie>(builder)
    {
        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage)
        {
            // Cookies don't add up: with 0.3 and 0.5 only 0.5 counts, and a range of 10–20 becomes
            // 15–20.
            var share = Strongest(static cookie => cookie.data.factor);
            damage.minValue = QvUtilities.LerpInt(damage.minValue, damage.maxValue, share);
        }
    }
}
