/*
 * Makes a random roll at each hit taken until one succeeds, then adds speed whenever attributes
 * are computed.
 */
namespace Hexbanner;

/// <summary>A random hit that it takes wakes it up; from then on it is faster.</summary>
public sealed class LazyFeature : CreatureFeature
{
    public float probability = 0.5f;
    public AnimationBase? speedUpAnimation;

    public int speedBonus => 1;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(LazyFeature data) : HighlightedFeatureEffect<LazyFeature>(data)
    {
        /// <summary>
        /// Never set back, so the bonus stays and is gained only once.
        /// </summary>
        private bool applied;

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
        {
            // Once awake, it draws no more random numbers. With 0.5, a roll of 0.3 wakes it and
            // 0.7 doesn't.
            if (applied || data.probability < BattleScene.current.random.value)
                return;
            applied = true;
            target.SetAttributesDirty();
            sequence.PlayOn(target, data.speedUpAnimation);
        }

        public override void Affect(CreatureAttributes attributes)
        {
            if (applied)
                attributes.speed += data.speedBonus;
        }
    }
}
