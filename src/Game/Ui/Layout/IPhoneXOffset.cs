namespace Hexbanner;

public enum ScreenOrientation { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight }

/// <summary>Moves its object in a certain screen orientation. Evaluated once, at its start.</summary>
public class IPhoneXOffset : Component
{
    /// <summary>Desktop windows are never rotated.</summary>
    private const ScreenOrientation Current = ScreenOrientation.LandscapeLeft;

    public Vector2 offset;
    public ScreenOrientation orientation;
    private bool _shifted;

    protected override void WhenStarted() => Destroy(this);

    protected override void EachFrame()
    {
        if (_shifted == (orientation == Current))
            return;
        _shifted = !_shifted;
        transform.localPosition += new Vector3(_shifted ? offset : -offset, 0);
    }
}
