namespace Hexbanner;

public partial class SettingsPopup
{
    [Template("Popups/SettingsPopup")]
    private static SettingsPopup Template() => Kit.Popup<SettingsPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("SettingsPopup.Title"), 760, 480);
        var secret = Kit.TapArea(at, 0, 240, 240, 50);
        secret.TapSound = null;
        secret.gameObject.AddComponent<DeveloperModeButton>();
        AddAccount(it, at);
        it._volumeButton = Choice(at, 0, Localization.GetMessage("SettingsPopup.Options"), "icon_settings", ButtonLook.Info);
        AddLanguage(at);
        it._socialButton = Choice(at, 2, Localization.GetMessage("SettingsPopup.Community"), "icon_community");
        it._supportButton = Choice(at, 3, Localization.GetMessage("SettingsPopup.Support"), "icon_support");
        it._creditsPopup = Choice(at, 4, Localization.GetMessage("SettingsPopup.Credits"), "icon_credits");
        Choice(at, 5, Localization.GetMessage("SettingsPopup.Legal"), "icon_legal").gameObject.AddComponent<LegalInformationButton>();
        it._extraButton = Choice(at, 6, Localization.GetMessage("SettingsPopup.Reminders"), "icon_reminder");
        it._exitButton = Choice(at, 7, Localization.GetMessage("SettingsPopup.Leave"), "icon_leave", ButtonLook.Danger);
        Kit.Localized(at, "SettingsPopup.FullScreen", 0, -207, TextLook.Paper, 19);
    });

    private static void AddAccount(SettingsPopup it, Transform at)
    {
        const float Width = 672;
        it._profileButton = Kit.Button(at, Localization.GetMessage("SettingsPopup.Register"), 0, 152, Width, 64);
        it._registerText = it._profileButton.GetComponentInChildren<QvTextMesh>(true)!;
        var content = it._registerText.transform.parent!;
        it._profileText = Kit.Localized(content, "SettingsPopup.Account", 0, 0, TextLook.Button, 26);
        it._profileText.startOpacity = 0;
        it._icon = Kit.Picture(content, "mail", -Width / 2 + 44, 0, 44, "Duels2Popup");
        it._icon.startOpacity = 0;
    }

    private static void AddLanguage(Transform at)
    {
        var button = Choice(at, 1, Localization.GetLocaleName(Localization.currentLocale)!, "icon_language");
        var text = button.GetComponentInChildren<QvTextMesh>(true)!;
        button.gameObject.AddComponent<LanguageButton>(it => it.text = text);
    }

    /// <summary>Two in each row.</summary>
    private static QvSpriteButton Choice(
        Transform at, int place, string text, string icon, ButtonLook look = ButtonLook.Plain) => Kit.Button(
        at, text, place % 2 == 0 ? -172 : 172, 68 - place / 2 * 74, 328, 60, look, icon);

    [Example("settings")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SettingsPopup>());
    }
}
