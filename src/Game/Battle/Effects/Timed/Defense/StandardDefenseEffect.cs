/*
 * Adds fixed physical and magical buffs to the defence of a stack that defends. The turn count is
 * kept in the cookie, while the amounts are read from the builder.
 */
namespace Hexbanner;

/// <summary>The effect of choosing to defend. It counts once and can't be dispelled.</summary>
public sealed class StandardDefenseEffect : DescribedEffectBuilder
{
    public const string Id = "StandardDefense";

    public float physicalDefenseBuff = 20;
    public float magicalDefenseBuff = 20;
    public int turns = 1;

    protected internal override string effectId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);
    public override CreatureStackEffectCookie CreateEffectCookie() => new Cookie(this) { turnsLeft = turns };

    public sealed class Cookie(StandardDefenseEffect data) : BuiltCookie<StandardDefenseEffect>(data);

    public sealed class Effect : BuiltEffect<StandardDefenseEffect, Cookie>
    {
        /// <summary>
        /// The effect is handled before the stack's turn rather than after it.
        /// </summary>
        public Effect(StandardDefenseEffect builder) : base(builder) => activateBeforeTurn = true;

        public override CreatureStackEffectType type => CreatureStackEffectType.NotCasted;

        /// <summary>
        /// The cookies aren't counted here, so repeated applications don't add more. A buff of 20
        /// turns 15 into 35; the cast cuts off fractions, so 2.5 would give 17.
        /// </summary>
        public override void Affect(CreatureAttributes attributes)
        {
            attributes.physicalDefense =
                (int)(attributes.physicalDefense + Utilities.ToFix64(builder.physicalDefenseBuff));
            attributes.magicalDefense =
                (int)(attributes.magicalDefense + Utilities.ToFix64(builder.magicalDefenseBuff));
        }
    }
}
