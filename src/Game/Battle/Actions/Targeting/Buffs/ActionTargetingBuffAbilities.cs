/*
 * Requires at least one entry that isn't null, so an array of nulls counts as no actions.
 */
namespace Hexbanner;

/// <summary>Stacks with special actions.</summary>
public sealed class ActionTargetingBuffAbilities : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack) =>
        Array.Exists(stack.creature.specialActions ?? [], special => special != null);
}
