namespace Hexbanner;

/// <summary>
/// The hero of a challenge, who leads an army in the player's place. His faction, look and spells are his own; level,
/// attributes, items, mana and blessing are the player's.
/// </summary>
public sealed class ChallengeHeroData : IPlayerProvider, ISpellProvider, IBlessBonus, IItemProvider
{
    /// <summary>How his army is drawn.</summary>
    public DungeonData dataPlayer;

    /// <summary>The sign at both sides of him before the battle.</summary>
    public string effects = "";

    public string skinId = "";

    /// <summary>Multiplies the gold of a battle.</summary>
    public float coeffGold;

    /// <summary>His <see cref="CreatureFaction"/>.</summary>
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
