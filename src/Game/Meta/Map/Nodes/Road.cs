namespace Hexbanner;

/// <summary>
/// A road between two nodes, which can be walked in both directions. Its dots are visible while both nodes are enabled.
/// </summary>
public sealed partial class Road : Component
{
    /// <summary>The maximum distance between two points of a baked curve, in world units.</summary>
    private const float Step = 10;

    public Node? from;
    public Node? to;
    public bool isBezier;

    /// <summary>The points through which the curve passes, in order.</summary>
    public RoadBezierMidpoint[] midpoints = [];

    /// <summary>The second control point of the first curve, relative to <see cref="from"/>.</summary>
    public Vector2 a;

    /// <summary>The third control point of the last curve, relative to <see cref="to"/>.</summary>
    public Vector2 b;

    /// <summary>The points of the whole road, relative to <see cref="from"/>.</summary>
    public Vector2[] bakedPath = [];

    public float bakedLength { get; private set; }

    /// <summary>The map that contains the road.</summary>
    public WorldMap scene { get; set; }

    public void BakePath()
    {
        bakedPath = [.. MakePath()];
        bakedLength = 0;
        for (var i = 1; i < bakedPath.Length; i++)
            bakedLength += Vector2.Distance(bakedPath[i - 1], bakedPath[i]);
    }

    public List<Vector2> MakePath()
    {
        var path = new List<Vector2> { Vector2.Zero };
        var end = to!.place - from!.place;
        if (!isBezier)
        {
            path.Add(end);
            return path;
        }
        for (var i = 0; i <= midpoints.Length; i++)
        {
            var (start, leaving) = i == 0 ? (Vector2.Zero, a) : Past(midpoints[i - 1], -1);
            var (finish, arriving) = i == midpoints.Length ? (end, end + b) : Past(midpoints[i], 1);
            Split(new Bezier(start, leaving, arriving, finish), 0, 1, path);
        }
        return path;

        static (Vector2, Vector2) Past(RoadBezierMidpoint point, float side) =>
            (point.offset, point.offset + point.tangent * side);
    }

    private static void Split(in Bezier curve, float start, float end, List<Vector2> path)
    {
        var middle = (start + end) / 2;
        SplitHalf(curve, start, middle, path);
        SplitHalf(curve, middle, end, path);
    }

    private static void SplitHalf(in Bezier curve, float start, float end, List<Vector2> path)
    {
        if (Vector2.DistanceSquared(curve.At(start), curve.At(end)) <= Step * Step)
            path.Add(curve.At(end));
        else
            Split(curve, start, end, path);
    }

    private readonly record struct Bezier(Vector2 A, Vector2 B, Vector2 C, Vector2 D)
    {
        public Vector2 At(float t)
        {
            var u = 1 - t;
            return u * u * u * A + 3 * u * u * t * B + 3 * u * t * t * C + t * t * t * D;
        }
    }
}

/// <summary>A point through which a road passes, relative to its start.</summary>
public struct RoadBezierMidpoint
{
    public Vector2 offset;
    public Vector2 tangent;
}
