/*
 * Adds the builder's increase to initiative once for each cookie.
 */
namespace Hexbanner;

/// <summary>Increases a stack's initiative; applications are added up.</summary>
public sealed class InspirationEffect : DescribedEffectBuilder
{
    public const string Id = "Inspiration";

    public int turns = 1;
    public int initiativeIncrease;

    /// <summary>
    /// The fixed id ignores the builder's name, so differently named inspirations share it.
    /// </summary>
    protected internal override string effectId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = CreatureStackEffectIndication.Positive };

    public sealed class Cookie(InspirationEffect data) : CumulativeCookie<InspirationEffect>(data);

    public sealed class Effect(InspirationEffect builder) : BuiltEffect<InspirationEffect, Cookie>(builder)
    {
        /// <summary>
        /// With an increase of 2, three cookies add 6. The amount comes from the effect's builder,
        /// not from each cookie.
        /// </summary>
        public override void Affect(CreatureAttributes attributes) =>
            attributes.initiative += builder.initiativeIncrease * cookies.Count;
    }
}
