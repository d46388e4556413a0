/*
 * Lowers the upper limit of the damage range to the lower one, so that a range of 10 to 20 becomes
 * 10 to 10.
 */
namespace Hexbanner;

/// <summary>Always takes the minimum damage of a hit.</summary>
public sealed class CharmedFeature : CreatureFeature
{
    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(CharmedFeature data) : HighlightedFeatureEffect<CharmedFeature>(data)
    {
        public override void AffectTakenDamage(CreatureStack? source, ActionBase? action, ref DamageInput damage) =>
            damage.maxValue = damage.minValue;
    }
}
