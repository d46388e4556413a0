namespace Hexbanner;

/// <summary>The owner of a hero: the player, or a recorded opponent.</summary>
public interface IPlayerProvider
{
    int level { get; }
    CreatureFaction faction { get; }
    string? skinId { get; }

    /// <summary>0 for heroes without attributes, such as those of recorded armies.</summary>
    int GetAttributeValue(PlayerAttribute attribute, int preset) => 0;
}

public interface ISpellProvider
{
    /// <summary>The runes at the start of a battle.</summary>
    int runes => 0;

    /// <summary>The names of the spells by spell tree.</summary>
    IEnumerable<IEnumerable<string>>? GetSpellNames();

    /// <summary>The owned spell, or null.</summary>
    IPlayerSpellData? GetAvailableSpell(string name);
}

/// <summary>The player whose blessing applies.</summary>
public interface IBlessBonus
{
    int blessPoints { get; }

    /// <summary>True for the local player, whose bonuses end with his blessing.</summary>
    bool self { get; }
}

public interface IItemProvider
{
    IPlayerItemData? GetEquippedItem(PlayerItemSlot slot, int preset);
}
