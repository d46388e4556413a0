/*
 * Reduces physical damage from ranged actions by a factor, unless the attacker stands next to the
 * stack.
 */
namespace Hexbanner;

/// <summary>Takes less damage from ranged attacks.</summary>
public sealed class SkeletonResistanceFeature : CreatureFeature
{
    public float damageFactor = 0.67f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(SkeletonResistanceFeature data) : CreatureFeatureEffect<SkeletonResistanceFeature>(data)
    {
        /// <summary>
        /// A value of 0 stays 0, but a reduced hit deals at least 1; with 0.67, 100 becomes 67. Raw
        /// damage passes unchanged.
        /// </summary>
        public override void AffectTakenDamageValue(
            CreatureStack? source, ActionBase? action, bool critical, ActionDamageType type, ref int value)
        {
            // A butcher's hook deals full damage.
            if (value != 0 && source != null && action is ActionRanged and not ActionRangedButcher
                && type == ActionDamageType.Physical && !target.IsNextTo(source))
                value = Math.Max(1, (int)Fix64.Round(Utilities.ToFix64(data.damageFactor) * value));
        }
    }
}
