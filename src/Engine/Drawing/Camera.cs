namespace Hexbanner.Engine;

/// <summary>Renders the objects on its layers. Cameras with a higher depth are drawn on top.</summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> active = [];

    /// <summary>Half the height of the view in world units.</summary>
    public float orthographicSize = 384;

    public float depth;

    /// <summary>One bit for each layer.</summary>
    public int cullingMask = ~0;

    /// <summary>The clear colour; null keeps the output of the previous cameras.</summary>
    public Color? background;

    /// <summary>Renders into this texture instead of the window; see <see cref="Texture.ForCamera"/>.</summary>
    public Texture? target;

    /// <summary>Width divided by height; by default that of the screen or the target.</summary>
    public float aspect
    {
        get => ownAspect ?? pixels.X / pixels.Y;
        set => ownAspect = value;
    }

    private float? ownAspect;

    /// <summary>The first active camera marked as the main one, otherwise the first active camera.</summary>
    public static Camera? main
    {
        get
        {
            foreach (var camera in active)
                if (camera.isMain)
                    return camera;
            return active.Count > 0 ? active[0] : null;
        }
    }

    public bool isMain;

    public static IReadOnlyList<Camera> all => active;

    /// <summary>The visible area in world units.</summary>
    public Rect view
    {
        get
        {
            var middle = transform.position;
            var half = new Vector2(orthographicSize * aspect, orthographicSize);
            return new Rect(middle.X - half.X, middle.Y - half.Y, half.X * 2, half.Y * 2);
        }
    }

    public float pixelsPerUnit => pixels.Y / (orthographicSize * 2);

    /// <summary>Converts pixels from the lower left corner of the window to world units.</summary>
    public Vector3 ScreenToWorld(Vector2 pixel)
    {
        var place = view.min + pixel / pixels * view.size;
        return new Vector3(place, transform.position.Z);
    }

    public Vector2 WorldToScreen(Vector3 world) =>
        (new Vector2(world.X, world.Y) - view.min) / view.size * pixels;

    private Vector2 pixels => target is { isDestroyed: false }
        ? new Vector2(target.width, target.height)
        : new Vector2(Math.Max(1, Screen.width), Math.Max(1, Screen.height));

    protected internal override void WhenEnabled() => active.Add(this);

    protected internal override void WhenDisabled() => active.Remove(this);
}
