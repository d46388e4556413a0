namespace Hexbanner;

/// <summary>Watches the animation that a sprite plays, or is about to play.</summary>
public sealed class SpriteAnimation : PooledObject<SpriteAnimation, QvSprite>, IAnimation
{
    private QvSprite? sprite;
    private QvSpriteAnimationCookie? _cookie;

    /// <summary>Called once, when the animation is found finished.</summary>
    public Action? Finished;

    /// <summary>Null for a sprite that plays nothing.</summary>
    public static SpriteAnimation? Acquire(QvSprite sprite) => sprite.GetCookie() is null ? null : AcquireInternal(sprite);

    public bool isFinished
    {
        get
        {
            // Whoever waits for a sprite that is gone would wait for ever.
            if (_cookie is { isFinished: false } && sprite != null)
                return false;
            var told = Finished;
            Finished = null;
            told?.Invoke();
            return true;
        }
    }

    public string? currentEvent => _cookie is { currentEvents: [var first, ..] } ? first : null;

    // The sequence's own reference goes when it drops the animation, this one a little earlier.
    public void SetAnimationSequence(AnimationSequence sequence) => Retain();
    public void ReleaseAnimationSequence(AnimationSequence sequence) => Release();

    public void SetOwner(CreatureStack? owner) { }
    public void SetTarget(FieldTile? target) { }
    public void Play() { }
    public void Stop() { }

    protected override void Initialize(QvSprite data) => (sprite, _cookie) = (data, data.GetCookie()?.Retain());

    protected override void Cleanup()
    {
        _cookie?.Release();
        sprite = null;
        _cookie = null;
        Finished = null;
    }
}
