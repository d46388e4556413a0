namespace Hexbanner;

/// <summary>Thrown in the direction of the object, with gravity.</summary>
public sealed class MoveGravity : Mover
{
    /// <summary>The acceleration in world units per second squared.</summary>
    public Vector3 Gravity;
    public Vector3 Velocity;

    protected override void WhenStarted() => Velocity = transform.right * speed;

    protected override void EachFrame()
    {
        Velocity += Gravity * deltaTime;
        transform.position += Velocity * deltaTime;
    }
}
