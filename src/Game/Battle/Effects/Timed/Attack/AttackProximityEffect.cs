/*
 * Rescales the damage value of a shooter's retaliation, leaving its other hits alone. The number
 * comes from the builder, so further cookies don't strengthen it.
 */
namespace Hexbanner;

/// <summary>Increases the damage of a shooter's retaliation in melee.</summary>
public sealed class AttackProximityEffect : DescribedEffectBuilder
{
    public const string Id = "AttackProximityBonus";

    public string groupId = "";
    public int turns = 2;
    public float bonus = 0.1f;

    protected internal override string defaultId => Id;
    protected internal override string? effectId => groupId != "" ? groupId : base.effectId;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = Indications.BySign(bonus) };

    public sealed class Cookie(AttackProximityEffect data) : CumulativeCookie<AttackProximityEffect>(data);

    public sealed class Effect(AttackProximityEffect builder)
        : QuietEffect<AttackProximityEffect, Cookie>(builder)
    {
        public override void AffectDealtDamageValue(
            ActionBase? action, CreatureStack? target, bool critical, ActionDamageType type, ref int value)
        {
            // Only the creature's own default shot counts, and only as a retaliation; other ranged
            // actions pass through unchanged.
            if (action is not ActionRanged shot || shot != this.target.creature.defaultAction || !shot.IsRetaliation())
                return;
            // Single precision in every step: both devices of a duel must round in the same way.
            var factor = shot.proximityDamageFactor > 0 ? shot.proximityDamageFactor : 1f;
            // The division cancels the shot's proximity factor, and bonus then multiplies the
            // result: 50 with a factor of 0.5 and a bonus of 0.8 gives 100, then 80. A factor of
            // zero or less counts as 1, which avoids dividing by zero.
            value = (int)MathF.Round((float)((float)((float)value / factor) * builder.bonus));
        }
    }
}
