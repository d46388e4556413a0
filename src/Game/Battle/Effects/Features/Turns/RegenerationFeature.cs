/*
 * Heals a fixed number of hit points before the stack's turn, without resurrecting creatures.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Restores the hit points of its top creature at the start of each turn.</summary>
public sealed class RegenerationFeature : CreatureFeature
{
    public int healValue = 80;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect : HighlightedFeatureEffect<RegenerationFeature>
    {
        public Effect(RegenerationFeature data) : base(data) => activateBeforeTurn = true;

        public override IEnumerator? OnBeforeNewTurn(AnimationSequence? sequence)
        {
            // Skipped while the stack is waiting or its top creature is at full health, measured
            // by the effective maximum, not the creature's base value.
            if (!target.isWaiting && target.hitPoints < target.GetEffectiveAttributes().maxHitPoints)
                target.TakeHealing(null, null, data.healValue, CreatureStackHealing.HitPointsOnly, sequence);
            return null;
        }
    }
}
