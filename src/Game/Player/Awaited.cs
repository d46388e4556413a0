// What the game's data asks of the player, until the player model lands itself: delete this file then.
namespace Hexbanner;

public enum ItemSource { Craft, BuyLocal, BuyParcel, Chest }
public enum BlessBonusType { Gold = 1, Exp = 2, Resources = 3, Autobattle = 4, Multicraft = 6, RunesRestore = 9 }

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

public sealed partial class PlayerCacheVars
{
    public JObject values = new();
    public bool Bool(string key, bool missing) => values.Bool(key, missing);
    public JArray? blessLevels => values.Array("blessLevels");
    public JArray? itemsMulticraft => values.Array("itemsMulticraft");
    public int itemsMulticraftSwitch => values.Int("itemsMulticraftSwitch", 1);
    public int itemsMulticraftMode => values.Int("itemsMulticraftMode", 1);
    public JArray? unitCostFactor => values.Array("unitCostFactor");
    public int sellResMin => values.Int("sellResMin", 20);
    public float sellResCoef => values.Float("sellResCoef", 0.5f);
    public int sellGoldForLevel => values.Int("sellGoldForLevel", 50);
    public int sellGoldRareMult => values.Int("sellGoldRareMult", 4);
    public float masterfulToGrindstone => values.Float("masterfulToGrindstone");
    public int grindStoneExtraCost => values.Int("grindStoneExtraCost", 50);
    public int topAmulet => values.Int("topAmulet", 6);
}

public sealed partial class PlayerCache
{
    public readonly PlayerCacheVars vars = new();
    public int blessPoints;
    public JObject? creatureDiamondsStore;
}

public sealed partial class Player : GlobalSingleton<Player>
{
    public int level = 1, gold, diamonds, mainEquipPreset, currentEquipPreset;
    public readonly List<PlayerUnitData> unitsAvailable = [];
    public readonly PlayerCache cache = new();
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
    public int GetRandomValue(int num, int minValue, int maxValue) => GlobalRandom.Range(minValue, maxValue);
    public float GetRandomValue(int num) => GlobalRandom.value;
    public int GetNumSeedItem(int level, int tab) => 7;
    public bool AddExchangeOperation(ExchangeOperation operation) => operation.Apply();
}

/// <summary>Rules that the server may set under "restrictions".</summary>
public static partial class PlayerExtensions
{
    private static JObject? Restrictions(Player player) => player.cache.vars.values.Object("restrictions");
    public static float LeadershipToUnitCostBase(this Player player) => Restrictions(player).Float("leadershipToUnitCostBase", 0.4f);
    public static float LeadershipToUnitCostIncrement(this Player player) => Restrictions(player).Float("leadershipToUnitCostIncrement", 0.1f);
    public static int UnitShopGoldCoefLeadStart(this Player player) => Restrictions(player).Int("unitShopGoldCoefLeadStart", 2500);
    public static int UnitShopGoldCoefLeadFull(this Player player) => Restrictions(player).Int("unitShopGoldCoefLeadFull", 3800);
    public static bool UnitShopGoldCoefLegendTrim(this Player player) => Restrictions(player).Bool("unitShopGoldCoefLegendTrim", false);
    public static float UnitShopGoldCoefGlobalEarly(this Player player) => Restrictions(player).Float("unitShopGoldCoefGlobalEarly", 0.4f);
    public static float UnitShopGoldCoefBaseCommon(this Player player) => Restrictions(player).Float("unitShopGoldCoefBaseCommon", 1);
    public static float UnitShopGoldCoefBaseRare(this Player player) => Restrictions(player).Float("unitShopGoldCoefBaseRare", 1);
    public static float UnitShopGoldCoefBaseElite(this Player player) => Restrictions(player).Float("unitShopGoldCoefBaseElite", 1.5f);
    public static float UnitShopGoldCoefBaseLegend(this Player player) => Restrictions(player).Float("unitShopGoldCoefBaseLegend", 2.5f);
    public static float UnitShopGoldCoefIncCommon(this Player player) => Restrictions(player).Float("unitShopGoldCoefIncCommon", 0.6f);
    public static float UnitShopGoldCoefIncRare(this Player player) => Restrictions(player).Float("unitShopGoldCoefIncRare", 0.7f);
    public static float UnitShopGoldCoefIncElite(this Player player) => Restrictions(player).Float("unitShopGoldCoefIncElite", 0.8f);
    public static float UnitShopGoldCoefIncLegend(this Player player) => Restrictions(player).Float("unitShopGoldCoefIncLegend", 0.9f);
    public static float UnitShopGoldCoefExceed(this Player player) => Restrictions(player).Float("unitShopGoldCoefExceed", 1.5f);

    public static int UpdateCostItem(this Player player, CraftingRecipeItemBase recipe)
    {
        var factors = Restrictions(player).Object("itemsCostFactor");
        if (factors is null || recipe.item == null)
            return recipe.baseCost.value;
        return (int)MathF.Round(recipe.baseCost.value * factors.Float(recipe.item.className, 1));
    }

    public static bool ForgeItem(this Player player, string className, out int weight)
    {
        weight = -1;
        var tiers = player.cache.vars.values.Object("forgeItems");
        for (var tier = 1; tier <= 4; tier++)
            if (tiers.Object(tier.ToString())?.ContainsKey(className) == true)
            {
                weight = tiers.Object(tier.ToString()).Int(className);
                return true;
            }
        return false;
    }

    public static bool CheckUnlockedForPlayer(this Player player, CraftingRecipe recipe) =>
        string.IsNullOrWhiteSpace(recipe.unlockKey)
        || player.GetItem(Item.Find(recipe.name)) is not null
        || player.cache.vars.Bool(recipe.unlockKey, false);
}
