/*
 * Turns a glyph key into a picture with one coverage byte per pixel. Paint lets Raylib render the
 * character four times as large, Average copies it into a grid aligned to whole pixels, Widen
 * thickens it if the key has a spread, and Shrink reduces blocks of four by four samples to a
 * pixel. The returned shape refers to a reused static buffer, so it has to be copied before the
 * next call of Paint, and calls must not overlap.
 */
using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>The coverage of each pixel by a glyph; positions as in <see cref="GlyphBitmap"/>.</summary>
internal readonly ref struct GlyphShape(ReadOnlySpan<byte> coverage, int width, int height, int left, int top)
{
    public ReadOnlySpan<byte> Coverage { get; } = coverage;
    public int Width => width;
    public int Height => height;
    public int Left => left;
    public int Top => top;
}

/// <summary>
/// Renders glyphs with fourfold oversampling in both directions. This allows subpixel positions without blurring, even spacing,
/// and smooth outlines.
/// </summary>
internal static unsafe class GlyphPainter
{
    /// <summary>
    /// Below and Shrink depend on the value 4: two bits to shift, four samples per step, a divisor
    /// of 16.
    /// </summary>
    public const int Fineness = 4;

    private static byte[] fine = [];
    private static byte[] covered = [];
    private static int[] distances = [];
    private static int[] nearest = [];

    /// <summary>
    /// Without anything to draw, the shape has a width of 0. For 24 pixels the key size is 96; with
    /// an ascent of 0.9 and a descent of 0.3, the line size is 115.
    /// </summary>
    public static GlyphShape Paint(in GlyphKey key)
    {
        if (key.Glyph.File is not { } file || char.IsWhiteSpace(key.Glyph.Character))
            return default;
        // The library defines sizes from the highest to the lowest point of a line.
        var lineSize = (int)MathF.Round(key.Size * (file.ascent + file.descent));
        int character = key.Glyph.Character;
        fixed (byte* content = file.content)
        {
            var glyph = Raylib.LoadFontData(content, file.content.Length, lineSize, &character, 1, FontType.Default);
            if (glyph == null)
                return default;
            // Reads the library's bitmap, so the unloading has to come after; the result lies in a
            // managed buffer.
            var shape = glyph->Image.Data == null ? default : Average(*glyph, file.BaseIn(lineSize), key);
            Raylib.UnloadFontData(glyph, 1);
            return shape;
        }
    }

    private static GlyphShape Average(in GlyphInfo glyph, int lineBase, in GlyphKey key)
    {
        var image = glyph.Image;
        var margin = key.Spread + (key.Spread > 0 ? 1 : 0);
        var (left, top) = (glyph.OffsetX + key.Shift, lineBase - glyph.OffsetY);
        // Rounded outwards to whole pixels.
        var (leftPixel, topPixel) = (Below(left - margin), -Below(-top - margin));
        // Without a margin, a left of -3 and an image width of 10 span -3 to 7 in samples and -1
        // to 2 in pixels: the width is 3, and the image starts in fine column 1.
        var width = -Below(-left - image.Width - margin) - leftPixel;
        var height = topPixel - Below(top - image.Height - margin);
        var (fineWidth, fineHeight) = (width * Fineness, height * Fineness);
        Prepare(ref fine, fineWidth * fineHeight);
        var source = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height);
        var start = (topPixel * Fineness - top) * fineWidth + left - leftPixel * Fineness;
        for (var y = 0; y < image.Height; y++)
            source.Slice(y * image.Width, image.Width).CopyTo(fine.AsSpan(start + y * fineWidth));
        if (key.Spread > 0)
            Widen(fineWidth, fineHeight, key.Spread);
        return new GlyphShape(Shrink(width, height), width, height, leftPixel, topPixel);
    }

    private static int Below(int length) => length >> 2;

    /// <summary>
    /// Average relies on the zeros around the copied image, Shrink on zeros as the start of its
    /// sums.
    /// </summary>
    private static void Prepare<T>(ref T[] buffer, int size)
    {
        if (buffer.Length < size)
            buffer = new T[size * 2];
        else
            Array.Clear(buffer, 0, size);
    }

    private static ReadOnlySpan<byte> Shrink(int width, int height)
    {
        Prepare(ref covered, width * height);
        for (var y = 0; y < height * Fineness; y++)
        {
            var row = y * width * Fineness;
            for (var x = 0; x < width * Fineness; x += Fineness)
            {
                // The four rows of a fully covered pixel add 63 + 64 + 64 + 64 = 255, so the byte
                // can't overflow.
                var sum = fine[row + x] + fine[row + x + 1] + fine[row + x + 2] + fine[row + x + 3];
                // A sixteenth of each sample; the last one compensates for rounding.
                covered[y / Fineness * width + x / Fineness] += (byte)((sum + y % Fineness * 4) / 16);
            }
        }
        return covered.AsSpan(0, width * height);
    }

    /// <summary>Expands the shape by the spread. Outlines need most of the time, hence the vectorization.</summary>
    private static void Widen(int width, int height, int spread)
    {
        // The last vector of a row may reach beyond it, hence the additional elements; their
        // values don't affect the result.
        Prepare(ref distances, width * height + Vector<int>.Count);
        Prepare(ref nearest, width + Vector<int>.Count);
        // All rows are measured first, because the next loop overwrites the samples.
        for (var y = 0; y < height; y++)
            MeasureRow(y * width, width, spread + 1);
        for (var y = 0; y < height; y++)
        {
            var (first, last) = (Math.Max(0, y - spread), Math.Min(height - 1, y + spread));
            for (var x = 0; x < width; x += Vector<int>.Count)
            {
                // This start value means no coverage. With a spread of 4, a point 3 columns and 3
                // rows away has the square 18, the distance 4.24 and the coverage 65.
                var squares = new Vector<int>((spread + 1) * (spread + 1));
                for (var row = first; row <= last; row++)
                    squares = Vector.Min(squares,
                        new Vector<int>(distances, row * width + x) + new Vector<int>((row - y) * (row - y)));
                squares.CopyTo(nearest, x);
            }
            for (var x = 0; x < width; x++)
                fine[y * width + x] = (byte)(Math.Clamp(spread + 0.5f - MathF.Sqrt(nearest[x]), 0, 1) * 255);
        }
    }

    /// <summary>The squared distance of each point in a row to the nearest covered one, up to a limit.</summary>
    private static void MeasureRow(int start, int width, int limit)
    {
        var distance = limit;
        for (var i = start; i < start + width; i++)
            distances[i] = distance = fine[i] >= 128 ? 0 : Math.Min(limit, distance + 1);
        // Each distance is squared only after its last use. With a limit of 3 and only the middle
        // of five samples covered, the first pass gives 3 3 0 1 2, this one 4 1 0 1 4.
        distance = limit;
        for (var i = start + width - 1; i >= start; i--)
        {
            distance = Math.Min(distances[i], distance + 1);
            distances[i] = distance * distance;
        }
    }
}
