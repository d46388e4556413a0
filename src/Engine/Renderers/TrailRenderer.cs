/*
 * Records where the object has been and draws a band through these places. LateInFrame advances
 * the trail's own clock, drops marks that are too old and adds a new one after enough movement.
 * Draw then converts the marks, newest first, into points for Ribbon, with width and colour taken
 * from their age.
 */
namespace Hexbanner.Engine;

/// <summary>Renders the path of its object during the last moments.</summary>
public sealed class TrailRenderer : Renderer
{
    private readonly record struct Mark(Vector2 Place, float Born);

    /// <summary>Oldest first.</summary>
    private readonly List<Mark> marks = [];
    /// <summary>
    /// Reused between draws and only ever enlarged; entries beyond the count of the current draw
    /// are stale.
    /// </summary>
    private RibbonPoint[] ribbon = [];
    private float now;

    /// <summary>The lifetime of a point in seconds.</summary>
    public float time = 0.4f;

    public float startWidth = 16;
    public float endWidth;
    public Color startColor = Color.white;
    public Color endColor = Color.white.WithAlpha(0);

    /// <summary>The minimum distance between two points in units.</summary>
    public float minVertexDistance = 4;

    /// <summary>False keeps the existing trail, but adds no points.</summary>
    public bool emitting = true;

    public void Clear() => marks.Clear();

    public bool IsAlive() => marks.Count > 0;

    public override Bounds bounds
    {
        get
        {
            var here = transform.position;
            var (min, max) = (here, here);
            foreach (var mark in marks)
            {
                // Marks have no depth, so they take the object's current one.
                var place = new Vector3(mark.Place, here.Z);
                (min, max) = (Vector3.Min(min, place), Vector3.Max(max, place));
            }
            var edge = new Vector3(new Vector2(Math.Max(startWidth, endWidth) / 2), 0);
            return Bounds.MinMax(min - edge, max + edge);
        }
    }

    /// <summary>
    /// Otherwise the band would stretch from the old marks to wherever the object is enabled again.
    /// </summary>
    protected internal override void WhenDisabled() => Clear();

    protected internal override void LateInFrame()
    {
        now += Time.delta;
        var gone = 0;
        // The oldest come first, so the search can stop at the first mark that stays. With a time
        // of 0.4 and the clock at 1.0, a mark born at 0.5 goes and one born at 0.7 stays.
        while (gone < marks.Count && now - marks[gone].Born > time)
            gone++;
        marks.RemoveRange(0, gone);
        var here = Here;
        if (emitting && (marks.Count == 0 || Vector2.Distance(marks[^1].Place, here) >= minVertexDistance))
            marks.Add(new Mark(here, now));
    }

    protected internal override void Draw(DrawList list)
    {
        if (marks.Count == 0)
            return;
        // One more than the marks, for the object's current place.
        if (ribbon.Length < marks.Count + 1)
            ribbon = new RibbonPoint[(marks.Count + 1) * 2];
        var count = 0;
        // From the object backwards; without emission the trail begins where it has ended.
        if (emitting && Here != marks[^1].Place)
            ribbon[count++] = PointAt(Here, 0);
        for (var i = marks.Count - 1; i >= 0; i--)
            ribbon[count++] = PointAt(marks[i].Place, Math.Clamp((now - marks[i].Born) / time, 0, 1));
        list.Use(sharedMaterial);
        Ribbon.Draw(list, ribbon.AsSpan(0, count));
    }

    /// <summary>
    /// The age runs from 0 at the object to 1 at the end and is also the texture coordinate. With
    /// widths 16 and 0, age 0.25 gives 12.
    /// </summary>
    private RibbonPoint PointAt(Vector2 place, float age) =>
        new(place, startWidth + (endWidth - startWidth) * age, Color.Lerp(startColor, endColor, age), age);

    private Vector2 Here
    {
        get
        {
            var place = transform.position;
            return new Vector2(place.X, place.Y);
        }
    }
}
