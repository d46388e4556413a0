/*
 * Turns a row of points into quads, one for each pair of neighbours. Draw gets the half-width
 * vector at each point from SideAt and hands it on to the next segment, so that neighbouring quads
 * share their corners and leave no gap. On plain lists Fade adds a transparent fringe along both
 * sides.
 */
namespace Hexbanner.Engine;

/// <summary>A point of a ribbon; <paramref name="Along"/> is the horizontal texture coordinate.</summary>
internal readonly record struct RibbonPoint(Vector2 Place, float Width, Color32 Color, float Along);

/// <summary>Renders a band through points, with mitred corners.</summary>
internal static class Ribbon
{
    /// <summary>Limits the length of mitres at sharp corners.</summary>
    private const float LongestMitre = 2;

    public static void Draw(DrawList list, ReadOnlySpan<RibbonPoint> points)
    {
        if (points.Length < 2)
            return;
        // Textures have soft edges of their own; plain colours need one to avoid aliasing.
        var edge = list.isPlain ? 1 / list.pixelsPerUnit : 0;
        var side = SideAt(points, 0);
        for (var i = 1; i < points.Length; i++)
        {
            var nextSide = SideAt(points, i);
            var (from, to) = (points[i - 1], points[i]);
            var part = Rect.MinMax(from.Along, 0, to.Along, 1);
            // The solid part ends half a pixel inside the nominal edge, the fringe half a pixel
            // outside: at width 10 and one pixel per unit, 4.5 and 5.5 from the centre.
            var (inner, nextInner) = (Shortened(side, edge / 2), Shortened(nextSide, edge / 2));
            list.Quad(from.Place - inner, from.Place + inner, to.Place + nextInner, to.Place - nextInner,
                part, from.Color, from.Color, to.Color, to.Color);
            if (edge > 0)
            {
                Fade(list, from, to, inner, nextInner, Shortened(side, -edge / 2), Shortened(nextSide, -edge / 2));
                Fade(list, from, to, -inner, -nextInner, -Shortened(side, -edge / 2), -Shortened(nextSide, -edge / 2));
            }
            side = nextSide;
        }
    }

    private static void Fade(DrawList list, in RibbonPoint from, in RibbonPoint to,
        Vector2 inner, Vector2 nextInner, Vector2 outer, Vector2 nextOuter) =>
        list.Quad(from.Place + inner, from.Place + outer, to.Place + nextOuter, to.Place + nextInner, default,
            from.Color, from.Color with { a = 0 }, to.Color with { a = 0 }, to.Color);

    /// <summary>
    /// A negative amount lengthens the vector; a zero vector is returned unchanged, which avoids
    /// dividing by zero.
    /// </summary>
    private static Vector2 Shortened(Vector2 way, float by)
    {
        var length = way.Length();
        return length > 0 ? way * (Math.Max(0, length - by) / length) : way;
    }

    /// <summary>The vector from a point to the upper edge of the band.</summary>
    private static Vector2 SideAt(ReadOnlySpan<RibbonPoint> points, int index)
    {
        // The clamped indices give an end point its only segment for both directions. This needs
        // at least two points, which Draw ensures.
        var before = Direction(points[Math.Max(0, index - 1)].Place, points[Math.Max(1, index)].Place);
        var last = points.Length - 1;
        var after = Direction(points[Math.Min(last - 1, index)].Place, points[Math.Min(last, index + 1)].Place);
        var across = Direction(Vector2.Zero, before + after);
        // In an exact half turn the directions cancel out, so the outgoing one is used.
        if (across == Vector2.Zero)
            across = after;
        var side = new Vector2(-across.Y, across.X);
        // The cosine of half the turn: 0.71 at a right angle, which makes the side 1.41
        // half-widths long. Turns beyond 120 degrees reach the limit.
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
