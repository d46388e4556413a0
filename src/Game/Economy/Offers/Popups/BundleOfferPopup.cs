/*
 * Shows a bundle that is paid for with money. Configure only stores the offer; OnConfigure reads
 * it later, dresses the stage by its theme, fills the grid with cards made by BundleOfferPopupSlot
 * and then hands over to the base class. Template builds the objects that these steps fill. The
 * examples at the end open the popup on sample data with a theme of their own.
 */
namespace Hexbanner;

/// <summary>Sells a bundle of goods for money.</summary>
public sealed class BundleOfferPopup : ProductOfferPopup
{
    public Transform slotContainer;
    public QvTextMesh presentForBunldeLabel;

    private BundleOffer? _offer;

    protected override AdvertisedOffer? offer => _offer;

    [Template("Popups/BundleOfferPopup")]
    private static BundleOfferPopup Template() => Kit.Popup<BundleOfferPopup>((it, at) =>
    {
        it.slotContainer = Kit.Grid(AddStage(it, at), columns: 3, gap: 10);
        it.presentForBunldeLabel = Kit.Text(it.stage.window.content, "", TextLook.PaperNote, 20);
    });

    public void Configure(BundleOffer offer) => _offer = offer;

    protected override void OnConfigure()
    {
        if (_offer is not null)
            Dress(_offer);
        // Without an offer the items are null, so CreateSlots makes no cards and the grid stays
        // empty.
        BundleOfferPopupSlot.CreateSlots(slotContainer, _offer?.id ?? 0, _offer?.items);
        // Buying a bundle doesn't bring the presents of a <see cref="PresentBundleOffer"/>.
        var offers = Player.current.offers;
        var vars = Player.current.cache.vars;
        // Template leaves the label blank, so no note is seen unless both conditions hold.
        if (!vars.presentForBundle && offers.activeOffers.Any(other => other is PresentBundleOffer))
            presentForBunldeLabel.text = Localization.GetMessage("BundleOfferPopup.NoRefferences");
        base.OnConfigure();
    }

    private void Dress(BundleOffer offer)
    {
        // The theme decides first; the icon counts only for themes without a case of their own.
        // The header is also the stem of two text keys: King gives BundleOfferPopup.RoyalOffer for
        // the title and BundleOfferPopup.RoyalOfferText for the headline, which is used when the
        // offer brings none.
        var (header, backdrop, hero) = offer.theme switch
        {
            BundleOfferTheme.Holiday => ("Holiday", "farm", "ElvesCommon"),
            BundleOfferTheme.Christmas => ("Christmas", "snow", "NorthernCommon"),
            BundleOfferTheme.NewYear => ("NewYear", "snow", "AcademyPyromancer"),
            BundleOfferTheme.Halloween => ("Halloween", "grave", "UndeadDeath"),
            BundleOfferTheme.King => ("RoyalOffer", "courtyard", "KnightsCommon"),
            BundleOfferTheme.League => ("NewLeague", "colosseum", Player.current.skinId ?? ""),
            _ when offer.icon?.StartsWith("salesman_east", StringComparison.Ordinal) == true => ("SpecialOffer", "desert", "RoguesArabic"),
            _ => ("SpecialOffer", "valley", "RoguesGentleman"),
        };
        stage.window.title.text = Localization.GetMessage("BundleOfferPopup." + header);
        stage.Show(backdrop, hero);
        stage.title.text = offer.GetHeadline() ?? Localization.GetMessage($"BundleOfferPopup.{header}Text");
    }

    /// <summary>
    /// Dress puts its keys together at run time, so a new header there must be added here too.
    /// Seven headers with two parts each give 14 keys.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        from theme in (string[])["Holiday", "Christmas", "NewYear", "Halloween", "RoyalOffer", "NewLeague", "SpecialOffer"]
        from part in (string[])["", "Text"]
        select $"BundleOfferPopup.{theme}{part}";

    [Example("offer-bundle")]
    private static void Show() => Show(BundleOfferTheme.King);

    [Example("offer-league")]
    private static void ShowLeague() => Show(BundleOfferTheme.League);

    private static void Show(BundleOfferTheme theme)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        SampleOffers.Give(Player.current, SampleOffers.Court, SampleOffers.Present);
        var popup = Spawn(Prototype<BundleOfferPopup>());
        SampleProducts.Give(popup);
        var offer = SampleOffers.Find<BundleOffer>(Player.current);
        offer.theme = theme;
        popup.Configure(offer);
    }
}
