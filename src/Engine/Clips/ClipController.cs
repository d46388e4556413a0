namespace Hexbanner.Engine;

public enum ClipDirection { Forward, Backward }

/// <summary>Plays the clip of the <see cref="ClipRenderer"/> on the same object.</summary>
public sealed class ClipController : Component
{
    private readonly List<Action<ClipController>> whenStopped = [];
    private ClipRenderer? found;
    private int run;

    /// <summary>The controlled renderer; by default the one on the same object.</summary>
    public ClipRenderer? clip
    {
        get => found == null ? found = GetComponent<ClipRenderer>() : found;
        set => found = value;
    }

    /// <summary>Starts playing when the object is activated.</summary>
    public bool playAutomatically = true;

    /// <summary>1 is the clip's own frame rate.</summary>
    public float rateScale = 1;

    public ClipDirection direction;

    public ClipLoopMode loopMode;

    public bool isPlaying { get; private set; }

    public bool isStopped => !isPlaying;

    /// <summary>
    /// Fired when playing ends, by itself or by <see cref="Stop"/>. The latest handler is called first, so that observers of this
    /// run are finished before another handler starts the next one.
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
        // Most handlers don't change the list.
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
        renderer.FireFirstFrame();
        // A handler may start another clip: the remaining time no longer belongs to this run then.
        while (run == own && renderer.asset == asset && renderer.LeaveFrame(direction, ref left))
        {
            if (loopMode == ClipLoopMode.Once && renderer.IsLast(direction))
                Stop(false);
            else
                renderer.EnterNext(direction);
        }
    }
}
