namespace Hexbanner;

/// <summary>A piece of equipment that is chosen for the player, by his level or at random.</summary>
[GoodType("suitableItem")]
public sealed class ComplexBundleSuitableItem : ItemGood
{
    /// <summary>Selects the random streams of the highest level range in <see cref="Player.GetNumSeedItem"/>.</summary>
    private const int StreamLevel = 50;

    private CraftingRecipeItemBase _itemRecipe;
    private CraftingRecipeType _type;

    /// <summary>How many levels below the player's own the item should be.</summary>
    private int _level;

    private bool _commonOnly, _shuffle;

    protected override Item item => _itemRecipe.item!;

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _level = itemData.Int("level");
        _commonOnly = itemData.Bool("commonOnly");
        _shuffle = itemData.Bool("shuffle");
        if (!TryReadType(itemData.String("id"), out _type)
            || !GetSuitableItem(out var recipe, out _, _type, _level, offerId, parentOfferId, _commonOnly, _shuffle))
            return false;
        _itemRecipe = recipe!;
        return true;
    }

    public override void WriteData(JObject itemData)
    {
        itemData["id"] = _type.ToString();
        itemData["level"] = _level;
        itemData["commonOnly"] = _commonOnly;
        itemData["shuffle"] = _shuffle;
    }

    public override GameCost? GetPreferredCost(GameCurrency currency) =>
        _itemRecipe.cost is var cost && cost.currency == currency ? cost : null;

    public override JObject Log => new() { ["id"] = id, ["amount"] = 1, ["levelIncrement"] = _level };

    /// <summary>Reads a kind of equipment; false for any other text.</summary>
    public static bool TryReadType(string? name, out CraftingRecipeType type)
    {
        type = CraftingRecipeItemBase.ItemSlotMap.Values.FirstOrDefault(known => known.ToString() == name);
        return type != CraftingRecipeType.Unknown;
    }

    /// <summary>
    /// Finds the item of an offer. It is chosen once, so that the player gets the item that he was shown, however late it is
    /// delivered. The parts of a bundle have different items.
    /// </summary>
    /// <param name="offerId">0 for none: then each call chooses anew.</param>
    /// <param name="commonOnly">Whether to choose among the items that cost gold, instead of those that cost diamonds.</param>
    public static bool GetSuitableItem(
        out CraftingRecipeItemBase? recipe, out GameCost? price, CraftingRecipeType type, int level, int offerId, int parentOfferId,
        bool commonOnly, bool shuffle)
    {
        var offers = Player.current.offers;
        var known = offers.FindChoice(offerId, type.ToString());
        recipe = known is null ? null : CraftingRecipeItemBase.FindRecipe(Item.Find(known.name));
        recipe ??= Choose(type, level, offers.GetBannedItems(parentOfferId, offerId), commonOnly, shuffle);
        price = recipe?.cost;
        if (recipe is null)
            return false;
        offers.StoreChoice(new(offerId, parentOfferId, type.ToString(), recipe.item!.className));
        return true;
    }

    private static CraftingRecipeItemBase? Choose(
        CraftingRecipeType type, int level, List<string> banned, bool commonOnly, bool shuffle)
    {
        var player = Player.current;
        var recipes = CraftingRecipe.FindFilterSort(type).OfType<CraftingRecipeItemBase>()
            .Where(recipe => recipe.type == type && !recipe.isGreat && recipe.minLevel <= player.level
                && IsPricedAs(recipe.cost, commonOnly)
                && !banned.Contains(recipe.item!.className) && !player.IsTopEquip(recipe.name))
            .OrderByDescending(recipe => recipe.minLevel).ToList();
        if (recipes.Count == 0)
            return null;
        return shuffle
            ? recipes[player.GetRandomValue(player.GetNumSeedItem(StreamLevel, (int)type), 0, recipes.Count)]
            : recipes.Find(recipe => recipe.minLevel <= player.level - level) ?? recipes[0];
    }

    private static bool IsPricedAs(GameCost cost, bool common) => common
        ? cost.currency != GameCurrency.Diamonds
        : cost.currency != GameCurrency.Gold && cost.value >= 1;
}
