using System.Collections;

namespace Hexbanner;

/// <summary>Offers to craft several pieces at once, to those who can pay them and may.</summary>
internal sealed class MultiCraft(CraftingRecipe recipe, List<CraftingResourceCost> cost)
{
    /// <summary>The chosen number; below 1 the player has changed his mind.</summary>
    public int amount { get; private set; } = 1;

    public IEnumerator Ask()
    {
        var vars = Player.current.cache.vars;
        if (!IsAffordable(vars) || !IsAllowed(vars))
            yield break;
        var popup = MultiplyItemCraftPopup.Create(recipe, cost);
        popup.onResult = closed => amount = closed.result;
        yield return Utilities.WaitForPopup(popup);
    }

    private bool IsAffordable(PlayerCacheVars vars)
    {
        var chosen = vars.itemsMulticraftSwitch;
        return vars.itemsMulticraft is { } amounts && chosen >= 0 && chosen < amounts.Count
            && CraftingRecipe.CheckResourcesCost(recipe, cost, amounts[chosen].Int());
    }

    private static bool IsAllowed(PlayerCacheVars vars) => vars.itemsMulticraftMode switch
    {
        0 or 2 => true,
        1 => Player.current.blessing.GetBonusAvailable(BlessBonusType.Multicraft, -1),
        _ => false,
    };
}
