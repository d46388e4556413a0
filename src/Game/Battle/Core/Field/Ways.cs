namespace Hexbanner;

/// <summary>
/// Where one gets from a tile, and in how many steps. Looping over it gives the tiles in the order in which the search
/// reached them: the first one that suits is the nearest, and on all devices the same among equals.
/// </summary>
public sealed class Ways(Field field)
{
    private readonly record struct Cell(int steps, int rank);

    // The ranks of reached tiles begin with 1. The search doesn't know the others, or has found them barred.
    private const int Barred = -1;
    private readonly Cell[] cells = new Cell[field.tilesWidth * field.tilesHeight];
    private readonly FieldTile[] order = new FieldTile[field.tilesWidth * field.tilesHeight];
    private int count;

    /// <summary>The thought for which these ways were found; see <see cref="BattleScene.BeginThought"/>.</summary>
    internal int thought;

    /// <summary>Searches anew. Who walks can't enter a closed tile, whatever stands there.</summary>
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

    /// <summary>Steps to a tile that one can cross; <see cref="BattleScene.Unreachable"/> for others.</summary>
    public int GetSteps(FieldTile tile) => LeadTo(tile) ? cells[tile.number].steps : BattleScene.Unreachable;

    /// <summary>Whether a tile was reached before another one, or the other one not at all.</summary>
    public bool IsBefore(FieldTile tile, FieldTile? other) =>
        LeadTo(tile) && (other is null || !LeadTo(other) || cells[tile.number].rank < cells[other.number].rank);

    public TileEnumerator GetEnumerator() => new(order, count);
}

/// <summary>Loops over the first tiles of an array.</summary>
public struct TileEnumerator(FieldTile[] tiles, int count)
{
    private int at = -1;

    public readonly FieldTile Current => tiles[at];

    public bool MoveNext() => ++at < count;
}
