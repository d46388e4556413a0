namespace Hexbanner;

/// <summary>
/// The window of an offer around the showcase of its creature, with the creature's name, faction and description.
/// </summary>
public abstract class CreatureStagePopup<T> : CreatureOfferAnimationPopup where T : CreatureOfferBase
{
    private const float Width = 760;

    public QvButtonBase closeButton;
    public QvButtonBase helpButton;
    public QvTextMesh titleText;
    public QvTextMesh factionText;

    /// <summary>What <see cref="Configure"/> was called with; a popup without an offer closes at once.</summary>
    protected T offer { get; private set; } = null!;

    public override CreatureMetadata? creature => (offer as CreatureOfferBase)?.creature;

    public override double? secondsLeft => offer.secondsLeft;

    protected static Player player => Player.current;

    protected bool isOwned => creature != null && player.GetAvaliableUnit(creature.className) is not null;

    /// <summary>Adds the window to a template. What is for sale stands below the stage.</summary>
    protected WindowFrame AddWindow(Transform at, float height, WindowStyle style = WindowStyle.Shop)
    {
        var window = Kit.Window(at, "", style, Width + 60);
        closeButton = window.close;
        titleText = window.title;
        var stage = Kit.Cell(window.content, Width, height);
        AddStage(stage, Width, height);
        helpButton = Kit.PictureButton(stage, "button_hint", Width / 2 - 40, height / 2 - 40, 60);
        factionText = Kit.Label(stage, "", 24 - Width / 2, height / 2 - 34, TextLook.Title, 24, TextAnchor.MiddleLeft);
        return window;
    }

    /// <summary>Adds the time of the offer at the lower edge.</summary>
    protected void AddTimer(WindowFrame window) =>
        timerText = Kit.Countdown(Kit.Cell(window.actions, 170, 44), TextLook.PaperBold, 24, "Countdown.Offer");

    public override void Configure(CreatureOfferBase offer)
    {
        this.offer = (T)offer;
        base.Configure(offer);
    }

    protected sealed override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        if (creature is not { } shown)
        {
            Close();
            return;
        }
        titleText.text = shown.title;
        factionText.text = Localization.GetMessage($"Factions.{shown.faction}.TitleNominative");
        helpButton.Tap = _ => CommonUI.current.MakeUnitInfoPopup(shown);
        Explain(helpButton, () => shown.hint);
        if (timerText != null)
            timerText.Follow(() => secondsLeft ?? 0, EndOffer);
        Fill(offer);
        base.OnConfigure();
    }

    protected override void OnAppear()
    {
        Report("show");
        base.OnAppear();
    }

    /// <summary>
    /// Reports an event to analytics. Previews, which aren't among the player's offers, have no type and are left out.
    /// </summary>
    protected void Report(string offerEvent)
    {
        if (offer.typeId is not null)
            PlatformExtrasManager.LogOffer($"{offer.typeId}-{offer.creature.className}", offerEvent);
    }

    /// <summary>Fills in what is for sale.</summary>
    protected abstract void Fill(T offer);
}
