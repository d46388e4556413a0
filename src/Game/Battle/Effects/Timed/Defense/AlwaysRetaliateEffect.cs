/*
 * Sets the AlwaysRetaliate flag on the stack's attributes for the given turns, with one cookie for
 * each application.
 */
namespace Hexbanner;

/// <summary>The stack retaliates against every attack, not only the first in a round.</summary>
public sealed class AlwaysRetaliateEffect : DescribedEffectBuilder
{
    public const string Id = "AlwaysRetaliate";

    public int turns = 1;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = CreatureStackEffectIndication.Positive };

    public sealed class Cookie(AlwaysRetaliateEffect data) : CumulativeCookie<AlwaysRetaliateEffect>(data);

    public sealed class Effect(AlwaysRetaliateEffect builder) : QuietEffect<AlwaysRetaliateEffect, Cookie>(builder)
    {
        /// <summary>
        /// This is a flag and not a number, so further applications don't make it stronger; the
        /// cookies matter for how long the effect lasts.
        /// </summary>
        public override void Affect(CreatureAttributes attributes) =>
            attributes.AddFlag(CreatureAttributes.AlwaysRetaliate);
    }
}
