namespace Hexbanner;

/// <summary>Acts earlier for every enemy stack that dies, unless the death was only the price of a summons.</summary>
public sealed class MalevolentFeature : GrowingFeature
{
    /// <summary>What texts say of a step; in battle each is worth 1.</summary>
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
