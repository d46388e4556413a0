namespace Hexbanner;

/// <summary>
/// The hero who leads the player's army in a hero challenge. He has his own faction, skin and spells; level, attributes, items,
/// mana and blessing are those of the player.
/// </summary>
public sealed class ChallengeHeroData : IPlayerProvider, ISpellProvider, IBlessBonus, IItemProvider
{
    /// <summary>The settings for generating his army.</summary>
    public DungeonData dataPlayer;

    /// <summary>The animation shown on both sides of him in the start popup.</summary>
    public string effects = "";

    public string skinId = "";

    /// <summary>Multiplies the gold for the battle.</summary>
    public float coeffGold;

    /// <summary>His faction, as the integer value of <see cref="CreatureFaction"/>.</summary>
    public int indexFactions;

    public IPlayerSpellData[]? spell;

    private static Player player => Player.current;

    public int level => player.level;
    public CreatureFaction faction => (CreatureFaction)indexFactions;
    string IPlayerProvider.skinId => skinId;
    public int GetAttributeValue(PlayerAttribute attribute, int preset) => player.GetAttributeValue(attribute, preset);

    public int runes => player.runes;
    public IEnumerable<IEnumerable<string>>? GetSpellNames() => Tables.Factions[indexFactions].spellsName;
    public IPlayerSpellData? GetAvailableSpell(string name) => Array.Find(spell ?? [], known => known.name == name);

    public int blessPoints => player.cache.blessPoints;
    public bool self => true;

    public IPlayerItemData? GetEquippedItem(PlayerItemSlot slot, int preset) => player.GetEquippedItem(slot, preset);
}
