namespace Hexbanner;

/// <summary>An effect that an action may put on its target.</summary>
public struct ActionEffect
{
    public CreatureStackEffectBuilder? effect;
    public int failurePercent;
    public AnimationBase? applyAnimation;

    public readonly int successPercent => 100 - failurePercent;
}

/// <summary>An effect whose chance was rolled before the hit.</summary>
public readonly struct ActionEffectApplyData(bool apply, CreatureStackEffectBuilder? effect)
{
    public readonly bool apply = apply;
    public readonly CreatureStackEffectBuilder? effect = effect;

    public CreatureStackEffect? Apply(
        BattlePlayerBase? player, CreatureStack? target, int count, AnimationSequence? animationSequence) =>
        apply ? BattleScene.current.AddEffect(effect, player, target, count, animationSequence) : null;
}
