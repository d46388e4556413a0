using System.Collections;

namespace Hexbanner;

/// <summary>An offer that is sold as a whole for money.</summary>
public abstract class ProductOfferPopup : IapOfferPopup
{
    public OfferStage stage;
    public TextButton buyButton;

    protected abstract AdvertisedOffer? offer { get; }

    protected override void OnConfigure()
    {
        stage.window.close.Tap = CloseHandler;
        stage.Follow(offer, this);
        buyButton.IsEnabled = false;
        base.OnConfigure();
    }

    protected override IEnumerator? OnShowcaseLoaded(IapShowcase showcase)
    {
        var product = FindProduct(offer?.product)?.Product;
        buyButton.text = product is { } found
            ? Localization.GetMessageFormat("BundleOfferPopup.BuyFor", found.FormattedPriceText)
            : Localization.GetMessage("BundleOfferPopup.Unavailable");
        buyButton.look = product is null ? ButtonLook.Plain : ButtonLook.Main;
        buyButton.IsEnabled = true;
        buyButton.Tap = _ => BuyOffer(product?.Id, offer!);
        return null;
    }

    /// <summary>Returns the column for what is sold.</summary>
    protected static Transform AddStage(ProductOfferPopup it, Transform at)
    {
        it.stage = OfferStage.Add(at);
        it.buyButton = Kit.Button(it.stage.window.actions, "BundleOfferPopup.Price", ButtonLook.Main);
        return it.stage.goods;
    }
}
