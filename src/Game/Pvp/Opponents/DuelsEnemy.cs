namespace Hexbanner;

/// <summary>A stack of an opponent's army. Empty slots have no type.</summary>
public struct DuelsEnemyUnit
{
    public string? type;
    public int count;
}

/// <summary>How many kinds of creatures of a faction the opponent owns.</summary>
public readonly record struct DuelsFactionUnit(string faction, int amount);

/// <summary>
/// The other side of a duel: another player, a recorded army or an AI player. Battles and profiles read it through the same
/// interfaces as the local player.
/// </summary>
public sealed partial class DuelsEnemy : IPlayerProvider, ISpellProvider, IBlessBonus, IItemProvider
{
    public int version { get; set; }
    public bool isBot { get; set; }
    public int id { get; set; }
    public int rating { get; set; }
    public int xp { get; set; }
    public int level { get; set; } = 1;

    /// <summary>Above 0 while the opponent has a blessing.</summary>
    public float endTimeBlessing { get; set; }

    public string name { get; set; } = "";

    /// <summary>"-" without a clan.</summary>
    public string clanName { get; set; } = "-";

    public DuelsEnemyUnit[]? army { get; set; }
    public CreatureFaction faction { get; set; }
    public string? skinId { get; set; }
    public DuelsEnemySpell[]? spells { get; set; }
    public DuelsFactionUnit[]? factionUnits { get; set; }
    public DuelsEnemyEquippedItems[]? items { get; set; }

    /// <summary>The mana with which the hero begins the battle.</summary>
    public int runes { get; set; }

    public int blessPoints { get; set; }

    /// <summary>Additional data of the battle mode, such as "trimLeadership".</summary>
    public JObject? extra { get; set; }

    public bool self => false;

    /// <summary>An opponent has only one set of equipment, so the preset is ignored.</summary>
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
