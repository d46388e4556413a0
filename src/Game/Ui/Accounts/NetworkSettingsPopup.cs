/*
 * Holds the window and the button actions that the settings of social networks share. A subclass
 * names its account type through registration and calls Make with its text keys from its own
 * template method. OnConfigure then looks up the provider once and wires the buttons to it.
 */
namespace Hexbanner;

/// <summary>The options of a social network account: sign out to the lobby, or open one of two communities.</summary>
public abstract class NetworkSettingsPopup : Popup
{
    private const float Width = 360;

    public QvButtonBase _closeButton;
    public QvButtonBase _profileButton;
    public QvButtonBase _gameGroupButton;
    public QvButtonBase _gamesGroupButton;

    /// <summary>The account type of the network.</summary>
    protected abstract int registration { get; }

    protected override void OnConfigure()
    {
        // The provider is used only if the player is signed in with this very network. Otherwise
        // it stays null, and the two group buttons do nothing when tapped.
        var provider = Player.current.cache.registerType == registration
            ? RegisterProvider.GetRegisterProvider(registration, false)
            : null;
        _closeButton.Tap = CloseHandler;
        _profileButton.Tap = _ =>
        {
            Close();
            Loader.LoadLevel("lobby");
        };
        _gameGroupButton.Tap = _ => provider?.JoinGameGroup();
        _gamesGroupButton.Tap = _ => provider?.JoinPlatformGroup();
    }

    protected static T Make<T>(string titleKey, string groupKey, string platformKey) where T : NetworkSettingsPopup, new() => Kit.Popup<T>((it, at) =>
    {
        // The window is given the title's key, whereas Choice looks up the text of its key itself.
        var window = Kit.Window(at, titleKey, WindowStyle.Paper, width: 520);
        it._closeButton = window.close;
        it._profileButton = Choice(window.content, "SettingsPopup.Account", ButtonLook.Plain);
        it._gameGroupButton = Choice(window.content, groupKey, ButtonLook.Info);
        it._gamesGroupButton = Choice(window.content, platformKey, ButtonLook.Info);
    });

    private static TextButton Choice(Transform at, string key, ButtonLook look) =>
        Kit.Button(at, Localization.GetMessage(key), 0, 0, Width, 60, look);
}
