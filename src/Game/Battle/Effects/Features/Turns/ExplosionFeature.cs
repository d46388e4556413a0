using System.Collections;

namespace Hexbanner;

/// <summary>Dies at the beginning of a certain turn, and its death scripts damage the stacks around it.</summary>
public sealed class ExplosionFeature : CreatureFeature
{
    /// <summary>The turn in which it dies, counted from 1.</summary>
    public int rounds;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect : CreatureFeatureEffect<ExplosionFeature>
    {
        private int _lifeTime;

        public Effect(ExplosionFeature data) : base(data) => activateBeforeTurn = true;

        public override IEnumerator? OnNewTurn(AnimationSequence? sequence)
        {
            if (++_lifeTime >= data.rounds)
                target.Die(sequence, null, null, null, ActionDamageFlags.None);
            return null;
        }
    }
}
