namespace Hexbanner.Engine;

/// <summary>A line through points, as wide as it is told, with a texture that may repeat along it.</summary>
public sealed class LineRenderer : Renderer
{
    private readonly List<Vector3> points = [Vector3.Zero, Vector3.Zero];

    /// <summary>Points are places in the world, otherwise relative to this object.</summary>
    public bool useWorldSpace = true;

    public float startWidth = 4;
    public float endWidth = 4;
    public Color startColor = Color.white;
    public Color endColor = Color.white;

    /// <summary>Units after which the texture repeats; 0 stretches it over the whole line.</summary>
    public float textureLength;

    public int positionCount
    {
        get => points.Count;
        set
        {
            while (points.Count < value)
                points.Add(Vector3.Zero);
            points.RemoveRange(value, points.Count - value);
        }
    }

    public Vector3 GetPosition(int index) => points[index];

    public void SetPosition(int index, Vector3 point) => points[index] = point;

    public override Bounds bounds => new(transform.position, Vector3.Zero);
}
