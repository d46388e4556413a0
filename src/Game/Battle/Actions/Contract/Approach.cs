namespace Hexbanner;

/// <summary>
/// Finds the tile to which a stack walks before it acts: the nearest one that suits, and among equals the one
/// that is reached first. How many steps the stack has left doesn't matter here.
/// </summary>
internal static class Approach
{
    /// <summary>Steps to a tile from which the stack can strike the target, or -1.</summary>
    public static int FindPlaceToStrike(
        CreatureStack stack, FieldTile target, bool mayCrossTarget, out FieldTile? from)
    {
        var ways = BattleScene.current.GetWays(stack.tile, stack, mayCrossTarget ? null : target);
        from = null;
        foreach (var neighbour in target)
            if (ways.IsBefore(neighbour, from) && neighbour.IsFreeFor(stack))
                from = neighbour;
        return from is null ? -1 : ways.GetSteps(from);
    }

    /// <summary>Steps to a tile that has the target within range, whatever lies between, or -1.</summary>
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
