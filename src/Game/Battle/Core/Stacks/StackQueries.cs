namespace Hexbanner;

/// <summary>Queries about stacks for abilities, passive abilities and the AI.</summary>
internal static class StackQueries
{
    /// <summary>Whether the stack's creature belongs to a named group of classes.</summary>
    public static bool IsInGroup(this CreatureStack stack, string group) =>
        Tables.CreatureGroups[group].Contains(stack.creature.metadata.className);

    public static bool IsNextTo(this CreatureStack stack, CreatureStack other) => stack.tile.IsNextTo(other.tile);

    /// <summary>Computed in single precision, which matters for values near a threshold.</summary>
    public static float LivingShare(this CreatureStack stack) => (float)stack.count / stack.startCount;

    /// <summary>
    /// Whether a stack is on the side that currently controls another one. Passive abilities call this while the other's
    /// attributes are being computed, so unlike <see cref="BattleScene.IsAlly"/> it doesn't depend on attributes.
    /// </summary>
    public static bool IsOnSideOf(this CreatureStack stack, CreatureStack other) =>
        BattleScene.IsAlly(null, other.player, stack, null);

    /// <summary>Whether another side has taken control of the stack.</summary>
    public static bool IsControlled(this CreatureStack stack) => stack.effects.Exists(IsControl);

    public static bool IsControl(this CreatureStackEffect effect) =>
        effect.id is "ThiefKingControl" or "PossessedControl" or "DemonessControl";

    /// <summary>Whether the stack's creature is one of these kinds.</summary>
    public static bool IsOneOf(this CreatureStack stack, CreatureMetadata[]? kinds)
    {
        foreach (var kind in kinds ?? [])
            if (kind.className == stack.creature.metadata.className)
                return true;
        return false;
    }

    /// <summary>Whether an existing effect of the stack prevents a new one.</summary>
    public static bool Refuses(this CreatureStack stack, CreatureStackEffectBuilder builder)
    {
        for (var i = 0; i < stack.effects.Count; i++)
            if (stack.effects[i].CheckIncomingEffect(builder) != ActionFilterTargetReason.None)
                return true;
        return false;
    }
}
