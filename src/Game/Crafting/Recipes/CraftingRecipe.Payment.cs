namespace Hexbanner;

public abstract partial class CraftingRecipe
{
    public static bool CheckResourcesCost(CraftingRecipe recipe, List<CraftingResourceCost> cost, int amount) =>
        Player.current.Check(recipe.PriceOf(amount))
        && cost.TrueForAll(entry => entry.resource.GetAvailableAmount() >= entry.amount * amount);

    /// <summary>The question before a craft that takes equipped items as ingredients; null if it takes none.</summary>
    public static string? AskAboutEquipped(List<CraftingResourceCost> cost, int amount)
    {
        var equipped = cost.FindAll(entry => entry.resource is CraftingResourceItem { item: var item }
            && Player.current.WouldLoseEquipped(item, entry.amount * amount));
        return equipped.Count == 0 ? null : Localization.GetMessageFormat(
            "CraftItemsPopupItem.TakesEquipped", string.Join(", ", equipped.Select(entry => entry.resource.title)));
    }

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
