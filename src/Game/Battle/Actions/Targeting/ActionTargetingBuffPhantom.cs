namespace Hexbanner;

/// <summary>Stacks with room for a copy beside them.</summary>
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
