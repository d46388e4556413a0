namespace Hexbanner;

/// <summary>
/// The grid of 4 x 4 points of a picture whose borders keep their size. Point 4r + c lies in column c from the
/// left and row r from the bottom. Only when it is smaller than its borders do these shrink.
/// </summary>
internal static class NineSliceGrid
{
    /// <summary>The drawn size; scaling applies to the frame with its trimmed margins.</summary>
    public static Vector2 TargetSize(QvSpriteInfo sprite, QvSpriteNineSliceInfo slice, Vector2 scale)
    {
        var trimmed = slice.trim.total;
        return scale * (sprite.spriteArea.size + trimmed) - trimmed;
    }

    public static void WritePositions(
        Vector3[] into, QvSpriteInfo sprite, QvSpriteNineSliceInfo slice, Vector2 scale, Vector2 shift)
    {
        var (area, padding, trim) = (sprite.spriteArea, slice.padding, slice.trim);
        var target = TargetSize(sprite, slice, scale);
        Span<float> columns = stackalloc float[4];
        Span<float> rows = stackalloc float[4];
        SetLines(columns, shift.X + trim.left + scale.X * (area.x - trim.left),
            area.width, target.X, padding.left, padding.right, sprite.scale);
        SetLines(rows, shift.Y + trim.bottom + scale.Y * (area.y - trim.bottom),
            area.height, target.Y, padding.bottom, padding.top, sprite.scale);
        for (var i = 0; i < 16; i++)
            into[i] = new Vector3(columns[i % 4], rows[i / 4], 0);
    }

    public static void WriteTexturePlaces(Vector2[] into, QvSpriteInfo sprite, QvSpriteNineSliceInfo slice)
    {
        var (area, uv, padding) = (sprite.spriteArea, sprite.uvArea, slice.padding);
        Span<float> columns =
            [uv.xMin, uv.xMin + uv.width * padding.left / area.width, uv.xMax - uv.width * padding.right / area.width, uv.xMax];
        Span<float> rows =
            [uv.yMin, uv.yMin + uv.height * padding.bottom / area.height, uv.yMax - uv.height * padding.top / area.height, uv.yMax];
        for (var i = 0; i < 16; i++)
            into[i] = new Vector2(columns[i % 4], rows[i / 4]);
    }

    private static void SetLines(
        Span<float> lines, float start, float size, float target, float before, float after, float step)
    {
        var borders = before + after;
        var (corner, middle) = Factors(size, target, borders);
        lines[0] = Snap(start, step);
        lines[1] = lines[0] + corner * before;
        lines[2] = Snap(lines[1] + (size - borders) * corner * middle, step);
        lines[3] = lines[2] + corner * after;
    }

    private static (float corner, float middle) Factors(float size, float target, float borders)
    {
        if (borders == 0 || size == borders)
            return (target / size, 1);
        return MathF.Abs(target) < borders ? (target / borders, 0) : (1, (target - borders) / (size - borders));
    }

    private static float Snap(float value, float step) => MathF.Round(value / step) * step;
}
