using System.Collections;

namespace Hexbanner;

/// <summary>Every hit that it takes makes it faster, until the end of its next turn.</summary>
public sealed class SpeedUpFeature : CreatureFeature
{
    public int maxIncreases = 1;
    public AnimationBase? speedUpAnimation;

    private Effect? _effect;

    public override CreatureStackEffect CreateEffect() => _effect = new Effect(this);

    public override void OnNewTurn()
    {
        if (_effect is not null)
            _effect.nextRound = false;
    }

    public sealed class Effect(SpeedUpFeature data) : HighlightedFeatureEffect<SpeedUpFeature>(data)
    {
        private int increases;

        /// <summary>The stack was hit after its turn, so the speed applies to the next one.</summary>
        internal bool nextRound;

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
        {
            if (increases >= data.maxIncreases)
                return;
            increases++;
            target.SetAttributesDirty();
            sequence.PlayOn(target, data.speedUpAnimation);
            nextRound |= target.hasFinishedTurn;
        }

        public override IEnumerator? OnNewTurn(AnimationSequence? sequence)
        {
            if (!nextRound)
            {
                increases = 0;
                target.SetAttributesDirty();
            }
            return null;
        }

        public override void Affect(CreatureAttributes attributes) => attributes.speed += increases;
    }
}
