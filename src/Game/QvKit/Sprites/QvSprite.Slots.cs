namespace Hexbanner;

/// <summary>The state of the animation to which a slot belongs.</summary>
public enum QvSpriteSlotEventType { Normal, Started, Finished }

/// <summary>The current position of a slot, in local coordinates of the sprite's object.</summary>
public readonly record struct QvSpriteSlotEventData(
    QvSpriteSlotEventType type, bool visible, Vector2 position, Vector2 scale, float rotation);

public delegate void QvSpriteSlotHandlerCallback(string name, QvSprite sprite, in QvSpriteSlotEventData data);

public partial class QvSprite
{
    /// <summary>
    /// Tracks a slot, a point that moves with the frames, until the next animation is played. Reports when the animation starts,
    /// whenever the slot moves, and when another animation replaces it.
    /// </summary>
    public void SlotHandler(string name, QvSpriteSlotHandlerCallback callback)
    {
        if (_newState is not null)
            _newState.AddSlotHandler(name, callback, this, activate: false);
        else
            _state?.AddSlotHandler(name, callback, this, activate: true);
    }
}
