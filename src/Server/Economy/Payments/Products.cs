namespace Hexbanner.Server;

/// <summary>A product that is sold for money.</summary>
/// <param name="StoreId">The store's id of the product.</param>
internal sealed record Product(string Id, string StoreId, int Base, int Bonus, int Price)
{
    /// <summary>0 for products that are only sold by offers.</summary>
    public int Diamonds => Base + Bonus;
}

internal static class Products
{
    public static IEnumerable<Product> All(Call call) => call.Server.Rules["products"].Array("products")!.Select(row =>
        new Product(row.String("id")!, row.String("storeId")!, row.Int("base"), row.Int("bonus"), row.Int("price")));

    public static Product? Find(Call call, string id) => All(call).FirstOrDefault(product => product.Id == id);

    public static Product? FindInStore(Call call, string storeId) => All(call).FirstOrDefault(product => product.StoreId == storeId);
}
