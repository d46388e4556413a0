/*
 * Takes a growth step when the damage it deals leaves the target dead; the inherited effect turns
 * the steps into damage.
 */
namespace Hexbanner;

/// <summary>Deals more damage after every stack that it has destroyed.</summary>
public sealed class GamblingFeature : GrowingDamageFeature
{
    public GamblingFeature()
    {
        // Three steps of 10% are the limit, so 100 grows to 130 at most.
        deltaIncreaseFactor = 0.1f;
        maxIncreases = 3;
    }

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(GamblingFeature data) : GrowingDamageEffect<GamblingFeature>(data)
    {
        public override void OnDamageDealt(
            ActionBase? action, CreatureStack? target, int value, bool critical, AnimationSequence? sequence)
        {
            if (target != null && target.isDead)
                Grow(sequence);
        }
    }
}
