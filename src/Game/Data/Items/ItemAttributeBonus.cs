namespace Hexbanner;

/// <summary>The bonus of an item for one attribute, which grows with the item's level.</summary>
public sealed class ItemAttributeBonus
{
    public PlayerAttribute attribute;
    public int baseValue;
    public int upgradeValue;

    public int GetValue(int level) => baseValue + level * upgradeValue;

    public int GetUpgradeBonus(int level) => level * upgradeValue;

    public int GetUpgradeDelta(int level) => upgradeValue;
}

/// <summary>One line of an item's card.</summary>
public struct ItemAttributeIcon
{
    public string icon;
    public string value;
    public float extraOffset;
}
