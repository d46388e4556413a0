namespace Hexbanner;

/// <summary>Tracks the current or requested animation of a sprite.</summary>
public sealed class SpriteAnimation : PooledObject<SpriteAnimation, QvSprite>, IAnimation
{
    private QvSprite? sprite;
    private QvSpriteAnimationCookie? _cookie;

    /// <summary>Called once, when the animation has finished.</summary>
    public Action? Finished;

    /// <summary>Null for a sprite without an animation.</summary>
    public static SpriteAnimation? Acquire(QvSprite sprite) => sprite.GetCookie() is null ? null : AcquireInternal(sprite);

    public bool isFinished
    {
        get
        {
            // A destroyed sprite counts as finished, so that nothing waits for it forever.
            if (_cookie is { isFinished: false } && sprite != null)
                return false;
            var finished = Finished;
            Finished = null;
            finished?.Invoke();
            return true;
        }
    }

    public string? currentEvent => _cookie is { currentEvents: [var first, ..] } ? first : null;

    // The sequence releases its own reference when it removes the animation; this one may be released earlier.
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
