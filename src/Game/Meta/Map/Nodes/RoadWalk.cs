namespace Hexbanner;

/// <summary>The position of a character on a road.</summary>
internal sealed class RoadWalk(Road road, Node start)
{
    private readonly Vector2[] points = road.bakedPath;
    private readonly bool isForward = road.from == start;
    private readonly Vector2 origin = road.from!.place;
    private int index;
    private float segment;

    /// <summary>The length of the road up to the next point.</summary>
    private float passed;

    /// <summary>The position in world coordinates.</summary>
    public Vector2 place { get; private set; } = start.place;

    /// <summary>The walking direction; zero before the first point.</summary>
    public Vector2 direction { get; private set; }

    /// <summary>
    /// Moves to a distance from the start of the road. Returns false if that is beyond its end; the distance is then reduced to
    /// what remains for the next road.
    /// </summary>
    public bool MoveTo(ref float distance)
    {
        while (distance > passed)
        {
            if (++index >= points.Length)
            {
                distance -= passed;
                return false;
            }
            direction = PointAt(index) - PointAt(index - 1);
            segment = direction.Length();
            passed += segment;
        }
        if (index > 0 && segment > 0)
            place = origin + PointAt(index) - direction * Math.Clamp((passed - distance) / segment, 0, 1);
        return true;
    }

    private Vector2 PointAt(int number) => points[isForward ? number : points.Length - 1 - number];
}
