namespace Hexbanner;

/// <summary>How far somebody has come along a road, whose points are those of <see cref="Road.bakedPath"/>.</summary>
internal sealed class RoadWalk(Road road, Node start)
{
    private readonly Vector2[] points = road.bakedPath;
    private readonly bool isForward = road.from == start;
    private readonly Vector2 origin = road.from!.place;
    private int index;
    private float segment;

    /// <summary>The summed length of the segments up to the point ahead.</summary>
    private float passed;

    /// <summary>Where the walker is in the world.</summary>
    public Vector2 place { get; private set; } = start.place;

    /// <summary>The way he faces; zero until he has passed the first point.</summary>
    public Vector2 direction { get; private set; }

    /// <summary>
    /// Moves to a distance from the start of the road. False when that lies beyond the road's end; the distance is then
    /// what is left for the next road.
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
