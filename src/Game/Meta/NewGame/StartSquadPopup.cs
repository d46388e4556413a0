/*
 * Shows the cards of FactionCards in a popup and reports the chosen faction through a callback
 * instead of starting a game itself. Template builds the objects and fills the button fields,
 * which OnConfigure then connects to Select or to closing.
 */
namespace Hexbanner;

/// <summary>The same choice as on the <see cref="NewGameScreen"/>, as a popup.</summary>
public sealed class StartSquadPopup : Popup
{
    public QvButtonBase knightsButton, piratesButton;

    /// <summary>Selects the Northern faction, despite its name.</summary>
    public QvButtonBase academyButton;

    /// <summary>Closes the popup without a choice.</summary>
    public QvButtonBase closeButton;

    /// <summary>
    /// Set by whoever opens the popup. With null, a choice only closes the popup.
    /// </summary>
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
        // The callback runs before Close, so the popup is still open while the choice is handled.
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
