namespace Hexbanner.Engine;

/// <summary>Draws the way that its object took during the last moments.</summary>
public sealed class TrailRenderer : Renderer
{
    /// <summary>Seconds until a point of the way disappears.</summary>
    public float time = 0.4f;

    public float startWidth = 16;
    public float endWidth;
    public Color startColor = Color.white;
    public Color endColor = Color.white.WithAlpha(0);

    /// <summary>Units that the object must move before a new point is kept.</summary>
    public float minVertexDistance = 4;

    /// <summary>False while it only shows what is left.</summary>
    public bool emitting = true;

    public void Clear() { }

    public bool IsAlive() => false;

    public override Bounds bounds => new(transform.position, Vector3.Zero);
}
