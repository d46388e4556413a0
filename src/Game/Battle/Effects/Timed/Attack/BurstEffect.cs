/*
 * Adds up the speed, damage and defence changes of all its cookies whenever attributes are
 * computed. Speed and damage are changed cookie by cookie, while defence is gathered into one
 * share and applied once at the end.
 */
namespace Hexbanner;

/// <summary>Changes speed, damage and defence until the stack's next turn begins.</summary>
public sealed class BurstEffect : DescribedEffectBuilder
{
    public const string Id = "Burst";

    public int speedBonus;
    public float damageBonus;
    public float defenceBonus;

    protected internal override string defaultId => Id;
    protected internal override string effectId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = CreatureStackEffectIndication.Positive };

    public sealed class Cookie(BurstEffect data) : CumulativeCookie<BurstEffect>(data);

    public sealed class Effect : QuietEffect<BurstEffect, Cookie>
    {
        public Effect(BurstEffect builder) : base(builder) => activateBeforeTurn = true;

        public override void Affect(CreatureAttributes attributes)
        {
            var share = 1f;
            foreach (var cookie in cookies)
            {
                // A negative speed bonus is ignored; this effect can't slow a stack.
                attributes.speed += Math.Max(0, cookie.data.speedBonus);
                attributes.damageFactor += Utilities.ToFix64(cookie.data.damageBonus);
                // Limited at every step, so order matters: -0.7, -0.7 and +0.5 give 0.3, 0 and
                // 0.5, not 0.1.
                share = MathF.Max(0, share + cookie.data.defenceBonus);
            }
            if (IsWhole(share))
                return;
            var factor = Utilities.ToFix64(share);
            attributes.physicalDefense = (int)(attributes.physicalDefense * factor);
            attributes.magicalDefense = (int)(attributes.magicalDefense * factor);
        }

        /// <summary>
        /// The tolerance of a millionth absorbs float errors, so bonuses that cancel out leave the
        /// defences untouched.
        /// </summary>
        private static bool IsWhole(float share) => MathF.Abs(share - 1) < 0.000001f * MathF.Max(share, 1);
    }
}
