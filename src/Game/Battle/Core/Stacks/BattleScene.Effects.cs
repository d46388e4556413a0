namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>
    /// Puts an effect on a stack, or a further application on the effect of the same id that it has.
    /// Null when the stack can't have it.
    /// </summary>
    public CreatureStackEffect? AddEffect(
        ICreatureStackEffectBuilder? builder, BattlePlayerBase? player, CreatureStack? target, int count,
        AnimationSequence? animationSequence)
    {
        if (builder is null || target == null || target.isDead || !builder.CanAffect(target)
            || IsRefused(builder, target))
            return null;
        var cookie = builder.CreateEffectCookie();
        if (cookie is not null)
        {
            cookie.count = count;
            cookie.player = player;
        }
        var effect = FindEffectToJoin(target, cookie?.id);
        if (effect is null)
        {
            effect = builder.CreateEffect()!;
            target.AddEffectToList(effect);
        }
        effect.AddCookie(cookie!);
        target.RefreshEffectIndication();
        return effect;
    }

    private static bool IsRefused(ICreatureStackEffectBuilder builder, CreatureStack target)
    {
        if (builder is CreatureStackEffectBuilder incoming)
            foreach (var effect in target.effects)
                if (effect.CheckIncomingEffect(incoming) != ActionFilterTargetReason.None)
                    return true;
        return false;
    }

    private static CreatureStackEffect? FindEffectToJoin(CreatureStack target, string? id)
    {
        if (!string.IsNullOrEmpty(id))
            for (var i = target.effects.Count - 1; i >= 0; i--)
                if (target.effects[i].id == id)
                    return target.effects[i];
        return null;
    }

    public bool RemoveEffect(CreatureStackEffect effect) =>
        RemoveEffects(effect.target, one => one == effect);

    /// <summary>Dispels what was cast on a stack.</summary>
    public bool RemoveCastedEffects(CreatureStack? stack) =>
        RemoveEffects(stack, static effect => effect.type == CreatureStackEffectType.Casted);

    public bool RemoveEffects(CreatureStack? stack, Predicate<CreatureStackEffect> filter) =>
        RemoveEffects(stack, filter, force: false);

    /// <summary>Also removes what can't be dispelled.</summary>
    public bool RemoveEffectsForce(CreatureStack? stack, Predicate<CreatureStackEffect> filter) =>
        RemoveEffects(stack, filter, force: true);

    private static bool RemoveEffects(CreatureStack? stack, Predicate<CreatureStackEffect> filter, bool force)
    {
        if (stack == null || !stack.effects.Exists(Qualifies))
            return false;
        // An effect that ends may take others along, so the walk has a list of its own.
        foreach (var effect in stack.effects.FindAll(Qualifies))
        {
            effect.Clean();
            stack.effects.Remove(effect);
        }
        stack.RefreshEffectIndication();
        return true;

        bool Qualifies(CreatureStackEffect effect) => (force || effect.canDispell) && filter(effect);
    }

    /// <summary>
    /// Some creatures keep an eye on all others. Their effects run once more when a stack comes or changes
    /// sides; what they do to the attributes is thrown away.
    /// </summary>
    public void RefreshExtraAffected()
    {
        foreach (var stack in totalCreatures)
            if (stack.IsInGroup("extraAffected"))
                stack.ApplyEffectsToAttributes(new(), CreatureStackEffectType.All);
    }
}
