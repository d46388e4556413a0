/*
 * Asks the server for the current state of a present offer, then shows its gifts and how often
 * they can still be earned. OnConfigure wires the buttons and starts Load, and CheckLoading
 * reports the popup as loading until Load sets _isLoaded. Configure has to come first, because
 * Load sends the offer's id. The shop button and the gift slots both end in OpenShop.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Shows the presents for purchases of diamonds. A click on one of them opens the diamond shop.</summary>
public sealed class PresentBundleOfferPopup : Popup
{
    public OfferStage stage;
    public Transform slotContainer;
    public QvTextMesh timesText;
    public TextButton shopButton;

    private PresentBundleOffer? _offer;
    private bool _isLoaded;

    [Template("Popups/PresentBundleOfferPopup")]
    private static PresentBundleOfferPopup Template() => Kit.Popup<PresentBundleOfferPopup>((it, at) =>
    {
        it.stage = OfferStage.Add(at);
        it.slotContainer = Kit.Grid(it.stage.goods, columns: 3, gap: 10);
        it.timesText = Kit.Text(it.stage.goods, "", TextLook.PaperBold, 24);
        it.shopButton = Kit.Button(it.stage.window.actions, "PresentBundleOfferPopup.Shop", ButtonLook.Main);
    });

    public void Configure(PresentBundleOffer offer) => _offer = offer;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        stage.window.close.Tap = CloseHandler;
        shopButton.Tap = _ => OpenShop();
        StartCoroutine(Load());
    }

    private IEnumerator Load()
    {
        using var request = Remote.RefreshOffer(_offer?.id ?? 0);
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("HeroProfilePopup.Getting"), 0.5f);
        // OK updates the offer and saves it. When offline, neither branch runs and the offer is
        // shown as last stored. Any other failure, even one without an error object, gets a
        // message and closes the popup.
        if (request.status == RemoteRequestStatus.OK)
        {
            _offer?.Refresh(request.result);
            Player.current.Save(false);
        }
        else if (request.error?.CheckOffline() != true)
        {
            yield return Utilities.WaitForPopup(AlertPopup.Create(Localization.GetMessage(request.error?.code switch
            {
                "offer_ended" => "PresentBundleOfferPopup.AlreadyFinish",
                "not_available" => "ComplexBundleOfferPopup.OfferNotFound",
                _ => "RegisterEmailPopup.UnknownError",
            })));
            // Load ends here without reaching its last line, so the loading state must be lifted
            // on this path too.
            _isLoaded = true;
            Close();
            yield break;
        }
        FinishConfiguration();
        _isLoaded = true;
    }

    private void FinishConfiguration()
    {
        stage.Show("farm", "RoguesGentleman");
        // Passed as a function, so the countdown can see the offer become inactive before its time
        // is up.
        stage.timer.Follow(GetSecondsLeft, () => Close(Localization.GetMessage("BundleOfferPopup.OfferEnd")));
        if (_offer is null)
            return;
        stage.title.text = Localization.GetMessageFormat("PresentBundleOfferPopup.BuyGetGift", _offer.minDiamonds);
        BundleOfferPopupSlot.CreateSlots(slotContainer, _offer.id, _offer.items, OpenShop);
        // With maxAmount 2 and amount 0, 2 are left and the line appears; at amount 1 only 1 is
        // left and the line stays empty.
        var left = _offer.maxAmount - _offer.amount;
        timesText.text = left > 1 ? Localization.GetMessageFormat("PresentBundleOfferPopup.Times", left) : "";
    }

    /// <summary>The offer also ends with its last present.</summary>
    private double GetSecondsLeft() =>
        Player.current.offers.CheckOffer(_offer?.id ?? 0) == OfferStatus.Active ? _offer?.secondsLeft ?? 0 : 0;

    private void OpenShop()
    {
        Close();
        DiamondShopPopup.SpawnDiamondShop();
    }

    [Example("offer-present")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        SampleOffers.Give(Player.current, SampleOffers.Present);
        var popup = Spawn(Prototype<PresentBundleOfferPopup>());
        SampleReplies.Give(popup, "refreshOffer", new JObject { ["amount"] = 0 });
        popup.Configure(SampleOffers.Find<PresentBundleOffer>(Player.current));
    }
}
