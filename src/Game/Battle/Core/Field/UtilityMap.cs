namespace Hexbanner;

/// <summary>One cell of a <see cref="UtilityMap"/>.</summary>
public struct UtilityTile
{
    /// <summary>The tile was visited.</summary>
    public bool marked;

    /// <summary>Flags of the current search.</summary>
    public uint flags;

    /// <summary>The number of steps from the start.</summary>
    public int value;

    public readonly bool GetFlag(int position) => (flags & (1u << position)) != 0;

    public void SetFlag(int position, bool value)
    {
        if (value)
            flags |= 1u << position;
        else
            flags &= ~(1u << position);
    }
}

/// <summary>A reusable buffer for a search over the field: one cell for each tile, and a queue.</summary>
public readonly struct UtilityMap(int width, int height)
{
    public readonly UtilityTile[,] map = new UtilityTile[width, height];
    public readonly Queue<IntVector2> queue = new();

    public ref UtilityTile this[FieldTile tile] => ref map[tile.tileX, tile.tileY];
    public ref UtilityTile this[IntVector2 at] => ref map[at.x, at.y];

    public bool IsMarked(FieldTile tile) => this[tile].marked;

    /// <summary>Marks a tile as reached after this number of steps, and continues the search from it.</summary>
    public void Reach(IntVector2 at, int steps)
    {
        ref var cell = ref this[at];
        cell.marked = true;
        cell.value = steps;
        queue.Enqueue(at);
    }

    public void Clear()
    {
        queue.Clear();
        Array.Clear(map);
    }
}
