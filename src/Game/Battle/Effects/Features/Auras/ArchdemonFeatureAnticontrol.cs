/*
 * Makes the stack the patron of its weaker allies. Affect enters it as patron whenever its
 * attributes are computed, and OnDeath withdraws it and has the allies' attributes computed again.
 * A phantom does neither.
 */
namespace Hexbanner;

/// <summary>Protects weaker allies from being controlled by an enemy.</summary>
public sealed class ArchdemonFeatureAnticontrol : CreatureFeature
{
    /// <summary>The leadership protected by each creature of the stack.</summary>
    public int leadership = 250;

    public int minAllyLevel = 1;
    public int maxAllyLevel = 3;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(ArchdemonFeatureAnticontrol data)
        : HighlightedFeatureEffect<ArchdemonFeatureAnticontrol>(data)
    {
        public const string Id = "ArchdemonAnticontrol";

        public override string id => Id;

        public override void Affect(CreatureAttributes attributes)
        {
            if (target.isPhantom)
                return;
            // The patron is overwritten without a look at the previous one, so among several
            // archdemons the one computed last holds it. Allies under another side's control are
            // left out.
            foreach (var stack in BattleScene.current.totalCreatures)
                if (IsLivingAlly(stack) && !stack.IsControlled()
                    && stack.creature.metadata.level.IsWithin(data.minAllyLevel, data.maxAllyLevel))
                    stack.patron = target;
        }

        public override void OnDeath(
            CreatureStack? killer, ActionBase? action, AnimationSequence? sequence,
            out bool preventAfterDeath, out AfterDeathHandler? afterDeath)
        {
            // Comes first because it sets both out parameters, which the early return for phantoms
            // needs.
            base.OnDeath(killer, action, sequence, out preventAfterDeath, out afterDeath);
            if (target.isPhantom)
                return;
            // Wider than the loop in Affect: level and control aren't checked, so an ally is
            // released even if it no longer meets those conditions.
            foreach (var stack in BattleScene.current.totalCreatures)
                if (IsLivingAlly(stack))
                {
                    stack.patron = null;
                    // Another archdemon takes over the protection when its own attributes are recomputed.
                    stack.SetAttributesDirty();
                }
        }

        /// <summary>
        /// Affect calls this while attributes are being computed, so the side must be found without
        /// reading them, as IsOnSideOf does.
        /// </summary>
        private bool IsLivingAlly(CreatureStack stack) =>
            stack != target && !stack.isDead && stack.IsOnSideOf(target);
    }
}
