using System.Collections;

namespace Hexbanner;

/// <summary>A popup that sells something for money. It is ready when the prices are there, and runs one purchase at a time.</summary>
public abstract class IapSupportPopup : Popup
{
    protected IapShowcase? _showcase;
    private IapPurchase? _pendingPurchase;
    private LoadingPopup? _loading;

    /// <summary>False where nothing is sold for money this time: then the popup needs no prices.</summary>
    protected virtual bool isIapSupportRequired => true;

    /// <summary>The last step of the preparations, with prices or without.</summary>
    protected virtual void OnConfigureFinished() { }

    /// <summary>The place to show prices. What it returns runs before the popup's pictures are awaited.</summary>
    protected virtual IEnumerator? OnShowcaseLoaded(IapShowcase showcase) => null;

    /// <summary>The popup's pictures have come.</summary>
    protected virtual IEnumerator? OnShowcaseAppear(IapShowcase showcase) => null;

    /// <summary>The player has seen what he got.</summary>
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

    /// <summary>The first product on sale that the payment service calls so.</summary>
    protected IapShowcaseProduct? FindProduct(string? id) =>
        _showcase?.Products.FirstOrDefault(product => product.IsAvailable && product.Id == id) is { Id: not null } found ? found : null;

    /// <summary>Lets a button tell what a product costs.</summary>
    /// <param name="product">As the payment service calls it.</param>
    /// <param name="buy">Gets what the store calls it; null when it isn't for sale.</param>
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

    /// <summary>Sends the player to the store, and shows what comes of it. Whether purchases are possible is for the caller to check.</summary>
    /// <param name="platformProductId">What the store calls the product.</param>
    /// <param name="receiver">Who gets the goods; 0 for the buyer.</param>
    /// <param name="tag">Names the goods to the web shop, such as "battlepass".</param>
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
            // The store's question lies in front of it.
            Tell("IapOfferPopup.Buy");
            _pendingPurchase = IapManager.Purchase(_showcase, platformProductId, offer?.id ?? 0, receiver);
            StartCoroutine(Follow(_pendingPurchase, offer, tag, receiver));
        }
    }

    /// <summary>The same for an offer, or tells why it can't be bought.</summary>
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

    /// <summary>The same for what the server sells beside the player's offers.</summary>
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
    /// Closes the popup, as the time of its offer is over. A purchase that is under way is brought to its end before: the offer
    /// ends as soon as the server has been paid, and the player still wants to see what he has bought.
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
        foreach (var result in purchase.ParcelResults ?? [])
            if (result.Display(ParcelConsumedResultDisplayMode.ForegroundPurchase) is { } display)
                yield return display;
        if (AfterPurchase(offer) is { } last)
            yield return last;
    }

    /// <summary>Who has paid has something to lose, so the city asks a guest to register.</summary>
    private static void AskToRegister()
    {
        if (Player.current.cache.registerType == RegisterProvider.Guest)
            Player.current.variables["offerRegistration"] = true;
    }
}

/// <summary>An offer whose content fades in when its prices have come.</summary>
public abstract class IapOfferPopup : IapSupportPopup
{
    private const float FadeSeconds = 0.5f;

    /// <summary>Turns until then.</summary>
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
