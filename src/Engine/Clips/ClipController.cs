namespace Hexbanner.Engine;

public enum ClipDirection { Forward, Backward }

/// <summary>Plays the clip of the <see cref="ClipRenderer"/> on the same object.</summary>
public sealed class ClipController : Component
{
    private readonly List<Action<ClipController>> whenStopped = [];
    private ClipRenderer? found;
    private int run;

    /// <summary>The renderer that is moved on; that of the own object unless it is set.</summary>
    public ClipRenderer? clip
    {
        get => found == null ? found = GetComponent<ClipRenderer>() : found;
        set => found = value;
    }

    /// <summary>Starts by itself when the object appears.</summary>
    public bool playAutomatically = true;

    /// <summary>1 is the clip's own frame rate.</summary>
    public float rateScale = 1;

    public ClipDirection direction;

    public ClipLoopMode loopMode;

    public bool isPlaying { get; private set; }

    public bool isStopped => !isPlaying;

    /// <summary>
    /// Raised when playing ends, by itself or by <see cref="Stop"/>. Who came last hears it first, so that those who
    /// watch this run are done before somebody starts the next.
    /// </summary>
    public event Action<ClipController> stopped
    {
        add => whenStopped.Add(value);
        remove => whenStopped.Remove(value);
    }

    protected internal override void WhenCreated()
    {
        if (playAutomatically && !isPlaying)
            Play(true);
    }

    public void Play(bool rewind)
    {
        if (rewind)
            Rewind();
        run++;
        isPlaying = true;
    }

    public void Stop(bool rewind)
    {
        if (rewind)
            Rewind();
        if (!isPlaying)
            return;
        isPlaying = false;
        run++;
        // Most of those who hear it leave the list at that.
        for (var i = whenStopped.Count - 1; i >= 0; i--)
            if (i < whenStopped.Count)
                whenStopped[i](this);
    }

    private void Rewind()
    {
        if (clip is { } renderer)
            renderer.Rewind(direction);
    }

    protected internal override void AfterLateInFrame()
    {
        if (!isPlaying)
            return;
        if (clip is not { asset: { } asset } renderer)
        {
            Stop(false);
            return;
        }
        var (left, own) = (Time.delta * renderer.frameRate * rateScale, run);
        renderer.AnnounceFirst();
        // Whoever hears of a frame may start something else: then the rest of the time is no longer this run's.
        while (run == own && renderer.asset == asset && renderer.LeaveFrame(direction, ref left))
        {
            if (loopMode == ClipLoopMode.Once && renderer.IsLast(direction))
                Stop(false);
            else
                renderer.EnterNext(direction);
        }
    }
}
