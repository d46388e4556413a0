namespace Hexbanner;

/// <summary>Is thrown to where the object points, and falls.</summary>
public sealed class MoveGravity : Mover
{
    /// <summary>Units a second that are added each second.</summary>
    public Vector3 Gravity;
    public Vector3 Velocity;

    protected override void WhenStarted() => Velocity = transform.right * speed;

    protected override void EachFrame()
    {
        Velocity += Gravity * deltaTime;
        transform.position += Velocity * deltaTime;
    }
}
