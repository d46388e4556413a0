using System.Collections;

namespace Hexbanner;

/// <summary>Dies at the start of one of its turns, and takes along whom its death scripts reach.</summary>
public sealed class ExplosionFeature : CreatureFeature
{
    /// <summary>The number of that turn.</summary>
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
