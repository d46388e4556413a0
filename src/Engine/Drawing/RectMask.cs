namespace Hexbanner.Engine;

/// <summary>Cuts off all renderers of its object and below it at a rectangle, as a scrolling list needs.</summary>
public sealed class RectMask : Component
{
    /// <summary>In the coordinates of this object.</summary>
    public Rect area;

    /// <summary>The upright box around the area in the world.</summary>
    public Rect worldArea
    {
        get
        {
            var a = transform.TransformPoint(new Vector3(area.xMin, area.yMin, 0));
            var b = transform.TransformPoint(new Vector3(area.xMax, area.yMax, 0));
            return Rect.MinMax(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Max(a.X, b.X), Math.Max(a.Y, b.Y));
        }
    }
}
