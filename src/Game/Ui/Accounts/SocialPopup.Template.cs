/*
 * Builds the account popup in code and opens it with sample accounts. Template puts a square
 * portrait beside a column of texts and buttons and fills the fields that OnConfigure reads, so a
 * field left out here is null there. It creates the buttons for all account types, and OnConfigure
 * then hides those that don't apply. The examples share ShowAs, which prepares a sample player
 * before it spawns the popup.
 */
namespace Hexbanner;

public sealed partial class SocialPopup
{
    /// <summary>
    /// Side of the square that the ground, the photo and the tap area share, so that they cover
    /// each other exactly.
    /// </summary>
    private const float Portrait = 300;
    /// <summary>
    /// The buttons, the fitted name and the wrapped guest note share this width. Together with
    /// Portrait it takes 670 of the window's 800.
    /// </summary>
    private const float Width = 370;

    [Template("Popups/SocialPopup")]
    private static SocialPopup Template() => Kit.Popup<SocialPopup>((it, at) =>
    {
        var window = Kit.Window(at, "SocialPopup.Title", WindowStyle.Paper, width: 800);
        it._closeButton = window.close;
        var row = Kit.Row(window.content, 30);
        AddPortrait(it, Kit.Cell(row, Portrait, Portrait));
        var side = Kit.Column(row, 18);
        var names = Kit.Column(side, 8);
        it._nameUser = Kit.Text(names, "", TextLook.PaperTitle, 34);
        FitText.Add(it._nameUser, Width);
        it._idUser = Kit.Text(names, "", TextLook.PaperNote, 22);
        it._emailUser = Kit.Text(names, "", TextLook.Paper, 22);
        it.guestNote = Kit.Text(names, "SocialPopup.Guest", TextLook.Paper, 26, wrapWidth: Width);
        AddButtons(it, Kit.Column(side, 8));
    });

    private static void AddPortrait(SocialPopup it, Transform at)
    {
        it.ground = Kit.Landscape(at, Portrait, Portrait);
        // The width limit is 300 - 20 = 280, and y is 26 - 300 / 2 = -124.
        it.hero = Kit.Figure(at, 200, widest: Portrait - 20).At(0, 26 - Portrait / 2);
        it._userPhoto = WebPicture.Add(at, Portrait);
        it._networkButton = Kit.TapArea(at, 0, 0, Portrait, Portrait);
    }

    private static void AddButtons(SocialPopup it, Transform column)
    {
        // OnConfigure sets the texts of this button and the next again, because they differ for VK
        // accounts. That is why their labels are kept in fields of their own.
        var group = Choice(column, "SocialPopup.MainSite", null, ButtonLook.Info);
        it._groupButton = group;
        it._buttonGroupLabel = group.label;
        var platform = Choice(column, "SocialPopup.WebSite", null, ButtonLook.Info);
        it._gameGroupButton = platform;
        it._platformLabel = platform.label;
        it._changeNickButton = Choice(column, "SocialPopup.ChangeNickname", null, ButtonLook.Plain);
        it._reserveButton = Choice(column, "SocialPopup.ReserveEmail", null, ButtonLook.Plain);
        it._registerButton = Choice(column, "LobbyScreen.Register", null, ButtonLook.Main);
        it._deleteButton = Choice(column, "SocialPopup.Delete", null, ButtonLook.Danger);
    }

    private static TextButton Choice(Transform at, string key, string? icon, ButtonLook look) =>
        Kit.Button(at, Localization.GetMessage(key), 0, 0, Width, 60, look, icon);

    [Example("account")]
    private static void Show()
    {
        ShowAs(RegisterProvider.Email);
        GameConfig.deletionDelay = 14;
        Player.current.cache.userEmail = "aldwin@hexbanner.example";
    }

    [Example("account-guest")]
    private static void ShowGuest() => ShowAs(RegisterProvider.Guest);

    /// <summary>Example: a social network account with all options.</summary>
    [Example("account-vk")]
    private static void ShowNetwork()
    {
        ShowAs(RegisterProvider.Vk);
        // OnConfigure reads the account's state to choose the buttons. With disableForceReserve
        // false, a VK account without a reserve email is offered the reserve button.
        GameConfig.server.vkGameGroup = 1;
        GameConfig.server.vkGamesGroup = 2;
        Player.current.cache.vars.raw = new JObject { ["disableForceReserve"] = false };
        new SamplePlugins()["VKManager", "isLoggedIn"] = _ => true;
    }

    /// <summary>
    /// The status is loaded after the sample game is opened and before the popup is spawned, so the
    /// popup finds the wanted account type in the cache.
    /// </summary>
    private static void ShowAs(int registration)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Player.current.cache.StatusFromJson(
            new JObject { ["userId"] = "1024", ["name"] = "Aldwin the Bold of W", ["registration"] = registration }, update: false);
        Spawn(Prototype<SocialPopup>());
    }
}
