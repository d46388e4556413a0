namespace Hexbanner;

/// <summary>Moves its object on a decorative path.</summary>
public abstract class Mover : Component
{
    /// <summary>Continues while the game is paused.</summary>
    public bool unscaledTime;

    /// <summary>Rotates the object into the direction of movement, on paths that support it.</summary>
    public bool setRotation = true;

    public float speed;

    /// <summary>The progress on the path.</summary>
    public float totalElapsed;

    protected float deltaTime => unscaledTime ? Time.unscaledDelta : Time.delta;
}
