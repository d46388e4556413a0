namespace Hexbanner;

/// <summary>The definition of one kind of equipment: what it is worth, gives and looks like at each level.</summary>
public partial class Item : Component
{
    public string iconSprite = "";
    public PlayerItemSlot slot;

    /// <summary>The player level that the item asks for before its first upgrade.</summary>
    public int minLevel = 1;

    public ItemCostCurrency costCurrency;
    public int cost;
    public bool isGreat;
    public int greatness = -1;
    public ItemTier tier;
    public int upgradeLevels = 5;
    public int upgradeCostBase;
    public int upgradeCostIncrease;
    public ItemAttributeBonus[] attributes = [];

    /// <summary>What the worn item tells the player's state, or nothing.</summary>
    public string stateTag = "";

    public string className => name;
}
