using System.Collections;

namespace Hexbanner;

/// <summary>
/// Sells a product by an offer that isn't among the player's offers. The popup appears when the price has loaded.
/// </summary>
public abstract class HiddenOfferPopup : IapOfferPopup
{
    public QvButtonBase _closeButton;
    public TextButton _buyButton;

    /// <summary>The server's description of the offer; null when nothing is for sale.</summary>
    public JObject? offerData;

    /// <summary>Called after a purchase.</summary>
    public Action? action;

    private HiddenOffer? _offer;
    private bool _isLoaded;
    private LoadingPopup? waiting;

    /// <summary>The name of the goods in links to the web shop.</summary>
    protected abstract string tag { get; }

    protected override bool isIapSupportRequired => offerData is not null;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        _buyButton.IsEnabled = false;
        if (offerData is not null)
            _offer = HiddenOffer.Read(offerData);
        waiting = LoadingPopup.Create(Localization.GetMessage("Common.Loading"), 0.5f, 1);
        base.OnConfigure();
    }

    protected override void OnDestroyed()
    {
        if (waiting != null)
            waiting.Close();
        base.OnDestroyed();
    }

    protected override IEnumerator? OnShowcaseLoaded(IapShowcase showcase)
    {
        ShowPrice(_buyButton, _offer!.product, id => BuyHidden(id, _offer, tag: tag));
        return null;
    }

    protected override void OnConfigureFinished()
    {
        _isLoaded = true;
        waiting!.Close();
    }

    protected override IEnumerator? AfterPurchase(Offer? offer)
    {
        Finish();
        return null;
    }

    protected void Finish()
    {
        action?.Invoke();
        Close();
    }
}
