namespace Hexbanner;

/// <summary>Every hit that it takes makes its own hits harder.</summary>
public sealed class HotBloodFeature : GrowingDamageFeature
{
    public HotBloodFeature()
    {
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
