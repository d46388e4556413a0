namespace Hexbanner;

/// <summary>
/// Finds the tile to which a stack walks before it acts: the nearest valid one, and the first one found among equally near ones.
/// Ignores how many steps the stack has left.
/// </summary>
internal static class Approach
{
    /// <summary>The number of steps to a tile from which the stack can attack the target in melee, or -1.</summary>
    public static int FindPlaceToStrike(
        CreatureStack stack, FieldTile target, bool mayCrossTarget, out FieldTile? from)
    {
        var ways = BattleScene.current.GetWays(stack.tile, stack);
        from = ways.GetEntrance(target);
        // Only a path that is longer than the one to the target itself can lead across the target.
        if (!mayCrossTarget && from is not null && ways.LeadTo(target) && ways.GetSteps(from) > ways.GetSteps(target))
        {
            ways = BattleScene.current.GetWaysAround(target, stack);
            from = ways.GetEntrance(target);
        }
        return from is null ? -1 : ways.GetSteps(from);
    }

    /// <summary>
    /// The number of steps to a tile from which the target is within range, or -1. Obstacles don't limit the range.
    /// </summary>
    public static int FindPlaceInRange(CreatureStack stack, FieldTile target, int range, out FieldTile? from)
    {
        var scene = BattleScene.current;
        var ways = scene.GetWays(stack.tile, stack);
        var around = scene.GetWays(target);
        foreach (var place in ways)
            if (around.GetSteps(place) <= range && place.IsFreeFor(stack))
                return ways.GetSteps(from = place);
        from = null;
        return -1;
    }
}
