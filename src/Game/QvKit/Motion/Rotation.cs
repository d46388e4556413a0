namespace Hexbanner;

/// <summary>Turns its object all the time.</summary>
public class Rotation : Component
{
    /// <summary>Degrees a second.</summary>
    public float speed;

    protected override void EachFrame() => transform.localAngle += speed * Time.delta;
}
