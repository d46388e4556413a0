/*
 * Adds half the share of lost creatures to the damage factor, recomputed when LossEffect marks the
 * attributes dirty.
 */
namespace Hexbanner;

/// <summary>Deals more damage the more creatures it has lost: up to 50 percent.</summary>
public sealed class BattleMadnessFeature : CreatureFeature
{
    public AnimationBase? animation;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(BattleMadnessFeature data) : LossEffect<BattleMadnessFeature>(data)
    {
        protected override AnimationBase? animation => data.animation;

        public override void Affect(CreatureAttributes attributes)
        {
            // With 40 of 100 creatures left, the share is 0.6 and 0.3 is added.
            if (!target.isDead)
                attributes.damageFactor += Fix64.One / 2 * LostShare(target.count);
        }
    }
}
