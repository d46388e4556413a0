namespace Hexbanner;

/// <summary>
/// Finds the tile to which a stack walks before it acts: the nearest one that suits, and among equals the one
/// that is reached first. How many steps the stack has left doesn't matter here.
/// </summary>
internal static class Approach
{
    private const int Suits = 0;

    public static void SetSuits(this UtilityMap search, FieldTile tile, bool suits) =>
        search.map[tile.tileX, tile.tileY].SetFlag(Suits, suits);

    /// <summary>Steps to a tile from which the stack can strike the target, or -1.</summary>
    public static int FindPlaceToStrike(
        CreatureStack stack, FieldTile target, bool mayCrossTarget, out FieldTile? from)
    {
        var scene = BattleScene.current;
        var search = scene.AcquireUtilityMap();
        foreach (var neighbour in target)
            search.SetSuits(neighbour, true);
        var steps = search.FindNearest(stack, mayCrossTarget ? null : target, out from);
        scene.ReleaseUtilityMap(search);
        return steps;
    }

    /// <summary>Steps to a tile that has the target within range, whatever lies between, or -1.</summary>
    public static int FindPlaceInRange(CreatureStack stack, FieldTile target, int range, out FieldTile? from)
    {
        var scene = BattleScene.current;
        var search = scene.AcquireUtilityMap();
        search.SetSuits(target, true);
        foreach (var tile in Wave.Around(target, range))
            search.SetSuits(tile, true);
        var steps = search.FindNearest(stack, null, out from);
        scene.ReleaseUtilityMap(search);
        return steps;
    }

    /// <summary>
    /// Steps to the nearest tile that suits and where the stack can stand, its own tile included. One tile may
    /// be closed to it.
    /// </summary>
    public static int FindNearest(this UtilityMap search, CreatureStack stack, FieldTile? closed, out FieldTile? found)
    {
        search.Reach(stack.tile.index, 0);
        while (search.queue.TryDequeue(out var at))
        {
            var tile = stack.tile.field.GetTileAtIndex(at)!;
            var cell = search.map[at.x, at.y];
            if (cell.GetFlag(Suits) && tile.IsFreeFor(stack))
            {
                found = tile;
                return cell.value;
            }
            foreach (var next in tile)
                if (next != closed && !search.IsMarked(next) && stack.creature.CanPassThroughTile(next))
                    search.Reach(next.index, cell.value + 1);
        }
        found = null;
        return -1;
    }
}
