/*
 * Stores the worn items by preset and by the slot's position in Tables.ItemSlots, and derives from
 * them a set of flags. The flags are built only when state is read after a change: SetEquippedItem
 * marks them as outdated through RefreshState, and other code that changes worn items or the main
 * preset must call it too.
 */
namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>Flags that the worn items set, such as for passive effects.</summary>
    public HashSet<string> state
    {
        get
        {
            if (_stateDirty)
                LoadStateInternal();
            return _state;
        }
    }

    public void RefreshState() => _stateDirty = true;

    private void LoadStateInternal()
    {
        // The same set is refilled, so a reference kept from an earlier read changes with it.
        _state.Clear();
        LoadState(_state);
        _stateDirty = false;
    }

    private void LoadState(HashSet<string> target)
    {
        // Only the main preset counts; items in the others set no flags.
        foreach (var slot in Tables.ItemSlots)
            if (GetEquippedItem(slot, mainEquipPreset) is { } worn && !string.IsNullOrWhiteSpace(worn.item.stateTag))
                target.Add(worn.item.stateTag);
    }

    /// <summary>
    /// The cast turns a negative number into a huge one, so a single comparison checks both ends.
    /// </summary>
    private static bool IsEquipPreset(int preset) => (uint)preset < EquipPresetCount;

    public PlayerItemData? GetEquippedItem(PlayerItemSlot slot, int preset)
    {
        var place = Array.IndexOf(Tables.ItemSlots, slot);
        return place >= 0 && IsEquipPreset(preset) ? _extraEquippedItems[preset][place] : null;
    }

    IPlayerItemData? IItemProvider.GetEquippedItem(PlayerItemSlot slot, int preset) => GetEquippedItem(slot, preset);

    /// <summary>Equips an item; null removes the current one.</summary>
    public void SetEquippedItem(PlayerItemSlot slot, PlayerItemData? entry, int preset)
    {
        var place = Array.IndexOf(Tables.ItemSlots, slot);
        // An item must be in the inventory with at least one piece; otherwise the slot keeps what
        // it had.
        if (place < 0 || !IsEquipPreset(preset) || (entry is not null && (entry.amount < 1 || !_items.Contains(entry))))
            return;
        _extraEquippedItems[preset][place] = entry;
        RefreshState();
    }
}
