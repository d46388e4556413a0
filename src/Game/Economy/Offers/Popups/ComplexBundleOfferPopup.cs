/*
 * Runs the sale of an offer that consists of several parts. OnConfigure adds a card for each part
 * that is active and may be shown, then starts Request, which asks the server how often the parts
 * for money were bought and thereby ends the loading. The cards handle the taps themselves and
 * call back: BuySlot for a purchase with money, CheckEndOffer after one with game currency. A
 * purchase with money comes back through AfterPurchase and Request, so both ways end in
 * CheckEndOffer, which closes a completed offer.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Sells the parts of a <see cref="ComplexBundleOffer"/>. The player buys as many as he likes, or chooses one.</summary>
public sealed partial class ComplexBundleOfferPopup : IapOfferPopup
{
    /// <summary>The most characters in a line of the merchant's quote.</summary>
    private const int QuoteLength = 36;

    public QvButtonBase closeButton;
    public QvSpriteButton left, right;
    public QvOpacityController leftNode, rightNode;
    public QvTextMesh display, description;
    public Countdown timerText;
    public Transform slotContainer;
    public FigureView merchant;

    private readonly List<ComplexBundleOfferPopupSlot> _slots = [];

    /// <summary>The words "or" between alternatives.</summary>
    private readonly List<QvTextMesh> _orLabels = [];

    private ComplexBundleOffer _offer = new();
    /// <summary>
    /// Index of the leftmost card on the page. An arrow moves it by one card, not by a whole page.
    /// </summary>
    private int _startIndex;
    /// <summary>
    /// Keeps the popup in its loading state until Request is through, even if the request failed,
    /// or until it turns out that there is nothing to show.
    /// </summary>
    private bool _isLoaded;

    private static Player player => Player.current;

    /// <summary>The words between alternatives take the room of a card.</summary>
    private int countSlotsOnePage => _offer.isMultiple ? 4 : 3;

    /// <summary>
    /// Depends on the cards, so OnConfigure must add them before it calls the base class.
    /// </summary>
    protected override bool isIapSupportRequired => _slots.Exists(slot => slot.isForMoney);

    /// <summary>
    /// When the player may buy several, every card must be sold out; in a choice, one purchase is
    /// enough. An empty list would count as sold out, but OnConfigure closes the popup before that
    /// can matter.
    /// </summary>
    private bool isComplete => _offer.isMultiple ? _slots.TrueForAll(slot => slot.soldOut) : _slots.Exists(slot => slot.bought);

    /// <summary>Whether the player has already chosen one of several goods. It may still be on its way.</summary>
    public bool hasChosen => !_offer.isMultiple
        && player.offers.activeOffers.Any(part => _offer.itemsId.Contains(part.id) && part.amountBuy > 0);

    public void Configure(ComplexBundleOffer offer) => _offer = offer;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        display.text = _offer.headline;
        // The order of the ids is the order of the cards. A part that isn't active, or whose type
        // hides its slot, gets no card.
        foreach (var id in _offer.itemsId)
            if (player.offers.activeOffers.FirstOrDefault(offer => offer.id == id) is ComplexItemOffer { type.mustHideVisualSlot: false } part)
                AddSlot(part);
        if (_slots.Count == 0)
        {
            // The offer stays active: the player may meet the requirements of its goods later.
            _isLoaded = true;
            Close(Localization.GetMessage("ComplexBundleOfferPopup.Empty"));
            return;
        }
        left.Tap = _ => Turn(-1);
        right.Tap = _ => Turn(1);
        // Moves nothing, but sets the first opacity of the cards, the words and the arrows.
        Turn(0);
        ShowMerchant();
        timerText.Follow(() => _offer.secondsLeft ?? 0, EndOffer);
        base.OnConfigure();
        // If no card is for money, the list is empty and Request skips the server, but it still
        // has to run to end the loading.
        StartCoroutine(Request([.. _slots.Where(slot => slot.isForMoney)]));
    }

    private void AddSlot(ComplexItemOffer part)
    {
        // The word is added before its card, so that word i stands between cards i and i + 1. Turn
        // relies on this numbering.
        if (!_offer.isMultiple && _slots.Count > 0)
            _orLabels.Add(Kit.Text(slotContainer, "ComplexBundleOfferPopup.Or", TextLook.PaperTitle, 26));
        _slots.Add(ComplexBundleOfferPopupSlot.Add(slotContainer, this, part, _offer.isMultiple));
    }

    private void Turn(int step)
    {
        _startIndex += step;
        for (var i = 0; i < _slots.Count; i++)
            _slots[i].node.opacity = IsOnPage(i) ? 1 : 0;
        // A word is seen only when both of its neighbours are. With three cards on a page and a
        // start at 1, cards 1 to 3 and words 1 and 2 are shown.
        for (var i = 0; i < _orLabels.Count; i++)
            _orLabels[i].opacity = IsOnPage(i) && IsOnPage(i + 1) ? 1 : 0;
        leftNode.opacity = _startIndex > 0 ? 1 : 0;
        // With six cards and four on a page, the right arrow is shown at the starts 0 and 1 and
        // hidden at 2, where 2 + 4 reaches the count.
        rightNode.opacity = _startIndex + countSlotsOnePage < _slots.Count ? 1 : 0;
    }

    private bool IsOnPage(int slot) => slot >= _startIndex && slot < _startIndex + countSlotsOnePage;

    private void ShowMerchant()
    {
        var (figure, quote) = _offer.icon switch
        {
            "salesman_west" => ("RoguesGentleman", "Pedlar"),
            "salesman_east_01" or "salesman_east_02" or "salesman_east_03" => ("RoguesArabic", "Trader"),
            "king" => ("KnightsCommon", "King"),
            _ => ("AcademyCommon", "Pedlar"),
        };
        // A choice changes only the quote; the figure still follows the icon.
        if (!_offer.isMultiple && _slots.Count > 1)
            quote = "Information2";
        // A default skin of the week's faction takes precedence over the figure found by the icon.
        var host = SkinMetadata.FindCreatureFaction(_offer.weekOf).Find(skin => skin.isDefault);
        merchant.Show(host != null ? host : SkinMetadata.Find(figure)!);
        description.text = QvText.WrapEvenly(Localization.GetMessage($"ComplexBundleOfferPopup.{quote}"), QuoteLength);
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        ((string[])["Pedlar", "Trader", "King", "Information2"]).Select(quote => $"ComplexBundleOfferPopup.{quote}");

    protected override IEnumerator? OnShowcaseLoaded(IapShowcase showcase)
    {
        // A card whose product isn't found gets null and shows that it is unavailable, instead of
        // waiting for a price.
        foreach (var slot in _slots.Where(slot => slot.isForMoney))
            slot.ConfigureBuyCashButton(FindProduct(slot.offer.product)?.Product);
        return null;
    }

    /// <summary>
    /// Asks the server again for the bought part only. Its count then updates the card and may end
    /// the offer.
    /// </summary>
    protected override IEnumerator? AfterPurchase(Offer? offer) =>
        _slots.Find(slot => slot.offer == offer) is { } bought ? Request([bought]) : null;

    public void BuySlot(string? platformProductId, ComplexItemOffer part) => BuyOffer(platformProductId, part);

    /// <summary>Asks the server how often the parts that cost money were bought.</summary>
    private IEnumerator Request(List<ComplexBundleOfferPopupSlot> slots)
    {
        if (slots.Count > 0)
        {
            using var request = Remote.GetComplexItems(slots.Select(slot => slot.offer.id));
            yield return LoadingPopup.WaitFor(request, Localization.GetMessage("HeroProfilePopup.Getting"), 0.5f);
            // A failed request and an id that is missing from the reply both become -1, which
            // blocks the card, as the real count is unknown.
            foreach (var slot in slots)
                slot.SetAmount(request.status == RemoteRequestStatus.OK ? request.result.Int(slot.offer.id.ToString(), -1) : -1);
            if (request.status != RemoteRequestStatus.OK)
            {
                yield return Utilities.WaitForPopup(AlertPopup.Create(Localization.GetMessage(request.error?.code switch
                {
                    "invalid_input" => "ComplexBundleOfferPopup.WrongOfferData",
                    "not_found" => "ComplexBundleOfferPopup.OfferNotFound",
                    _ => "ComplexBundleOfferPopup.CheckNetConnection",
                })));
                // After a failure the popup stays open as long as some card can still be bought,
                // such as one for game currency.
                if (_slots.TrueForAll(slot => slot.isBlocked || slot.soldOut))
                    Close();
            }
        }
        _isLoaded = true;
        CheckEndOffer();
    }

    /// <summary>Ends the offer when everything is sold out, or when the player has made his choice.</summary>
    public void CheckEndOffer()
    {
        // A chest that is on its way may still be refused, and is then for sale again.
        var isChestPending = player._exchangeOperations.OfType<ChestOperation>()
            .Any(order => _slots.Exists(slot => slot.offer.id == order.offerId));
        // The check for an active offer keeps a second call from ending it again.
        if (!isComplete || isChestPending || player.offers.CheckOffer(_offer.id) != OfferStatus.Active)
            return;
        // OnBuy comes first, because EndOffer is given the count as it stands afterwards.
        _offer.OnBuy();
        player.offers.EndOffer(_offer.id, _offer.amountBuy, true);
        // In a choice this also ends the alternatives on the other cards, which the player didn't
        // take.
        foreach (var slot in _slots)
            slot.offer.End();
        player.Save(false);
        Close();
    }
}
