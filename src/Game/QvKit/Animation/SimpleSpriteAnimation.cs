/*
 * Starts a named sprite animation and follows it through a pooled tracker, which supplies the
 * finished state and the event. Without a tracker it counts as finished, so a failed start doesn't
 * block a sequence.
 */
namespace Hexbanner;

/// <summary>Plays a named animation of a sprite.</summary>
public sealed class SimpleSpriteAnimation : AnimationBase
{
    public QvSprite sprite;
    public string animationName = "";

    /// <summary>Plays <see cref="stopAnimationName"/> when it is stopped.</summary>
    public bool changeAnimationOnStop;
    public string stopAnimationName = "";

    /// <summary>0 keeps the frame rate of the animation.</summary>
    public float fps;

    private SpriteAnimation? _cookie;

    public override bool isFinished => _cookie?.isFinished ?? true;
    public override string? currentEvent => _cookie?.currentEvent;

    public override void Play()
    {
        Forget();
        if (!sprite.Play(animationName))
            return;
        if (fps > 0)
            sprite.Fps(fps);
        _cookie = SpriteAnimation.Acquire(sprite);
    }

    public override void Stop()
    {
        // Without a tracker there is nothing to end, so a second Stop, such as on destruction
        // after release, doesn't start the stop animation again.
        if (_cookie is null)
            return;
        if (changeAnimationOnStop && sprite != null)
            sprite.Play(stopAnimationName);
        Forget();
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Stop();

    protected override void WhenDestroyed() => Stop();

    private void Forget()
    {
        _cookie?.Release();
        _cookie = null;
    }
}
