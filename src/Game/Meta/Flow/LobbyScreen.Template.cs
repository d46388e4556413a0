/*
 * Builds the lobby's object tree in code. Template creates the root and column, then fills the
 * fields of LobbyScreen through the Add methods; Build instantiates the result under the same
 * path, "Screens/Lobby". Texts that depend on the player or version stay empty here and are set by
 * Show and ChoosePanel, and the taps are connected by Wire. The two example methods change the
 * player's cache before calling Build, because the panel is chosen from that state.
 */
namespace Hexbanner;

public sealed partial class LobbyScreen
{
    private const float ButtonWidth = 300;

    [Scene("lobby")]
    [Example("lobby")]
    private static void Build() => Instantiate(Templates.Load<LobbyScreen>("Screens/Lobby")!);

    [Template("Screens/Lobby")]
    private static LobbyScreen Template()
    {
        var root = new GameObject("LobbyScreen");
        var at = root.transform;
        var background = ScreenPicture.AddTitle(at);
        var column = Kit.Group(at, "column", ScreenPicture.Column, z: 40);
        background.Pin(column);
        return root.AddComponent<LobbyScreen>(it =>
        {
            AddNewPlayer(it, Panel(column, out it.panel1));
            AddGuest(it, Panel(column, out it.panel2));
            AddAccount(it, Panel(column, out it.panel3));
            AddLowerEdge(it, column);
            AddSettings(it, Kit.Corner(at, "settings", 474, 350, QvAnchorHorizontal.Right, QvAnchorVertical.Top));
            // The area has no size, so it is there for the back key and not for touches.
            it.fakeButton = Kit.TapArea(column, 0, 0, 0, 0);
            it.fakeButton.TriggerOnCancel = true;
        });
    }

    private static Transform Panel(Transform column, out QvOpacityController node)
    {
        var panel = Kit.Group(column, "panel");
        node = Kit.Node(panel);
        // The three panels overlap in the column. All start hidden until ChoosePanel sets one to
        // opacity 1.
        node.startOpacity = 0;
        return panel;
    }

    private static void AddNewPlayer(LobbyScreen it, Transform at)
    {
        it.playAsGuest = Main(at, "LobbyScreen.NewGame", -130);
        it.playAsVK = Second(at, "LobbyScreen.SignIn", -212, ButtonLook.Info);
        // Stays empty when only one provider is available. Otherwise ShowProviders adds a row of
        // icons 40 apart: three providers give x = -40, 0 and 40.
        it.center = Kit.Group(at, "providers", 0, -274);
        it.iconPrototype = static (icons, sprite, x) => Kit.Sprite(icons, sprite, x, 0, 54, "Duels2Popup");
    }

    private static void AddGuest(LobbyScreen it, Transform at)
    {
        it.play = Main(at, "LobbyScreen.Play", -130);
        it.register = Second(at, "LobbyScreen.Register", -212, ButtonLook.Info);
        it.logout = Second(at, "LobbyScreen.StartOver", -280, ButtonLook.Plain);
    }

    private static void AddAccount(LobbyScreen it, Transform at)
    {
        it.nameText = Kit.Label(at, "", 0, -66, TextLook.Title, 32);
        // Works alongside ChoosePanel, which cuts names to 20 characters plus "..."; wide letters
        // could still exceed the button width.
        FitText.Add(it.nameText, ButtonWidth);
        it.continuee = Main(at, "LobbyScreen.Continue", -140);
        it.contLogout = Second(at, "LobbyScreen.SignOut", -222, ButtonLook.Plain);
    }

    private static QvSpriteButton Main(Transform at, string key, float y) =>
        Kit.Button(at, Localization.GetMessage(key), 0, y, ButtonWidth, 76, ButtonLook.Go);

    /// <summary>
    /// Narrower and lower than the main button, 270 by 58 against 300 by 76, so that the main
    /// choice stands out.
    /// </summary>
    private static QvSpriteButton Second(Transform at, string key, float y, ButtonLook look) =>
        Kit.Button(at, Localization.GetMessage(key), 0, y, ButtonWidth - 30, 58, look);

    private static void AddLowerEdge(LobbyScreen it, Transform column)
    {
        var edge = Kit.Group(column, "edge", 0, -356);
        // Right-aligned to end at -20, while the version starts at 0, so the gap stays the same
        // for texts of any length.
        it.legalLabel = Kit.Label(edge, "", -20, 0, TextLook.Button, 18, TextAnchor.MiddleRight);
        it.versionLabel = Kit.Label(edge, "", 0, 0, TextLook.Button, 18, TextAnchor.MiddleLeft);
        it.legalButton = Kit.TapArea(edge, -110, 0, 180, 40);
        var games = Kit.PictureButton(edge, "google", 176, 0, 44, "Duels2Popup");
        games.gameObject.AddComponent<GooglePlayGamesButton>(button => button.gamesIcon = games.GetComponent<QvSprite>()!);
    }

    /// <summary>What a player may need before he has a game: the other settings belong to it.</summary>
    private static void AddSettings(LobbyScreen it, Transform corner)
    {
        // The same depth as the column, which is created with z: 40.
        corner.localPosition = corner.localPosition with { Z = 40 };
        it.soundButton = Kit.RoundButton(corner, "icon_sound", 0, 0, 52, "violet");
        var language = Kit.Button(corner, Localization.GetLocaleName(Localization.currentLocale)!, -120, 0, 172, 50, ButtonLook.Plain, "icon_language");
        // Inside this lambda, "it" is the LanguageButton and hides the LobbyScreen parameter.
        language.gameObject.AddComponent<LanguageButton>(it => it.text = language.label);
    }

    [Example("lobby-guest")]
    private static void ShowGuest()
    {
        SampleGame.Open(player);
        // Any non-empty token makes ChoosePanel skip panel1. Panel2 also needs a guest who is
        // online; otherwise panel3 appears.
        player.cache.remoteToken = "token";
        Build();
    }

    /// <summary>
    /// A provider other than Guest is enough for panel3, even without a token. The name has 15
    /// characters, below the limit of 20, so it isn't shortened.
    /// </summary>
    [Example("lobby-account")]
    private static void ShowAccount()
    {
        player.cache.registerType = RegisterProvider.Email;
        player.cache.name = "Aldwin the Bold";
        Build();
    }
}
