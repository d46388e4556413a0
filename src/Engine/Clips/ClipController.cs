namespace Hexbanner.Engine;

public enum ClipDirection { Forward, Backward }

/// <summary>Plays the clip of the <see cref="ClipRenderer"/> on the same object.</summary>
public sealed class ClipController : Component
{
    public ClipRenderer clip => GetComponent<ClipRenderer>()!;

    /// <summary>Starts by itself when the object appears.</summary>
    public bool playAutomatically = true;

    /// <summary>1 is the clip's own frame rate.</summary>
    public float rateScale = 1;

    public ClipDirection direction;

    public ClipLoopMode loopMode;

    public bool isPlaying { get; private set; }

    public bool isStopped => !isPlaying;

    /// <summary>Raised when playing ends, by itself or by <see cref="Stop"/>.</summary>
    public event Action<ClipController>? stopped;

    public void Play(bool rewind) => isPlaying = true;

    public void Stop(bool rewind)
    {
        isPlaying = false;
        stopped?.Invoke(this);
    }
}
