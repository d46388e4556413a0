namespace Hexbanner;

/// <summary>Moves forward in the direction of the object.</summary>
public class MoveForward : Mover
{
    protected override void WhenStarted() => totalElapsed = 0;

    protected override void EachFrame()
    {
        totalElapsed += deltaTime;
        transform.position += transform.right * (speed * deltaTime);
    }
}

/// <summary>The same, but reverses at the edges of an area. Edges in the wrong order are ignored.</summary>
public sealed class MoveBounce : MoveForward
{
    /// <summary>The minimum distance of its centre from the edges.</summary>
    public float BounceBound;
    public float left;
    public float right;
    public float top;
    public float bottom;

    protected override void EachFrame()
    {
        base.EachFrame();
        var (place, way) = (transform.position, transform.right * speed);
        if (left < right && IsLeaving(place.X, way.X, left, right))
            transform.angle = 180 - transform.angle;
        if (bottom < top && IsLeaving(place.Y, way.Y, bottom, top))
            transform.angle = -transform.angle;
    }

    private bool IsLeaving(float at, float way, float from, float to) =>
        way < 0 ? at < from + BounceBound : way > 0 && at > to - BounceBound;
}
