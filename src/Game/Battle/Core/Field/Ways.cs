namespace Hexbanner;

/// <summary>
/// The result of a breadth-first search: the distances from a tile. Enumerates the tiles in the order in which the search reached
/// them, so that the first match is the nearest one, with the same order among equals on all devices.
/// </summary>
public sealed class Ways(Field field)
{
    private readonly record struct Cell(int steps, int rank);

    // Marks blocked tiles. The ranks of reached tiles begin with 1; 0 means not visited.
    private const int Barred = -1;
    private readonly Cell[] cells = new Cell[field.tilesWidth * field.tilesHeight];
    private readonly FieldTile[] order = new FieldTile[field.tilesWidth * field.tilesHeight];
    private int count;

    /// <summary>The AI decision for which this result is cached; see <see cref="BattleScene.BeginThought"/>.</summary>
    internal int thought;

    /// <summary>Starts a new search. A walking stack can't enter the closed tile.</summary>
    public void Search(FieldTile start, CreatureStack? walker, FieldTile? closed)
    {
        var creature = walker != null ? walker.creature : null;
        Array.Clear(cells);
        count = 0;
        Reach(start, 0);
        for (var i = 0; i < count; i++)
        {
            var steps = cells[order[i].number].steps + 1;
            foreach (var next in order[i])
            {
                if (cells[next.number].rank != 0)
                    continue;
                if (!ReferenceEquals(next, closed) && (creature is null || creature.CanPassThroughTile(next)))
                    Reach(next, steps);
                else
                    cells[next.number] = new(0, Barred);
            }
        }
    }

    private void Reach(FieldTile tile, int steps)
    {
        order[count++] = tile;
        cells[tile.number] = new(steps, count);
    }

    public bool LeadTo(FieldTile tile) => cells[tile.number].rank > 0;

    /// <summary>The number of steps to a tile that can be crossed; <see cref="BattleScene.Unreachable"/> for others.</summary>
    public int GetSteps(FieldTile tile) => LeadTo(tile) ? cells[tile.number].steps : BattleScene.Unreachable;

    /// <summary>Whether a tile was reached before another one, or the other one wasn't reached at all.</summary>
    public bool IsBefore(FieldTile tile, FieldTile? other) =>
        LeadTo(tile) && (other is null || !LeadTo(other) || cells[tile.number].rank < cells[other.number].rank);

    public TileEnumerator GetEnumerator() => new(order, count);
}

/// <summary>Enumerates the first tiles of an array.</summary>
public struct TileEnumerator(FieldTile[] tiles, int count)
{
    private int at = -1;

    public readonly FieldTile Current => tiles[at];

    public bool MoveNext() => ++at < count;
}
