/*
 * Adds whole points to physical and magical defence, taken from the cookie of each application.
 * The amounts are integers, so nothing is rounded, and negative ones lower the defence.
 */
namespace Hexbanner;

/// <summary>Adds points to a stack's defence; applications are added up.</summary>
public sealed class DefensePercentEffect : DescribedEffectBuilder
{
    public const string Id = "DefensePercent";

    public CreatureStackEffectIndication indication;
    public int physicalDefenseBuff;
    public int magicalDefenseBuff;
    public int turns = 1;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = indication };

    public sealed class Cookie(DefensePercentEffect data) : CumulativeCookie<DefensePercentEffect>(data);

    public sealed class Effect(DefensePercentEffect builder) : QuietEffect<DefensePercentEffect, Cookie>(builder)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            // Applications of 10 and 5 raise a defence of 30 to 45. The amounts are points, not a
            // share of the current defence.
            foreach (var cookie in cookies)
            {
                attributes.physicalDefense += cookie.data.physicalDefenseBuff;
                attributes.magicalDefense += cookie.data.magicalDefenseBuff;
            }
        }
    }
}
