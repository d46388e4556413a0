/*
 * Saves and loads items, spells, worn equipment and item resources as JSON. ReadItems must run
 * before ReadEquipment, because equipment is saved by name and resolved against the items the
 * player owns. Equipment and resources live in arrays that run parallel to Tables.ItemSlots and
 * Tables.ItemResources, but the save uses names as keys, so reordering those tables doesn't break
 * it. Unknown names are dropped on loading.
 */
namespace Hexbanner;

public sealed partial class Player
{
    private static string KeyOf(PlayerItemSlot slot) => slot.ToString().ToLowerInvariant();

    private void WriteItems(JObject save)
    {
        save["items"] = _items.Select(owned => (JValue)((ItemData)owned).ToJson()).ToJArray();
        // Without a running cooldown, both keys are left out.
        if (_itemsEnchantCooldown <= 0)
            return;
        save["itemsEnchantCooldown"] = _itemsEnchantCooldown;
        save["itemsEnchantCooldownTimestamp"] = _itemsEnchantCooldownTimestamp;
    }

    private void ReadItems(JObject json)
    {
        foreach (var record in json.Array("items") ?? [])
            if (ItemData.FromJson(record) is { } owned)
            {
                _items.Add(owned);
                // Items with an enchantment are also put in the list of ticking items, which isn't
                // saved and has to be rebuilt here.
                if (owned.enchantData is not null)
                    _itemsTicking.Add(owned);
            }
        SortItems();
        SetItemsEnchantCooldown(json.Float("itemsEnchantCooldown"), json.Long("itemsEnchantCooldownTimestamp"));
    }

    public void SpellsWrite(JObject save) => save["spells"] = _spells
        .Select(spell => (JValue)new JObject
        {
            ["name"] = spell.name,
            ["countSlice"] = spell.sliceCount,
            ["countLocal"] = spell.sliceLocal,
            ["countParcel"] = spell.sliceParcel,
        })
        .ToJArray();

    /// <summary>
    /// Adds to the spells without clearing them, so a second read into the same player needs
    /// SpellsReset first.
    /// </summary>
    public void SpellsRead(JValue json)
    {
        foreach (var record in json.Array("spells") ?? [])
            if (record.String("name") is { Length: > 0 } name && Spell.Find(name) != null)
                _spells.Add(new SpellData(
                    name, Count(record, "countSlice"), Count(record, "countLocal"), Count(record, "countParcel")));
        // The total is calculated from the loaded spells and not saved, so it can't disagree with
        // them.
        allCountSlice = _spells.Sum(spell => spell.sliceCount);
        SortSpells();
        // Has to follow the loading of the spells, because the maximum of runes grows with each
        // learned one.
        if (json.Bool("recalcSpells"))
            runes = this.GetMaxRunes();

        // Negative counts become 0, which keeps the total from shrinking.
        static int Count(JValue? record, string key) => Math.Max(0, record.Int(key));
    }

    public void SpellsReset()
    {
        _spells.Clear();
        allCountSlice = 0;
    }

    private void WriteEquipment(JObject save)
    {
        // The main set leaves out items that the player no longer has. The extra sets are written
        // unfiltered, and ReadSlots checks them on loading.
        save["equippedItems"] = WriteSlots(_equippedItems, worn => _items.Contains(worn));
        save["mainEquipPreset"] = mainEquipPreset;
        save["currentEquipPreset"] = currentEquipPreset;
        save["extraEquipped"] = _extraEquippedItems.Select(preset => WriteSlots(preset, _ => true)).ToJArray();
    }

    private static JValue WriteSlots(PlayerItemData?[] equipment, Predicate<PlayerItemData> isWritten)
    {
        var record = new JObject();
        for (var i = 0; i < equipment.Length; i++)
            if (equipment[i] is { } worn && isWritten(worn))
                record[KeyOf(Tables.ItemSlots[i])] = worn.name;
        return record;
    }

    private void ReadEquipment(JObject json)
    {
        ReadSlots(json.Object("equippedItems"), _equippedItems);
        mainEquipPreset = ReadPreset(json, "mainEquipPreset", EquipPresetCount);
        currentEquipPreset = ReadPreset(json, "currentEquipPreset", EquipPresetCount);
        var presets = json.Array("extraEquipped");
        // Takes at most EquipPresetCount sets; more in the save are ignored.
        for (var i = 0; i < Math.Min(presets.Count(), EquipPresetCount); i++)
            ReadSlots(presets![i].Object(), _extraEquippedItems[i]);
        var equips = json.Array("presetsEquip");
        // Each squad stores the index of an equipment set, so the loop is bounded by the number of
        // squads and the value by the number of sets.
        for (var i = 0; i < Math.Min(equips.Count(), PresetCount); i++)
            _presetsEquip[i] = ToPreset(equips![i].Int(), EquipPresetCount);
        // Comes last, when all equipment is in place.
        RefreshState();
    }

    private void ReadSlots(JObject? record, PlayerItemData?[] equipment)
    {
        // An item is worn only if it exists, the player owns it and it belongs in this slot.
        // Otherwise the slot is emptied, whatever it held before.
        for (var i = 0; i < equipment.Length; i++)
            equipment[i] = record.String(KeyOf(Tables.ItemSlots[i])) is { Length: > 0 } name
                && GetItem(Item.Find(name)) is { } worn && worn.item.slot == Tables.ItemSlots[i]
                ? worn
                : null;
    }

    private void WriteItemResources(JObject save)
    {
        var resources = new JObject();
        // Resources that the player has none of are left out, and the whole key too if nothing
        // remains.
        for (var i = 0; i < _itemResources.Length; i++)
            if (_itemResources[i] is { isEmpty: false } stock)
                resources[Tables.ItemResources[i].Id] =
                    new JObject { ["amount"] = (int)stock, ["earned"] = stock.earned, ["spent"] = stock.spent };
        if (resources.Count > 0)
            save["itemResources"] = resources;
    }

    private void ReadItemResources(JObject json)
    {
        // Resources that are no longer in the table are skipped.
        foreach (var (id, record) in json.Object("itemResources") ?? new JObject())
            if (Tables.FindItemResourceIndex(id) is >= 0 and var index)
                _itemResources[index] = new SecurityAmount(record.Int("amount"), record.Int("earned"), record.Int("spent"));
    }
}
