namespace Hexbanner;

/// <summary>Stacks with a free tile next to them for a copy.</summary>
public sealed class ActionTargetingBuffPhantom : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack)
    {
        foreach (var tile in stack.tile)
            if (tile.IsFreeForCreature(stack.creature))
                return !stack.isSummoned;
        return false;
    }
}
