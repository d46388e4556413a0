namespace Hexbanner;

/// <summary>
/// Reports the progress of a sprite's animation to other code: whether it has finished, and the events of its last update.
/// </summary>
public sealed class QvSpriteAnimationCookie : PooledObject<QvSpriteAnimationCookie, ValueTuple>
{
    public bool isFinished { get; set; }
    public List<string> currentEvents { get; set; } = new(1);

    /// <summary>Adds a reference for the caller.</summary>
    public static QvSpriteAnimationCookie Acquire() => AcquireInternal(default);

    protected override void Cleanup()
    {
        isFinished = false;
        currentEvents.Clear();
    }
}
