/*
 * Offers two ways on after a refused login: trying again through the lobby, or signing in as
 * another player. Template builds the panel and its buttons, and OnConfigure gives the two visible
 * ones their actions. Neither action closes this popup itself.
 */
namespace Hexbanner;

/// <summary>Tells that the server no longer accepts the stored credentials.</summary>
public partial class InvalidCredentialsPopup : Popup
{
    public QvButtonBase _tryAgainButton;

    /// <summary>Has no function, so it is hidden.</summary>
    public QvButtonBase _newGameButton;

    public QvButtonBase _changePlayerButton;

    private static AuthenticateEmailPopup _changeUserProfilePrototype => Prototype<AuthenticateEmailPopup>();

    protected override void OnConfigure()
    {
        _tryAgainButton.Tap = _ =>
        {
            // The popup can be shown without a lobby, as the example does; the tap then has no
            // effect.
            if (LobbyScreen.current != null)
                LobbyScreen.TryAgain();
        };
        _changePlayerButton.Tap = _ => Spawn(_changeUserProfilePrototype);
    }

    [Template("Popups/InvalidCredentialsPopup")]
    private static InvalidCredentialsPopup Template() => Kit.Popup<InvalidCredentialsPopup>((it, at) =>
    {
        Kit.Panel(at, 0, 0, 620, 360);
        Kit.Ribbon(at, Localization.GetMessage("InvalidCredentialsPopup.Title"), 0, 180, maxWidth: 400);
        Kit.Localized(at, "InvalidCredentialsPopup.Text", 0, 80, TextLook.Paper, 25, wrapWidth: 520);
        it._newGameButton = Choice(at, 0, "InvalidCredentialsPopup.NewGame", ButtonLook.Plain);
        it._newGameButton.gameObject.SetActive(false);
        // The visible buttons are 62 high and stand at -20 and -98, which leaves a gap of 16. The
        // hidden one at 0 would overlap this one, so showing it needs a new layout.
        it._changePlayerButton = Choice(at, -20, "InvalidCredentialsPopup.ChangePlayer", ButtonLook.Info);
        it._tryAgainButton = Choice(at, -98, "InvalidCredentialsPopup.TryAgain", ButtonLook.Main);
    });

    private static QvSpriteButton Choice(Transform at, float y, string key, ButtonLook look) =>
        Kit.Button(at, Localization.GetMessage(key), 0, y, 380, 62, look);

    [Example("invalid-credentials")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<InvalidCredentialsPopup>());
    }
}
