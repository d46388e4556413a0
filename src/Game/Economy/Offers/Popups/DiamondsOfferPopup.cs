/*
 * Shows one diamond offer on the stage shared by offer popups. Configure stores the offer and must
 * come before OnConfigure, which fills in the backdrop, title and amount. The base class then
 * reads the same offer through the offer property for the countdown, the price and the purchase.
 */
namespace Hexbanner;

/// <summary>A pack of diamonds at a better price than usual.</summary>
public sealed class DiamondsOfferPopup : ProductOfferPopup
{
    public QvTextMesh amountText;

    private DiamondsOffer? _offer;

    protected override AdvertisedOffer? offer => _offer;

    [Template("Popups/DiamondsOfferPopup")]
    private static DiamondsOfferPopup Template() => Kit.Popup<DiamondsOfferPopup>((it, at) =>
    {
        // Sets it.stage as well as returning the column, so it has to run before the figure is
        // moved.
        var column = AddStage(it, at);
        // The dwarf's axe would stick out of the frame.
        it.stage.figure.At(44, -150);
        Kit.Icon(column, "new_crystal_6", 210, "Shop");
        it.amountText = Kit.Text(column, "", TextLook.PaperTitle, 44);
    });

    public void Configure(DiamondsOffer offer) => _offer = offer;

    protected override void OnConfigure()
    {
        stage.Show("cave", "DwarfCommon");
        // With no offer the template's empty texts remain, and the countdown gets 0 seconds.
        if (_offer is { } pack)
        {
            stage.title.text = pack.GetHeadline() ?? Localization.GetMessage("DiamondsOfferPopup.Text");
            amountText.text = new GameCost(GameCurrency.Diamonds, pack.amount).ToString();
        }
        base.OnConfigure();
    }

    [Example("offer-diamonds")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        SampleOffers.Give(Player.current, SampleOffers.Diamonds);
        var popup = Spawn(Prototype<DiamondsOfferPopup>());
        SampleProducts.Give(popup);
        popup.Configure(SampleOffers.Find<DiamondsOffer>(Player.current));
    }
}
