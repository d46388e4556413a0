namespace Hexbanner;

public sealed partial class Field
{
    private const float RowDepth = 10;
    private const float TopRowDepth = 120;

    /// <summary>The largest figures are drawn this far behind their row, so that they don't hide small ones in the next row.</summary>
    public const float LargestRecess = 18;

    public float tileWidth;
    public float tileHeight;

    /// <summary>The length of a tile's vertical sides.</summary>
    public float tileThickness;

    /// <summary>The distance that a floating text must have moved before the next one starts on the same tile.</summary>
    public float newFlyoutDistance;

    public float newFlyoutHeight;
    public float indicatorYStep;

    private bool initialized;

    /// <summary>x: the centre of the first tile in odd rows; y: the height of row 0.</summary>
    private Vector3 start;

    /// <summary>x: half the width of a tile; y: the distance between two rows.</summary>
    private Vector2 offset;

    /// <summary>The height of a tile's pointed end, and the slope of its edges.</summary>
    private float capHeight;
    private float projection;

    private float verticalLength;
    private float diagonalLength;

    /// <summary>Computes the layout once; an editor recomputes it after each change.</summary>
    public void Init(bool editor)
    {
        if (initialized && !editor)
            return;
        initialized = true;
        tilesWidth = columns + (rows - 1) / 2;
        tilesHeight = rows;
        tiles = new FieldTile?[tilesWidth, tilesHeight];
        tileCount = 0;
        offset = new Vector2(tileWidth / 2, (tileHeight + tileThickness) / 2);
        capHeight = (tileHeight - tileThickness) / 2;
        projection = capHeight / (tileWidth / 2);
        verticalLength = tileThickness;
        diagonalLength = new Vector2(tileWidth, tileHeight - tileThickness).Length() / 2;
        start = transform.position
            - new Vector3(offset.X * (columns - 1), offset.Y / 2 * (rows - 1), 0);
    }

    public Vector3 GetPositionAtIndex(IntVector2 index) => GetPositionAtIndex(index.x, index.y);

    /// <summary>The position of a tile in the world, rounded to whole units; also for tiles that don't exist.</summary>
    public Vector3 GetPositionAtIndex(int x, int y)
    {
        var px = start.X + tileWidth * (x - y / 2) + (IsOdd(y) ? 0 : offset.X);
        var py = start.Y + offset.Y * y;
        return new Vector3(MathF.Round(px), MathF.Round(py), GetZForY(py));
    }

    /// <summary>The tile at a world position; it may lie outside the field.</summary>
    public IntVector2 GetTileIndexAtPosition(float px, float py)
    {
        var height = py - (start.Y - tileHeight / 2);
        var row = (int)MathF.Floor(height / offset.Y);
        height -= offset.Y * row;
        var rowStart = IsOdd(row) ? start.X - offset.X : start.X;
        var column = (int)MathF.Floor((px - rowStart) / tileWidth);
        if (height > capHeight)
            return new IntVector2(column + row / 2, row);

        // The pointed lower ends overlap with the row below.
        var fromCentre = px - rowStart - tileWidth * column - offset.X;
        if (height >= MathF.Abs(fromCentre) * projection)
            return new IntVector2(column + row / 2, row);
        var shift = fromCentre < 0 ? (IsOdd(row) ? -1 : 0) : (IsOdd(row) ? 0 : 1);
        return new IntVector2(column + (row - 1) / 2 + shift, row - 1);
    }

    public FieldTile? GetTileAtPosition(float px, float py) => GetTileAtIndex(GetTileIndexAtPosition(px, py));

    /// <summary>The z coordinate at which objects are drawn at this height on the screen: lower rows are in front.</summary>
    public float GetZForY(float y) => TopRowDepth - (rows - 1 - (y - start.Y) / offset.Y) * RowDepth;

    /// <summary>A corner of a tile, relative to its centre.</summary>
    public Vector2 GetBorderDot(int direction) => direction switch
    {
        0 => new Vector2(tileWidth / 2, -tileThickness / 2),
        1 => new Vector2(tileWidth / 2, tileThickness / 2),
        2 => new Vector2(0, tileHeight / 2),
        3 => new Vector2(-tileWidth / 2, tileThickness / 2),
        4 => new Vector2(-tileWidth / 2, -tileThickness / 2),
        5 => new Vector2(0, -tileHeight / 2),
        _ => throw new IndexOutOfRangeException($"A tile has six corners, so there is no corner {direction}."),
    };

    /// <summary>The edge of a tile towards its neighbour in this direction.</summary>
    public void GetBorderLine(int direction, out Vector2 a, out Vector2 b)
    {
        a = GetBorderDot(direction);
        b = GetBorderDot((direction + 1) % 6);
    }

    public float GetBorderLength(int direction) => direction is 0 or 3 ? verticalLength : diagonalLength;

    /// <summary>Converts the index within a row to the x coordinate of the grid, and back.</summary>
    public static IntVector2 ConvertToDiagonal(int x, int y) => new(x + y / 2, y);

    public static IntVector2 ConvertFromDiagonal(int x, int y) => new(x - y / 2, y);

    private static bool IsOdd(int row) => (row & 1) != 0;
}
