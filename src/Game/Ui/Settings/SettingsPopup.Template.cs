/*
 * Builds the widgets of the settings window and stores those that OnConfigure needs in the popup's
 * fields. Template adds the first row, the account cell, the grid of other buttons and the
 * full-screen note to the window's content in this order. Choice creates the buttons of the row
 * and the grid with a common width. Tap handlers are attached elsewhere: in OnConfigure, or by a
 * component added to the button here.
 */
namespace Hexbanner;

public partial class SettingsPopup
{
    /// <summary>
    /// The width of a button made by Choice. Two of them and the gap make 2 * 356 + 14 = 726, which
    /// is also the width of the account cell, so its edges line up with the two columns.
    /// </summary>
    private const float Half = 356;
    private const float Gap = 14;

    [Template("Popups/SettingsPopup")]
    private static SettingsPopup Template() => Kit.Popup<SettingsPopup>((it, at) =>
    {
        var window = Kit.Window(at, "SettingsPopup.Title", WindowStyle.Paper, 800);
        it._closeButton = window.close;
        AddSecret(window.title.transform);
        AddFirst(it, Kit.Row(window.content, Gap));
        AddAccount(it, Kit.Cell(window.content, 2 * Half + Gap, 96));
        AddOthers(it, Kit.Grid(window.content, columns: 2, Gap));
        Kit.Text(window.content, "SettingsPopup.FullScreen", TextLook.PaperNote, 20);
    });

    /// <summary>Repeated taps on the title open the developer tools.</summary>
    private static void AddSecret(Transform title)
    {
        var secret = Kit.TapArea(title, 0, 0, 240, 50);
        secret.TapSound = null;
        secret.gameObject.AddComponent<DeveloperModeButton>();
    }

    /// <summary>The most frequently used buttons.</summary>
    private static void AddFirst(SettingsPopup it, Transform row)
    {
        // Despite the name of its field, this button opens SettingsOtherPopup, which links to the
        // volume.
        it._volumeButton = Choice(row, Localization.GetMessage("SettingsPopup.Options"), "icon_settings", ButtonLook.Info, 84);
        var language = Choice(
            row, Localization.GetLocaleName(Localization.currentLocale)!, "icon_language", ButtonLook.Info, 84);
        // Inside this callback, "it" is the new LanguageButton and hides the popup parameter of
        // the same name.
        language.gameObject.AddComponent<LanguageButton>(it => it.text = language.label);
    }

    private static void AddAccount(SettingsPopup it, Transform at)
    {
        const float Width = 600;
        Kit.Inset(at, 0, 0, 2 * Half + Gap, 96);
        // Positions count from the centre: the portrait covers x from -346 to -262 and the button
        // from -250 to 350, which leaves 12 between them.
        it.portrait = Kit.Tile(at, 84).At(52 - Half, 0);
        var button = Kit.Button(at, Localization.GetMessage("SettingsPopup.Register"), 50, 0, Width, 64);
        it._profileButton = button;
        it._registerText = button.label;
        it._profileText = Kit.Localized(button.content, "LobbyScreen.SignOut", 0, 0, TextLook.Button, size: 26);
        // Text and icon start invisible, so the registration text stands alone until OnConfigure
        // hands all three to the account's provider.
        it._profileText.startOpacity = 0;
        it._icon = Kit.Sprite(button.content, "mail", 44 - Width / 2, 0, size: 44, "Duels2Popup");
        it._icon.startOpacity = 0;
    }

    private static void AddOthers(SettingsPopup it, Transform grid)
    {
        it._socialButton = Choice(grid, Localization.GetMessage("SettingsPopup.Account"), "icon_members");
        it._supportButton = Choice(grid, Localization.GetMessage("SettingsPopup.Support"), "icon_support");
        it._creditsPopup = Choice(grid, Localization.GetMessage("SettingsPopup.Credits"), "icon_credits");
        // This button needs no field, because OnConfigure doesn't touch it; the added component
        // gives it its function.
        Choice(grid, Localization.GetMessage("SettingsPopup.Legal"), "icon_legal").gameObject.AddComponent<LegalInformationButton>();
        it._extraButton = Choice(grid, Localization.GetMessage("SettingsPopup.Reminders"), "icon_reminder");
        it._exitButton = Choice(grid, Localization.GetMessage("SettingsPopup.Leave"), "icon_leave", ButtonLook.Danger);
    }

    private static TextButton Choice(
        Transform at, string text, string icon, ButtonLook look = ButtonLook.Plain, float height = 60) =>
        Kit.Button(at, text, 0, 0, Half, height, look, icon, textSize: height > 60 ? 30 : 0);

    [Example("settings")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SettingsPopup>());
    }
}
