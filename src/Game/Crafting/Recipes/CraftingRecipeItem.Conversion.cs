/*
 * Works out what disassembling an item returns, describes it in the two confirmation questions and
 * carries it out. The questions and ApplyConversion both draw on goldYield and MaterialYields, so
 * the promised and the granted amounts agree; a change to the yields belongs in those two.
 * ApplyConversion doesn't save the player, which is left to its caller.
 */
namespace Hexbanner;

public partial class CraftingRecipeItem
{
    private static PlayerCacheVars vars => Player.current.cache.vars;

    /// <summary>The gold for disassembling one item.</summary>
    private int goldYield => Math.Max(vars.sellGoldForLevel, vars.sellGoldRareMult * minLevel);

    /// <summary>The resources for disassembling one item; none for simple items.</summary>
    private IEnumerable<ItemResource> MaterialYields()
    {
        if (minLevel < vars.sellResMin)
            yield break;
        foreach (var material in resources)
        {
            // Rounds down per item, before the number of items is applied. With a coefficient of
            // 0.25, 10 iron give 2 and 3 iron give none; four such items return 8 iron, not 10.
            var amount = (int)MathF.Floor(vars.sellResCoef * material.amount);
            if (amount > 0 && Tables.FindItemResourceIndex(material.id) >= 0)
                yield return new ItemResource { id = material.id, amount = amount };
        }
    }

    public override string textConversionButton => Localization.GetMessage("CraftingRecipeItem.MakeOut");

    public override string GetConversionResult(int amount)
    {
        var yields = MaterialYields()
            .Select(material => $"{CraftingResourceItemResource.Get(material.id)!.title} × {amount * material.amount}");
        // Gold is left out when both server values give 0. With sellGoldForLevel 50,
        // sellGoldRareMult 3 and level 20, the larger value, 60, counts for each item.
        if (goldYield > 0)
            yields = yields.Append(new GameCost(GameCurrency.Gold, amount * goldYield).ToString());
        return string.Join(", ", yields);
    }

    public override string MessageConversion1(int amount) =>
        Localization.GetMessageFormat("CraftingRecipeItem.MakeOutFor", Label(amount), GetConversionResult(amount));

    public override string MessageConversion2(int amount) =>
        Localization.GetMessageFormat("CraftingRecipeItem.DestroyFor", Label(amount));

    /// <summary>Disassembles items into resources and gold.</summary>
    public override void ApplyConversion(int amount)
    {
        var player = Player.current;
        // Items are taken first; if the player doesn't have enough, nothing is granted or logged.
        if (!player.SpendItem(item!, amount))
            return;
        var yields = new JArray();
        foreach (var material in MaterialYields())
        {
            player.AddItemResource(material.id!, amount * material.amount);
            yields.Add(new JObject { ["id"] = material.id, ["amount"] = amount * material.amount });
        }
        if (goldYield > 0)
        {
            player.AddGold(amount * goldYield);
            yields.Add(new JObject { ["id"] = "gold", ["amount"] = amount * goldYield });
        }
        player.LogAction("item.conversion", new JObject { ["from"] = item!.className, ["to"] = yields });
    }
}
