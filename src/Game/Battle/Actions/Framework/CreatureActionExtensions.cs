namespace Hexbanner;

/// <summary>
/// Applies the effects of actions to a stack. Actions that deal damage and add effects roll the effects before the hit
/// (<c>PreAnimate</c>) and add them after it. Only a chance from 1 to 99 percent takes a random number.
/// </summary>
public static class CreatureActionExtensions
{
    /// <summary>Whether the stack can receive the effect at all; doesn't roll the chance.</summary>
    public static bool CanApply(this ActionEffect effect, CreatureStack? target) =>
        effect.effect != null && effect.effect.CanAffect(target)
        && (target == null || !target.Refuses(effect.effect));

    /// <summary>Rolls the chance and adds the effect. The roll is made even when the stack then turns out to be immune.</summary>
    public static bool TryApply(
        this ActionEffect effect, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence, out CreatureStackEffect? created)
    {
        created = null;
        if (effect.effect == null || !effect.effect.CanAffect(target) || !Chance.RollPercent(effect.successPercent))
            return false;
        if (target == null || !target.Refuses(effect.effect))
            created = effect.ApplyUnconditionally(player, target, count, animationSequence);
        return created is not null;
    }

    /// <summary>Rolls the chance and adds the effect; null when the roll fails or the stack is immune.</summary>
    public static CreatureStackEffect? Apply(
        this ActionEffect effect, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence)
    {
        effect.TryApply(player, target, count, animationSequence, out var created);
        return created;
    }

    /// <summary>Rolls the effects one after the other, and adds the successful ones.</summary>
    public static void Apply(
        this ActionEffect[]? effects, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence)
    {
        foreach (var effect in effects ?? [])
            effect.Apply(player, target, count, animationSequence);
    }

    /// <summary>Adds the effect without a random roll.</summary>
    public static CreatureStackEffect? ApplyUnconditionally(
        this ActionEffect effect, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence)
    {
        if (effect.effect == null || count <= 0 || target == null)
            return null;
        var created = BattleScene.current.AddEffect(effect.effect, player, target, count, animationSequence);
        if (created is not null)
            animationSequence.PlayOn(target, effect.applyAnimation);
        return created;
    }

    /// <summary>Rolls the effect before a hit, and plays its animation when it succeeds.</summary>
    public static ActionEffectApplyData PreAnimate(
        this ActionEffect effect, CreatureStack? target, AnimationSequence? animationSequence)
    {
        if (!effect.CanApply(target) || !Chance.RollPercent(effect.successPercent))
            return default;
        if (target != null)
            animationSequence.PlayOn(target, effect.applyAnimation);
        return new ActionEffectApplyData(true, effect.effect);
    }

    public static ActionEffectApplyData[]? PreAnimate(
        this ActionEffect[]? effects, CreatureStack? target, AnimationSequence? animationSequence)
    {
        if (effects is not { Length: > 0 })
            return null;
        var rolled = new ActionEffectApplyData[effects.Length];
        for (var i = 0; i < effects.Length; i++)
            rolled[i] = effects[i].PreAnimate(target, animationSequence);
        return rolled;
    }

    /// <summary>Adds the effects that were rolled before the hit.</summary>
    public static void Apply(
        this ActionEffectApplyData[]? data, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence)
    {
        foreach (var rolled in data ?? [])
            rolled.Apply(player, target, count, animationSequence);
    }

    /// <summary>
    /// Chooses a random effect, weighted by the chances of success; -1 when there are none. Rounding favours the first one
    /// slightly.
    /// </summary>
    public static int PickByWeight(this ActionEffect[] effects)
    {
        var sum = 0;
        foreach (var effect in effects)
            sum += effect.successPercent;
        var drawn = BattleScene.current.random.Range(0, sum);
        for (var i = 0; i < effects.Length; i++)
        {
            drawn -= effects[i].successPercent;
            if (drawn <= 0)
                return i;
        }
        return effects.Length - 1;
    }
}
