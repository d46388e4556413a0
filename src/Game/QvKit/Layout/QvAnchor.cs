namespace Hexbanner;

public enum QvAnchorHorizontal { None, Left, Right, Center, CenterAsOrthographicSize }

public enum QvAnchorVertical { None, Top, Bottom, Center }

/// <summary>Keeps an object's distance to an edge of the screen when the window isn't the reference screen.</summary>
public class QvAnchor : Component
{
    public QvAnchorHorizontal horizontal;
    public QvAnchorVertical vertical;

    /// <summary>Waits for the first frame instead of moving the object when it is created.</summary>
    public bool applyOnStart;

    private bool _applied;

    public void Apply()
    {
        if (_applied)
            return;
        _applied = true;
        if (QvGraphicsCore.FindCameraFor(gameObject) is not { } camera)
            return;
        var place = transform.position;
        var shift = new Vector3(Across(place.X, camera), Along(place.Y, camera.orthographicSize), 0);
        if (shift != Vector3.Zero)
            transform.position = place + shift;
    }

    protected override void WhenCreated()
    {
        if (!applyOnStart)
            Apply();
    }

    protected override void WhenStarted()
    {
        if (applyOnStart)
            Apply();
    }

    private float Across(float x, Camera camera)
    {
        var core = QvGraphicsCore.current;
        if (horizontal == QvAnchorHorizontal.CenterAsOrthographicSize)
            return Spread(x, camera.orthographicSize, core.originalCameraSize);
        var reference = core.originalCameraSize * core.originalAspect;
        var half = camera.orthographicSize * camera.aspect;
        return horizontal switch
        {
            QvAnchorHorizontal.Left => -Difference(half, reference),
            QvAnchorHorizontal.Right => Difference(half, reference),
            QvAnchorHorizontal.Center => Spread(x, half, reference),
            _ => 0,
        };
    }

    private float Along(float y, float half)
    {
        var reference = QvGraphicsCore.current.originalCameraSize;
        return vertical switch
        {
            QvAnchorVertical.Top => Difference(half, reference),
            QvAnchorVertical.Bottom => -Difference(half, reference),
            QvAnchorVertical.Center => Spread(y, half, reference),
            _ => 0,
        };
    }

    private static float Difference(float half, float reference) =>
        QvMath.Approximately(half, reference) ? 0 : half - reference;

    private static float Spread(float place, float half, float reference) =>
        QvMath.Approximately(half, reference) ? 0 : place * (half / reference - 1);
}
