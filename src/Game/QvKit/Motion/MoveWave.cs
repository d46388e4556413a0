/*
 * Carries a base point along the line taken at the start and sets the object beside it by a sine
 * of the distance covered, so the sideways swing never adds up in the base.
 */
namespace Hexbanner;

/// <summary>Moves forward in the direction of the object on a wave.</summary>
public sealed class MoveWave : Mover
{
    public float Ampliphy = 10;
    /// <summary>
    /// A full wave spans 2π times this, about 188 units for 30.
    /// </summary>
    public float WaveLength = 30;
    public float Phase;

    private Vector2 basePosition;
    private float baseAngle;
    private Vector2 direction;

    protected override void WhenStarted()
    {
        basePosition = new Vector2(transform.position.X, transform.position.Y);
        baseAngle = transform.angle;
        direction = new Vector2(transform.right.X, transform.right.Y);
    }

    protected override void EachFrame()
    {
        basePosition += direction * (speed * deltaTime);
        totalElapsed += speed * deltaTime;
        var (sin, cos) = MathF.SinCos((totalElapsed + Phase) / WaveLength);
        var ortogonal = new Vector2(-direction.Y, direction.X);
        transform.position = new Vector3(basePosition + ortogonal * (Ampliphy * sin), transform.position.Z);
        // With the defaults the tilt peaks at 0.7 * 10 / 30 radians, about 13 degrees.
        transform.angle = baseAngle + 0.7f * Ampliphy / WaveLength * cos * 180 / MathF.PI;
    }
}
