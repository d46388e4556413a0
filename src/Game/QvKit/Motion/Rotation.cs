namespace Hexbanner;

/// <summary>Rotates its object continuously.</summary>
public class Rotation : Component
{
    /// <summary>Degrees per second.</summary>
    public float speed;

    protected override void EachFrame() => transform.localAngle += speed * Time.delta;
}
