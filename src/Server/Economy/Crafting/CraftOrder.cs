/*
 * Checks a craft order against the recipe catalogue and answers with the ordered item and amount.
 * Check scales the recipe by the amount and compares both the price and the ingredients that the
 * client states. Check and Confirm each look the recipe up through Find, which refuses unknown
 * items and amulets.
 */
namespace Hexbanner.Server;

/// <summary>Crafting of ordinary items. The result is always the ordered item.</summary>
[Operation(5)]
internal sealed class CraftOrder : Operation
{
    private const int MaxPieces = 100;

    public override IReadOnlyList<string> Identity => ["timestamp", "item"];

    public override void Check(Call call, JObject order)
    {
        var (recipe, amount) = (Find(call, order), order.Int("amount"));
        if (amount is < 1 or > MaxPieces)
            throw new Refusal(Refusal.InvalidInput, detail: "amount");
        CheckPrice(order, recipe.Cost with { value = recipe.Cost.value * amount });
        // Compared as sets, so the order of entries doesn't matter, but amounts aren't summed: for
        // 2 pieces at 3 units each, one entry of 6 matches and two entries of 3 don't.
        if (!IngredientsOf(order).SetEquals(recipe.Ingredients.Select(entry => (entry.Key, entry.Value * amount))))
            throw new Refusal(WrongPrice);
    }

    public override JObject Confirm(Call call, JObject order) =>
        new() { ["resultItem"] = new JObject { [Find(call, order).Item] = order.Int("amount") } };

    /// <summary>Ingredients of the order, with their amounts.</summary>
    internal static HashSet<(string Id, int Amount)> IngredientsOf(JObject order) =>
    [
        .. (order.Array("itemResources") ?? []).Concat(order.Array("items") ?? [])
            .Select(entry => (entry.String("id") ?? "", entry.Int("amount"))),
    ];

    private static RecipeEntry Find(Call call, JObject order) =>
        call.Server.Catalogue.Recipes.GetValueOrDefault(order.String("item") ?? "") is { } recipe
        && call.Server.Catalogue.Items[recipe.Item].Slot != "Amulet"
            ? recipe
            : throw new Refusal("not_available", detail: "item");
}
