/*
 * Moves a battle camera between a zoomed-in and a zoomed-out view by changing its height and
 * orthographic size together. When the core is configured, the component either records the
 * zoomed-in goal or sets the size and disables itself. While enabled, it compares the scene's
 * zoomIn flag with the last view reached and takes one step per frame until both values arrive.
 */
namespace Hexbanner;

/// <summary>Zooms the field's camera in at the start of the battle, when the screen shows more than the field.</summary>
public sealed class BattleFieldCameraConfiguration : Component, IQvGraphicsCoreConfigurable
{
    public enum State { None, ZoomIn, ZoomOut }

    /// <summary>The maximum visible width in world units.</summary>
    public float maxWidth;

    public float maxOffset;

    // World units per second.
    public float moveSpeed;
    public float zoomSpeed;

    private Camera camera;
    private State currentState;
    private float zoomInPosition;
    private float zoomInSize;
    private float _maxSize;

    /// <summary>
    /// Zero means not yet calculated, so the first nonzero result is kept even if the aspect
    /// changes later.
    /// </summary>
    private float maxSize => _maxSize != 0 ? _maxSize : _maxSize = CalculateMaxSize();

    private float CalculateMaxSize()
    {
        var size = QvGraphicsCore.current.originalCameraSize;
        // The visible width is twice the size times the aspect. With aspect 2, size 400 and
        // maxWidth 1200, the 1600 units are too wide, so the size becomes 300.
        if (2 * camera.aspect * size > maxWidth)
            size = maxWidth * 0.5f / camera.aspect;
        return MathF.Floor(size);
    }

    protected override void WhenCreated() => camera = GetComponent<Camera>()!;

    protected override void WhenStarted()
    {
        camera.orthographicSize = maxSize;
        currentState = State.ZoomOut;
    }

    public void OnCoreConfigured(QvGraphicsCore core)
    {
        if (camera.orthographicSize < maxSize)
        {
            zoomInPosition = transform.position.Y;
            zoomInSize = maxSize;
            return;
        }
        camera.orthographicSize = maxSize;
        enabled = false;
    }

    protected override void EachFrame()
    {
        if (BattleScene.current == null)
            return;
        var wanted = BattleScene.current.zoomIn ? State.ZoomIn : State.ZoomOut;
        if (currentState == wanted)
            return;
        var (height, size) = wanted == State.ZoomIn
            ? (zoomInPosition, zoomInSize)
            : (0, QvGraphicsCore.current.originalCameraSize);
        var isThere = Approach(height, size, wanted == State.ZoomIn ? -1 : 1);
        currentState = isThere ? wanted : State.None;
    }

    private bool Approach(float height, float size, int direction)
    {
        var place = transform.position;
        place.Y = Step(place.Y, height, direction * moveSpeed * Time.delta);
        transform.position = place;
        camera.orthographicSize = Step(camera.orthographicSize, size, direction * zoomSpeed * Time.delta);
        // Exact comparison relies on Step returning the goal itself once it would pass it: from 2
        // towards 0 by -3 gives 0, not -1.
        return place.Y == height && camera.orthographicSize == size;
    }

    /// <summary>Moves in one direction only, and never beyond the goal.</summary>
    private static float Step(float value, float goal, float step) =>
        step < 0 ? Math.Max(goal, value + step) : Math.Min(goal, value + step);
}
