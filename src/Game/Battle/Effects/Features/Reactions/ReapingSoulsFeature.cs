/*
 * Heals the attacker by a multiple of the damage after a hit that leaves its target dead.
 */
namespace Hexbanner;

/// <summary>Heals and resurrects itself by the damage of a hit that destroys a stack.</summary>
public sealed class ReapingSoulsFeature : CreatureFeature
{
    public float healFactor = 2;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(ReapingSoulsFeature data) : HighlightedFeatureEffect<ReapingSoulsFeature>(data)
    {
        public override void OnDamageDealt(
            ActionBase? action, CreatureStack? target, int value, bool critical, AnimationSequence? sequence)
        {
            // The parameter hides the field: here target is the stack that was hit, while
            // this.target owns the ability.
            if (action == null || target == null || !target.isDead || target.IsInGroup("ignoreAction"))
                return;
            // A killing hit of 150 with a factor of 2 heals 300.
            var healing = (int)Fix64.Round(value * Utilities.ToFix64(data.healFactor));
            this.target.TakeHealing(null, null, healing, CreatureStackHealing.Resurrect, sequence);
        }
    }
}
