namespace Hexbanner;

/// <summary>Shows a creature that can be won, and sells nothing.</summary>
public sealed partial class CreatureFakeOfferPopup : CreatureOfferAnimationPopup
{
    public QvButtonBase closeButton;
    public QvButtonBase helpButton;
    public QvTextMesh titleText;
    public QvTextMesh factionText;

    private CreatureOffer? _offer;

    public override CreatureMetadata? creature => _offer?.creature;

    public override double? secondsLeft => null;

    protected override bool isIapSupportRequired => false;

    public static CreatureFakeOfferPopup Open(CreatureMetadata creature)
    {
        var offer = new CreatureOffer();
        offer.ResolveExtraData(creature);
        var popup = Spawn(Templates.Load<CreatureFakeOfferPopup>("Offers/CreatureFakeOfferPopup")!);
        popup.Configure(offer);
        return popup;
    }

    public override void Configure(CreatureOfferBase offer)
    {
        _offer = offer as CreatureOffer;
        if (creature != null)
        {
            titleText.text = creature.title;
            factionText.text = Localization.GetMessage($"Factions.{creature.faction}.TitleNominative");
        }
        base.Configure(offer);
    }

    protected override void OnConfigure()
    {
        base.OnConfigure();
        closeButton.Tap = CloseHandler;
        helpButton.Tap = _ => OnHelpButtonTap();
    }

    private void OnHelpButtonTap()
    {
        if (creature == null)
            return;
        Spawn(Prototype<UnitInfoFullPopup>()).creature = creature;
        Close();
    }
}
