namespace Hexbanner;

/// <summary>A purchase that the store keeps until it is consumed.</summary>
public sealed class GooglePlayBillingPurchase(JObject? json)
{
    /// <summary>The JSON that the store has signed. The payment service verifies it.</summary>
    public string PurchaseData { get; } = json.String("data") ?? "";

    public string PurchaseSignature { get; } = json.String("signature") ?? "";
    public string PurchaseToken { get; } = json.Object("detail").String("purchaseToken") ?? "";
    public string ProductId { get; } = json.Object("detail").String("productId") ?? "";
    public string OrderId { get; } = json.Object("detail").String("orderId") ?? "";
    public bool IsRecovered { get; } = json.Object("detail").Bool("isRecoveredPurchase");

    // Set by the listener that has delivered the goods. If both are set, the purchase is consumed.
    public bool IsApplied { get; set; }
    public bool IsConsumed { get; set; }
}

public readonly record struct GooglePlayBillingProduct(string Id, string Title, string PriceText, double PriceValue, string PriceCurrency)
{
    internal GooglePlayBillingProduct(JValue? json) : this(
        json.String("productId") ?? "", json.String("title") ?? "", json.String("priceText") ?? "", json.Double("priceValue"),
        json.String("priceCurrency") ?? "")
    { }
}
