using System.Collections;

namespace Hexbanner;

/// <summary>Limits the life of a summoned stack to some turns after its first one.</summary>
public sealed class TtlFeature : CreatureFeature
{
    public int turns = 2;

    /// <summary>Shown instead of the damage when the stack expires.</summary>
    public GameObject? customIndicator;

    public override CreatureStackEffect CreateEffect() => new Effect(turns, customIndicator);

    public sealed class Effect(int turns, GameObject? customIndicator) : CreatureFeatureEffect
    {
        private int turns = turns;

        public override IEnumerator? OnBeforeNewTurn(AnimationSequence? sequence)
        {
            if (turns < 1)
                target.TakeRawDamage(null, null, target.totalHitPoints, true, true, sequence, customIndicator);
            else
                turns--;
            return null;
        }
    }
}
