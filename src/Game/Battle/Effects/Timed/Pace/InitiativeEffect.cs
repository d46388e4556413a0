/*
 * Adds the builder's bonus to initiative, scaled by the number of cookies if it is positive.
 */
namespace Hexbanner;

/// <summary>Changes a stack's initiative. Bonuses are added up; a penalty counts once.</summary>
public sealed class InitiativeEffect : DescribedEffectBuilder
{
    public const string Id = "Initiative";

    public int turns = 1;
    public int initiativeBonus;

    protected internal override string defaultId => Id;
    protected internal override string effectId => className.IfWhiteSpace(Id);

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = Indications.BySign(initiativeBonus) };

    public sealed class Cookie(InitiativeEffect data) : CumulativeCookie<InitiativeEffect>(data);

    public sealed class Effect : BuiltEffect<InitiativeEffect, Cookie>
    {
        public Effect(InitiativeEffect builder) : base(builder) => activateBeforeTurn = true;

        /// <summary>
        /// The larger product wins. With two cookies, a bonus of 3 gives Max(3, 6) = 6, while a
        /// penalty of -3 gives Max(-3, -6) = -3.
        /// </summary>
        public override void Affect(CreatureAttributes attributes) => attributes.initiative +=
            Math.Max(builder.initiativeBonus, builder.initiativeBonus * cookies.Count);
    }
}
