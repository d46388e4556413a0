namespace Hexbanner;

public sealed partial class CraftingRecipeItemAmulet
{
    /// <summary>Applies the server's conditions; invalid ones are ignored.</summary>
    public override void RemoteUpdate(JObject? answer, out bool success) => success =
        baseCost.currency == GameCurrency.Diamonds
            ? UpdatePaid(answer.Object("paid").Object(result.ToString()))
            : UpdateCrafted(answer.Object("craft").Object(result.ToString()));

    private bool UpdatePaid(JObject? terms)
    {
        if (terms is null)
            return false;
        ReadResult(terms);
        baseCost = new GameCost(GameCurrency.Diamonds, terms.Int("diamondBase", baseCost.value));
        costIncrement = terms.Int("diamondInc", costIncrement);
        return true;
    }

    private bool UpdateCrafted(JObject? terms)
    {
        var slots = terms.Array("slots");
        var (ids, costs) = (new List<string>(), new List<CraftingResourceCost>());
        foreach (var slot in slots ?? new JArray())
        {
            var material = slot is JArray { Count: 2 } pair ? CraftingResourceItemResource.Get(pair[0].String()) : null;
            ids.Add(material?.id ?? "");
            if (material is not null)
                costs.Add(new(material, slot.Array()![1].Int(amountResources)));
            else
                Log.Warning($"{name}: the server's terms name an unknown material.");
        }
        if (costs.Count == 0)
            return false;
        ReadResult(terms!);
        cooldown = terms.Int("cooldown", cooldown);
        resources = ids;
        _cost = costs;
        return true;
    }

    private void ReadResult(JObject terms)
    {
        availableLevel = terms.Int("availableLevel", availableLevel);
        possibleResult = terms.Int("possibleResult", possibleResult);
        probability = terms.Float("probability", probability);
    }
}
