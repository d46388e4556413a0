using System.Runtime.InteropServices;

namespace Hexbanner.Studio.World;

/// <summary>
/// Grass, snow and sand, painted pixel by pixel in the style of gouache: a smooth light map is quantized into a few tones, and a
/// brush texture frays their edges and the borders between regions.
/// </summary>
internal sealed class Ground(Plan plan)
{
    private const int Tile = 512, Shades = 256, Tones = 7;

    private static readonly byte[] Marks = BrushMarks();

    private readonly SKColor[][] ramps = [.. plan.RegionStyles.SelectMany(style => new[] { Ramp(style, ""), Ramp(style, "2") })];

    /// <summary>
    /// Where it is positive, the region's second material covers the first: dry grass, moss, mud, fallen leaves.
    /// </summary>
    public Grid Cover { get; } =
        new(plan.Chart, (x, y) => LandDrawing.Noise(x / 150 + 30, y / 70) * .6f + LandDrawing.Noise(x / 44, y / 22 + 9) * .22f - .3f);

    /// <summary>The light from 0 (deep shadow) to 1 (full sunlight), to which all objects on the ground contribute.</summary>
    public Grid Light { get; } =
        new(plan.Chart, (x, y) => .56f + (Height(x, y + 7) - Height(x + 5, y - 7)) * .8f + Height(x + 900, y) * .12f - y / 9000);

    private static float Height(float x, float y) => LandDrawing.Noise(x / 210, y / 95) + LandDrawing.Noise(x / 80 + 7, y / 40) * .26f;

    /// <summary>Fills a bitmap whose left edge is at this pixel position of the land.</summary>
    public void Paint(SKBitmap bitmap, int left, float scale)
    {
        var pixels = MemoryMarshal.Cast<byte, SKColor>(bitmap.GetPixelSpan());
        for (int row = 0, width = bitmap.Width; row < bitmap.Height; row++)
        {
            var y = row / scale;
            var edges = plan.Edges(y);
            for (var column = 0; column < width; column++)
            {
                var x = (left + column) / scale;
                float mark = Marks[row % Tile * Tile + (left + column) % Tile] / 255f - .5f, cover = Cover[x, y];
                var region = edges.Length - 1;
                while (region > 0 && x + mark * 50 + cover * 30 < edges[region])
                    region--;
                var shade = Math.Clamp((int)((Light[x, y] + mark * .11f) * Shades), 0, Shades - 1);
                var second = (cover + mark * .24f) * 30;
                pixels[row * width + column] = second <= 0
                    ? ramps[region * 2][shade]
                    : Colours.Mix(ramps[region * 2][shade], ramps[region * 2 + 1][shade], (LandDrawing.Ease(second) + LandDrawing.Ease(second - 5)) / 2);
            }
        }
    }

    private static SKColor[] Ramp(RegionStyle style, string material) => [.. Enumerable.Range(0, Shades).Select(i =>
    {
        var smooth = i * (float)Tones / Shades;
        var t = float.Lerp(smooth, (int)smooth + LandDrawing.Ease((smooth % 1 - .42f) / .16f), .7f) / Tones;
        return Colours.Mix(style["ground" + material], style[(t < .55f ? "shade" : "sun") + material], t < .55f ? 1 - t / .55f : (t - .55f) / .45f);
    })];

    /// <summary>A seamless texture of brush strokes.</summary>
    private static byte[] BrushMarks()
    {
        using var bitmap = new SKBitmap(Tile, Tile, SKColorType.Gray8, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Gray);
        var random = new Random(1);
        for (var i = 0; i < 3600; i++)
        {
            var (at, grey, size) = (new SKPoint(random.Next(Tile), random.Next(Tile)), (byte)random.Next(256), random.Between(4, 22 - i / 260f));
            for (var copy = 0; copy < 9; copy++)
                canvas.Dab(at.Plus((copy % 3 - 1) * Tile, (copy / 3 - 1) * Tile), size, size * .3f, new SKColor(grey, grey, grey));
        }
        return bitmap.Bytes;
    }
}
