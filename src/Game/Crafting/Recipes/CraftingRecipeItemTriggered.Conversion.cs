namespace Hexbanner;

public sealed partial class CraftingRecipeItemTriggered
{
    /// <summary>The grindstone for the recipe's type, and the localization key of its name.</summary>
    private (string Stone, string? WordKey) grindstone => type switch
    {
        CraftingRecipeType.Weapon => ("warrior_stone", "CraftingRecipeItemTriggered.Warrior"),
        CraftingRecipeType.Armor => ("defender_stone", "CraftingRecipeItemTriggered.Defender"),
        CraftingRecipeType.Belt => ("archer_stone", "CraftingRecipeItemTriggered.Archer"),
        CraftingRecipeType.Boots => ("mage_stone", "CraftingRecipeItemTriggered.Mage"),
        _ => ("warrior_stone", null),
    };

    /// <summary>The number of grindstones for one item.</summary>
    private int stoneYield
    {
        get
        {
            var vars = Player.current.cache.vars;
            var price = vars.grindStoneExtraCost;
            return price <= 0 ? 0 : (int)MathF.Floor(vars.masterfulToGrindstone * cost.value / price);
        }
    }

    public override string textConversionButton => Localization.GetMessage("RewardItemConversionPopup.ConversionContentText0");

    public override string GetConversionResult(int amount) => Counted(trigger != null ? trigger.title : "", amount);

    public override string MessageConversion1(int amount) => Localization.GetMessageFormat(
        "CraftingRecipeItemTriggered.SimplifyAndGet", Label(amount), GetConversionResult(amount));

    public override string MessageConversion2(int amount) => Localization.GetMessageFormat(
        "CraftingRecipeItemTriggered.DestroyAndGet", Label(amount), GetConversionResult(amount));

    public string GetConversionGrindstoneResult(int amount)
    {
        var word = grindstone.WordKey is { } key ? Localization.GetMessage(key) : "";
        return $"{Localization.GetMessage("CraftingRecipeItemTriggered.GrindStone")} {word} (×{amount * stoneYield})";
    }

    public override string MessageConversionGrindstone(int amount) => Localization.GetMessageFormat(
        "CraftingRecipeItem.MakeOutFor", Label(amount), GetConversionGrindstoneResult(amount));

    /// <summary>Converts items into those of the triggering recipe.</summary>
    public override void ApplyConversion(int amount)
    {
        var player = Player.current;
        if (!player.SpendItem(item!, amount))
            return;
        player.AddItem(trigger!.item!, amount, ItemSource.Craft);
        player.LogAction("item.conversion", new JObject
        {
            ["from"] = item!.className,
            ["to"] = trigger.item!.className,
            ["amount"] = amount,
        });
    }

    public override void ApplyConversionGrindstone(int amount)
    {
        var player = Player.current;
        if (!player.SpendItem(item!, amount))
            return;
        player.AddItemResource(grindstone.Stone, amount * stoneYield);
        player.LogAction("item.conversionGrindstone", new JObject
        {
            ["from"] = trigger!.item!.className,
            ["to"] = grindstone.Stone,
            ["value"] = amount * stoneYield,
            ["amount"] = amount,
        });
    }
}
