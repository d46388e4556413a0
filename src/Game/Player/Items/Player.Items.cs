namespace Hexbanner;

public sealed partial class Player
{
    public PlayerItemData? AddItem(Item? item, ItemSource source) => AddItem(item, 1, source);

    public PlayerItemData? AddItem(Item? item, int amount, ItemSource source)
    {
        if (item == null)
            return null;
        var place = FindItemPlace(item);
        if (place < 0)
        {
            place = ~place;
            _items.Insert(place, new ItemData(item));
        }
        var owned = (ItemData)_items[place];
        owned.Add(amount, source);
        onItemsChanged.Fire(this, owned);
        return owned;
    }

    /// <summary>Removes pieces of an item. If none is left, it is also unequipped.</summary>
    public bool SpendItem(Item? item, int amount)
    {
        if (GetItem(item) is not ItemData owned || !owned.Spend(amount))
            return false;
        if (owned.amount == 0)
            for (var preset = 0; preset < EquipPresetCount; preset++)
                if (GetEquippedItem(item!.slot, preset) == owned)
                    SetEquippedItem(item.slot, null, preset);
        onItemsChanged.Fire(this, owned);
        return true;
    }

    public bool CheckSpendItem(Item? item, int amount) => GetItem(item) is { } owned && owned.amount >= amount;

    /// <summary>
    /// Whether losing pieces of an item would unequip it, or lower the grade of an equipped ring or amulet, in any equipment preset.
    /// </summary>
    public bool WouldLoseEquipped(Item? item, int amount) => FindPresetsLosing(item, amount).Any();

    /// <summary>The equipment presets for which <see cref="WouldLoseEquipped"/> is true.</summary>
    public IEnumerable<int> FindPresetsLosing(Item? item, int amount)
    {
        if (GetItem(item) is not { amount: > 0 } owned)
            return [];
        var left = owned.amount - amount;
        return left < 1 || item!.GetLevelPlayerItem(null, left) < item.GetLevelPlayerItem(null, owned.amount)
            ? Enumerable.Range(0, EquipPresetCount).Where(preset => GetEquippedItem(item!.slot, preset) == owned)
            : [];
    }

    /// <summary>Whether the player has ever had the item.</summary>
    public bool HasItem(Item? item) => GetItem(item) is not null;

    public PlayerItemData? GetItem(Item? item) =>
        item != null && FindItemPlace(item) is >= 0 and var place ? _items[place] : null;

    private int FindItemPlace(Item item) => Utilities.BinarySearchFirst(
        _items, item.className, (owned, name) => string.CompareOrdinal(owned.name, name));

    /// <summary>Sorts a list that was just loaded, because items are found by binary search.</summary>
    private void SortItems() => _items.Sort((one, other) => string.CompareOrdinal(one.name, other.name));

    /// <summary>Payment and saving are up to the caller.</summary>
    public void UpgradeItem(PlayerItemData? entry)
    {
        if (entry is ItemData owned && _items.Contains(owned) && owned.Upgrade())
            onItemUpgraded.Fire(this, owned);
    }

    /// <summary>The remaining seconds, and the id, of the cooldown between enchantments. False if there is none.</summary>
    public bool GetItemsEnchantCooldown(out float cooldown, out long timestamp)
    {
        (cooldown, timestamp) = _itemsEnchantCooldown > 0 ? (_itemsEnchantCooldown, _itemsEnchantCooldownTimestamp) : (0, 0);
        return cooldown > 0;
    }

    public void SetItemsEnchantCooldown(float cooldown, long timestamp) =>
        (_itemsEnchantCooldown, _itemsEnchantCooldownTimestamp) = cooldown > 0 ? (cooldown, timestamp) : (0, 0);

    /// <summary>
    /// Converts an amount from the old format, with a decimal digit for each grade, to pieces of the lowest grade.
    /// </summary>
    public static int GetNewCountAmulet(int oldValue) => Regroup(oldValue, Tables.CountAmuletForUpgrade);

    public static int GetNewCountRing(int oldValue) => Regroup(oldValue, Tables.CountRingForUpgrade);

    private static int Regroup(int digits, int factor) =>
        digits <= 0 ? 0 : digits % 10 + factor * Regroup(digits / 10, factor);
}
