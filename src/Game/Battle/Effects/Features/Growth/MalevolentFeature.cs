namespace Hexbanner;

/// <summary>Higher initiative for every enemy stack that has died, except for deaths that were the cost of a summons.</summary>
public sealed class MalevolentFeature : GrowingFeature
{
    /// <summary>Shown in the description only; in battle each step counts 1.</summary>
    public int deltaIncrease = 1;

    public MalevolentFeature() => maxIncreases = 3;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(MalevolentFeature data) : GrowingEffect<MalevolentFeature>(data)
    {
        public override void OnGlobalDeath(
            CreatureStack? victim, CreatureStack? killer, ActionBase? action, AnimationSequence? sequence)
        {
            if (victim != null && !IsSummons(action) && !victim.IsInGroup("ignoreAction")
                && BattleScene.IsEnemy(target, victim) && Grow(sequence))
                target.SetAttributesDirty();
        }

        public override void Affect(CreatureAttributes attributes) => attributes.initiative += increases;

        private static bool IsSummons(ActionBase? action) => action
            is ActionTargetedSpawnBase or CompositeTargetedSpell { targeting: ActionTargetingInfernalPoints };
    }
}
