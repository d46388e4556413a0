using System.Collections;

namespace Hexbanner;

/// <summary>The state of one craft, including its recipe's decisions.</summary>
public sealed class CraftingSession
{
    /// <summary>The key of a flag: no result is shown when the craft has ended.</summary>
    public const string SkipAfterCraft = "skipAfterCraft";

    private Dictionary<object, object?>? state;
    private JObject? _log;

    public CraftingRecipe recipe { get; private init; } = null!;

    /// <summary>The content of the action log entry, which the crafting screen writes at the end.</summary>
    public JObject log => _log ??= new JObject();

    /// <summary>The costs of the recipe have changed.</summary>
    public bool rebuildCost;

    public CraftItemsPopup? itemsPopup { get; init; }
    public int itemId { get; private init; }

    /// <summary>Starts a craft; null when the player can't afford the immediate costs.</summary>
    public static CraftingSession? Craft(
        CraftingRecipe recipe, List<CraftingResourceCost> cost, out IEnumerator? craftRoutine, CraftItemsPopup? popup,
        int itemId, out bool refreshCost)
    {
        craftRoutine = null;
        refreshCost = false;
        if (recipe.spendImmediately && !CraftingRecipe.ConsumeResourcesCost(recipe, cost, 1))
            return null;
        var session = new CraftingSession { recipe = recipe, itemsPopup = popup, itemId = itemId };
        craftRoutine = CraftRecipe(session);
        return session;
    }

    public static IEnumerator CraftRecipe(CraftingSession session)
    {
        var recipe = session.recipe;
        if (recipe == null)
            yield break;
        if (recipe.Craft(session) is { } craft)
            yield return craft;
        var player = Player.current;
        if (recipe.spendImmediately)
            player.onItemsCraft.Fire(player, recipe as CraftingRecipeItemAmulet, 1);
        player.Save(false);
        if (recipe.AfterCraft(session) is { } show)
            yield return show;
    }

    public void Set(object key, object? value) => (state ??= [])[key] = value;

    public bool Get(object key, out object? value)
    {
        value = null;
        return state is not null && state.TryGetValue(key, out value);
    }
}
