using System.Text;

namespace Hexbanner;

/// <summary>Packs with fixed prices, read from content/Data/Shops.json.</summary>
public sealed class ShopStock(JObject stock)
{
    static ShopStock() => Resources.AddReader<ShopStock>(
        [".json"], static (_, bytes) => new((JObject)JValue.FromJson(Encoding.UTF8.GetString(bytes))!));

    public static ShopStock current => Resources.Load<ShopStock>("Data/Shops")!;

    public readonly CurrencyShopLot[] goldPacks = [.. stock.Array("goldPacks")!.Select(pack => new CurrencyShopLot(
        pack.Int("amount"), pack.Int("bonus"), pack.Int("price"), pack.String("numPack")!))];

    /// <summary>Pack sizes in which crafting materials are sold.</summary>
    public readonly int[] resourcePacks = [.. stock.Array("resourcePacks")!.Select(amount => amount.Int())];
}
