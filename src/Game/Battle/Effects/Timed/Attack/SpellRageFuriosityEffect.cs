/*
 * Adds a share of the damage to a stack's retaliations and leaves its other hits alone. The share
 * is what the factor lacks to 1.
 */
namespace Hexbanner;

/// <summary>Increases the damage of a stack's retaliation: the lower the factor, the more.</summary>
public sealed class SpellRageFuriosityEffect : DescribedEffectBuilder
{
    public const string Id = "RageFuriosity";

    public CreatureStackEffectIndication indication;
    public int turns = 1;
    public float factor = 0.1f;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = indication };

    public sealed class Cookie(SpellRageFuriosityEffect data) : BuiltCookie<SpellRageFuriosityEffect>(data);

    public sealed class Effect(SpellRageFuriosityEffect builder)
        : QuietEffect<SpellRageFuriosityEffect, Cookie>(builder)
    {
        public override void AffectDealtDamageValue(
            ActionBase? action, CreatureStack? target, bool critical, ActionDamageType type, ref int value)
        {
            // A factor of 0.1 adds 0.9 of the value, so 100 becomes 190; a factor of 1 adds
            // nothing. The builder's factor is used, so further cookies don't raise it.
            if (action.IsRetaliation())
                value += (int)Fix64.Round(value * (Fix64.One - Utilities.ToFix64(builder.factor)));
        }
    }
}
