namespace Hexbanner;

/// <summary>Joins two nodes, whichever way the hero walks.</summary>
public sealed class Road : Component
{
    public Node? from;
    public Node? to;
    public bool isBezier;
    public RoadBezierMidpoint[] midpoints = [];

    /// <summary>The second control point of the first curve, relative to <see cref="from"/>.</summary>
    public Vector2 a;

    /// <summary>The third control point of the last curve, relative to <see cref="to"/>.</summary>
    public Vector2 b;
}

/// <summary>A point that a road passes through, relative to where it starts.</summary>
public struct RoadBezierMidpoint
{
    public Vector2 offset;
    public Vector2 tangent;
}
