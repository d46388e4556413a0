namespace Hexbanner.Server;

/// <summary>A product that brings diamonds, days of blessing and blessing points.</summary>
internal static class DiamondPack
{
    private const int DiamondsType = 1;
    private const int BlessingType = 12;

    public static JObject Fill(Call call, Product product)
    {
        var goods = new JObject { ["type"] = DiamondsType, ["amount"] = product.Diamonds };
        var place = Products.All(call).TakeWhile(other => other.Id != product.Id).Count(other => IsPack(other));
        var days = call.Server.Rules["vars"].Array("diamondBonus") is { } bonus && IsPack(product) && place < bonus.Count
            ? bonus[place].Int()
            : 0;
        if (days > 0)
            goods["extraItems"] = new JArray { new JObject { ["type"] = BlessingType, ["itemId"] = "day", ["amount"] = days } };
        var factor = call.Server.Rules["status"].Object("status").Double("diamondToBlessing");
        Blessing.AddPoints(call, call.Account, (int)Math.Round(product.Diamonds * factor));
        return goods;
    }

    /// <summary>Whether the diamond shop sells the product. The days of blessing depend on its position there.</summary>
    private static bool IsPack(Product product) => product.Id.StartsWith("diamonds", StringComparison.Ordinal);
}
