/*
 * Sets the critical chance of incoming damage to 0 and flags critical hits as not allowed.
 */
namespace Hexbanner;

/// <summary>Can't be hit critically.</summary>
public sealed class NonCriticalFeature : CreatureFeature
{
    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(NonCriticalFeature data) : HighlightedFeatureEffect<NonCriticalFeature>(data)
    {
        public override void AffectTakenDamage(CreatureStack? source, ActionBase? action, ref DamageInput damage)
        {
            damage.criticalPercent = 0;
            // Combined bitwise, so that flags already set, such as Burning, are kept.
            damage.flags |= ActionDamageFlags.CriticalNotAllowedFlag;
        }
    }
}
