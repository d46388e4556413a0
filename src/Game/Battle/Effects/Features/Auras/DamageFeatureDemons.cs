/*
 * Raises the damage factor of its own stack by a share for each other living, non-phantom demon
 * stack on its side, up to a cap. The count is taken anew whenever Affect runs, so no state has to
 * be kept in step with the battle.
 */
namespace Hexbanner;

/// <summary>Deals more damage for every other stack of demons on its side.</summary>
public sealed class DamageFeatureDemons : CreatureFeature
{
    public float damageBonus = 0.03f;
    public float maxDamageBonus = 0.15f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(DamageFeatureDemons data) : HighlightedFeatureEffect<DamageFeatureDemons>(data)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            var bonus = CountDemons() * Utilities.ToFix64(data.damageBonus);
            // With the defaults, two other stacks give a factor of about 1.06, five give 1.15, and
            // a sixth adds nothing.
            attributes.damageFactor *= Fix64.One + Fix64.Min(bonus, Utilities.ToFix64(data.maxDamageBonus));
        }

        private int CountDemons()
        {
            var demons = 0;
            // A phantom counts zero and so gets no bonus.
            if (!target.isPhantom)
                foreach (var stack in BattleScene.current.totalCreatures)
                    if (stack != target && !stack.isDead && !stack.isPhantom
                        && stack.creature.metadata.faction == CreatureFaction.Demons && stack.IsOnSideOf(target))
                        demons++;
            return demons;
        }

        /// <summary>
        /// Marks the attributes for recomputing, which takes the count again.
        /// </summary>
        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence) =>
            target.SetAttributesDirty();
    }
}
