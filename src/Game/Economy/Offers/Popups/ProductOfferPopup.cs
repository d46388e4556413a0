using System.Collections;

namespace Hexbanner;

/// <summary>The popup of an offer that is sold as a whole for money.</summary>
public abstract class ProductOfferPopup : IapOfferPopup
{
    public OfferStage stage;
    public TextButton buyButton;

    protected abstract AdvertisedOffer? offer { get; }

    protected override void OnConfigure()
    {
        stage.window.close.Tap = CloseHandler;
        stage.Follow(offer, EndOffer);
        buyButton.IsEnabled = false;
        base.OnConfigure();
    }

    protected override IEnumerator? OnShowcaseLoaded(IapShowcase showcase)
    {
        ShowPrice(buyButton, offer?.product, id => BuyOffer(id, offer!));
        return null;
    }

    /// <summary>Adds the common layout, and returns the column for the goods.</summary>
    protected static Transform AddStage(ProductOfferPopup it, Transform at)
    {
        it.stage = OfferStage.Add(at);
        it.buyButton = Kit.Button(it.stage.window.actions, "BundleOfferPopup.Price", ButtonLook.Main);
        return it.stage.goods;
    }
}
