/*
 * Builds the effect and a cookie that holds the turn count for each application. When attributes
 * are computed, Affect sums the bonus over the cookies or takes it once, adds it to the damage
 * factor and sets the Berserk flag.
 */
namespace Hexbanner;

/// <summary>The stack attacks everybody, including its own side, and deals more damage.</summary>
public sealed class BerserkEffect : DescribedEffectBuilder
{
    public const string Id = "Berserk";

    public float bonus = 0.1f;
    public int turns = 2;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = CreatureStackEffectIndication.Both };

    public sealed class Cookie(BerserkEffect data) : CumulativeCookie<BerserkEffect>(data);

    public sealed class Effect(BerserkEffect builder) : QuietEffect<BerserkEffect, Cookie>(builder)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            // The floor keeps a negative bonus from turning damage below zero.
            attributes.damageFactor = Fix64.Max(Fix64.Zero, attributes.damageFactor + Bonus());
            attributes.AddFlag(CreatureAttributes.Berserk);
        }

        /// <summary>Applications with the same name count only once.</summary>
        private Fix64 Bonus()
        {
            // A named effect counts its own bonus once. Unnamed applications add up: two with 0.1
            // each raise the factor by 0.2.
            if (builder.className != "")
                return Utilities.ToFix64(builder.bonus);
            var sum = Fix64.Zero;
            foreach (var cookie in cookies)
                sum += Utilities.ToFix64(cookie.data.bonus);
            return sum;
        }
    }
}
