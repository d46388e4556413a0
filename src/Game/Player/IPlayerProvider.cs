namespace Hexbanner;

/// <summary>The owner of a hero: the player, or a recorded opponent.</summary>
public interface IPlayerProvider
{
    int level { get; }
    string skinId { get; }
    CreatureFaction faction { get; }
}

public interface ISpellProvider
{
    /// <summary>The names of the spells, tree by tree.</summary>
    IEnumerable<IEnumerable<string>>? GetSpellNames();

    /// <summary>What the provider owns of a spell, or null.</summary>
    IPlayerSpellData? GetAvailableSpell(string name);
}

public interface IItemProvider
{
    IPlayerItemData? GetEquippedItem(PlayerItemSlot slot, int preset);
}
