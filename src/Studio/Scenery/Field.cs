
namespace Hexbanner.Studio;

/// <summary>
/// The battle field in world units: the screen is 768 high, 0,0 is its middle. Here y grows downwards, in the game upwards.
/// Hexagons have a pointed top and lie flat on the ground, so they are wider than high.
/// </summary>
public static class Field
{
    public const int Width = 112, Height = 84, Side = 44, Rows = 7, Columns = 8;

    /// <summary>Size of figures whose man is 170 high; how far below the middle of its tile a stack has its feet and the top of its plate.</summary>
    public const float FigureScale = .5f, Feet = 12, PlateTop = 13;

    const int RowStep = (Height + Side) / 2, Middle = 60;
    const float PlateWidth = 44, PlateHeight = 22;

    /// <summary>The middle of a tile by the index of the rules: row 0 is the nearest, odd rows have 8 tiles, even rows 7.</summary>
    public static SKPoint Tile(int x, int y) => new((x - y / 2 - (Columns - 1) / 2f) * Width + (y % 2 == 0 ? Width / 2 : 0), Middle + (Rows / 2 - y) * RowStep);

    public static IEnumerable<(int X, int Y)> Tiles =>
        Enumerable.Range(0, Rows).SelectMany(y => Enumerable.Range(y / 2, Columns - 1 + y % 2).Select(x => (x, y)));

    public static int Distance((int X, int Y) from, (int X, int Y) to)
    {
        int x = to.X - from.X, y = to.Y - from.Y;
        return x * y > 0 ? Math.Max(Math.Abs(x), Math.Abs(y)) : Math.Abs(x) + Math.Abs(y);
    }

    static SKPath Hexagon(float x, float y, float inset) => Curves.Build(path => path.AddPoly(
    [
        new(x, y - Height / 2f + inset), new(x + Width / 2f - inset, y - Side / 2f + inset * .3f), new(x + Width / 2f - inset, y + Side / 2f - inset * .3f),
        new(x, y + Height / 2f - inset), new(x - Width / 2f + inset, y + Side / 2f - inset * .3f), new(x - Width / 2f + inset, y - Side / 2f + inset * .3f),
    ]));

    /// <summary>The fill is weaker in the middle, so that the ground shows.</summary>
    public static void Mark(SKCanvas canvas, SKPoint tile, SKColor colour, float fill, float line)
    {
        using var hexagon = Hexagon(tile.X, tile.Y, 3);
        using (var paint = Brush.Radial(tile, Width * .56f, colour.Fade(fill * .45f), colour.Fade(fill))) canvas.DrawPath(hexagon, paint);
        Shading.Contour(canvas, hexagon, colour.Fade(line), line > .95f ? 4 : line > .4f ? 2.6f : 1.8f);
    }

    public static void Plate(SKCanvas canvas, SKRect r, string side)
    {
        var colours = side switch { "own" => ("#5B8FDE", "#2E56A0"), "enemy" => ("#E0664E", "#9C2C34"), _ => ("#4B3F78", "#261D42") };
        Kit.Sheet(canvas, r, 8, colours.Item1, colours.Item2);
    }

    /// <summary>The plate of a stack, with its top at y. The health bar shows only when the player asks for it.</summary>
    public static void Count(SKCanvas canvas, float x, float y, string count, bool mine, float? health = null)
    {
        Plate(canvas, Kit.Box(x - PlateWidth / 2, y, PlateWidth, PlateHeight), mine ? "own" : "enemy");
        Lettering.Draw(canvas, count, x, y + 18, count.Length < 4 ? 20 : 17, Colours.Cream, Face.Bold, outline: 1.8f);
        if (health is { } share) Kit.Bar(canvas, Kit.Box(x - PlateWidth / 2 + 1, y + PlateHeight + 2, PlateWidth - 2, 4), share, share > .5f ? "#7CCB45" : share > .25f ? "#F0B63A" : "#E2503A");
    }
}
