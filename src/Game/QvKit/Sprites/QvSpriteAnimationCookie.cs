namespace Hexbanner;

/// <summary>Tells a waiter how far a sprite's animation is: finished, and the events of its last step.</summary>
public sealed class QvSpriteAnimationCookie : PooledObject<QvSpriteAnimationCookie, ValueTuple>
{
    public bool isFinished { get; set; }
    public List<string> currentEvents { get; set; } = new(1);

    /// <summary>With one reference for the caller.</summary>
    public static QvSpriteAnimationCookie Acquire() => AcquireInternal(default);

    protected override void Cleanup()
    {
        isFinished = false;
        currentEvents.Clear();
    }
}
