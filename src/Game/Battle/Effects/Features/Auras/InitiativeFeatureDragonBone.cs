/*
 * Keeps a slowing aura on the stacks that the dragon's stack outweighs in leadership, and takes it
 * off when the balance turns. CheckCreatures runs when the dragon's attributes are computed and
 * after healing or damage anywhere, because both sides of the comparison depend on stack counts.
 * Check compares the wanted state with the stack's effect list and acts only on a difference. The
 * list itself is the only record of who is slowed.
 */
namespace Hexbanner;

/// <summary>Lowers the initiative of enemies whose leadership is at most the bone dragon's.</summary>
public sealed class InitiativeFeatureDragonBone : CreatureFeature
{
    public int minLevel;
    public int maxLevel;

    /// <summary>The leadership that each dragon counts for.</summary>
    public int lead;

    /// <summary>The initiative that the enemies lose.</summary>
    public int initiative;

    /// <summary>Prefixes of the class names of immune creatures.</summary>
    public string[] ignorePrefixes = [];

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(InitiativeFeatureDragonBone data)
        : HighlightedFeatureEffect<InitiativeFeatureDragonBone>(data)
    {
        public override string id => "DragonBoneInitiative";

        public override void Affect(CreatureAttributes attributes) => CheckCreatures();
        public override void OnGlobalHealing(CreatureStack healed, AnimationSequence? sequence) => CheckCreatures();
        public override void OnGlobalDamage(AnimationSequence? sequence) => CheckCreatures();

        private void CheckCreatures()
        {
            foreach (var stack in BattleScene.current.totalCreatures)
                if (!stack.isDead && stack.initialEnemy == target && IsImpressionable(stack.creature.metadata))
                    Check(stack);
        }

        private bool IsImpressionable(CreatureMetadata kind)
        {
            // The comparison is case-sensitive, and one matching prefix is enough; an empty list
            // exempts nobody.
            foreach (var prefix in data.ignorePrefixes)
                if (kind.className.StartsWith(prefix, StringComparison.Ordinal))
                    return false;
            return kind.level.IsWithin(data.minLevel, data.maxLevel);
        }

        private void Check(CreatureStack stack)
        {
            // Both products are computed as long, since large stacks could overflow an int. A tie
            // counts as outweighed: 10 dragons with a lead of 500 weigh 5000, as much as 50
            // creatures with a leadership of 100, so those are slowed.
            var isOutweighed = (long)target.count * data.lead >= (long)stack.count * stack.creature.metadata.leadership;
            // Stops when the aura is already as it should be. Without this, each check would add
            // one more aura and recompute the attributes for nothing.
            if (isOutweighed == IsSlowed(stack))
                return;
            if (isOutweighed)
            {
                // The aura takes the initiative value now; a later change of the feature's field
                // doesn't reach auras already given.
                stack.AddEffectToList(new DragonBoneAuraEffect(target, data.initiative));
                Recompute(stack);
            }
            else
                Release(stack);
        }

        /// <summary>
        /// Looks for an aura from this very stack; one from another dragon doesn't count, so each
        /// dragon manages only its own.
        /// </summary>
        private bool IsSlowed(CreatureStack stack)
        {
            foreach (var effect in stack.effects)
                if (effect is DragonBoneAuraEffect aura && aura.Source == target)
                    return true;
            return false;
        }

        private void Release(CreatureStack stack)
        {
            // The test of Source leaves the auras of other dragons in place.
            BattleScene.current.RemoveEffectsForce(
                stack, effect => effect is DragonBoneAuraEffect aura && aura.Source == target);
            Recompute(stack);
        }

        /// <summary>Recomputed at once, because the turn order uses the cached initiative.</summary>
        private static void Recompute(CreatureStack stack)
        {
            // The mark comes first, so that the call after it computes new values and doesn't
            // return the cached ones.
            stack.SetAttributesDirty();
            stack.GetEffectiveAttributes();
        }

        public override void OnDeath(
            CreatureStack? killer, ActionBase? action, AnimationSequence? sequence,
            out bool preventAfterDeath, out AfterDeathHandler? afterDeath)
        {
            base.OnDeath(killer, action, sequence, out preventAfterDeath, out afterDeath);
            // Level, immunity and weight are not tested again here: for a stack without this
            // dragon's aura, Release removes nothing and only recomputes the attributes.
            foreach (var stack in BattleScene.current.totalCreatures)
                if (stack.initialEnemy == target)
                    Release(stack);
        }
    }
}

/// <summary>
/// Takes a fixed amount off the initiative while it is on the stack; the effect that gave it finds
/// it again by its type and Source.
/// </summary>
public sealed class DragonBoneAuraEffect(CreatureStack source, int value) : AuraEffect
{
    private readonly int _value = value;

    /// <summary>The dragon's stack.</summary>
    public CreatureStack Source { get; } = source;

    public override string id => "DragonBoneAuraEffect";

    public override void Affect(CreatureAttributes attributes) => attributes.initiative -= _value;
}
