namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>
    /// Adds an effect to a stack, or another application to its existing effect with the same id. Null when the stack is immune.
    /// </summary>
    public CreatureStackEffect? AddEffect(
        ICreatureStackEffectBuilder? builder, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence)
    {
        if (builder is null)
            return null;
        var cookie = builder.CreateEffectCookie();
        if (cookie is not null)
        {
            cookie.count = count;
            cookie.player = player;
        }
        if (target == null || target.isDead || !builder.CanAffect(target) || IsRefused(builder, target))
            return null;
        var effect = cookie is not null ? target.effects.FindLast(known => AreOne(known.id, cookie.id)) : null;
        if (effect is null)
        {
            effect = builder.CreateEffect();
            if (effect is null)
                return null;
            target.AddEffectToList(effect);
        }
        effect.AddCookie(cookie!);
        target.RefreshEffectIndication();
        if (cookie is not null)
            target.ShowChange(builder, cookie.indication);
        return effect;
    }

    private static bool AreOne(string? id, string? other) => !string.IsNullOrEmpty(id) && id == other;

    /// <summary>Immunity only applies to effects of actions, spells and objects, not to a stack's own ones.</summary>
    private static bool IsRefused(ICreatureStackEffectBuilder builder, CreatureStack target) =>
        builder is CreatureStackEffectBuilder incoming && target.Refuses(incoming);

    public bool RemoveEffect(CreatureStackEffect effect) =>
        effect.target != null && RemoveEffects(effect.target, known => known == effect);

    /// <summary>Removes all effects that can be dispelled.</summary>
    public bool RemoveCastedEffects(CreatureStack? stack) =>
        RemoveEffects(stack, static effect => effect.type == CreatureStackEffectType.Casted);

    public bool RemoveEffects(CreatureStack? stack, Predicate<CreatureStackEffect> filter) =>
        RemoveEffectsForce(stack, effect => effect.canDispell && filter(effect));

    /// <summary>Also removes effects that can't be dispelled.</summary>
    public bool RemoveEffectsForce(CreatureStack? stack, Predicate<CreatureStackEffect> filter)
    {
        if (stack == null)
            return false;
        var hasRemoved = false;
        foreach (var effect in stack.effects.WhileChanging())
        {
            if (!filter(effect))
                continue;
            effect.Clean();
            hasRemoved |= stack.effects.Remove(effect);
        }
        if (hasRemoved)
            stack.RefreshEffectIndication();
        return hasRemoved;
    }
}
