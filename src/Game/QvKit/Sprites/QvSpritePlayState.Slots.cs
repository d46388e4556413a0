namespace Hexbanner;

public sealed partial class QvSpritePlayState
{
    /// <summary>By the index of the slot in the animation; only those with handlers.</summary>
    private SortedList<int, SpriteSlot>? slotStates;

    /// <summary>For duplicate names the last slot is used.</summary>
    public void AddSlotHandler(string name, QvSpriteSlotHandlerCallback callback, QvSprite sprite, bool activate)
    {
        var index = Animation is null ? -1 : Array.FindLastIndex(Animation.slots, slot => slot.name == name);
        if (index < 0)
            return;
        slotStates ??= [];
        if (!slotStates.TryGetValue(index, out var slot))
            slotStates[index] = slot = new SpriteSlot(Animation!, Animation!.slots[index]);
        if (activate)
            slot.Subscribe(callback, sprite, CurrentFrame);
        else
            slot.Add(callback);
    }

    public void SlotHandlerCallback(QvSpriteSlotEventType type, QvSprite sprite, bool force)
    {
        for (var i = 0; i < slotStates?.Count; i++)
            slotStates.Values[i].Notify(type, sprite, CurrentFrame, force);
    }
}
