namespace Hexbanner;

/// <summary>The owner of a hero: the player, or a recorded opponent.</summary>
public interface IPlayerProvider
{
    int level { get; }
    CreatureFaction faction { get; }
    string? skinId { get; }

    /// <summary>A hero who only leads an army has none.</summary>
    int GetAttributeValue(PlayerAttribute attribute, int preset) => 0;
}

public interface ISpellProvider
{
    /// <summary>What he has left between battles.</summary>
    int runes => 0;

    /// <summary>The names of the spells, tree by tree.</summary>
    IEnumerable<IEnumerable<string>>? GetSpellNames();

    /// <summary>What the provider owns of a spell, or null.</summary>
    IPlayerSpellData? GetAvailableSpell(string name);
}

/// <summary>Whose blessing counts.</summary>
public interface IBlessBonus
{
    int blessPoints { get; }

    /// <summary>True for the player at this device: his bonuses end with his blessing.</summary>
    bool self { get; }
}

public interface IItemProvider
{
    IPlayerItemData? GetEquippedItem(PlayerItemSlot slot, int preset);
}
