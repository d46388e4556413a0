/*
 * Multiplies the damage factor of hits that a stack takes, and shows the change as a percentage in
 * the effect's description. A negative factor turns the curse into protection, and the cookie's
 * indication follows that sign.
 */
using System.Globalization;

namespace Hexbanner;

/// <summary>Increases the damage that a stack takes.</summary>
public sealed class CurseEffect : DescribedEffectBuilder
{
    public const string Id = "Weakness";

    public float factor = 0.1f;
    public int turns = 1;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() => new Cookie(this)
    {
        turnsLeft = turns,
        indication = factor > 0 ? CreatureStackEffectIndication.Negative : CreatureStackEffectIndication.Positive,
    };

    protected internal override CreatureStackEffectDescription Describe()
    {
        var description = base.Describe();
        // The sign is kept: 0.1 shows as 10 and -0.2 as -20.
        var percent = (int)MathF.Round(factor * 100);
        description.text = description.text.Replace("#VALUE#", percent.ToString(CultureInfo.InvariantCulture));
        return description;
    }

    public sealed class Cookie(CurseEffect data) : BuiltCookie<CurseEffect>(data);

    public sealed class Effect(CurseEffect builder) : QuietEffect<CurseEffect, Cookie>(builder)
    {
        public override void AffectTakenDamage(CreatureStack? source, ActionBase? action, ref DamageInput damage)
        {
            // A factor of 0.25 multiplies the damage by 1.25. It is read from the builder, so the
            // number of cookies doesn't matter. Below -1 the product would be negative, hence the
            // limit at zero.
            var factor = damage.damageFactor * (Fix64.One + Utilities.ToFix64(builder.factor));
            damage.damageFactor = Fix64.Max(Fix64.Zero, factor);
        }
    }
}
