namespace Hexbanner.Engine;

/// <summary>Cuts off all renderers of its object and below it at a rectangle, as a scrolling list needs.</summary>
public sealed class RectMask : Component
{
    private static readonly List<RectMask> active = [];
    private static int round;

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

    protected internal override void WhenEnabled() => active.Add(this);

    protected internal override void WhenDisabled() => active.Remove(this);

    /// <summary>
    /// Tells the renderers of this frame what cuts them off. Masks look for their renderers, because there are
    /// few masks and many renderers, most of which have none above them.
    /// </summary>
    internal static void MarkRenderers()
    {
        round++;
        foreach (var mask in active)
            Mark(mask.transform, mask.worldArea);
    }

    private static void Mark(Transform at, Rect visible)
    {
        var components = at.gameObject.allComponents;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Renderer renderer)
                renderer.CutAt(visible, round);
        for (var i = 0; i < at.childCount; i++)
            Mark(at.GetChild(i), visible);
    }

    internal static bool IsCurrent(int markedIn) => markedIn == round;
}
