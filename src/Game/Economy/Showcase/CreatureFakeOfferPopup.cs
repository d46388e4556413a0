/*
 * Presents a creature by wrapping it in an offer made on the spot. Open resolves the offer's data
 * from the creature before it spawns the template and configures the popup with it. The preview
 * methods reach the same path by class name.
 */
namespace Hexbanner;

/// <summary>Presents a creature that can be won, without selling anything.</summary>
public sealed class CreatureFakeOfferPopup : CreatureStagePopup<CreatureOffer>
{
    protected override bool isIapSupportRequired => false;

    [Template("Offers/CreatureFakeOfferPopup")]
    private static CreatureFakeOfferPopup Template() =>
        Kit.Popup<CreatureFakeOfferPopup>((it, at) => it.AddWindow(at, height: 330, WindowStyle.Paper));

    public static CreatureFakeOfferPopup Open(CreatureMetadata creature)
    {
        var offer = new CreatureOffer();
        offer.ResolveExtraData(creature);
        var popup = Spawn(Templates.Load<CreatureFakeOfferPopup>("Offers/CreatureFakeOfferPopup")!);
        popup.Configure(offer);
        return popup;
    }

    protected override void Fill(CreatureOffer offer) => helpButton.Tap += _ => Close();

    [Example("creature-preview")]
    private static void Show() => Show("Demon");

    /// <summary>Opens the presentation of any creature, for the workbench and tests.</summary>
    public static CreatureFakeOfferPopup Show(string className)
    {
        ExampleGround.Show();
        // The name must belong to a known creature: the "!" only silences the compiler, so a null
        // result would be passed on to Open.
        return Open(CreatureMetadata.Find(className)!);
    }
}
