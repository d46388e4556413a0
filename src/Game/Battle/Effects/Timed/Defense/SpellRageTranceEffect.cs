namespace Hexbanner;

/// <summary>Reduces the damage that a stack takes from shots and retaliations.</summary>
public sealed class SpellRageTranceEffect : DescribedEffectBuilder
{
    public const string Id = "RageTrance";

    public CreatureStackEffectIndication indication;
    public int turns = 1;
    public float factor = 0.1f;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = indication };

    public sealed class Cookie(SpellRageTranceEffect data) : BuiltCookie<SpellRageTranceEffect>(data);

    public sealed class Effect(SpellRageTranceEffect builder)
        : QuietEffect<SpellRageTranceEffect, Cookie>(builder)
    {
        public override void AffectTakenDamageValue(
            CreatureStack? source, ActionBase? action, bool critical, ActionDamageType type, ref int value)
        {
            // The melee attack of a shooter isn't reduced, even when it is a retaliation.
            var isEased = action is ActionRanged shot ? !shot.StrikesAsMelee() : action.IsRetaliation();
            if (isEased)
                value = (int)Fix64.Round(value * (Fix64.One - Utilities.ToFix64(builder.factor)));
        }
    }
}
