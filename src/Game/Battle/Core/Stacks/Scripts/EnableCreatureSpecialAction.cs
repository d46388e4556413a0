/*
 * Appends the action to the creature's list in OnInitialize unless it is already there, then makes
 * the stack its owner. A missing list counts as empty.
 */
namespace Hexbanner;

/// <summary>Adds another special action to the creature.</summary>
public sealed class EnableCreatureSpecialAction : CreatureScript
{
    public CreatureAction? action;

    public override void OnInitialize()
    {
        if (action == null || creature.specialActions?.Contains(action) == true)
            return;
        creature.specialActions = [.. creature.specialActions ?? [], action];
        action.SetOwner(stack);
    }
}
