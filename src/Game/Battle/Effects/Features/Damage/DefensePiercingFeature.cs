/*
 * Sets the share of defence that a hit ignores, for the creature's default attack only.
 */
namespace Hexbanner;

/// <summary>The creature's default attack ignores a part of the target's defence.</summary>
public sealed class DefensePiercingFeature : CreatureFeature
{
    public float pierce = 0.5f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(DefensePiercingFeature data) : CreatureFeatureEffect<DefensePiercingFeature>(data)
    {
        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage)
        {
            // Other actions and damage without an action keep their piercing. The value is
            // assigned, not added, so it replaces one set before.
            if (target != null && action != null && action == this.target.creature.defaultAction)
                damage.defensePiercing = Utilities.ToFix64(data.pierce);
        }
    }
}
