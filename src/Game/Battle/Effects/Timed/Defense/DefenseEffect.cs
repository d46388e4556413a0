/*
 * Adds the physical and magical buffs of the applications to the stack's defence. Each cookie
 * keeps its own builder's amounts, so applications of different strength can be mixed.
 */
namespace Hexbanner;

/// <summary>Increases a stack's defence; applications are added up.</summary>
public sealed class DefenseEffect : DescribedEffectBuilder
{
    public const string Id = "Defense";

    public CreatureStackEffectIndication indication;
    public float physicalDefenseBuff = 20;
    public float magicalDefenseBuff = 20;
    public int turns = 1;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = indication };

    public sealed class Cookie(DefenseEffect data) : CumulativeCookie<DefenseEffect>(data);

    public sealed class Effect(DefenseEffect builder) : QuietEffect<DefenseEffect, Cookie>(builder)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            // The sums are kept as fractions and cut to an integer once at the end. Two buffs of
            // 2.5 turn a defence of 10 into 15; cutting after each one would give 14.
            var physical = 0f;
            var magical = 0f;
            foreach (var cookie in cookies)
            {
                physical += cookie.data.physicalDefenseBuff;
                magical += cookie.data.magicalDefenseBuff;
            }
            attributes.physicalDefense = (int)(attributes.physicalDefense + Utilities.ToFix64(physical));
            attributes.magicalDefense = (int)(attributes.magicalDefense + Utilities.ToFix64(magical));
        }
    }
}
