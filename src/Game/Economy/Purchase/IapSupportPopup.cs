using System.Collections;

namespace Hexbanner;

/// <summary>
/// A popup that sells something for money. It appears when the prices have loaded, and runs one purchase at a time.
/// </summary>
public abstract class IapSupportPopup : Popup
{
    protected IapShowcase? _showcase;
    private IapPurchase? _pendingPurchase;
    private LoadingPopup? _loading;

    /// <summary>False when nothing is sold for money this time, so that no prices are needed.</summary>
    protected virtual bool isIapSupportRequired => true;

    /// <summary>Called at the end of the configuration, with or without prices.</summary>
    protected virtual void OnConfigureFinished() { }

    /// <summary>Called when the showcase has loaded, to show prices. A returned routine is waited for.</summary>
    protected virtual IEnumerator? OnShowcaseLoaded(IapShowcase showcase) => null;

    /// <summary>Called when the textures have loaded. A returned routine is waited for.</summary>
    protected virtual IEnumerator? OnShowcaseAppear(IapShowcase showcase) => null;

    /// <summary>Called after the popups that show the received goods.</summary>
    protected virtual IEnumerator? AfterPurchase(Offer? offer)
    {
        if (offer is not null)
            Close();
        return null;
    }

    protected override void OnConfigure()
    {
        base.OnConfigure();
        if (isIapSupportRequired)
            StartCoroutine(Prepare());
        else
            OnConfigureFinished();
    }

    protected override void OnDestroyed()
    {
        if (_loading != null)
            _loading.Close();
        _showcase?.Release();
        _showcase = null;
        base.OnDestroyed();
    }

    /// <summary>Finds an available product by the payment service's id.</summary>
    protected IapShowcaseProduct? FindProduct(string? id) =>
        _showcase?.Products.FirstOrDefault(product => product.IsAvailable && product.Id == id) is { Id: not null } found ? found : null;

    /// <summary>Shows the price of a product on a button.</summary>
    /// <param name="product">The payment service's id of the product.</param>
    /// <param name="buy">Gets the store's id of the product; null when it isn't for sale.</param>
    protected void ShowPrice(TextButton button, string? product, Action<string?> buy)
    {
        var sold = FindProduct(product)?.Product;
        button.text = sold is { } found
            ? Localization.GetMessageFormat("BundleOfferPopup.BuyFor", found.FormattedPriceText)
            : Localization.GetMessage("BundleOfferPopup.Unavailable");
        button.look = sold is null ? ButtonLook.Plain : ButtonLook.Main;
        button.IsEnabled = true;
        button.Tap = _ => buy(sold?.Id);
    }

    /// <summary>Starts a purchase and shows its outcome. The caller checks before whether purchases are possible.</summary>
    /// <param name="platformProductId">The store's id of the product.</param>
    /// <param name="receiver">Who gets the goods; 0 for the buyer.</param>
    /// <param name="tag">The name of the goods in links to the web shop, such as "battlepass".</param>
    protected void Buy(string? platformProductId, int receiver = 0, Offer? offer = null, string tag = "")
    {
        if (string.IsNullOrEmpty(platformProductId))
            return;
        if (_pendingPurchase is not null)
            Alert("IapOfferPopup.WaitUntil");
        else if (Player.current.cache.vars.forceShopRedirect
            && IapManager.ShouldRedirectExternalShop(platformProductId, _showcase?.Products ?? []))
        {
            if (!IapManager.RedirectExternalShop(tag, offer?.promo, receiver))
                Alert("IapManager.CantPurchase");
        }
        else
        {
            // The store's dialogue covers this popup.
            Tell("IapOfferPopup.Buy");
            _pendingPurchase = IapManager.Purchase(_showcase, platformProductId, offer?.id ?? 0, receiver);
            StartCoroutine(Follow(_pendingPurchase, offer, tag, receiver));
        }
    }

    /// <summary>Buys an offer, or tells why that isn't possible.</summary>
    protected void BuyOffer(string? platformProductId, Offer offer)
    {
        if (!IapManager.CanMakePayments)
            Alert("BundleOfferPopup.PurchaseDisable2");
        else if (_showcase is not { IsSuccessful: true, IsAllowed: true })
            Alert("BundleOfferPopup.PurchaseDisable1");
        else if (platformProductId is null)
            Alert("BundleOfferPopup.PurchaseDisableAtMoment");
        else
            Buy(platformProductId, offer: offer);
    }

