namespace Hexbanner.Studio.World;

/// <summary>A coarse grid of numbers over the land, read with interpolation.</summary>
internal sealed class Grid
{
    private const int Cell = 4;

    private readonly int columns, rows;
    private readonly float[] cells;

    public Grid(Chart chart, Func<float, float, float> value)
    {
        columns = chart.Width / Cell + 2;
        rows = chart.Height / Cell + 2;
        cells = new float[columns * rows];
        for (var i = 0; i < cells.Length; i++)
            cells[i] = value(i % columns * Cell, i / columns * Cell);
    }

    public float this[SKPoint at] => this[at.X, at.Y];

    public float this[float x, float y]
    {
        get
        {
            float u = Math.Clamp(x / Cell, 0, columns - 1.01f), v = Math.Clamp(y / Cell, 0, rows - 1.01f);
            var i = (int)v * columns + (int)u;
            (u, v) = (u - (int)u, v - (int)v);
            return float.Lerp(float.Lerp(cells[i], cells[i + 1], u), float.Lerp(cells[i + columns], cells[i + columns + 1], u), v);
        }
    }

    /// <summary>Adds an amount that decreases from the centre of an ellipse to its edge.</summary>
    public void Add(SKPoint at, float rx, float ry, float amount)
    {
        for (var row = Math.Max(0, (int)(at.Y - ry) / Cell); row < Math.Min(rows, (at.Y + ry) / Cell); row++)
            for (var column = Math.Max(0, (int)(at.X - rx) / Cell); column < Math.Min(columns, (at.X + rx) / Cell); column++)
                cells[row * columns + column] +=
                    amount * LandDrawing.Ease(1 - new SKPoint((column * Cell - at.X) / rx, (row * Cell - at.Y) / ry).Length);
    }

    /// <summary>Moves the values inside an area towards one value, with a soft edge.</summary>
    public void Calm(SKRect area, float value, float strength, float edge = 90)
    {
        for (var i = 0; i < cells.Length; i++)
        {
            float x = i % columns * Cell, y = i / columns * Cell;
            var inside = Math.Min(Math.Min(x - area.Left, area.Right - x), Math.Min(y - area.Top, area.Bottom - y));
            cells[i] = float.Lerp(cells[i], value, strength * LandDrawing.Ease(.5f + inside / edge));
        }
    }

    /// <summary>For every position, the distance to anything that the action draws.</summary>
    public static Grid Distances(Chart chart, Action<SKCanvas> draw)
    {
        using var mask = new SKBitmap(chart.Width / Cell + 2, chart.Height / Cell + 2, SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(mask);
        canvas.Clear();
        canvas.Scale(1f / Cell);
        draw(canvas);
        var (covered, stride) = (mask.Bytes, mask.RowBytes);
        var grid = new Grid(chart, (x, y) => covered[(int)y / Cell * stride + (int)x / Cell] > 100 ? 0 : 200);
        grid.Spread(1);
        grid.Spread(-1);
        return grid;
    }

    /// <summary>One pass of a chamfer distance transform, forwards (1) or backwards (-1).</summary>
    private void Spread(int way)
    {
        for (var n = columns + 1; n < cells.Length; n++)
        {
            var i = way > 0 ? n : cells.Length - 1 - n;
            var straight = Math.Min(cells[i - way], cells[i - way * columns]) + Cell;
            var slanted = Math.Min(cells[i - way * (columns + 1)], cells[i - way * (columns - 1)]) + Cell * 1.41f;
            cells[i] = Math.Min(cells[i], Math.Min(straight, slanted));
        }
    }
}
