/*
 * Shifts a stack's damage factor by the bonuses of the cookies gathered on it. The builder holds
 * the settings and creates the effect and its cookies; Affect then reads the bonuses from the
 * cookies each time it is given attributes.
 */
namespace Hexbanner;

/// <summary>Increases or decreases the damage that a stack deals.</summary>
public sealed class AttackEffect : DescribedEffectBuilder
{
    public const string Id = "AttackBonus";

    public string groupId = "";
    public float bonus = 0.1f;
    public int turns = 2;
    public bool activateBeforeTurn;

    protected internal override string defaultId => Id;
    protected internal override string? effectId => groupId != "" ? groupId : base.effectId;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = Indications.BySign(bonus) };

    public sealed class Cookie(AttackEffect data) : CumulativeCookie<AttackEffect>(data);

    public sealed class Effect : QuietEffect<AttackEffect, Cookie>
    {
        public Effect(AttackEffect builder) : base(builder) => activateBeforeTurn = builder.activateBeforeTurn;

        public override void Affect(CreatureAttributes attributes)
        {
            // Under the default id applications add up: 0.2, 0.1 and -0.1 give +0.2. Under any
            // other id only the extremes count, which gives +0.1.
            var factor = id == Id ? AddEach(attributes.damageFactor) : AddStrongest(attributes.damageFactor);
            // Keeps piled-up penalties from making the damage negative.
            attributes.damageFactor = Fix64.Max(Fix64.Zero, factor);
        }

        private Fix64 AddEach(Fix64 factor)
        {
            foreach (var cookie in cookies)
                factor += Utilities.ToFix64(cookie.data.bonus);
            return factor;
        }

        /// <summary>Of all applications with the same name, only the highest bonus and the lowest penalty count.</summary>
        private Fix64 AddStrongest(Fix64 factor)
        {
            var bonus = Strongest(static cookie => cookie.data.bonus);
            // Negated so that the search for the highest value finds the deepest penalty, which is
            // subtracted again below.
            var penalty = Strongest(static cookie => -cookie.data.bonus);
            return factor + (Utilities.ToFix64(bonus) - Utilities.ToFix64(penalty));
        }
    }
}
