namespace Hexbanner;

/// <summary>The choice of <see cref="NewGameScreen"/> for a game that has begun already.</summary>
public sealed class StartSquadPopup : Popup
{
    public QvButtonBase knightsButton, piratesButton;

    /// <summary>Stands for the Northerners.</summary>
    public QvButtonBase academyButton;

    /// <summary>Leaves everything as it is.</summary>
    public QvButtonBase closeButton;

    public Action<CreatureFaction>? onFactionSelect;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        knightsButton.Tap = _ => Select(CreatureFaction.Knights);
        academyButton.Tap = _ => Select(CreatureFaction.Northern);
        piratesButton.Tap = _ => Select(CreatureFaction.Pirates);
    }

    private void Select(CreatureFaction faction)
    {
        onFactionSelect?.Invoke(faction);
        Close();
    }

    [Template("Popups/StartSquadPopup")]
    private static StartSquadPopup Template() => Kit.Popup<StartSquadPopup>((it, at) =>
    {
        Kit.Ribbon(at, Localization.GetMessage("NewGameScreen.Title"), 0, 300, 34);
        (it.knightsButton, it.academyButton, it.piratesButton) = FactionCards.Add(at);
        it.closeButton = Kit.CloseButton(at, 470, 300);
    });

    [Example("start-squad")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<StartSquadPopup>());
    }
}
