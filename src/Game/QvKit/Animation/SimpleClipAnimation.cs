namespace Hexbanner;

/// <summary>Plays a named clip of a creature's or effect's clip set.</summary>
public sealed class SimpleClipAnimation : AnimationBase
{
    public ClipController clip;

    /// <summary>The name of the clip set.</summary>
    public string creatureSwf = "";
    public string animationName = "";
    public ClipDirection animationPlayMode;

    /// <summary>Plays <see cref="stopAnimationName"/> when it is stopped; otherwise the clip disappears.</summary>
    public bool changeAnimationOnStop;
    public string stopAnimationName = "";

    /// <summary>0 keeps the frame rate of the clip.</summary>
    public int fps;

    private ClipAnimation? _cookie;

    public override bool isFinished => _cookie?.isFinished ?? true;
    public override string? currentEvent => _cookie?.currentEvent;

    public override void Play()
    {
        // A controller without a clip is marked as playing, but shows nothing.
        if (clip.isPlaying && clip.clip!.asset != null)
            return;
        if (FindClip(animationName) is { } found)
        {
            clip.direction = animationPlayMode;
            Show(found);
        }
        Watch();
    }

    public override void Stop()
    {
        Forget();
        if (clip == null || clip.clip == null)
            return;
        if (!changeAnimationOnStop)
        {
            clip.clip.asset = null;
            return;
        }
        if (FindClip(stopAnimationName) is { } found)
            Show(found);
        Watch();
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence)
    {
        Stop();
        if (clip != null)
            clip.Stop(rewind: true);
    }

    protected override void WhenDestroyed() => Forget();

    private ClipAssetInfo? FindClip(string name) => CreatureSwf.FindClipAsset(creatureSwf, name);

    private void Show(ClipAssetInfo found)
    {
        clip.clip!.asset = found.asset;
        clip.rateScale = fps >= 1 ? fps / clip.clip.frameRate : 1;
        clip.loopMode = found.loopMode;
        clip.Play(rewind: true);
    }

    private void Watch()
    {
        Forget();
        _cookie = ClipAnimation.Acquire(clip);
    }

    private void Forget()
    {
        _cookie?.Release();
        _cookie = null;
    }
}
