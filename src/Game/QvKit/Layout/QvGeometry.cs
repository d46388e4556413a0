/*
 * Solves ray crossings in the plane, for a pair of rays and for a ray against a rectangle. The
 * rectangle test treats the four sides as rays whose direction spans the whole side, passes each
 * to IntersectRays2D and keeps the farthest valid crossing.
 */
namespace Hexbanner;

public enum QvRectSide { Right, Top, Left, Bottom }

/// <summary>Intersections of rays.</summary>
public static class QvGeometry
{
    /// <summary>Intersects the rays p1 + t1 * d1 and p2 + t2 * d2; false when they are parallel.</summary>
    public static bool IntersectRays2D(Vector2 p1, Vector2 d1, Vector2 p2, Vector2 d2, out float t1, out float t2)
    {
        t1 = 0;
        t2 = 0;
        var cross = d1.X * d2.Y - d1.Y * d2.X;
        if (MathF.Abs(cross) <= float.Epsilon)
            return false;
        // Each parameter comes from crossing the equation with the other ray's direction. Negative
        // results are still returned as true, so callers must check the sign.
        var between = p1 - p2;
        t1 = (d2.X * between.Y - d2.Y * between.X) / cross;
        t2 = (d1.X * between.Y - d1.Y * between.X) / cross;
        return true;
    }

    public static bool IntersectRayRect2D(Vector2 p, Vector2 d, Rect area, out float t) =>
        IntersectRayRect2D(p, d, area, out t, out _);

    /// <summary>The last edge that a ray crosses: from inside, the point where it leaves the rectangle.</summary>
    public static bool IntersectRayRect2D(Vector2 p, Vector2 d, Rect area, out float t, out QvRectSide side)
    {
        t = 0;
        side = QvRectSide.Right;
        Span<(Vector2 start, Vector2 edge, QvRectSide side)> edges =
        [
            (new(area.xMin, area.yMin), new(area.width, 0), QvRectSide.Bottom),
            (new(area.xMax, area.yMin), new(0, area.height), QvRectSide.Right),
            (new(area.xMax, area.yMax), new(-area.width, 0), QvRectSide.Top),
            (new(area.xMin, area.yMax), new(0, -area.height), QvRectSide.Left),
        ];
        var isHit = false;
        foreach (var (start, edge, itsSide) in edges)
        {
            // Skips crossings behind the start or beyond the side's ends, where part leaves 0 to
            // 1.
            if (!IntersectRays2D(p, d, start, edge, out var along, out var part) || along < 0 || part is < 0 or > 1)
                continue;
            // From (-5, 0) towards (1, 0), a box from -1 to 3 gives 4 on the left, then 8 on the
            // right, so 8 wins. At a corner the earlier listed side stays.
            if (isHit && along <= t)
                continue;
            isHit = true;
            t = along;
            side = itsSide;
        }
        return isHit;
    }
}
