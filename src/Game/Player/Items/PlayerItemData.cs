namespace Hexbanner;

/// <summary>How the player got an item.</summary>
public enum ItemSource { Craft, BuyLocal, BuyParcel, Chest }

/// <summary>How long an item can't be enchanted again for gold or for diamonds, as <paramref name="name"/> tells.</summary>
public record struct PlayerItemEnchantData(string name, long clientTimestamp, float timeLeft);

/// <summary>An owned item with its upgrade level, and the times that its next enchantments have to wait.</summary>
public abstract class PlayerItemData(Item item) : IPlayerItemData
{
    public PlayerItemEnchantData[]? enchantData;
    public int _amount;
    public int _level;

    public virtual string name => item.className;
    public virtual Item item { get; } = item;
    public virtual int level => _level;
    public virtual int amount => _amount;

    /// <summary>For the two rings of the islands, the date on which they were won.</summary>
    public virtual string extraData => name switch
    {
        "RingGladiator" => Player.current.cache.volcanoCompleteDate,
        "RingMaster" => Player.current.cache.sandCompleteDate,
        _ => null,
    } ?? "";

    public int GetUpgradeCost() => item.upgradeCostBase + level * item.upgradeCostIncrease;

    /// <summary>The player level required for the next upgrade.</summary>
    public int GetUpgradeLevel() => GetMinLevel(level + 1);

    /// <summary>The player level required for the item at its current upgrade level.</summary>
    public int GetCurrentMinLevel() => GetMinLevel(level);

    private int GetMinLevel(int upgrades) => item.minLevel + (upgrades * item.minLevelIncrease).Round();

    public bool GetEnchant(string slot, out PlayerItemEnchantData data)
    {
        var place = FindEnchant(slot);
        data = place < 0 ? default : enchantData![place];
        return place >= 0;
    }

    public virtual void SetEnchant(string? slot, long timestamp, float cooldown)
    {
        if (string.IsNullOrEmpty(slot) || cooldown <= 0)
            return;
        var place = FindEnchant(slot);
        var enchant = new PlayerItemEnchantData(slot, timestamp, cooldown);
        if (place < 0)
            QvArray.Append(ref enchantData, enchant);
        else
            enchantData![place] = enchant;
    }

    public virtual bool RemoveEnchant(string slot)
    {
        var place = FindEnchant(slot);
        if (place < 0)
            return false;
        RemoveEnchantAt(place);
        return true;
    }

    protected void RemoveEnchantAt(int place) => QvArray.RemoveAt(ref enchantData, place, true);

    private int FindEnchant(string slot) => enchantData is null ? -1 : Array.FindIndex(enchantData, data => data.name == slot);
}
