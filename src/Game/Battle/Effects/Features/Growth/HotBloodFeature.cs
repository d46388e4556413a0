/*
 * Takes a growth step each time its stack is damaged; the inherited effect turns the steps into a
 * higher damage value.
 */
namespace Hexbanner;

/// <summary>Deals more damage after every hit that it has taken.</summary>
public sealed class HotBloodFeature : GrowingDamageFeature
{
    public HotBloodFeature()
    {
        // Five steps of 25% are the limit, so 100 grows to 225 at most.
        deltaIncreaseFactor = 0.25f;
        maxIncreases = 5;
    }

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(HotBloodFeature data) : GrowingDamageEffect<HotBloodFeature>(data)
    {
        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence) =>
            Grow(sequence);
    }
}
