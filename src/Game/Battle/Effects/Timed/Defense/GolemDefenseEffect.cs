/*
 * Combines the applications before changing the attributes: factors are multiplied and speed
 * penalties are added. The product scales the defence points themselves, and the penalty lowers
 * the speed.
 */
namespace Hexbanner;

/// <summary>Multiplies the defence, but makes the stack slower.</summary>
public sealed class GolemDefenseEffect : DescribedEffectBuilder
{
    public const string Id = "GolemDefense";

    public CreatureStackEffectIndication indication;
    public float factor = 1;
    public int speedPenalty = 1;

    /// <summary>Only exists for data that sets it: the effect is always activated after the stack's turn.</summary>
    public bool activateBeforeTurn;

    public int turns = 1;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = indication };

    public sealed class Cookie(GolemDefenseEffect data) : CumulativeCookie<GolemDefenseEffect>(data);

    public sealed class Effect(GolemDefenseEffect builder) : QuietEffect<GolemDefenseEffect, Cookie>(builder)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            // Starting at 1 keeps the product neutral. Factors of 1.5 and 2 give 3, which turns a
            // defence of 11 into 33; a fraction in the final result is cut off.
            var product = 1f;
            var penalty = 0;
            foreach (var cookie in cookies)
            {
                product *= cookie.data.factor;
                penalty += cookie.data.speedPenalty;
            }
            var factor = Utilities.ToFix64(product);
            attributes.magicalDefense = (int)(attributes.magicalDefense * factor);
            attributes.physicalDefense = (int)(attributes.physicalDefense * factor);
            // The penalty can't stop a stack: speed 5 with penalties of 2 and 3 stays at 1.
            // Without the condition, the floor would raise a speed of 0 to 1.
            if (attributes.speed > 1)
                attributes.speed = Math.Max(1, attributes.speed - penalty);
        }
    }
}
