namespace Hexbanner;

/// <summary>
/// The camera of a map that is larger than the screen. The player can scroll, and the camera moves automatically to newly enabled
/// nodes. The map extends to the right of this object and below it.
/// </summary>
public sealed partial class WorldMapView : Component
{
    private const float FarDepth = 50;
    private const float NearDepth = 40;

    /// <summary>Nodes within this distance from the edge of the screen count as visible.</summary>
    private const float NodeMargin = 100;

    /// <summary>The size of the map in world units.</summary>
    public Vector2 size;

    /// <summary>Whether the player can only scroll to the accessible part of the map.</summary>
    public bool limitVisibleArea = true;

    /// <summary>How far the player can scroll beyond the last enabled node, in world units.</summary>
    public float nodeVisibleRadius = 4000;

    public Camera worldCamera;

    /// <summary>The width of the accessible part of the map.</summary>
    public float openWidth { get; private set; }

    private float fittedAspect;
    private bool started;

    private Vector2 origin => new(transform.position.X, transform.position.Y);

    private Vector2 halfView => new(worldCamera.orthographicSize * worldCamera.aspect, worldCamera.orthographicSize);

    private Vector2 cameraPlace => new(worldCamera.transform.position.X, worldCamera.transform.position.Y);

    // The bounds of the camera's center.
    private Vector2 cameraMin => origin + new Vector2(halfView.X, halfView.Y - size.Y);
    private Vector2 cameraMax => origin + new Vector2(Math.Max(2 * halfView.X, openWidth) - halfView.X, -halfView.Y);

    public void EnsureStarted()
    {
        if (started)
            return;
        started = true;
        openWidth = limitVisibleArea ? Math.Min(size.X, nodeVisibleRadius) : size.X;
        FitCamera();
    }

    /// <summary>
    /// Reduces the camera's size if it would show more than the map. Depends on the aspect ratio of the window. A hero who was visible
    /// stays visible.
    /// </summary>
    private void FitCamera()
    {
        var (middle, half) = (cameraPlace.X, worldCamera.orthographicSize * fittedAspect);
        fittedAspect = worldCamera.aspect;
        worldCamera.orthographicSize = Math.Min(
            QvGraphicsCore.current.originalCameraSize, Math.Min(size.Y / 2, size.X / 2 / fittedAspect));
        Shift(Vector2.Zero);
        if (WorldMap.current is { hero: { position: var hero } } && Math.Abs(hero.X - middle) <= half
            && Math.Abs(hero.X - cameraPlace.X) > halfView.X)
            Focus(hero.X, hero.Y);
    }

    /// <summary>The width of the visible area in world units.</summary>
    public float width => 2 * halfView.X;

    /// <summary>Moves the camera without an animation.</summary>
    public void Focus(float x, float y)
    {
        isGliding = false;
        Shift(new Vector2(x, y) - basePlace);
    }

    /// <summary>Makes the map accessible up to a node and a bit beyond. The accessible part never shrinks.</summary>
    public void SetLimit(float maxX)
    {
        if (limitVisibleArea)
            openWidth = Math.Max(openWidth, Math.Min(size.X, nodeVisibleRadius + maxX));
    }

    public bool isNodeVisible(Node node) => IsVisible(node.place.X);

    public bool IsVisible(float x) => Math.Abs(x - cameraPlace.X) <= halfView.X + NodeMargin;

    /// <summary>Lower objects are in front of higher ones.</summary>
    public float GetZForY(float y) => FarDepth + (NearDepth - FarDepth) * Math.Clamp(-y / size.Y, 0, 1);

    protected override void WhenStarted() => EnsureStarted();

    protected override void EachFrame()
    {
        if (worldCamera.aspect != fittedAspect)
            FitCamera();
        QvInputManager.current.RefreshTouches();
        TakeSample();
        FollowTouch();
        if (isGliding)
            Glide();
    }
}
