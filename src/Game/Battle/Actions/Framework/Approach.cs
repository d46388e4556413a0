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
        var distances = BattleScene.current.GetDistances(stack.tile, stack);
        from = distances.GetEntrance(target);
        // Only a path that is longer than the one to the target itself can lead across the target.
        if (!mayCrossTarget && from is not null && distances.CanReach(target) && distances.GetSteps(from) > distances.GetSteps(target))
        {
            distances = BattleScene.current.GetDistancesAround(target, stack);
            from = distances.GetEntrance(target);
        }
        return from is null ? -1 : distances.GetSteps(from);
    }

    /// <summary>
    /// The number of steps to a tile from which the target is within range, or -1. Obstacles don't limit the range.
    /// </summary>
    public static int FindPlaceInRange(CreatureStack stack, FieldTile target, int range, out FieldTile? from)
    {
        var scene = BattleScene.current;
        var distances = scene.GetDistances(stack.tile, stack);
        var around = scene.GetDistances(target);
        foreach (var place in distances)
            if (around.GetSteps(place) <= range && place.IsFreeFor(stack))
                return distances.GetSteps(from = place);
        from = null;
        return -1;
    }
}
