namespace Hexbanner.Studio;

/// <summary>
/// The highlights of the battlefield's tiles: hexagons with pointed tops in perspective, so they are wider than high.
/// </summary>
public static class HexTile
{
    public const int Width = 112, Height = 84;

    private const int Side = 44;

    private static SKPath Outline(float x, float y, float inset) => Curves.Build(path => path.AddPoly(
    [
        new(x, y - Height / 2f + inset), new(x + Width / 2f - inset, y - Side / 2f + inset * .3f), new(x + Width / 2f - inset, y + Side / 2f - inset * .3f),
        new(x, y + Height / 2f - inset), new(x - Width / 2f + inset, y + Side / 2f - inset * .3f), new(x - Width / 2f + inset, y - Side / 2f + inset * .3f),
    ]));

    /// <summary>Fills the whole tile. The colour is weaker in the centre, so that the ground stays visible.</summary>
    public static void Paint(SKCanvas canvas, SKColor colour, float fill, float line)
    {
        var middle = new SKPoint(Width / 2f, Height / 2f);
        using var tile = Outline(middle.X, middle.Y, 3);
        using (var paint = Brush.Radial(middle, Width * .56f, colour.Fade(fill * .45f), colour.Fade(fill)))
            canvas.DrawPath(tile, paint);
        var width = line > .95f ? 4 : line > .4f ? 2.6f : 1.8f;
        // Highlights need an outline on bright ground; the normal grid stays unobtrusive.
        if (line > .4f)
            Shading.Contour(canvas, tile, Colours.Ink.Fade(line * .6f), width + 2.4f);
        Shading.Contour(canvas, tile, colour.Fade(line), width);
    }
}
