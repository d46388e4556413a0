namespace Hexbanner;

/// <summary>What abilities, passives and the computer ask of stacks.</summary>
internal static class StackQueries
{
    /// <summary>Whether the stack's creature belongs to a named group of classes.</summary>
    public static bool IsInGroup(this CreatureStack stack, string group) =>
        Tables.CreatureGroups[group].Contains(stack.creature.metadata.className);

    public static bool IsNextTo(this CreatureStack stack, CreatureStack other) => stack.tile.IsNextTo(other.tile);

    /// <summary>Single precision, which decides at the border.</summary>
    public static float LivingShare(this CreatureStack stack) => (float)stack.count / stack.startCount;

    /// <summary>
    /// Whether a stack stands on the side for which another one fights now. Passives ask this while the other's
    /// attributes are being computed, so it may not depend on them, as the question for friends does.
    /// </summary>
    public static bool IsOnSideOf(this CreatureStack stack, CreatureStack other) =>
        BattleScene.IsAlly(null, other.player, stack, null);

    /// <summary>Whether somebody has taken control of the stack.</summary>
    public static bool IsControlled(this CreatureStack stack) => stack.effects.Exists(IsControl);

    public static bool IsControl(this CreatureStackEffect effect) =>
        effect.id is "ThiefKingControl" or "PossessedControl" or "DemonessControl";

    /// <summary>Whether the stack's creature is one of these.</summary>
    public static bool IsOneOf(this CreatureStack stack, CreatureMetadata[]? kinds)
    {
        foreach (var kind in kinds ?? [])
            if (kind.className == stack.creature.metadata.className)
                return true;
        return false;
    }

    /// <summary>Whether an effect that the stack already has keeps a new one off.</summary>
    public static bool Refuses(this CreatureStack stack, CreatureStackEffectBuilder builder)
    {
        for (var i = 0; i < stack.effects.Count; i++)
            if (stack.effects[i].CheckIncomingEffect(builder) != ActionFilterTargetReason.None)
                return true;
        return false;
    }
}
