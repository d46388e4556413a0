/*
 * Remembers the creature last hit by a shot from afar and gives a bonus to damage against the same
 * one. OnDamageDealt writes the memory and AffectDealtDamage reads it.
 */
namespace Hexbanner;

/// <summary>Deals more damage from the second consecutive shot at the same target on, as long as no enemy stands next to it.</summary>
public sealed class SightingShotFeature : CreatureFeature
{
    public float damageBonus;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(SightingShotFeature data) : CreatureFeatureEffect<SightingShotFeature>(data)
    {
        /// <summary>
        /// Null before the first such shot, and again after a hit of another kind.
        /// </summary>
        private Creature? _creatureLastTarget;

        public override void OnDamageDealt(
            ActionBase? action, CreatureStack? target, int value, bool critical, AnimationSequence? sequence)
        {
            // A melee hit or a close shot clears the memory; damage without a target or an action
            // leaves it as it is.
            if (target != null && action != null)
                _creatureLastTarget = IsShotFromAfar(action) ? target.creature : null;
        }

        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage)
        {
            // Without an action, the remembered target alone decides. The bonus is added, not
            // multiplied.
            if (target != null && _creatureLastTarget != null && target.creature == _creatureLastTarget
                && (action == null || IsShotFromAfar(action)))
                damage.damageFactor += Utilities.ToFix64(data.damageBonus);
        }

        private static bool IsShotFromAfar(ActionBase action) => action is ActionRanged { inProximity: false };
    }
}
