namespace Hexbanner;

/// <summary>
/// How actions put effects on a stack. What hits first and then adds effects rolls them before the hit
/// (<see cref="PreAnimate(ActionEffect[], CreatureStack, AnimationSequence)"/>) and adds them after it.
/// </summary>
public static class CreatureActionExtensions
{
    /// <summary>Whether the effect could take hold; no roll.</summary>
    public static bool CanApply(this ActionEffect effect, CreatureStack? target) => throw new NotImplementedException();

    public static bool TryApply(
        this ActionEffect effect, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence, out CreatureStackEffect? created) => throw new NotImplementedException();

    /// <summary>Rolls the effect and adds it.</summary>
    public static CreatureStackEffect? Apply(
        this ActionEffect effect, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence)
    {
        effect.TryApply(player, target, count, animationSequence, out var created);
        return created;
    }

    /// <summary>Adds the effect without a roll.</summary>
    public static CreatureStackEffect? ApplyUnconditionally(
        this ActionEffect effect, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence) => throw new NotImplementedException();

    public static ActionEffectApplyData PreAnimate(
        this ActionEffect effect, CreatureStack? target, AnimationSequence? animationSequence) =>
        throw new NotImplementedException();

    /// <summary>Rolls all effects before a hit and shows those that will take hold.</summary>
    public static ActionEffectApplyData[]? PreAnimate(
        this ActionEffect[]? effects, CreatureStack? target, AnimationSequence? animationSequence) =>
        throw new NotImplementedException();

    /// <summary>Adds what was rolled before the hit.</summary>
    public static void Apply(
        this ActionEffectApplyData[]? data, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence) => throw new NotImplementedException();
}
