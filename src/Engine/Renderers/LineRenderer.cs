namespace Hexbanner.Engine;

/// <summary>A line through points with a given width, and a texture that may repeat along it.</summary>
public sealed class LineRenderer : Renderer
{
    private Vector3[] points = new Vector3[2];
    private RibbonPoint[] ribbon = [];

    /// <summary>Points are in world coordinates, otherwise relative to this object.</summary>
    public bool useWorldSpace = true;

    public float startWidth = 4;
    public float endWidth = 4;
    public Color startColor = Color.white;
    public Color endColor = Color.white;

    /// <summary>The length after which the texture repeats, in units; 0 stretches it over the whole line.</summary>
    public float textureLength;

    public int positionCount
    {
        get => points.Length;
        set => Array.Resize(ref points, value);
    }

    public Vector3 GetPosition(int index) => points[index];

    public void SetPosition(int index, Vector3 point) => points[index] = point;

    public override Bounds bounds
    {
        get
        {
            if (points.Length == 0)
                return new Bounds(transform.position, Vector3.Zero);
            var (min, max) = (PlaceOf(points[0]), PlaceOf(points[0]));
            foreach (var point in points)
                (min, max) = (Vector3.Min(min, PlaceOf(point)), Vector3.Max(max, PlaceOf(point)));
            var edge = new Vector3(new Vector2(Math.Max(startWidth, endWidth) / 2), 0);
            return Bounds.MinMax(min - edge, max + edge);
        }
    }

    /// <summary>In world coordinates, the points define the depth instead of the object.</summary>
    protected internal override float drawDepth =>
        useWorldSpace && points.Length > 0 ? bounds.min.Z : base.drawDepth;

    protected internal override void Draw(DrawList list)
    {
        if (points.Length < 2)
            return;
        if (ribbon.Length != points.Length)
            ribbon = new RibbonPoint[points.Length];
        var length = 0f;
        for (var i = 1; i < points.Length; i++)
            length += Distance(i);
        var (done, repeat) = (0f, textureLength > 0 ? textureLength : Math.Max(length, 1e-6f));
        for (var i = 0; i < points.Length; i++)
        {
            done += i > 0 ? Distance(i) : 0;
            var part = length > 0 ? done / length : 0;
            var place = PlaceOf(points[i]);
            ribbon[i] = new RibbonPoint(new Vector2(place.X, place.Y),
                startWidth + (endWidth - startWidth) * part, Color.Lerp(startColor, endColor, part), done / repeat);
        }
        list.Use(sharedMaterial);
        Ribbon.Draw(list, ribbon);
    }

    private float Distance(int index)
    {
        var way = PlaceOf(points[index]) - PlaceOf(points[index - 1]);
        return new Vector2(way.X, way.Y).Length();
    }

    private Vector3 PlaceOf(Vector3 point) => useWorldSpace ? point : transform.TransformPoint(point);
}
