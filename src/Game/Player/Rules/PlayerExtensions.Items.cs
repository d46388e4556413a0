/*
 * Applies the server's item rules to one player: recipe prices, unlocked recipes, the top
 * equipment list and the forge draw. The methods read the player's cached variables on each call
 * and store nothing, so changed rules count from the next call. Where a rule is missing, the price
 * stays at its base.
 */
namespace Hexbanner;

public static partial class PlayerExtensions
{
    private const int ForgeTiers = 4;

    public static int UpdateCostItem(this Player player, CraftingRecipeItemBase recipe)
    {
        var factors = Restrictions(player).Object("itemsCostFactor");
        if (factors is null || recipe.item == null)
            return recipe.baseCost.value;
        // MathF.Round takes halves to the even number: a cost of 25 with factor 0.5 is 12.5 and
        // becomes 12.
        return (int)MathF.Round(recipe.baseCost.value * factors.Float(recipe.item.className, 1));
    }

    public static bool CheckUnlockedForPlayer(this Player player, CraftingRecipe recipe) =>
        string.IsNullOrWhiteSpace(recipe.unlockKey)
        || player.GetItem(Item.Find(recipe.name)) is not null
        || player.cache.vars.Bool(recipe.unlockKey, false);

    public static bool IsTopEquip(this Player player, string className) =>
        player.cache.vars.raw.Array("topEquipment")?.Any(name => name.String() == className) == true;

    /// <summary>Whether the forge can produce an item, and its weight in the draw.</summary>
    public static bool ForgeItem(this Player player, string className, out int weight)
    {
        weight = -1;
        var tiers = Rules(player, s_ForgeItems);
        // The rules hold one object per tier, under the keys "1" to "4". An item listed in several
        // tiers gets the weight of the lowest one.
        for (var tier = 1; tier <= ForgeTiers; tier++)
            if (tiers.Object(tier.ToString()) is { } items && items.ContainsKey(className))
            {
                weight = items.Int(className);
                return true;
            }
        return false;
    }
}
