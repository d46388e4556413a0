/*
 * Takes a growth step each time its stack deals damage; the inherited effect turns the steps into
 * a higher damage value.
 */
namespace Hexbanner;

/// <summary>Deals more damage after every hit that it has dealt.</summary>
public sealed class BattleFuryFeature : GrowingDamageFeature
{
    public BattleFuryFeature()
    {
        // Five steps of 5% are the limit, so 100 grows to 125 at most.
        deltaIncreaseFactor = 0.05f;
        maxIncreases = 5;
    }

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(BattleFuryFeature data) : GrowingDamageEffect<BattleFuryFeature>(data)
    {
        public override void OnDamageDealt(
            ActionBase? action, CreatureStack? target, int value, bool critical, AnimationSequence? sequence) =>
            Grow(sequence);
    }
}
