namespace Hexbanner.Engine;

/// <summary>Shows the objects on its layers. Cameras with a higher depth draw over those with a lower one.</summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> active = [];

    /// <summary>Half the height of the picture in world units.</summary>
    public float orthographicSize = 384;

    public float depth;

    /// <summary>One bit a layer.</summary>
    public int cullingMask = ~0;

    /// <summary>Fills the screen first; null draws over what is there.</summary>
    public Color? background;

    /// <summary>Width by height of the picture; that of the screen unless it is set.</summary>
    public float aspect
    {
        get => ownAspect ?? (float)Screen.width / Math.Max(1, Screen.height);
        set => ownAspect = value;
    }

    private float? ownAspect;

    public void ResetAspect() => ownAspect = null;

    /// <summary>The first active camera that was marked as the main one, else the first of all.</summary>
    public static Camera? main => active.Find(camera => camera.isMain) ?? active.FirstOrDefault();

    public bool isMain;

    public static IReadOnlyList<Camera> all => active;

    /// <summary>Pixels from the lower left corner of the window become world units.</summary>
    public Vector3 ScreenToWorld(Vector2 pixel)
    {
        var unitsPerPixel = orthographicSize * 2 / Math.Max(1, Screen.height);
        var middle = transform.position;
        return new Vector3(
            middle.X + (pixel.X - Screen.width / 2f) * unitsPerPixel,
            middle.Y + (pixel.Y - Screen.height / 2f) * unitsPerPixel,
            middle.Z);
    }

    public Vector2 WorldToScreen(Vector3 world)
    {
        var pixelsPerUnit = Screen.height / (orthographicSize * 2);
        var middle = transform.position;
        return new Vector2(
            (world.X - middle.X) * pixelsPerUnit + Screen.width / 2f,
            (world.Y - middle.Y) * pixelsPerUnit + Screen.height / 2f);
    }

    protected internal override void WhenEnabled() => active.Add(this);

    protected internal override void WhenDisabled() => active.Remove(this);
}
