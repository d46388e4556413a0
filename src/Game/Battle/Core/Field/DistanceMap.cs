namespace Hexbanner;

/// <summary>
/// The result of a breadth-first search: the distances from a tile. Enumerates the tiles in the order in which the search reached
/// them, so that the first match is the nearest one, with the same order among equals on all devices.
/// </summary>
public sealed class DistanceMap(Field field)
{
    /// <summary>The result for one tile. Ranks are 1-based positions in <see cref="order"/>; 0 means not visited.</summary>
    private struct Cell
    {
        public short steps;

        /// <summary>The rank of the tile, or <see cref="Blocked"/> when it can't be crossed.</summary>
        public short rank;

        /// <summary>The rank of the first reached neighbour on which a stack can stop; computed on demand.</summary>
        public short entrance;
    }

    private const short Blocked = -1;
    private readonly Cell[] cells = new Cell[field.tileCount];
    private readonly FieldTile[] order = new FieldTile[field.tileCount];
    private int count;

    /// <summary>The access that a tile must have for a stack to stop on it.</summary>
    private TileAccess standing;

    /// <summary>The <see cref="Field.version"/> for which this result is valid.</summary>
    internal int version;

    /// <summary>Starts a new breadth-first search, over all tiles or over those that a stack can cross.</summary>
    /// <param name="closed">A tile that is treated as blocked.</param>
    /// <param name="points">Action points: a path ends where they run out on a tile on which the stack can't stop.</param>
    public void Search(FieldTile start, CreatureStack? walker, FieldTile? closed = null, int points = int.MaxValue)
    {
        var access = field.GetAccess();
        var crossing = walker == null ? TileAccess.None : (TileAccess)(1 << (int)walker.creature.moveType);
        standing = walker == null ? TileAccess.None : TileAccess.Standing;
        Array.Clear(cells);
        count = 0;
        Reach(ref cells[start.number], start);
        for (var rank = 1; rank <= count; rank++)
        {
            var at = order[rank - 1];
            var steps = cells[at.number].steps + 1;
            var needed = steps == points ? crossing | standing : crossing;
            foreach (var next in at.neighbours)
            {
                ref var cell = ref cells[next.number];
                if (cell.rank != 0)
                    continue;
                cell.steps = (short)steps;
                if ((access[next.number] & needed) == needed && !ReferenceEquals(next, closed))
                    Reach(ref cell, next);
                else
                    cell.rank = Blocked;
            }
        }
    }

    private void Reach(ref Cell cell, FieldTile tile)
    {
        order[count++] = tile;
        cell.rank = (short)count;
    }

    public bool CanReach(FieldTile tile) => cells[tile.number].rank > 0;

    /// <summary>The number of steps to a tile, even if it can't be crossed; -1 when no path leads up to it.</summary>
    public int GetStepsUpTo(FieldTile tile) => cells[tile.number].rank != 0 ? cells[tile.number].steps : -1;

    /// <summary>The number of steps to a tile that can be crossed; <see cref="BattleScene.Unreachable"/> for others.</summary>
    public int GetSteps(FieldTile tile) => CanReach(tile) ? cells[tile.number].steps : BattleScene.Unreachable;

    /// <summary>The nearest neighbour of a tile from which a stack can enter or attack it, or null.</summary>
    public FieldTile? GetEntrance(FieldTile tile)
    {
        ref var cell = ref cells[tile.number];
        if (cell.entrance == 0)
            cell.entrance = FindEntrance(tile);
        return cell.entrance > 0 ? order[cell.entrance - 1] : null;
    }

    private short FindEntrance(FieldTile tile)
    {
        var access = field.GetAccess();
        var first = Blocked;
        foreach (var neighbour in tile.neighbours)
        {
            var rank = cells[neighbour.number].rank;
            if (rank > 0 && (first == Blocked || rank < first)
                && (rank == 1 || (access[neighbour.number] & standing) == standing))
                first = rank;
        }
        return first;
    }

    public TileEnumerator GetEnumerator() => new(order, count);
}

/// <summary>Enumerates the first tiles of an array.</summary>
public struct TileEnumerator(FieldTile[] tiles, int count)
{
    private int at = -1;

    public readonly FieldTile Current => tiles[at];

    public bool MoveNext() => ++at < count;
}
