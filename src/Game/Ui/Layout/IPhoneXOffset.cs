namespace Hexbanner;

public enum ScreenOrientation { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight }

/// <summary>Moves its object while the screen is held in one way. It looks once, when it starts.</summary>
public class IPhoneXOffset : Component
{
    /// <summary>A window is never turned.</summary>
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
