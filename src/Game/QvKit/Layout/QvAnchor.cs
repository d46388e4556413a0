namespace Hexbanner;

public enum QvAnchorHorizontal { None, Left, Right, Center, CenterAsOrthographicSize }

public enum QvAnchorVertical { None, Top, Bottom, Center }

/// <summary>
/// Keeps an object at the same distance (or relative distance) from an edge of the screen when the window's aspect ratio differs
/// from the reference screen or changes.
/// </summary>
public class QvAnchor : Component
{
    public QvAnchorHorizontal horizontal;
    public QvAnchorVertical vertical;

    /// <summary>Waits for the first frame instead of moving the object at its creation.</summary>
    public bool applyOnStart;

    private bool _applied;
    private Camera? camera;

    /// <summary>Half the width and height of the screen for which the object is currently positioned.</summary>
    private Vector2 fitted;

    public void Apply()
    {
        if (_applied)
            return;
        _applied = true;
        camera = QvGraphicsCore.FindCameraFor(gameObject);
        var core = QvGraphicsCore.current;
        fitted = new Vector2(core.originalCameraSize * core.originalAspect, core.originalCameraSize);
        Fit();
    }

    protected override void WhenCreated()
    {
        if (!applyOnStart)
            Apply();
    }

    protected override void WhenStarted() => Apply();

    protected override void LateInFrame() => Fit();

    private void Fit()
    {
        if (camera == null)
            return;
        var half = new Vector2(camera.orthographicSize * camera.aspect, camera.orthographicSize);
        if (half == fitted)
            return;
        var place = transform.position;
        var right = Growth(fitted.X, half.X);
        var up = Growth(fitted.Y, half.Y);
        var shift = new Vector3(
            horizontal switch
            {
                QvAnchorHorizontal.Left => -right,
                QvAnchorHorizontal.Right => right,
                QvAnchorHorizontal.Center => place.X * right / fitted.X,
                QvAnchorHorizontal.CenterAsOrthographicSize => place.X * up / fitted.Y,
                _ => 0,
            },
            vertical switch
            {
                QvAnchorVertical.Top => up,
                QvAnchorVertical.Bottom => -up,
                QvAnchorVertical.Center => place.Y * up / fitted.Y,
                _ => 0,
            }, 0);
        fitted = half;
        if (shift != Vector3.Zero)
            transform.position = place + shift;
    }

    private static float Growth(float from, float to) => QvMath.Approximately(from, to) ? 0 : to - from;
}
