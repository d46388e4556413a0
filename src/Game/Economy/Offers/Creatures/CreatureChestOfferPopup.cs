/*
 * Shows the creature of a chest offer and leads on to the popup that sells the chests. Configuring
 * the popup runs Fill, which sets the texts and hides the button for a direct purchase.
 * OnShowcaseLoaded brings that button back once the shop turns out to know the offer's product.
 * The other button needs no shop: it passes the offer to a new BuyCreatureChestOfferPopup and
 * closes this one.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// Presents a creature that chests can contain; <see cref="BuyCreatureChestOfferPopup"/> sells them. Some creatures can also be
/// bought directly for money.
/// </summary>
public sealed class CreatureChestOfferPopup : CreatureStagePopup<CreatureChestOffer>
{
    public QvTextMesh offerTitleText;
    public QvTextMesh descriptionText;
    public QvTextMesh bonusLabel;
    public QvOpacityController buyNode;
    public TextButton buyButton;
    public TextButton applyButton;

    /// <summary>
    /// The shop matters only for a creature that the player lacks and whose offer names a product.
    /// </summary>
    protected override bool isIapSupportRequired => !isOwned && !string.IsNullOrEmpty(offer.product);

    [Template("Popups/CreatureChestOfferPopup")]
    private static CreatureChestOfferPopup Template() => Kit.Popup<CreatureChestOfferPopup>((it, at) =>
    {
        var window = it.AddWindow(at, height: 310);
        it.offerTitleText = Kit.Text(window.content, "", TextLook.PaperTitle, 28);
        it.descriptionText = Kit.Text(window.content, "CreatureChestOfferPopup.Description", TextLook.Paper, 23, wrapWidth: 720);
        it.bonusLabel = Kit.Text(window.content, "", TextLook.PaperBold, 21, wrapWidth: 720);
        it.AddTimer(window);
        it.buyNode = Kit.Node(Kit.Row(window.actions));
        it.buyButton = Kit.Button(it.buyNode.transform, "BundleOfferPopup.Price", ButtonLook.Go);
        it.applyButton = Kit.Button(window.actions, "CreatureChestOfferPopup.Chests", ButtonLook.Main);
    });

    protected override void Fill(CreatureChestOffer offer)
    {
        // Ownership goes first, so an owned creature gets the same title whatever its unit type.
        offerTitleText.text = Localization.GetMessage(isOwned ? "CreatureOfferPopup.ExistedSquad"
            : offer.unitType == CreatureChestOffer.UnitType.New ? "CreatureOfferPopup.Title1" : "CreatureOfferPopup.Title2");
        bonusLabel.text = SeasonBonuses.Describe(offer.creature) is { } bonus
            ? Localization.GetMessageFormat("CreatureChestOfferPopup.CurrentBonus", bonus)
            : "";
        // The button stays hidden and disabled until a price is known, so nobody can tap it while
        // the shop loads.
        buyNode.opacity = 0;
        buyButton.IsEnabled = false;
        applyButton.Tap = _ =>
        {
            Spawn(Prototype<BuyCreatureChestOfferPopup>()).offer = offer;
            Close();
        };
    }

    protected override IEnumerator? OnShowcaseLoaded(IapShowcase showcase)
    {
        // Without the product the button stays hidden, and only the way to the chests remains.
        if (FindProduct(offer.product) is null)
            return null;
        buyNode.opacity = 1;
        ShowPrice(buyButton, offer.product, id => BuyOffer(id, offer));
        return null;
    }

    [Example("offer-creature-chest")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        SampleOffers.Give(player, SampleOffers.Chest);
        // Set before Present, because Fill asks for the season bonus while the popup is being
        // configured.
        player.cache.vars.raw = (JObject)JValue.FromJson("""{"seasonBonus": [{"type": 1, "attr": 0, "factor": 0.1, "id": "DragonRed"}]}""")!;
        SampleOffers.Find<CreatureChestOffer>(player).Present();
    }
}
