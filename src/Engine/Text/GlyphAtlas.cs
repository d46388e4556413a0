namespace Hexbanner.Engine;

/// <summary>A glyph as it is to be drawn: all lengths are in quarters of a pixel.</summary>
/// <param name="Size">Of an em.</param>
/// <param name="Shift">0 to 3: how far it stands right of a whole pixel.</param>
/// <param name="Spread">How much its shape is widened on all sides, for contours and bold letters.</param>
internal readonly record struct GlyphKey(FontGlyph Glyph, int Size, int Shift, int Spread)
{
    public GlyphKey(FontGlyph glyph, int pixels) : this(glyph, pixels * GlyphPainter.Fineness, 0, 0) { }
}

/// <summary>
/// The position of a glyph in the texture, and its upper left corner relative to the pen (y upwards), in pixels.
/// </summary>
internal readonly record struct GlyphBitmap(int X, int Y, int Width, int Height, int Left, int Top);

/// <summary>
/// The texture with the glyphs of all fonts, so that texts with different fonts and colours share a draw call. It grows when
/// necessary; at its maximum size it is rebuilt with the glyphs that are still in use.
/// </summary>
internal sealed class GlyphAtlas
{
    public const int Width = 1024;
    private const int FirstHeight = 512;
    private const int LastHeight = 4096;
    private const int Gap = 1;

    public static readonly GlyphAtlas shared = new();

    private readonly Dictionary<GlyphKey, GlyphBitmap> glyphs = [];
    private byte[] pixels = new byte[Width * FirstHeight * 2];
    private int height = FirstHeight;
    private int rowX = Gap;
    private int rowY = Gap;
    private int rowHeight;
    private int changedFrom = int.MaxValue;
    private int changedTo;

    public Texture texture { get; } = new() { name = "Glyphs", hasOwner = true };

    /// <summary>The number of times that glyphs were moved.</summary>
    public int moves { get; private set; }

    public GlyphBitmap Get(in GlyphKey key)
    {
        if (glyphs.TryGetValue(key, out var known))
            return known;
        var before = moves;
        var shape = GlyphPainter.Paint(key);
        var picture = shape.Width == 0 ? default : Place(shape);
        glyphs[key] = picture;
        // Fired at the end, because handlers may request more glyphs.
        if (moves != before)
            Font.RaiseTextureRebuilt();
        return picture;
    }

    /// <summary>Texture coordinates with y upwards, as in meshes.</summary>
    public Rect PlaceOf(in GlyphBitmap picture) => new(
        picture.X / (float)Width, 1 - (picture.Y + picture.Height) / (float)height,
        picture.Width / (float)Width, picture.Height / (float)height);

    private GlyphBitmap Place(in GlyphShape shape)
    {
        if (rowX + shape.Width + Gap > Width)
        {
            rowX = Gap;
            rowY = rowY + rowHeight + Gap;
            rowHeight = 0;
        }
        while (rowY + shape.Height + Gap > height)
            MakeRoom();
        var picture = new GlyphBitmap(rowX, rowY, shape.Width, shape.Height, shape.Left, shape.Top);
        for (var y = 0; y < shape.Height; y++)
            for (var x = 0; x < shape.Width; x++)
            {
                var at = ((rowY + y) * Width + rowX + x) * 2;
                pixels[at] = pixels[at + 1] = shape.Coverage[y * shape.Width + x];
            }
        (changedFrom, changedTo) = (Math.Min(changedFrom, rowY), Math.Max(changedTo, rowY + shape.Height));
        rowX += shape.Width + Gap;
        rowHeight = Math.Max(rowHeight, shape.Height);
        return picture;
    }

    private void MakeRoom()
    {
        if (height < LastHeight)
        {
            height *= 2;
            Array.Resize(ref pixels, Width * height * 2);
        }
        else
        {
            glyphs.Clear();
            Array.Clear(pixels);
            rowX = Gap;
            rowY = Gap;
            rowHeight = 0;
        }
        (changedFrom, changedTo) = (0, height);
        moves++;
    }

    /// <summary>Uploads new glyphs to the GPU.</summary>
    public void Send()
    {
        if (changedFrom >= changedTo && texture.isUploaded)
            return;
        texture.UploadRows(pixels, Width, height, changedFrom, changedTo - changedFrom);
        (changedFrom, changedTo) = (int.MaxValue, 0);
    }
}
