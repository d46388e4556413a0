namespace Hexbanner;

/// <summary>Rises and swings sideways, like a spiral seen from the side.</summary>
public sealed class MoveSpiral : Mover
{
    /// <summary>Degrees per second.</summary>
    public float rotationSpeed;
    public float startRadius;

    /// <summary>The increase of the amplitude in world units per second.</summary>
    public float radiusSpeed;

    private Vector3 _origin;
    private float _r;

    protected override void WhenStarted()
    {
        totalElapsed = 0;
        _origin = transform.position;
        _r = startRadius;
    }

    protected override void EachFrame()
    {
        totalElapsed += deltaTime;
        _r += radiusSpeed * deltaTime;
        var (sin, cos) = MathF.SinCos(totalElapsed * rotationSpeed * MathF.PI / 180);
        transform.position = _origin + new Vector3(_r * sin, totalElapsed * speed, 0);
        transform.angle = cos >= 0 ? -90 : 90;
    }
}
