namespace Hexbanner;

/// <summary>What happened to the animation that a slot belongs to.</summary>
public enum QvSpriteSlotEventType { Normal, Started, Finished }

/// <summary>Where a slot is now, in the coordinates of the sprite's object.</summary>
public readonly record struct QvSpriteSlotEventData(
    QvSpriteSlotEventType type, bool visible, Vector2 position, Vector2 scale, float rotation);

public delegate void QvSpriteSlotHandlerCallback(string name, QvSprite sprite, in QvSpriteSlotEventData data);

public partial class QvSprite
{
    /// <summary>
    /// Follows a slot, a point that moves with the frames, until the next animation is played. Tells when the
    /// animation starts, whenever the slot moves, and when another one takes its place.
    /// </summary>
    public void SlotHandler(string name, QvSpriteSlotHandlerCallback callback)
    {
        if (_newState is not null)
            _newState.AddSlotHandler(name, callback, this, activate: false);
        else
            _state?.AddSlotHandler(name, callback, this, activate: true);
    }
}
