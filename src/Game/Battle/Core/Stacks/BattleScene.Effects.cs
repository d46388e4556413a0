namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>
    /// Puts an effect on a stack, or a further application on the effect of the same id that it has.
    /// Null when the stack can't have it.
    /// </summary>
    public CreatureStackEffect? AddEffect(
        ICreatureStackEffectBuilder? builder, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence) => throw new NotImplementedException();

    public bool RemoveEffect(CreatureStackEffect effect) => throw new NotImplementedException();

    public bool RemoveCastedEffects(CreatureStack? stack) => throw new NotImplementedException();

    public bool RemoveEffects(CreatureStack? stack, Predicate<CreatureStackEffect> filter) =>
        throw new NotImplementedException();

    /// <summary>Also removes what can't be dispelled.</summary>
    public bool RemoveEffectsForce(CreatureStack? stack, Predicate<CreatureStackEffect> filter) =>
        throw new NotImplementedException();
}
