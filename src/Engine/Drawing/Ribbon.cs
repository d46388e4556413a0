namespace Hexbanner.Engine;

/// <summary>A point of a ribbon; <paramref name="Along"/> is the place on the texture, from its left edge.</summary>
internal readonly record struct RibbonPoint(Vector2 Place, float Width, Color32 Color, float Along);

/// <summary>Draws a band through points, with mitred corners.</summary>
internal static class Ribbon
{
    /// <summary>Corners that are sharper would stick out too far.</summary>
    private const float LongestMitre = 2;

    public static void Draw(DrawList list, ReadOnlySpan<RibbonPoint> points)
    {
        if (points.Length < 2)
            return;
        var side = SideAt(points, 0);
        for (var i = 1; i < points.Length; i++)
        {
            var nextSide = SideAt(points, i);
            var (from, to) = (points[i - 1], points[i]);
            list.Band(from.Place - side, from.Place + side, to.Place + nextSide, to.Place - nextSide,
                Rect.MinMax(from.Along, 0, to.Along, 1), from.Color, to.Color);
            side = nextSide;
        }
    }

    /// <summary>From a point to the upper edge of the band.</summary>
    private static Vector2 SideAt(ReadOnlySpan<RibbonPoint> points, int index)
    {
        var before = Direction(points[Math.Max(0, index - 1)].Place, points[Math.Max(1, index)].Place);
        var last = points.Length - 1;
        var after = Direction(points[Math.Min(last - 1, index)].Place, points[Math.Min(last, index + 1)].Place);
        var across = Direction(Vector2.Zero, before + after);
        if (across == Vector2.Zero)
            across = after;
        var side = new Vector2(-across.Y, across.X);
        var narrowing = Vector2.Dot(side, new Vector2(-after.Y, after.X));
        return side * (points[index].Width / 2 * Math.Min(LongestMitre, 1 / Math.Max(0.01f, narrowing)));
    }

    private static Vector2 Direction(Vector2 from, Vector2 to)
    {
        var way = to - from;
        var length = way.Length();
        return length > 0 ? way / length : Vector2.Zero;
    }
}
