/*
 * Offers the legal texts and the support from one menu, which a button elsewhere can open through
 * LegalInformationButton. A tap on a legal entry goes through Open, which prefers the web page
 * from GameConfig and otherwise spawns a LegalPrivacyPopup with the text. The template creates the
 * buttons, and OnConfigure then gives them their actions, so a new entry needs a field, a line in
 * the template and a handler.
 */
namespace Hexbanner;

/// <summary>Opens <see cref="LegalPopup"/> when the button on its object is tapped.</summary>
public partial class LegalInformationButton : Component
{
    private static LegalPopup legalPopupPrototype => Popup.Prototype<LegalPopup>();

    protected override void WhenStarted()
    {
        // An object without a button is left alone.
        if (GetComponent<QvButtonBase>() is { } button)
            button.Tap = _ => Popup.Spawn(legalPopupPrototype);
    }
}

/// <summary>Links to the rules, the privacy policy, the licence and the support.</summary>
public partial class LegalPopup : Popup
{
    public QvButtonBase _closeButton;
    public QvButtonBase _rulesButton;
    public QvButtonBase _privacyButton;
    public QvButtonBase _eulaButton;
    public QvButtonBase _supportButton;

    // Used when the server defines no web pages for its legal texts.
    private static LegalPrivacyPopup _legalRulesPopup => Templates.Load<LegalPrivacyPopup>("Popups/LegalRulesPopup")!;
    private static LegalPrivacyPopup _legalPrivacyPopup => Templates.Load<LegalPrivacyPopup>("Popups/LegalPrivacyPopup")!;
    private static LegalPrivacyPopup _legalEulaPopup => Templates.Load<LegalPrivacyPopup>("Popups/LegalEulaPopup")!;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        // The address and the popup are looked up at the tap and not when the menu opens, so a
        // configuration that arrives in between still counts.
        _rulesButton.Tap = _ => Open(GameConfig.rulesUrl, _legalRulesPopup);
        _privacyButton.Tap = _ => Open(GameConfig.privacyUrl, _legalPrivacyPopup);
        _eulaButton.Tap = _ => Open(GameConfig.eulaUrl, _legalEulaPopup);
        _supportButton.Tap = SettingsPopup.AskSupport;
        // Without a support address the entry disappears instead of leading nowhere.
        _supportButton.gameObject.SetActive(GameConfig.supportAddress != "");
    }

    /// <summary>
    /// An empty page means that there is no web address, and the text is shown in the game. The
    /// popup passed in is a prototype, which is spawned just in that case.
    /// </summary>
    private static void Open(string page, LegalPrivacyPopup text)
    {
        if (page == "")
            Spawn(text);
        else
            PlatformUtilities.OpenUrl(page);
    }

    [Template("Popups/LegalPopup")]
    private static LegalPopup Template() => Kit.Popup<LegalPopup>((it, at) =>
    {
        var window = Kit.Window(at, "LegalPopup.Title", WindowStyle.Paper, 580);
        it._closeButton = window.close;
        it._rulesButton = Choice(window.content, "LegalPopup.Rules");
        it._privacyButton = Choice(window.content, "LegalPopup.Privacy");
        it._eulaButton = Choice(window.content, "LegalPopup.Eula");
        it._supportButton = Choice(window.content, "LegalPopup.Support", ButtonLook.Plain);
    });

    private static TextButton Choice(Transform column, string key, ButtonLook look = ButtonLook.Info) =>
        Kit.Button(column, Localization.GetMessage(key), 0, 0, 400, 62, look);

    [Example("legal")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<LegalPopup>());
    }
}
