/*
 * Draws streaks of foam that travel along a line of points and start over at its end. Creation
 * turns the points into running distances and a padded area, so points and width must be set
 * before it. Each frame derives a streak's distance, side offset and opacity from its index and
 * the time, and DrawStreak converts the distance to a place on the line.
 */
namespace Hexbanner;

/// <summary>Animated foam on a river or a waterfall.</summary>
public sealed class MapStream : Renderer
{
    private const float RiverSpeed = 26;
    private const float FallSpeed = 90;

    /// <summary>The area of water per streak of foam, in square world units.</summary>
    private const float RiverRoom = 520;
    private const float FallRoom = 46;

    public Vector2[] points = [];
    public float width;
    public bool falls;

    private AtlasSprite streak;

    /// <summary>The distance of each point from the start of the stream.</summary>
    private float[] distances = [];

    private Rect area;

    public override Bounds bounds => Bounds.Around(transform, new Vector3(area.min, 0), new Vector3(area.min + area.size, 0));

    protected override void WhenCreated()
    {
        streak = new AtlasSprite("MapLife", "streak");
        distances = new float[points.Length];
        var (min, max) = (points[0], points[0]);
        for (var i = 1; i < points.Length; i++)
        {
            distances[i] = distances[i - 1] + Vector2.Distance(points[i - 1], points[i]);
            (min, max) = (Vector2.Min(min, points[i]), Vector2.Max(max, points[i]));
        }
        area = Rect.MinMax(min.X - width, min.Y - width, max.X + width, max.Y + width);
    }

    protected override void WhenDestroyed() => streak.Release();

    protected override void Draw(DrawList list)
    {
        if (!list.IsVisible(bounds) || !streak.Begin(list))
            return;
        var length = distances[^1];
        // A river 520 long and 20 wide gets 20 streaks. A length of zero gives none, so the loop
        // never divides by it.
        var count = (int)(length * width / (falls ? FallRoom : RiverRoom));
        var way = Time.now * (falls ? FallSpeed : RiverSpeed);
        for (var i = 0; i < count; i++)
        {
            // Multiples of these irrational numbers are spread evenly, without a visible pattern.
            var distance = (i * 0.7549f % 1 * length + way * (0.8f + i * 0.618f % 1 * 0.4f)) % length;
            var side = (i * 0.5698f % 1 - 0.5f) * width * 0.72f;
            // The sine is zero at both ends, so a streak is invisible when it jumps back to the
            // start. Falls have one swell on the way, rivers 9 to 11.
            DrawStreak(list, distance, side, MathF.Sin(distance / length * MathF.PI * (falls ? 1 : 9 + i % 3)));
        }
    }

    private void DrawStreak(DrawList list, float distance, float side, float light)
    {
        var next = Array.BinarySearch(distances, distance);
        // A miss returns the complement of the next larger index. With distances 0, 100 and 250, a
        // distance of 130 gives 2, which is 30 units past point 1. An exact 0 is raised to 1, so
        // that a previous point exists.
        next = Math.Clamp(next < 0 ? ~next : next, 1, points.Length - 1);
        var direction = Vector2.Normalize(points[next] - points[next - 1]);
        var place = points[next - 1] + direction * (distance - distances[next - 1]) + new Vector2(-direction.Y, direction.X) * side;
        // Rivers are seen from above, so their streaks are always horizontal.
        var turn = falls ? MathF.Atan2(direction.Y, direction.X) : 0;
        var matrix = Matrix3x2.CreateScale(falls ? 0.9f : 0.55f, falls ? 0.8f : 0.5f) * Matrix3x2.CreateRotation(turn)
            * Matrix3x2.CreateTranslation(place) * transform.matrix;
        streak.Draw(list, matrix, Color.white.WithAlpha(Math.Abs(light) * (falls ? 0.9f : 0.65f)));
    }
}
