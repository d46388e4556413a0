/*
 * Raises the damage factor of incoming hits that carry the Burning flag.
 */
namespace Hexbanner;

/// <summary>Takes more damage from fire.</summary>
public sealed class WoodenFeature : CreatureFeature
{
    public float woodenFactor = 0.3f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(WoodenFeature data) : HighlightedFeatureEffect<WoodenFeature>(data)
    {
        public override void AffectTakenDamage(CreatureStack? source, ActionBase? action, ref DamageInput damage)
        {
            // Multiplies what other effects have left there: with 0.3, a factor of 1.5 becomes
            // 1.95.
            if ((damage.flags & ActionDamageFlags.Burning) != 0)
                damage.damageFactor *= Fix64.One + Utilities.ToFix64(data.woodenFactor);
        }
    }
}
