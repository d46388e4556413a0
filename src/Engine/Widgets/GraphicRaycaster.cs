/*
 * Turns a pixel into a widget by asking the enabled raycasters in turn; each converts the pixel to
 * world units with its canvas and leaves the search to Selectable.
 */
namespace Hexbanner.Engine;

/// <summary>Finds the widget of its canvas at the position of a touch.</summary>
public class GraphicRaycaster : Component
{
    private static readonly List<GraphicRaycaster> active = [];

    public virtual Selectable? Raycast(Vector2 pixel)
    {
        var canvas = GetComponentInParent<Canvas>();
        return canvas == null ? null : Selectable.FindAt(canvas, canvas.ToWorld(pixel));
    }

    internal static Selectable? FindAt(Vector2 pixel)
    {
        // Goes backwards, so the raycaster enabled last wins where canvases overlap.
        for (var i = active.Count - 1; i >= 0; i--)
            if (active[i].Raycast(pixel) is { } found)
                return found;
        return null;
    }

    protected internal override void WhenEnabled() => active.Add(this);

    protected internal override void WhenDisabled() => active.Remove(this);
}
