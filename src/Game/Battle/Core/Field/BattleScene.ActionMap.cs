using System.Runtime.InteropServices;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>For each tile, whether the acting stack can move there or activate its object.</summary>
    public BattleTile[,] map = new BattleTile[0, 0];

    /// <summary>For each tile, the number of steps of the acting stack, without what it can do there.</summary>
    public BattleTile[,] mapOther = new BattleTile[0, 0];

    public int mapWidth;
    public int mapHeight;

    /// <summary>Gives the maps the size of the field.</summary>
    public void AllocateMaps()
    {
        (mapWidth, mapHeight) = (field.tilesWidth, field.tilesHeight);
        map = new BattleTile[mapWidth, mapHeight];
        mapOther = new BattleTile[mapWidth, mapHeight];
        _ways = new Ways?[1 + Enum.GetValues<MoveType>().Length, mapWidth * mapHeight];
    }

    /// <summary>Recomputes both maps for the acting stack and its remaining action points.</summary>
    public void RecalculateActionMap()
    {
        var speed = currentStack!.GetEffectiveAttributes().effectiveSpeed;
        var pointsLeft = Math.Max(speed - currentStack.actionPointsSpent, 0);
        CalculateActionMap(pointsLeft);
        CalculateActionMapOther(pointsLeft);
    }

    public void CalculateActionMap(int pointsLeft)
    {
        var stack = currentStack!;
        var queue = BeginMap(map, stack);
        while (queue.TryDequeue(out var at))
        {
            var steps = map[at.x, at.y].value + 1;
            foreach (var tile in field.GetTileAtIndex(at)!)
            {
                ref var cell = ref map[tile.tileX, tile.tileY];
                if (cell.marked)
                    continue;
                cell.marked = true;
                var canCross = stack.creature.CanPassThroughTile(tile);
                if (steps <= pointsLeft)
                    cell.type = TypeOf(tile, stack, canCross, steps == pointsLeft);
                if (!canCross)
                    continue;
                cell.value = steps;
                queue.Enqueue(tile.index);
            }
        }
    }

    /// <summary>What the stack can do with a tile that is within its reach.</summary>
    private BattleTileType TypeOf(FieldTile tile, CreatureStack stack, bool canCross, bool isLastStep)
    {
        var move = isLastStep ? BattleTileType.MoveLast : BattleTileType.Move;
        if (FindActivatable(tile, canCross) is { } activatable)
        {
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

    /// <summary>The player sees a tile with an enemy's trap as a free one.</summary>
    private static bool IsLaidTrap(Activatable activatable) =>
        activatable.name.Contains("IceTrap", StringComparison.Ordinal)
        || activatable.name.Contains("ArtificerMine", StringComparison.Ordinal)
        || activatable.name.Contains("FireTrap", StringComparison.Ordinal);

    /// <summary>Only counts steps. A path ends where the action points run out on a tile on which the stack can't stop.</summary>
    public void CalculateActionMapOther(int pointsLeft)
    {
        var stack = currentStack!;
        var queue = BeginMap(mapOther, stack);
        while (queue.TryDequeue(out var at))
        {
            var steps = mapOther[at.x, at.y].value + 1;
            foreach (var tile in field.GetTileAtIndex(at)!)
            {
                ref var cell = ref mapOther[tile.tileX, tile.tileY];
                if (cell.marked)
                    continue;
                cell.marked = true;
                if (!stack.creature.CanPassThroughTile(tile))
                    continue;
                if (steps == pointsLeft && !tile.IsFreeForCreature(stack.creature))
                    continue;
                cell.value = steps;
                queue.Enqueue(tile.index);
            }
        }
    }

    /// <summary>Clears a map except for the stack's own tile, where the search begins.</summary>
    private Queue<IntVector2> BeginMap(BattleTile[,] cells, CreatureStack stack)
    {
        MemoryMarshal.CreateSpan(ref cells[0, 0], cells.Length).Fill(new BattleTile { value = -1 });
        var start = stack.tile.index;
        cells[start.x, start.y] = new BattleTile { marked = true, type = BattleTileType.Self };
        var queue = Utilities.BreadthQueue;
        queue.Clear();
        queue.Enqueue(start);
        return queue;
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
