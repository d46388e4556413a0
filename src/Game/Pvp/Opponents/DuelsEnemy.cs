namespace Hexbanner;

/// <summary>A stack of a recorded army; an empty place has no type.</summary>
public struct DuelsEnemyUnit
{
    public string? type;
    public int count;
}

/// <summary>How many kinds of creatures of a faction somebody has.</summary>
public readonly record struct DuelsFactionUnit(string faction, int amount);

/// <summary>
/// Another player, a recorded army or a rival that the computer leads: his hero answers the same questions as the player
/// at this device.
/// </summary>
public sealed partial class DuelsEnemy : IPlayerProvider, ISpellProvider, IBlessBonus, IItemProvider
{
    public int version { get; set; }
    public bool isBot { get; set; }
    public int id { get; set; }
    public int rating { get; set; }
    public int xp { get; set; }
    public int level { get; set; } = 1;

    /// <summary>Above 0 as long as he is blessed.</summary>
    public float endTimeBlessing { get; set; }

    public string name { get; set; } = "";

    /// <summary>"-" for who is in no clan.</summary>
    public string clanName { get; set; } = "-";

    public DuelsEnemyUnit[]? army { get; set; }
    public CreatureFaction faction { get; set; }
    public string? skinId { get; set; }
    public DuelsEnemySpell[]? spells { get; set; }
    public DuelsFactionUnit[]? factionUnits { get; set; }
    public DuelsEnemyEquippedItems[]? items { get; set; }

    /// <summary>The mana that he brings along.</summary>
    public int runes { get; set; }

    public int blessPoints { get; set; }

    /// <summary>What a mode says of him beside these.</summary>
    public JObject? extra { get; set; }

    public bool self => false;

    /// <summary>He has one set of equipment, so the preset doesn't matter.</summary>
    public int GetAttributeValue(PlayerAttribute attribute, int preset)
    {
        var place = Array.IndexOf(Tables.PlayerAttributes, attribute);
        if (place < 0)
            return 0;
        var values = new int[Tables.PlayerAttributes.Length];
        Player.CalculateAttributesValues(this, values, -1);
        return values[place];
    }

    public IEnumerable<IEnumerable<string>>? GetSpellNames() => Tables.GetFaction(faction).spellsName;

    public IPlayerSpellData? GetAvailableSpell(string name) =>
        spells is null ? null : Array.Find(spells, spell => spell.name == name);

    public IPlayerItemData? GetEquippedItem(PlayerItemSlot slot, int preset) =>
        items is null ? null : Array.Find(items, worn => worn.item is { } item && item.slot == slot);
}
