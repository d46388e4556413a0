using System.Collections;

namespace Hexbanner;

/// <summary>Sells clan products for money. It appears once the server has sent the offers and the store the prices.</summary>
public abstract class ClanSalePopup : IapOfferPopup
{
    private const string PackPrefix = "diamonds";

    public QvSpriteButton closeButton;

    private bool _isLoaded;
    private LoadingPopup? waiting;

    protected static Player player => Player.current;

    /// <summary>Requests the offers from the server.</summary>
    protected abstract RemoteRequest Ask();

    /// <summary>Shows the offers.</summary>
    /// <param name="result">The reply of the server.</param>
    protected abstract void Fill(JObject result, List<ClanSale> sales);

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        waiting = LoadingPopup.Create(Localization.GetMessage("Common.Loading"), waitTime: 0.5f, minimumShowTime: 1);
        base.OnConfigure();
    }

    protected override void OnDestroyed()
    {
        if (waiting != null)
            waiting.Close();
        base.OnDestroyed();
    }

    protected override IEnumerator OnShowcaseLoaded(IapShowcase showcase)
    {
        if (!showcase.Products.Any(product => product.IsAvailable && product.Id.StartsWith(PackPrefix, StringComparison.Ordinal)))
        {
            Refuse();
            yield break;
        }
        using var request = Ask();
        yield return request;
        if (request.result.Array("offerData") is not { Count: > 0 } offers)
        {
            Refuse();
            yield break;
        }
        Fill(request.result!, [.. offers.Select(offer => new ClanSale(offer!, FindProduct(offer.String("product"))))]);
        _isLoaded = true;
        waiting!.Close();
    }

    /// <param name="receiver">Who gets the goods; 0 for the buyer.</param>
    protected void Buy(ClanSale sale, int receiver = 0) => BuyHidden(sale.productId, sale.offer, receiver);

    private void Refuse()
    {
        _isLoaded = true;
        Alert("DiamondShopPopup.PurchaseDisabled2");
        Close();
    }
}

/// <summary>An offer of the server with its product in the store. An offer without a product can't be bought.</summary>
public sealed class ClanSale
{
    public readonly HiddenOffer offer;

    public ClanSale(JValue data, IapShowcaseProduct? product)
    {
        offer = HiddenOffer.Read(data);
        amount = data.Object("data").Int("amount");
        bonus = data.Object("data").Int("bonus");
        productId = product?.Product.Id;
        price = product?.Product.FormattedPriceText ?? Localization.GetMessage("BundleOfferPopup.Unavailable");
    }

    /// <summary>The diamonds of a gift, without the bonus.</summary>
    public int amount { get; }

    public int bonus { get; }

    /// <summary>The product id of the store; null if the store doesn't sell it.</summary>
    public string? productId { get; }

    public string price { get; }
}
