/*
 * Hurts a stack before its new turn with the strongest of the burns on it. Each application is a
 * cookie with its own count of turns; OnBeforeNewTurn picks one of them, plays its animation and
 * deals its damage.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// Damage at the start of each of the stack's turns. Applications of one group aren't added up: the strongest one counts, and
/// each ends separately.
/// </summary>
public sealed class BurnEffect : DescribedEffectBuilder
{
    public string groupId = "";
    public int turns = 1;
    public ActionDamage damage;
    public AnimationBase? damageAnimation;

    protected internal override string? effectId => groupId != "" ? groupId : base.effectId;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = CreatureStackEffectIndication.Negative };

    public sealed class Cookie(BurnEffect data) : CountingCookie<BurnEffect>(data, data.turns);

    public sealed class Effect : QuietEffect<BurnEffect, Cookie>
    {
        public Effect(BurnEffect builder) : base(builder) => activateBeforeTurn = true;

        public override IEnumerator? OnBeforeNewTurn(AnimationSequence? sequence)
        {
            // A waiting stack isn't hurt, and without cookies there is nothing to deal.
            if (!target.isWaiting && FindStrongest() is { } burn)
            {
                sequence.PlayOn(target, burn.data.damageAnimation);
                target.TakeActionDamage(null, burn.count, null, burn.data.damage, Fix64.One, sequence);
            }
            return null;
        }

        /// <summary>
        /// Compares only the maximum damage, so 5–20 beats 15–18. On a tie the earlier cookie
        /// stays, and null means that there are no cookies.
        /// </summary>
        private Cookie? FindStrongest()
        {
            Cookie? strongest = null;
            foreach (var cookie in cookies)
                if (strongest is null || cookie.data.damage.maxValue > strongest.data.damage.maxValue)
                    strongest = cookie;
            return strongest;
        }
    }
}
