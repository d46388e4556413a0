namespace Hexbanner.Engine;

/// <summary>Clips all renderers of its object and its children to a rectangle, for example in a scrolling list.</summary>
public sealed class RectMask : Component
{
    private static readonly List<RectMask> active = [];
    private static int round;

    /// <summary>In local coordinates.</summary>
    public Rect area;

    /// <summary>The bounding box of the area in world coordinates.</summary>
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
    /// Assigns the masks of this frame to their renderers. Masks search for renderers and not vice versa, because there are few
    /// masks and many renderers without one.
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
