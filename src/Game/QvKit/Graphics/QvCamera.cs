namespace Hexbanner;

/// <summary>Asks the graphics core to size the camera on the same object, within limits.</summary>
public class QvCamera : Component
{
    public bool retainOrthographicSize;
    public float minOrthographicSize;
    public float maxOrthographicSize;
    public float minOrthographicWidth;
    public float maxOrthographicWidth;
    public bool configured;

    protected override void WhenCreated() => QvGraphicsCore.current.ConfigureCamera(this, null);
}
