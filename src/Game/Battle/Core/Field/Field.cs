namespace Hexbanner;

/// <summary>
/// The hexagonal grid of a battle. Tiles have pointed tops; x runs along the row, y counts rows from the bottom, and one row up
/// at the same x is half a tile to the left. The tiles stay the same for the whole battle. <c>Field.Layout.cs</c> has their
/// positions on the screen, <c>Field.Setup.cs</c> creates and fills them.
/// </summary>
public sealed partial class Field : SingletonBehaviour<Field>
{
    public int rows;

    /// <summary>The number of tiles in odd rows; even rows have one less.</summary>
    public int columns;

    /// <summary>Incremented whenever a tile may have become free or blocked. Invalidates cached searches.</summary>
    internal int version;

    private TileAccess[] access = [];
    private int accessVersion = -1;

    private FieldTile?[,] tiles = new FieldTile?[0, 0];

    // The size of the grid; its corners are empty because the columns are slanted.
    public int tilesWidth { get; private set; }
    public int tilesHeight { get; private set; }

    /// <summary>The number of existing tiles; <see cref="FieldTile.number"/> is below it.</summary>
    internal int tileCount { get; private set; }

    public FieldTile? GetTileAtIndex(IntVector2 index) => GetTileAtIndex(index.x, index.y);

    /// <summary>The tile, or null outside the field and where a tile is missing.</summary>
    public FieldTile? GetTileAtIndex(int x, int y) =>
        (uint)x < (uint)tilesWidth && (uint)y < (uint)tilesHeight ? tiles[x, y] : null;

    /// <summary>The current access of each tile, by <see cref="FieldTile.number"/>.</summary>
    internal TileAccess[] GetAccess()
    {
        if (accessVersion == version)
            return access;
        accessVersion = version;
        if (access.Length == 0)
            access = new TileAccess[tileCount];
        foreach (var tile in this)
            access[tile.number] = tile.GetAccess();
        return access;
    }

    public void ClearAccents()
    {
        foreach (var tile in this)
        {
            tile.accent = FieldTileAccent.None;
            tile.border = FieldTileBorder.None;
        }
    }

    /// <summary>Enumerates all existing tiles, ordered by x and then by y.</summary>
    public Enumerator GetEnumerator() => new(this);

    public struct Enumerator(Field field)
    {
        private int x;
        private int y = -1;

        public FieldTile Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (true)
            {
                if (++y >= field.tilesHeight)
                {
                    y = 0;
                    x++;
                }
                if (x >= field.tilesWidth)
                    return false;
                if (field.tiles[x, y] is not { } next)
                    continue;
                Current = next;
                return true;
            }
        }
    }
}
