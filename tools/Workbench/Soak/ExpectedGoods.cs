namespace Hexbanner.Workbench;

/// <summary>
/// The goods that the player must receive for a reply of the server, by their names in <see cref="Goods"/>. Kinds whose amount is
/// decided by the client are left out.
/// </summary>
internal sealed class ExpectedGoods
{
    private readonly Dictionary<string, long> amounts = [];

    /// <param name="results">The contents of an opened chest.</param>
    public void AddChest(JArray? results)
    {
        foreach (var result in results ?? [])
            switch (result.String("type"))
            {
                case "xp" when Player.current.level >= Player.current.GetMaxLevel():
                    break;
                case "gold" or "diamonds" or "xp":
                    Add(result.String("type")!, result.Int(result.String("type")!));
                    break;
                case "itemResource":
                    Add(result.Object("resource").String("id"), result.Object("resource").Int("count", 1));
                    break;
            }
    }

    /// <summary>Subtracts the price of an exchange operation.</summary>
    public void AddPrice(JObject order)
    {
        foreach (var cost in order.Value("cost") as JArray ?? [order.Value("cost")])
            if (cost is JNumber diamonds)
                Add("diamonds", -diamonds.Int());
            else if (GameCost.TryReadFromJson(cost.Object(), out var price))
                Add(price.resource ?? (price.currency == GameCurrency.Gold ? "gold" : "diamonds"), -price.value);
        foreach (var material in order.Array("itemResources") ?? [])
            Add(material.String("id"), -material.Int("amount"));
    }

    public void AddParcel(JObject parcel)
    {
        AddParcelItem(parcel);
        foreach (var item in parcel.Array("extraItems") ?? [])
            AddParcelItem(item);
    }

    /// <summary>The goods of which the player has received another amount.</summary>
    public string FindWrong(Dictionary<string, long> change) => string.Join(", ", amounts
        .Where(good => change.GetValueOrDefault(good.Key) != good.Value).Select(good => $"{good.Key} {good.Value}"));

    private void AddParcelItem(JValue? item)
    {
        AddChest(item.Object("extra").Array("chestResults"));
        var (id, amount) = (item.String("itemId"), Math.Max(1, item.Int("amount")));
        switch ((ParcelItemType)item.Int("type"))
        {
            case ParcelItemType.Diamonds:
                Add("diamonds", item.Int("amount"));
                break;
            case ParcelItemType.Gold:
                Add("gold", item.Int("amount"));
                break;
            case ParcelItemType.Creature or ParcelItemType.Item or ParcelItemType.ItemResources:
                Add(id, amount);
                break;
        }
    }

    private void Add(string? name, long amount)
    {
        if (name is not null)
            amounts[name] = amounts.GetValueOrDefault(name) + amount;
    }
}
