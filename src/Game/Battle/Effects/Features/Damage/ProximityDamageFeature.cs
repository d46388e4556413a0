/*
 * Raises the damage factor of the creature's default attack if it is a melee attack or a shot in
 * proximity.
 */
namespace Hexbanner;

/// <summary>Deals more damage in melee, and with shots at close range.</summary>
public sealed class ProximityDamageFeature : CreatureFeature
{
    public float factor = 0.3f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(ProximityDamageFeature data) : HighlightedFeatureEffect<ProximityDamageFeature>(data)
    {
        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage)
        {
            if (action == null || action != this.target.creature.defaultAction)
                return;
            // Comes before the test, so that inProximity is read after the update.
            action.UpdateState();
            // With the default of 0.3, a factor of 1 becomes 1.3.
            if (action is ActionMelee or ActionRanged { inProximity: true })
                damage.damageFactor *= Fix64.One + Utilities.ToFix64(data.factor);
        }
    }
}
