namespace Hexbanner;

/// <summary>Moves its object along a path of its own, for decoration.</summary>
public abstract class Mover : Component
{
    /// <summary>Goes on while the game is paused.</summary>
    public bool unscaledTime;

    /// <summary>The object points to where it moves, on the paths that ask.</summary>
    public bool setRotation = true;

    public float speed;

    /// <summary>How far it is on its path.</summary>
    public float totalElapsed;

    protected float deltaTime => unscaledTime ? Time.unscaledDelta : Time.delta;
}
