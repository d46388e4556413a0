// What the game's data asks of the player, until the player model lands itself: delete this file then.
namespace Hexbanner;

public enum ItemSource { Craft, BuyLocal, BuyParcel, Chest }
public enum BlessBonusType { Gold = 1, Exp = 2, Resources = 3, Autobattle = 4, Multicraft = 6, RunesRestore = 9, ExtraRunes = 15 }
public interface IBlessBonus { int blessPoints { get; } bool self { get; } }

public sealed partial class PlayerUnitData { public string name = ""; public int amount; }
public sealed partial class PlayerFactionData;

public sealed class PlayerItemData(Item item) : IPlayerItemData
{
    public string name => item.className;
    public Item item { get; } = item;
    public int level { get; set; }
    public int amount { get; set; }
    public string extraData => "";
    public int GetCurrentMinLevel() => item.minLevel + (item.minLevelIncrease.isValid ? (level * item.minLevelIncrease).Round() : 0);
}

public sealed partial class BLessing { public bool GetBonusAvailable(BlessBonusType type, int points) => false; }

public sealed partial class Player : GlobalSingleton<Player>
{
    public int level = 1, gold, diamonds, mainEquipPreset, currentEquipPreset;
    public readonly List<PlayerUnitData> unitsAvailable = [];
    public readonly PlayerCache cache;
    public Player() => cache = new PlayerCache(this);
    public Component hostBehaviour => throw new NotSupportedException();
    public readonly JObject variables = new();
    public readonly BLessing blessing = new();
    public readonly Event<Player, CraftingRecipeItemAmulet?, int> onItemsCraft = new();
    public readonly List<(string Action, JObject? Parameters)> actions = [];
    private readonly Dictionary<Item, PlayerItemData> items = [];
    private readonly int[] resources = new int[Tables.ItemResources.Length];

    public bool Check(GameCost cost) => cost.GetCurrentValue() >= cost.value;

    public bool Spend(GameCost cost, string itemType, string itemId)
    {
        if (!Check(cost))
            return false;
        switch (cost.currency)
        {
            case GameCurrency.Gold: gold -= cost.value; return true;
            case GameCurrency.Diamonds: diamonds -= cost.value; return true;
            default: return cost.value == 0 || SpendItemResource(cost.resource!, cost.value);
        }
    }

    public void Save(bool important) { }
    public void LogAction(string action, JObject? parameters) => actions.Add((action, parameters));
    public void AddGold(int amount) => gold += Math.Max(0, amount);

    public PlayerItemData? GetItem(Item? item) => item != null ? items.GetValueOrDefault(item) : null;

    public void AddItem(Item item, int amount, ItemSource source)
    {
        items.TryAdd(item, new PlayerItemData(item));
        items[item].amount += amount;
    }

    public bool SpendItem(Item item, int amount)
    {
        if (GetItem(item) is not { } owned || owned.amount < amount)
            return false;
        owned.amount -= amount;
        return true;
    }

    public int GetItemResource(int index) => (uint)index < (uint)resources.Length ? resources[index] : 0;
    public int GetItemResource(string id) => GetItemResource(Tables.FindItemResourceIndex(id));

    public void AddItemResource(string id, int amount)
    {
        if (Tables.FindItemResourceIndex(id) is >= 0 and var index && amount > 0)
            resources[index] += amount;
    }

    public bool SpendItemResource(string id, int amount)
    {
        if (Tables.FindItemResourceIndex(id) is not (>= 0 and var index) || amount <= 0 || resources[index] < amount)
            return false;
        resources[index] -= amount;
        return true;
    }

    public PlayerItemData? GetEquippedItem(PlayerItemSlot slot, int preset) => null;
    public void SetEquippedItem(PlayerItemSlot slot, PlayerItemData? item, int preset) { }
    public PlayerUnitData? GetAvaliableUnit(string name) => unitsAvailable.Find(unit => unit.name == name);
    public PlayerUnitData? GetPickedUnit(int slot, out int morale, int preset = -1) { morale = 0; return null; }
    public PlayerFactionData? GetFaction(CreatureFaction faction) => null;
    public int GetLeadership(CreatureProfession profession, int preset) => 150 + 50 * level;
    public readonly Seed[] _seeds = new Seed[MaxSeedsCount];
    public int additionalContentCycle;
    public bool AddExchangeOperation(ExchangeOperation operation) => operation.Apply();
}
