namespace Hexbanner.Engine;

/// <summary>An axis-aligned rectangle; x and y are its lower left corner when y points up.</summary>
public readonly record struct Rect(float x, float y, float width, float height)
{
    public float xMin => x;
    public float yMin => y;
    public float xMax => x + width;
    public float yMax => y + height;
    public Vector2 center => new(x + width / 2, y + height / 2);
    public Vector2 size => new(width, height);
    public Vector2 min => new(x, y);

    public static Rect MinMax(float xMin, float yMin, float xMax, float yMax) =>
        new(xMin, yMin, xMax - xMin, yMax - yMin);

    public bool Contains(Vector2 point) => point.X >= xMin && point.X < xMax && point.Y >= yMin && point.Y < yMax;

    public bool Overlaps(Rect other) =>
        other.xMax > xMin && other.xMin < xMax && other.yMax > yMin && other.yMin < yMax;

    /// <summary>The common area; of size 0 if they don't intersect.</summary>
    public Rect Intersect(Rect other)
    {
        var (left, low) = (Math.Max(xMin, other.xMin), Math.Max(yMin, other.yMin));
        return new(left, low,
            Math.Max(0, Math.Min(xMax, other.xMax) - left), Math.Max(0, Math.Min(yMax, other.yMax) - low));
    }
}

/// <summary>An axis-aligned bounding box.</summary>
public readonly record struct Bounds(Vector3 center, Vector3 size)
{
    public Vector3 min => center - size / 2;
    public Vector3 max => center + size / 2;

    public static Bounds MinMax(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    /// <summary>The axis-aligned bounding box of a box in local coordinates.</summary>
    public static Bounds Around(Transform place, Vector3 low, Vector3 high)
    {
        var a = place.TransformPoint(low);
        var b = place.TransformPoint(high);
        var c = place.TransformPoint(new Vector3(low.X, high.Y, low.Z));
        var d = place.TransformPoint(new Vector3(high.X, low.Y, high.Z));
        return MinMax(
            Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d)),
            Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d)));
    }
}
