/*
 * Lets the listed creatures be targeted without asking about the main effect, which all others
 * must be able to take.
 */
namespace Hexbanner;

/// <summary>Puts its second effect instead of the first on the listed creatures.</summary>
public sealed class ActionBuffTargetBonus : ActionBuff
{
    public CreatureMetadata[]? targetTypes;

    public bool IsTargetBonus(CreatureStack stack) => stack.IsOneOf(targetTypes);

    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) =>
        IsTargetBonus(creature.stack) || (effect != null && effect.CanAffect(creature.stack)) ? null : Refusal.Unmarked;

    /// <summary>
    /// Reads the tile that StartAction stored, not the argument, so it does something only between
    /// StartAction and FinishAction.
    /// </summary>
    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is not { } stack)
            return;
        if (IsTargetBonus(stack))
            effect2.Apply(player, stack, casterCount, animationSequence);
        else
            AddMainEffect(stack);
    }
}
