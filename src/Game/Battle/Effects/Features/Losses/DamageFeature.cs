/*
 * Multiplies the damage factor while the living share is above a threshold, and marks the
 * attributes dirty at each hit so that the threshold is checked again.
 */
namespace Hexbanner;

/// <summary>Deals more damage while most of the stack is alive.</summary>
public sealed class DamageFeature : CreatureFeature
{
    /// <summary>The share of living creatures that must be exceeded.</summary>
    public float stackValue = 0.5f;

    public float buffValue = 0.25f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(DamageFeature data) : HighlightedFeatureEffect<DamageFeature>(data)
    {
        private Fix64 strength => Fix64.One + Utilities.ToFix64(data.buffValue);

        public override void Affect(CreatureAttributes attributes)
        {
            if (data.stackValue < target.LivingShare())
                attributes.damageFactor *= strength;
        }

        /// <summary>
        /// Only a loss that crosses the threshold matters: from 60 of 100 creatures to 50, with the
        /// default values, 1 / 1.25 = 0.8 of the damage remains.
        /// </summary>
        public override Fix64 ForeseeStrength(int count) =>
            data.stackValue < target.LivingShare() && data.stackValue >= (float)count / target.startCount ? Fix64.One / strength : Fix64.One;

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence) =>
            target.SetAttributesDirty();
    }
}
