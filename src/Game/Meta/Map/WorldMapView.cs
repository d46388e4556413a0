namespace Hexbanner;

/// <summary>
/// The camera over a map that is larger than the screen: the player drags it, it glides to what has just been opened,
/// and it can shake. The map lies to the right of this object and below it.
/// </summary>
public sealed partial class WorldMapView : Component
{
    private const float FarDepth = 50;
    private const float NearDepth = 40;

    /// <summary>Nodes so far beyond the edge of the screen still count as visible.</summary>
    private const float NodeMargin = 100;

    /// <summary>Width and height of the map.</summary>
    public Vector2 size;

    /// <summary>The part of the map that is still closed can't be seen.</summary>
    public bool limitVisibleArea = true;

    /// <summary>How much can be seen beyond the last open node.</summary>
    public float nodeVisibleRadius = 4000;

    public Camera worldCamera;

    /// <summary>How much of the map's width can be seen.</summary>
    public float openWidth { get; private set; }

    private float fittedAspect;
    private bool started;

    private Vector2 origin => new(transform.position.X, transform.position.Y);

    private Vector2 halfView => new(worldCamera.orthographicSize * worldCamera.aspect, worldCamera.orthographicSize);

    private Vector2 cameraPlace => new(worldCamera.transform.position.X, worldCamera.transform.position.Y);

    // Where the middle of the camera can be.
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

    /// <summary>The camera never shows more than the map, whatever the shape of the window is.</summary>
    private void FitCamera()
    {
        fittedAspect = worldCamera.aspect;
        worldCamera.orthographicSize = Math.Min(
            QvGraphicsCore.current.originalCameraSize, Math.Min(size.Y / 2, size.X / 2 / fittedAspect));
        Shift(Vector2.Zero);
    }

    /// <summary>Of what the camera sees.</summary>
    public float width => 2 * halfView.X;

    /// <summary>Shows a place at once.</summary>
    public void Focus(float x, float y)
    {
        isGliding = false;
        Shift(new Vector2(x, y) - basePlace);
    }

    /// <summary>Lets the player see up to a node, and some of what lies beyond. What was seen once stays open.</summary>
    public void SetLimit(float maxX)
    {
        if (limitVisibleArea)
            openWidth = Math.Max(openWidth, Math.Min(size.X, nodeVisibleRadius + maxX));
    }

    public bool isNodeVisible(Node node) => IsVisible(node.place.X);

    public bool IsVisible(float x) => Math.Abs(x - cameraPlace.X) <= halfView.X + NodeMargin;

    /// <summary>What stands lower on the map is nearer.</summary>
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