    /// <summary>Buys an offer that isn't among the player's offers, or tells why that isn't possible.</summary>
    /// <param name="receiver">Who gets the goods; 0 for the buyer.</param>
    protected void BuyHidden(string? platformProductId, HiddenOffer offer, int receiver = 0, string tag = "")
    {
        if (!IapManager.CanMakePayments)
            Alert("BundleOfferPopup.PurchaseDisable2");
        else if (platformProductId is null)
            Alert("BundleOfferPopup.PurchaseDisableAtMoment");
        else if (_showcase is not { IsSuccessful: true, IsAllowed: true })
            Alert("BundleOfferPopup.PurchaseDisable1");
        else
            Buy(platformProductId, receiver, offer, tag);
    }

    /// <summary>
    /// Closes the popup because its offer has ended. It waits for a running purchase, since the server ends an offer as soon as
    /// it is paid, and the player still has to see what he has bought.
    /// </summary>
    protected void EndOffer() => StartCoroutine(CloseAfterPurchase());

    private IEnumerator CloseAfterPurchase()
    {
        while (_pendingPurchase is not null)
            yield return null;
        if (!_isDone)
            Close(Localization.GetMessage("BundleOfferPopup.OfferEnd"));
    }

    protected static void Alert(string key) => AlertPopup.Create(Localization.GetMessage(key));

    private IEnumerator Prepare()
    {
        var showcase = _showcase = IapManager.GetShowcase();
        showcase.Retain();
        while (!showcase.IsLoaded)
            yield return null;
        if (OnShowcaseLoaded(showcase) is { } loaded)
            yield return loaded;
        yield return null;
        while (QvTextureManager.current.isLoading)
            yield return null;
        if (OnShowcaseAppear(showcase) is { } appear)
            yield return appear;
        OnConfigureFinished();
    }

    private IEnumerator Follow(IapPurchase purchase, Offer? offer, string tag, int receiver)
    {
        while (!purchase.IsCompleted && purchase.Phase != IapPurchasePhase.Authorizing)
            yield return null;
        if (purchase.Phase == IapPurchasePhase.Authorizing)
            Tell("IapOfferPopup.Authorize");
        while (!purchase.IsCompleted)
            yield return null;
        if (_loading != null)
            purchase.ConfigureLoadingPopup(_loading, tag, offer?.promo, receiver);
        yield return TakeResult(purchase, offer);
        _pendingPurchase = null;
    }

    private void Tell(string key)
    {
        if (_loading == null)
            _loading = LoadingPopup.Create("", 0, 1);
        _loading.message = Localization.GetMessage(key);
    }

    private IEnumerator? TakeResult(IapPurchase purchase, Offer? offer)
    {
        switch (purchase.Result)
        {
            case IapPurchaseResult.Waiting:
                AskToRegister();
                if (offer is not null)
                    Close();
                break;
            case IapPurchaseResult.Completed:
                AskToRegister();
                return ShowGoods(purchase, offer);
            case IapPurchaseResult.OfferError when offer is not null
                && (purchase.ProblemCode == IapPurchase.ProblemOfferAlreadyAccepted
                    || (purchase.ProblemCode == IapPurchase.ProblemOfferNotAvailable && offer.endOnPurchaseUnavailable)):
                offer.End();
                Close();
                break;
        }
        return null;
    }

    private IEnumerator ShowGoods(IapPurchase purchase, Offer? offer)
    {
        while (_loading != null)
            yield return null;
        yield return ParcelConsumedResult.ShowPurchase(purchase.ParcelResults ?? []);
        if (AfterPurchase(offer) is { } last)
            yield return last;
    }

    /// <summary>
    /// The city asks guests who have paid to register, because they would lose their purchases with the device.
    /// </summary>
    private static void AskToRegister()
    {
        if (Player.current.cache.registerType == RegisterProvider.Guest)
            Player.current.variables["offerRegistration"] = true;
    }
}

/// <summary>An offer popup whose content fades in when the prices have loaded.</summary>
public abstract class IapOfferPopup : IapSupportPopup
{
    private const float FadeSeconds = 0.5f;

    /// <summary>A spinner that is shown until then.</summary>
    public QvSprite? waitingOpacity;

    public QvOpacityController? contentOpacity;

    protected override IEnumerator? OnShowcaseAppear(IapShowcase showcase) =>
        waitingOpacity == null && contentOpacity == null ? null : Fade();

    private IEnumerator Fade()
    {
        for (var t = 0f; t < FadeSeconds; t += Time.delta)
        {
            Show(t / FadeSeconds);
            yield return null;
        }
        Show(1);
        if (waitingOpacity != null)
            Destroy(waitingOpacity.gameObject);
    }

    private void Show(float part)
    {
        if (contentOpacity != null)
            contentOpacity.opacity = part;
        if (waitingOpacity != null)
            waitingOpacity.opacity = 1 - part;
    }
}
