/*
 * Shows the player's running offers as a column of buttons and opens some of them unasked. Each
 * change of the offers, each tap on the arrow and the start of the component lead to
 * OnOffersUpdated, which keeps, removes or adds slots so that they match the current page. The
 * same method passes offers with a show mode to ShowSlot, which starts a coroutine for those that
 * are due. That coroutine waits for other popups to close and then checks again before it presents
 * the offer.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// The buttons of the offers in the city, a page of them at a time. Offers with a show mode also open by themselves: once for
/// each visit to the city, and only while no popup is open.
/// </summary>
public sealed class OfferBar : Component
{
    public const int OffersPerPage = 3;

    public QvSpriteButton _scroller;
    public QvOpacityController scrollerNode;

    private readonly List<OfferBarSlot> _slots = [];
    /// <summary>
    /// The ids that ShowSlot has already handled, so that repeated updates don't open an offer
    /// again.
    /// </summary>
    private readonly HashSet<int> _shownOffers = [];
    private int _index;

    private static Offers offers => Player.current.offers;

    /// <summary>The offers with a button, in the order in which they were activated.</summary>
    private static List<Offer> visible => [.. offers.activeOffers.Where(offer => offer is { isVisible: true, isExpired: false })];

    /// <summary>
    /// Rounds up: 7 offers give (7 + 2) / 3 = 3 pages. No offers still count as one page, so the
    /// modulo in the tap handler can't divide by zero.
    /// </summary>
    private static int CountPages(int count) => Math.Max(1, (count + OffersPerPage - 1) / OffersPerPage);

    [Template("Ui/OfferBar")]
    private static OfferBar Template()
    {
        var root = new GameObject("OfferBar");
        root.AddComponent<QvOpacityController>();
        // Below the portrait of the hero.
        root.transform.localPosition = new Vector3(-464, 190, 0);
        root.AddComponent<QvAnchor>(it => (it.horizontal, it.vertical) = (QvAnchorHorizontal.Left, QvAnchorVertical.Top));
        var scroller = Kit.Group(root.transform, "scroller");
        var node = Kit.Node(scroller);
        scroller.gameObject.AddComponent<TouchLayerArea>(
            it => (it.TouchArea, it.ReceiveCancel, it.OpacityController) = (new Rect(-26, -26, 52, 52), false, node));
        var button = Kit.RoundButton(scroller, "arrow_double", 0, 0, 44, "violet");
        return root.AddComponent<OfferBar>(it => (it._scroller, it.scrollerNode) = (button, node));
    }

    protected override void WhenCreated()
    {
        _scroller.Tap = _ =>
        {
            _index = (_index + 1) % CountPages(visible.Count);
            OnOffersUpdated(offers);
        };
        this.Listen(offers.onOffersUpdated, OnOffersUpdated);
    }

    /// <summary>
    /// The listener only hears of later changes, so the first page has to be filled here.
    /// </summary>
    protected override void WhenStarted() => OnOffersUpdated(offers);

    private void OnOffersUpdated(Offers changed)
    {
        var all = visible;
        var pages = CountPages(all.Count);
        // The last page can vanish when offers end. With the index at 2 and 6 offers left, there
        // are 2 pages and the index becomes 1.
        _index = Math.Min(_index, pages - 1);
        var page = all.Skip(_index * OffersPerPage).Take(OffersPerPage).ToList();
        // The copy is needed because the loop removes slots from the list that the query reads.
        foreach (var gone in _slots.Where(slot => !page.Contains(slot.offer!)).ToList())
        {
            _slots.Remove(gone);
            Destroy(gone.gameObject);
        }
        var y = 0f;
        // Slots of offers that stay are reused and only moved. An offer that creates no slot is
        // skipped and leaves no gap.
        foreach (var offer in page)
            if ((_slots.Find(known => known.offer == offer) ?? AddSlot(offer)) is { } slot)
            {
                slot.transform.localPosition = new Vector3(0, y, 0);
                y -= slot.height;
            }
        scrollerNode.opacity = pages > 1 ? 1 : 0;
        scrollerNode.transform.localPosition = new Vector3(0, y + 18, 0);
        // Goes through all visible offers, not just the page, so one on another page can open as
        // well.
        foreach (var offer in all.Where(offer => offer.showMode != OfferShowMode.None))
            ShowSlot(offer);
    }

    private OfferBarSlot? AddSlot(Offer offer)
    {
        if (offer.CreateSlot() is not { } slot)
            return null;
        slot.transform.SetParent(transform, false);
        slot.offer = offer;
        _slots.Add(slot);
        return slot;
    }

    private void ShowSlot(Offer offer)
    {
        // Add comes first, so an offer counts as handled even if the tests after it fail, and this
        // bar doesn't try it again.
        if (_shownOffers.Add(offer.id) && IsDue(offer) && (offer.showMode != OfferShowMode.City || CityScreen.current != null))
            StartCoroutine(WaitShowSlot(offer));
    }

    /// <summary>
    /// An offer that was never shown is due in each mode. Daily means 24 hours since the last time,
    /// not a new calendar day.
    /// </summary>
    private static bool IsDue(Offer offer) => offer.lastShowTimeUtc == default || offer.showMode switch
    {
        OfferShowMode.Once => false,
        OfferShowMode.Daily => (Clock.utcNow - offer.lastShowTimeUtc).TotalDays >= 1,
        _ => true,
    };

    private static IEnumerator WaitShowSlot(Offer offer)
    {
        yield return null;
        yield return PopupBase.WaitUntilAllClosed();
        // It may have ended in the meantime, for example because the player has bought it.
        if (IsDue(offer) && visible.Contains(offer))
            offer.Present();
    }
}
