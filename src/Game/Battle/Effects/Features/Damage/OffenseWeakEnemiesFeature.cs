/*
 * Raises the damage value against targets whose level is exactly the one set here, and rounds the
 * result to a whole number.
 */
namespace Hexbanner;

/// <summary>Deals more damage to creatures of the lowest levels.</summary>
public sealed class OffenseWeakEnemiesFeature : CreatureFeature
{
    public float damageFactor = 0.2f;

    public int level => 1;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(OffenseWeakEnemiesFeature data) : CreatureFeatureEffect<OffenseWeakEnemiesFeature>(data)
    {
        public override void AffectDealtDamageValue(
            ActionBase? action, CreatureStack? target, bool critical, ActionDamageType type, ref int value)
        {
            // With the default share of 0.2, 50 becomes 60 against level 1 and stays 50 against
            // level 2.
            if (target != null && target.creature.metadata.level == data.level)
                value = (int)Fix64.Round(value * (Fix64.One + Utilities.ToFix64(data.damageFactor)));
        }
    }
}
