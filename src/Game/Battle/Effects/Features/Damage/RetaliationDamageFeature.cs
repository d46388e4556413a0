/*
 * Multiplies the damage factor of hits that have a target and whose action is a retaliation.
 */
namespace Hexbanner;

/// <summary>Deals more damage when it retaliates.</summary>
public sealed class RetaliationDamageFeature : CreatureFeature
{
    /// <summary>
    /// The whole multiplier, not an added share: a damage factor of 1.5 becomes 1.8.
    /// </summary>
    public float factor = 1.2f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(RetaliationDamageFeature data) : CreatureFeatureEffect<RetaliationDamageFeature>(data)
    {
        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage)
        {
            if (target != null && action.IsRetaliation())
                damage.damageFactor *= Utilities.ToFix64(data.factor);
        }
    }
}
