/*
 * Builds the objects of the popup and opens it for the examples. Template lays out a shelf for the
 * cards with an arrow at each side, and below it a counter with the merchant, his quote, the
 * countdown and the player's money. The shelf has no cards yet: OnConfigure adds them once the
 * offer is known.
 */
namespace Hexbanner;

public sealed partial class ComplexBundleOfferPopup
{
    [Template("Popups/ComplexBundleOfferPopup")]
    private static ComplexBundleOfferPopup Template() => Kit.Popup<ComplexBundleOfferPopup>((it, at) =>
    {
        const float Width = 980;
        var window = Kit.Window(at, "", WindowStyle.Shop, Width);
        it.closeButton = window.close;
        it.display = window.title;
        var shelf = Kit.Cell(window.content, Width - 60, 318);
        // Four cards of 216 with three gaps of 10 take 894 of the shelf's 920, so there is little
        // room for wider cards.
        it.slotContainer = Kit.Row(shelf, gap: 10);
        (it.left, it.leftNode) = AddArrow(shelf, "page_left", -Width / 2);
        (it.right, it.rightNode) = AddArrow(shelf, "page_right", Width / 2);
        var counter = Kit.Cell(window.content, Width - 60, 104);
        Kit.Inset(counter, 0, 0, Width - 60, 104);
        it.merchant = Kit.Figure(counter, 76, widest: 110).At(-396, -43);
        it.description = Kit.Label(counter, "", -332, 0, TextLook.Paper, 22, TextAnchor.MiddleLeft, 390);
        it.timerText = Kit.Countdown(counter, TextLook.PaperBold, 24, "Countdown.Offer").At(166, 0);
        Kit.GoldBar(counter, 352, 24);
        Kit.DiamondsBar(counter, 352, -24);
    });

    /// <summary>Adds an arrow for paging, which overlaps the edge of the window.</summary>
    private static (QvSpriteButton, QvOpacityController) AddArrow(Transform shelf, string picture, float x)
    {
        const float Size = 72;
        // The arrow is meant to be centred on the window's edge, at 490 to either side;
        // WithinScreen is also given half its size, 36.
        var at = Kit.Group(shelf, picture, Kit.WithinScreen(x, Size / 2), 0, -0.5f);
        var node = Kit.Node(at);
        return (Kit.PictureButton(at, picture, 0, 0, Size), node);
    }

    [Example("offer-pedlar")]
    private static void Show() => Show(SampleOffers.Pedlar);

    [Example("offer-choice")]
    private static void ShowChoice() => Show(SampleOffers.Choice);

    [Example("offer-week")]
    private static void ShowWeek()
    {
        var popup = Show(SampleOffers.Week);
        SampleProducts.Give(popup);
        // Request looks up the reply by the id of the part. 0 means that it wasn't bought yet,
        // while a missing id would block its card.
        SampleReplies.Give(popup, "getComplexItems", new JObject { ["45"] = 0 });
    }

    private static ComplexBundleOfferPopup Show(int offer)
    {
        ExampleGround.Show();
        SampleGame.Open(player, level: 45, gold: 12_400, diamonds: 150);
        if (player.GetAvaliableUnit("Archer") is { } archers)
            archers.amount /= 2;
        SampleOffers.Give(player, offer);
        player.offers.activeOffers[0].Present();
        return FindObjectOfType<ComplexBundleOfferPopup>()!;
    }
}
