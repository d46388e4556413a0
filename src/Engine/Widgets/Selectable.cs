namespace Hexbanner.Engine;

/// <summary>A widget that the player can select by tapping or with the keyboard, and which then receives the keys.</summary>
public abstract class Selectable : Component
{
    private static readonly List<Selectable> active = [];

    /// <summary>The touch area in local units.</summary>
    public Rect area;

    public bool interactable = true;

    public bool isUsable => interactable && CanvasGroup.Around(this).interactable;

    public bool isSelected => EventSystem.current is { } system && system.selected == this;

    protected Canvas? canvas => GetComponentInParent<Canvas>();

    public Selectable? FindSelectableOnUp() => FindNearest(1);

    public Selectable? FindSelectableOnDown() => FindNearest(-1);

    internal static Selectable? FindAt(Canvas canvas, Vector2 point) =>
        active.FindLast(widget => widget.canvas == canvas && widget.isUsable && widget.area.Contains(widget.ToLocal(point)));

    internal void Press(Vector2 pixel) => OnPress(ToLocal(canvas!.ToWorld(pixel)));

    internal void Drag(Vector2 pixel) => OnDrag(ToLocal(canvas!.ToWorld(pixel)));

    /// <summary>Called when a touch begins, with its position in local units.</summary>
    protected virtual void OnPress(Vector2 point) { }

    /// <summary>Called when a touch that began here moves.</summary>
    protected virtual void OnDrag(Vector2 point) { }

    protected internal virtual void OnSelect() { }

    protected internal virtual void OnDeselect() { }

    /// <summary>Called once per frame while it is selected.</summary>
    protected internal virtual void ReadKeys() { }

    protected internal override void WhenEnabled() => active.Add(this);

    protected internal override void WhenDisabled()
    {
        active.Remove(this);
        if (isSelected)
            EventSystem.current!.Select(null);
    }

    private Vector2 ToLocal(Vector2 world)
    {
        var local = transform.InverseTransformPoint(new Vector3(world, 0));
        return new Vector2(local.X, local.Y);
    }

    /// <param name="direction">1 looks upwards, -1 downwards.</param>
    private Selectable? FindNearest(int direction)
    {
        var (found, least) = ((Selectable?)null, float.MaxValue);
        foreach (var other in active)
        {
            var way = other.transform.position - transform.position;
            var distance = way.Y * direction + MathF.Abs(way.X);
            if (way.Y * direction < 1 || distance >= least || other.canvas != canvas || !other.isUsable)
                continue;
            found = other;
            least = distance;
        }
        return found;
    }
}
