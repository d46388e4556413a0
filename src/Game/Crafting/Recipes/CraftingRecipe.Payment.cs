namespace Hexbanner;

public abstract partial class CraftingRecipe
{
    public static bool CheckResourcesCost(CraftingRecipe recipe, List<CraftingResourceCost> cost, int amount) =>
        Player.current.Check(recipe.PriceOf(amount))
        && cost.TrueForAll(entry => entry.resource.GetAvailableAmount() >= entry.amount * amount);

    /// <summary>
    /// The question before a craft that takes equipped items as ingredients; null if it takes none. It lists the equipment presets if
    /// others than the current one lose something.
    /// </summary>
    public static string? AskAboutEquipped(List<CraftingResourceCost> cost, int amount)
    {
        var losses = cost.Select(entry => (entry.resource.title, presets: FindPresetsLosing(entry, amount)))
            .Where(loss => loss.presets.Count > 0).ToList();
        if (losses.Count == 0)
            return null;
        var titles = string.Join(", ", losses.Select(loss => loss.title));
        var presets = losses.SelectMany(loss => loss.presets).Distinct().Order().ToList();
        return presets.Count == 1 && presets[0] == Player.current.mainEquipPreset
            ? Localization.GetMessageFormat("CraftItemsPopupItem.TakesEquipped", titles)
            : Localization.GetMessageFormat(
                "CraftItemsPopupItem.TakesFromOutfits", titles, string.Join(", ", presets.Select(preset => preset + 1)));
    }

    private static List<int> FindPresetsLosing(CraftingResourceCost cost, int amount) => cost.resource is CraftingResourceItem { item: var item }
        ? [.. Player.current.FindPresetsLosing(item, cost.amount * amount)]
        : [];

    /// <summary>
    /// Pays the price <paramref name="extraValue"/> times and the listed resources once. If something is missing, everything
    /// already paid is refunded.
    /// </summary>
    public static bool ConsumeResourcesCost(CraftingRecipe recipe, List<CraftingResourceCost> cost, int extraValue)
    {
        var price = recipe.PriceOf(extraValue);
        if (!Player.current.Check(price)
            || cost.Exists(entry => entry.resource.GetAvailableAmount() < entry.amount))
            return false;
        var paid = 0;
        while (paid < cost.Count && cost[paid].resource.Spend(cost[paid].amount))
            paid++;
        if (paid == cost.Count && Player.current.Spend(price, "Item", recipe.name))
            return true;
        while (--paid >= 0)
            cost[paid].resource.Add(cost[paid].amount);
        return false;
    }

    private GameCost PriceOf(int amount) => cost with { value = cost.value * amount };
}
