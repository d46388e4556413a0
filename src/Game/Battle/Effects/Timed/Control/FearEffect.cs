/*
 * Subtracts from initiative and the damage factor in Affect, scaled by the number of cookies,
 * where each application is one cookie. The amounts come from the effect's builder, not from the
 * single cookies.
 */
namespace Hexbanner;

/// <summary>Lowers a stack's initiative and damage; applications are added up.</summary>
public sealed class FearEffect : DescribedEffectBuilder
{
    public const string Id = "Fear";

    public int turns = 1;
    public int initiativeDecrease;
    public float damageDecrease;

    protected internal override string defaultId => Id;
    protected internal override string effectId => className.IfWhiteSpace(Id);

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = CreatureStackEffectIndication.Negative };

    public sealed class Cookie(FearEffect data) : CumulativeCookie<FearEffect>(data);

    public sealed class Effect(FearEffect builder) : BuiltEffect<FearEffect, Cookie>(builder)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            // With a decrease of 2 and three cookies, initiative drops by 6. There is no lower
            // limit here.
            attributes.initiative -= builder.initiativeDecrease * cookies.Count;
            attributes.damageFactor -= Utilities.ToFix64(builder.damageDecrease) * cookies.Count;
        }
    }
}
