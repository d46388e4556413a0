/*
 * Computes the four lines that divide a nine-slice sprite along each axis, and the triangles
 * between such lines. SetPositions places the lines in local space and SetTexturePlaces gives
 * their texture coordinates, both beginning at the left or bottom edge, so that equal indices
 * belong together. The caller provides spans of at least Lines entries and combines columns and
 * rows into vertices.
 */
namespace Hexbanner;

/// <summary>
/// The grid lines of a nine-slice sprite along one axis: their positions and texture coordinates. The borders are only scaled
/// when the sprite is smaller than both of them.
/// </summary>
internal static class NineSliceGrid
{
    public const int Lines = 4;

    public static readonly int[] triangles = TrianglesBetween(Lines);

    /// <summary>The rendered size; the scale applies to the frame including its trimmed margins.</summary>
    public static Vector2 TargetSize(QvSpriteInfo sprite, QvSpriteNineSliceInfo slice, Vector2 scale)
    {
        // The margins themselves aren't scaled: a width of 80 with margins of 10 on both sides at
        // scale 2 gives 2 * 100 - 20 = 180.
        var trimmed = slice.trim.total;
        return scale * (sprite.spriteArea.size + trimmed) - trimmed;
    }

    public static void SetPositions(Span<float> columns, Span<float> rows,
        QvSpriteInfo sprite, QvSpriteNineSliceInfo slice, Vector2 scale, Vector2 shift)
    {
        var (area, padding, trim) = (sprite.spriteArea, slice.padding, slice.trim);
        var target = TargetSize(sprite, slice, scale);
        // The frame's edge is scaled, then the unscaled margin is added: x = 15, a margin of 10
        // and scale 2 give 10 + 2 * 5 = 20.
        SetLines(columns, shift.X + trim.left + scale.X * (area.x - trim.left),
            area.width, target.X, padding.left, padding.right, sprite.scale);
        SetLines(rows, shift.Y + trim.bottom + scale.Y * (area.y - trim.bottom),
            area.height, target.Y, padding.bottom, padding.top, sprite.scale);
    }

    public static void SetTexturePlaces(
        Span<float> columns, Span<float> rows, QvSpriteInfo sprite, QvSpriteNineSliceInfo slice)
    {
        var (area, uv, padding) = (sprite.spriteArea, sprite.uvArea, slice.padding);
        SetPlaces(columns, uv.xMin, uv.xMax, padding.left / area.width, padding.right / area.width);
        SetPlaces(rows, uv.yMin, uv.yMax, padding.bottom / area.height, padding.top / area.height);
    }

    /// <summary>For a square grid with vertices numbered row by row.</summary>
    public static int[] TrianglesBetween(int lines)
    {
        var indices = new List<int>();
        for (var row = 0; row < lines - 1; row++)
            for (var column = 0; column < lines - 1; column++)
            {
                var corner = row * lines + column;
                indices.AddRange([corner, corner + lines, corner + lines + 1, corner, corner + lines + 1, corner + 1]);
            }
        return [.. indices];
    }

    /// <summary>
    /// The shares are measured from both ends: 0.2 to 0.6 with shares of 0.25 gives 0.2, 0.3, 0.5
    /// and 0.6.
    /// </summary>
    private static void SetPlaces(Span<float> places, float from, float to, float before, float after)
    {
        places[0] = from;
        places[1] = from + (to - from) * before;
        places[2] = to - (to - from) * after;
        places[3] = to;
    }

    private static void SetLines(
        Span<float> lines, float start, float size, float target, float before, float after, float step)
    {
        var borders = before + after;
        var (corner, middle) = Factors(size, target, borders);
        // Only the first and third lines are snapped. A border begins at each of them, and its
        // width isn't rounded.
        lines[0] = Snap(start, step);
        lines[1] = lines[0] + corner * before;
        lines[2] = Snap(lines[1] + (size - borders) * corner * middle, step);
        lines[3] = lines[2] + corner * after;
    }

    /// <summary>
    /// With a size of 40 and borders of 20 in total, a target of 100 gives (1, 4), so the middle
    /// grows from 20 to 80. A target of 10 gives (0.5, 0): the borders shrink and the middle
    /// vanishes. Without borders or without a middle, everything scales evenly, which also avoids
    /// dividing by size - borders = 0.
    /// </summary>
    private static (float corner, float middle) Factors(float size, float target, float borders)
    {
        if (borders == 0 || size == borders)
            return (target / size, 1);
        return MathF.Abs(target) < borders ? (target / borders, 0) : (1, (target - borders) / (size - borders));
    }

    private static float Snap(float value, float step) => MathF.Round(value / step) * step;
}
