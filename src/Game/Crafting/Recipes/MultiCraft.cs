using System.Collections;

namespace Hexbanner;

/// <summary>Offers to craft several pieces at once, or to take them apart, to those who have enough and may.</summary>
/// <param name="cost">The ingredients of one piece; null when pieces are taken apart.</param>
internal sealed class MultiCraft(CraftingRecipe recipe, List<CraftingResourceCost>? cost = null)
{
    /// <summary>The chosen number; below 1 when the player has cancelled.</summary>
    public int amount { get; private set; } = 1;

    /// <summary>Whether the player can choose. Otherwise it is a single piece.</summary>
    public bool isOffered => IsAffordable(Player.current.cache.vars) && IsAllowed(Player.current.cache.vars);

    public IEnumerator Ask()
    {
        if (!isOffered)
            yield break;
        var popup = cost is null
            ? MultiplyItemCraftPopup.Create((CraftingRecipeItemBase)recipe, convert: true)
            : MultiplyItemCraftPopup.Create(recipe, cost);
        popup.onResult = closed => amount = closed.result;
        yield return Utilities.WaitForPopup(popup);
        // The smithy has asked about the ingredients of a single piece.
        if (cost is null || amount < 2 || CraftingRecipe.AskAboutEquipped(cost, 1) is not null
            || CraftingRecipe.AskAboutEquipped(cost, amount) is not { } warning)
            yield break;
        var prompt = PromptPopup.Create(warning).AsWarning();
        yield return prompt.WaitForResult();
        if (prompt.result != PromptPopupResult.Yes)
            amount = 0;
    }

    private bool IsAffordable(PlayerCacheVars vars)
    {
        var chosen = vars.itemsMulticraftSwitch;
        return vars.itemsMulticraft is { } amounts && chosen >= 0 && chosen < amounts.Count
            && IsAffordable(recipe, cost, amounts[chosen].Int());
    }

    public static bool IsAffordable(CraftingRecipe recipe, List<CraftingResourceCost>? cost, int amount) => cost is null
        ? Player.current.CheckSpendItem(((CraftingRecipeItemBase)recipe).item, amount)
        : CraftingRecipe.CheckResourcesCost(recipe, cost, amount);

    private static bool IsAllowed(PlayerCacheVars vars) => vars.itemsMulticraftMode switch
    {
        0 or 2 => true,
        1 => Player.current.blessing.GetBonusAvailable(BlessBonusType.Multicraft, -1),
        _ => false,
    };
}
