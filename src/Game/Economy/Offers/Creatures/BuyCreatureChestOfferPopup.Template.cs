/*
 * Lays out the window that sells creature chests, with the figure and a chest on a stage at the
 * left and the description beside it, and defines two examples of it. The texts and prices stay
 * empty here, because the popup fills them in from its offer.
 */
namespace Hexbanner;

public sealed partial class BuyCreatureChestOfferPopup
{
    [Template("Popups/BuyCreatureChestOfferPopup")]
    private static BuyCreatureChestOfferPopup Template() => Kit.Popup<BuyCreatureChestOfferPopup>((it, at) =>
    {
        // Positions on the stage count from its centre, so 60 - Stage / 2 puts the figure 60 units
        // above the lower edge.
        const float Stage = 350;
        var window = Kit.Window(at, "", WindowStyle.Shop, 900);
        it.exitButton = window.close;
        it.title = window.title;
        var halves = Kit.Row(window.content, gap: 24);
        var stage = Kit.Cell(halves, Stage, Stage);
        Kit.Stretched(stage, "stage_violet", 0, 0, Stage, Stage);
        it.figure = Kit.Figure(stage, 210, widest: 250).At(-28, 60 - Stage / 2);
        Kit.Sprite(stage, "chest_legendary", Stage / 2 - 70, 64 - Stage / 2, 110, "Shop");
        it.descriptionResult = Kit.Text(halves, "", TextLook.Paper, 24, wrapWidth: 420);
        // The gold button has a row of its own, so that its opacity can hide it without touching
        // the diamond button.
        it.goldNode = Kit.Node(Kit.Row(window.actions));
        it.goldBuyButton = Kit.PriceButton(it.goldNode.transform, "BuyCreatureChestOfferPopup.Buy");
        it.diamondBuyButton = Kit.PriceButton(window.actions, "BuyCreatureChestOfferPopup.Buy", ButtonLook.Main);
    });

    [Example("creature-chest")]
    private static void Show() => Show(bought: 1);

    [Example("creature-chest-diamonds")]
    private static void ShowWithoutGold() => Show(bought: 2);

    /// <summary>
    /// The sample offer has to be given to the player before it can be found and changed.
    /// </summary>
    private static void Show(int bought)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        SampleOffers.Give(player, SampleOffers.Chest);
        var offer = SampleOffers.Find<CreatureChestOffer>(player);
        offer.attempts = 1;
        offer.amountBuy = bought;
        offer.buyGoldAmount = bought;
        // The popup connects its buttons only if it has an offer when it is configured, so the
        // offer is set right after spawning.
        Spawn(Prototype<BuyCreatureChestOfferPopup>()).offer = offer;
    }
}
