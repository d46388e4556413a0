/*
 * Reduces damage from warriors by a factor, whatever the action or the damage type.
 */
namespace Hexbanner;

/// <summary>Takes less damage from warriors.</summary>
public sealed class WarriorResistanceFeature : CreatureFeature
{
    public float damageFactor = 0.8f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(WarriorResistanceFeature data) : CreatureFeatureEffect<WarriorResistanceFeature>(data)
    {
        public override void AffectTakenDamageValue(
            CreatureStack? source, ActionBase? action, bool critical, ActionDamageType type, ref int value)
        {
            // A value of 0 stays 0, and other hits keep at least 1: with 0.8, 50 becomes 40.
            if (value != 0 && source != null && source.creature.metadata.profession == CreatureProfession.Warrior)
                value = Math.Max(1, (int)Fix64.Round(Utilities.ToFix64(data.damageFactor) * value));
        }
    }
}
