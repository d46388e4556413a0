/*
 * Adds the bonuses of the cookies to the stack's speed, which may be lowered but not to zero.
 */
namespace Hexbanner;

/// <summary>Changes a stack's speed until its turn has passed.</summary>
public sealed class SpeedEffect : DescribedEffectBuilder
{
    public const string Id = "SpeedBonus";

    public int bonus;

    protected internal override string defaultId => Id;
    /// <summary>
    /// The id doesn't depend on the builder's name, so bonuses and penalties share it.
    /// </summary>
    protected internal override string effectId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = Indications.BySign(bonus) };

    public sealed class Cookie(SpeedEffect data) : CumulativeCookie<SpeedEffect>(data);

    public sealed class Effect(SpeedEffect builder) : QuietEffect<SpeedEffect, Cookie>(builder)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            // A creature that can't move at all isn't made faster.
            if (attributes.speed == 0)
                return;
            // The limit applies to the total, not to each bonus: at speed 2, bonuses of 2 and -5
            // give -1, which is raised to 1.
            var sum = 0;
            foreach (var cookie in cookies)
                sum += cookie.data.bonus;
            attributes.speed = Math.Max(1, attributes.speed + sum);
        }
    }
}
