/*
 * Saves and loads the player's creatures, factions and squads as JSON. The readers depend on each
 * other's results: ReadArmy must run before ReadFactions, which guesses a missing faction from the
 * units, and before ReadSquads, which accepts only units the player has. Damaged or unknown
 * records are skipped one by one, so that the rest of the save still loads.
 */
namespace Hexbanner;

public sealed partial class Player
{
    private void WriteArmy(JObject save)
    {
        save["factions"] = _factions.Select(WriteFaction).ToJArray();
        save["specialUnits"] = _specialUnits
            .Select(unit => (JValue)new JObject { ["id"] = unit.name, ["attempts"] = unit.attempts })
            .ToJArray();
        save["unitsAvailable"] = _unitsAvailable.Select(WriteUnit).ToJArray();
    }

    private void ReadArmy(JObject json)
    {
        // A record without an id or with no attempts left is dropped.
        foreach (var record in json.Array("specialUnits") ?? [])
            if (record.Int("attempts") is > 0 and var attempts && record.String("id") is { Length: > 0 } id)
                _specialUnits.Add(new PlayerSpecialUnit(id, attempts));
        // Units are kept only with a positive amount and an id. The other amounts tell where units
        // came from and are taken as they are.
        foreach (var record in json.Array("unitsAvailable") ?? [])
            if (record.Int("amount") is > 0 and var amount && record.String("id") is { Length: > 0 } id)
                _unitsAvailable.Add(new PlayerUnitData(
                    id, amount, record.Int("giftedAmount"), record.Int("amountChest"), record.Int("amountRefill"),
                    record.Int("amountShop"), record.Int("amountOffer"), record.Int("amountGift")));
    }

    private static JValue WriteUnit(PlayerUnitData unit)
    {
        var record = new JObject
        {
            ["id"] = unit.name,
            ["amount"] = unit.amount,
            ["amountChest"] = unit.amountChest,
            ["amountRefill"] = unit.amountRefill,
            ["amountShop"] = unit.amountShop,
            ["amountOffer"] = unit.amountOffer,
            ["amountGift"] = unit.amountGift,
        };
        // Units without gifts do without this key, which keeps the save shorter.
        if (unit.giftedAmount != 0)
            record["giftedAmount"] = unit.giftedAmount;
        return record;
    }

    /// <summary>
    /// The key "isAvailable" holds isBought. Only the record of the current faction has
    /// "isCurrent", and ReadFaction finds the current faction by it.
    /// </summary>
    private JValue WriteFaction(PlayerFactionData owned)
    {
        var record = new JObject
        {
            ["id"] = owned.faction.ToString(),
            ["isActivated"] = owned.isActivated,
            ["isAvailable"] = owned.isBought,
        };
        if (owned == currentFaction)
            record["isCurrent"] = true;
        record["currentSkin"] = owned.currentSkinId;
        record["skinsAvailable"] = owned.SkinsToJson();
        return record;
    }

    private void ReadFactions(JObject json)
    {
        // The first record of a faction wins; a repeated or unknown one is skipped.
        foreach (var record in json.Array("factions") ?? [])
            if (TryParseFaction(record.String("id"), out var faction) && GetFaction(faction) is null)
                ReadFaction(record, faction);
        // Saves with units but no usable faction get one guessed from the units. A player with
        // neither stays without a faction.
        if (_factions.Count == 0 && _unitsAvailable.Count > 0)
            _factions.Add(new PlayerFactionData(GuessFaction()));
        // Applies when no record was marked as current. It remains null if the list is empty.
        currentFaction ??= _factions.FirstOrDefault();
    }

    private void ReadFaction(JValue? record, CreatureFaction faction)
    {
        // Old saves misspell the key. Saves without either key are from when every faction came with its hero.
        var isBought = record.Bool("isAvailable", record.Bool("isAvialable", true));
        var owned = new PlayerFactionData(faction, record.String("currentSkin"), isBought, record.Bool("isActivated"));
        owned.SkinsFromJson(record.Array("skinsAvailable"));
        _factions.Add(owned);
        // The faction is already in the list at this point, so the return only skips making it
        // current.
        if (!record.Bool("isCurrent"))
            return;
        // The current faction counts as bought even if its record says otherwise, so the player
        // never plays one he doesn't own.
        owned.isBought = true;
        currentFaction = owned;
    }

    /// <summary>For old saves without factions: the faction of the first known creature.</summary>
    private CreatureFaction GuessFaction() => _unitsAvailable
        .Select(unit => CreatureMetadata.Find(unit.name)?.faction ?? CreatureFaction.Unknown)
        .FirstOrDefault(faction => faction != CreatureFaction.Unknown, CreatureFaction.Knights);

    /// <summary>
    /// Enum.TryParse also accepts numbers such as "1", even those without a name, and ignores
    /// spaces around a name. Comparing with GetName lets only the exact name through.
    /// </summary>
    private static bool TryParseFaction(string? id, out CreatureFaction faction) =>
        Enum.TryParse(id, out faction) && faction != CreatureFaction.Unknown && Enum.GetName(faction) == id;

    private void WriteSquads(JObject save)
    {
        // The equipment chosen for each squad is read back by ReadEquipment, and currentPreset by
        // ReadChosenPresets, not by ReadSquads.
        save["presetsEquip"] = _presetsEquip.Select(equip => (JValue)equip).ToJArray();
        save["currentPreset"] = currentPreset;
        // An empty place is written as null, so that the other creatures keep their places.
        save["presets"] = _unitsPicked.Select(squad => squad.Select(unit => (JValue?)unit?.name).ToJArray()).ToJArray();
    }

    private void ReadSquads(JObject json)
    {
        var presets = json.Array("presets");
        // Squads beyond PresetCount are ignored, and squads missing from the save stay as they
        // are.
        for (var preset = 0; preset < Math.Min(presets.Count(), PresetCount); preset++)
            ReadSquad(presets![preset].Array(), _unitsPicked[preset]);
    }

    /// <summary>Skips creatures that the player doesn't have, and those that are in the squad already.</summary>
    private void ReadSquad(JArray? names, PlayerUnitData?[] squad)
    {
        // A skipped name leaves its place untouched and the later ones don't move up: the names A,
        // A, B fill places 0 and 2.
        for (var place = 0; place < Math.Min(names.Count(), SquadSize); place++)
            if (names![place].String() is { } name && GetAvaliableUnit(name) is { } unit && !squad.Contains(unit))
                squad[place] = unit;
    }
}
