namespace Hexbanner.Studio;

/// <summary>Packs images into rows, the highest first, with a gap of transparent pixels between them.</summary>
public sealed class Atlas
{
    private const int Gap = 2;

    private readonly List<(int Index, int Width, int Height, Action<SKCanvas> Paint)> pictures = [];

    /// <summary>The drawing callback uses local coordinates from the upper left and is clipped to its area.</summary>
    public void Add(int width, int height, Action<SKCanvas> paint) => pictures.Add((pictures.Count, width, height, paint));

    /// <summary>Places come in the order of adding and count from the upper left.</summary>
    /// <param name="enlarged">Draws all of it so many times larger; the places stay those of the normal size.</param>
    public SKBitmap Draw(int width, out SKRectI[] places, int enlarged = 1)
    {
        width = Math.Max(width, pictures.Max(p => p.Width) + 2 * Gap);
        places = new SKRectI[pictures.Count];
        int x = Gap, y = Gap, shelf = 0;
        foreach (var p in pictures.OrderByDescending(p => p.Height).ThenBy(p => p.Index))
        {
            if (x + p.Width + Gap > width)
            {
                x = Gap;
                y = y + shelf + Gap;
                shelf = 0;
            }
            places[p.Index] = SKRectI.Create(x, y, p.Width, p.Height);
            x += p.Width + Gap;
            shelf = Math.Max(shelf, p.Height);
        }
        var bitmap = new SKBitmap(width * enlarged, (y + shelf + Gap) * enlarged);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(enlarged);
        foreach (var p in pictures)
            Paint(canvas, places[p.Index], p.Paint);
        return bitmap;
    }

    private static void Paint(SKCanvas canvas, SKRectI place, Action<SKCanvas> paint)
    {
        canvas.Save();
        canvas.ClipRect(place);
        canvas.Translate(place.Left, place.Top);
        paint(canvas);
        canvas.Restore();
    }
}
