using System.Runtime.InteropServices;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>For each tile, whether the acting stack can move there or activate its object.</summary>
    public BattleTile[,] map = new BattleTile[0, 0];

    /// <summary>For each tile, the number of steps of the acting stack, without what it can do there.</summary>
    public BattleTile[,] mapOther = new BattleTile[0, 0];

    private DistanceMap? _distancesWithPoints;

    public int mapWidth;
    public int mapHeight;

    /// <summary>Gives the maps the size of the field.</summary>
    public void AllocateMaps()
    {
        (mapWidth, mapHeight) = (field.tilesWidth, field.tilesHeight);
        map = new BattleTile[mapWidth, mapHeight];
        mapOther = new BattleTile[mapWidth, mapHeight];
        _distanceMaps = new DistanceMap?[1 + Enum.GetValues<MoveType>().Length, field.tileCount];
    }

    /// <summary>Recomputes both maps for the acting stack and its remaining action points.</summary>
    public void RecalculateActionMap()
    {
        var speed = actingStack.GetEffectiveAttributes().effectiveSpeed;
        var pointsLeft = Math.Max(speed - actingStack.actionPointsSpent, 0);
        CalculateActionMap(pointsLeft);
        CalculateActionMapOther(pointsLeft);
    }

    public void CalculateActionMap(int pointsLeft)
    {
        var stack = actingStack;
        var distances = GetDistances(stack.tile, stack);
        FillMap(map, distances);
        foreach (var tile in field)
        {
            var steps = distances.GetStepsUpTo(tile);
            if (steps > 0 && steps <= pointsLeft)
                map[tile.tileX, tile.tileY].type = TypeOf(tile, stack, distances.CanReach(tile), steps == pointsLeft);
        }
    }

    /// <summary>What the stack can do with a tile that is within its reach.</summary>
    private BattleTileType TypeOf(FieldTile tile, CreatureStack stack, bool canCross, bool isLastStep)
    {
        var move = isLastStep ? BattleTileType.MoveLast : BattleTileType.Move;
        if (FindActivatable(tile, canCross) is { } activatable)
        {
            // Another stack can stand on the object, for example a flying one.
            if (activatable.isPassable && !tile.IsFreeFor(stack))
                return BattleTileType.None;
            if (IsLaidTrap(activatable) && currentPlayer != null && currentPlayer.side == PlayerSide.Player)
                return move;
            return activatable.isPassable ? BattleTileType.MoveActivate : BattleTileType.Activate;
        }
        return canCross && tile.IsFreeFor(stack) ? move : BattleTileType.None;
    }

    private static Activatable? FindActivatable(FieldTile tile, bool canCross)
    {
        for (var i = 0; i < tile.placeables.Count; i++)
            if (tile.placeables[i] is Activatable found && (!found.isPassable || (found.markAsTarget && canCross)))
                return found;
        return null;
    }

    /// <summary>Tiles with these traps look free to the player, also with his own ones.</summary>
    private static bool IsLaidTrap(Activatable activatable) =>
        activatable.name.Contains("IceTrap", StringComparison.Ordinal)
        || activatable.name.Contains("ArtificerMine", StringComparison.Ordinal)
        || activatable.name.Contains("FireTrap", StringComparison.Ordinal);

    /// <summary>Only counts steps. A path ends where the action points run out on a tile on which the stack can't stop.</summary>
    public void CalculateActionMapOther(int pointsLeft)
    {
        var stack = actingStack;
        var distances = GetDistances(stack.tile, stack);
        if (HasBlockedEnd(distances, pointsLeft))
        {
            distances = _distancesWithPoints ??= new DistanceMap(field);
            distances.Search(stack.tile, stack, points: pointsLeft);
        }
        FillMap(mapOther, distances);
    }

    /// <summary>Whether the stack could cross, but not stop on a tile at exactly this distance.</summary>
    private static bool HasBlockedEnd(DistanceMap distances, int steps)
    {
        foreach (var tile in distances)
            if (distances.GetSteps(tile) == steps && !tile.IsFreeForCreature(null))
                return true;
        return false;
    }

    private void FillMap(BattleTile[,] cells, DistanceMap distances)
    {
        // A span, because indexing a two-dimensional array is slow and this runs before every decision.
        var span = MemoryMarshal.CreateSpan(ref cells[0, 0], cells.Length);
        foreach (var tile in field)
        {
            ref var cell = ref span[tile.tileX * mapHeight + tile.tileY];
            cell = default;
            cell.marked = distances.GetStepsUpTo(tile) >= 0;
            cell.value = distances.CanReach(tile) ? distances.GetSteps(tile) : -1;
        }
        var start = actingStack.tile;
        cells[start.tileX, start.tileY].type = BattleTileType.Self;
    }

    /// <summary>
    /// Follows the path back from a tile to the farthest one on which the acting stack can stop with these action points. Returns
    /// its distance, or -1.
    /// </summary>
    public int TrimPath(CreatureStack stack, ref int x, ref int y, int pointsLeft)
    {
        var cells = mapOther[x, y].value != -1 ? mapOther : map;
        var at = new IntVector2(x, y);
        var steps = cells[x, y].value;
        while (steps != 0 && !(pointsLeft >= steps && field.GetTileAtIndex(at)!.IsFreeForCreature(stack.creature)))
        {
            if (!StepBack(cells, ref at, --steps))
                return -1;
        }
        (x, y) = (at.x, at.y);
        return steps;
    }

    private bool StepBack(BattleTile[,] cells, ref IntVector2 at, int steps)
    {
        foreach (var direction in Utilities.Directions)
        {
            var next = at + direction;
            if (field.GetTileAtIndex(next) is null || cells[next.x, next.y].value != steps)
                continue;
            at = next;
            return true;
        }
        return false;
    }
}
