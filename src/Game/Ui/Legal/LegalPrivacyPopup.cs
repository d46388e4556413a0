/*
 * Shows one of three legal documents in a scrolling window. Each template calls Document, which
 * stores the type to request and fills the label with a built-in localized text. When the popup is
 * configured, Fetch asks the server for that type and replaces the text if it gets one. Until
 * Fetch ends, CheckLoading reports that the popup is still loading.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A legal text from the server; a short built-in text is shown when the server doesn't answer.</summary>
public partial class LegalPrivacyPopup : Popup
{
    private const float Width = 640, Height = 380, Margin = 20;

    /// <summary>The name of the requested document.</summary>
    public string _type;

    public QvButtonBase _closeButton;
    public QvTextMesh _text;
    public ScrollArea scroll;
    private bool _isLoaded;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        StartCoroutine(Fetch());
    }

    protected override bool CheckLoading() => !_isLoaded;

    /// <summary>
    /// The built-in text is already in the label, so an answer with a missing or empty text needs
    /// no special case: the label just stays as it is.
    /// </summary>
    private IEnumerator Fetch()
    {
        // The request is disposed when the coroutine ends, so its result has to be read before
        // that.
        using var request = Remote.GetPrivacy(_type);
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), 0);
        if (request.result.Object("data").String("text") is { Length: > 0 } text)
            _text.text = text;
        // Measured after the text is final, since the server's version may be longer or shorter
        // than the built-in one. The margin counts twice, above and below: a text 900 high gives a
        // length of 940.
        scroll.length = _text.requiredTextMesh.size.Y + 2 * Margin;
        // Set with or without a text from the server, because CheckLoading would otherwise keep
        // reporting a popup that is loading.
        _isLoaded = true;
    }

    [Template("Popups/LegalRulesPopup")]
    private static LegalPrivacyPopup RulesTemplate() => Document("rules", "LegalPopup.Rules", "LegalPopup.RulesText");

    [Template("Popups/LegalPrivacyPopup")]
    private static LegalPrivacyPopup PrivacyTemplate() => Document("privacy", "LegalPopup.Privacy", "LegalPopup.PrivacyText");

    [Template("Popups/LegalEulaPopup")]
    private static LegalPrivacyPopup EulaTemplate() => Document("eula", "LegalPopup.Eula", "LegalPopup.EulaText");

    private static LegalPrivacyPopup Document(string type, string title, string text) => Kit.Popup<LegalPrivacyPopup>((it, at) =>
    {
        it._type = type;
        it._closeButton = Kit.Window(at, Localization.GetMessage(title), 740, 490);
        Kit.Sheet(at, 0, -10, Width + 6, Height + 6);
        it.scroll = Kit.Scroll(at, 0, -10, Width, Height, Height);
        // The label starts at 20 - 640 / 2 = -300 and wraps at 640 - 40 = 600, which leaves a
        // margin of 20 on both sides.
        it._text = Kit.Localized(it.scroll.content, text, Margin - Width / 2, -Margin, TextLook.Paper, size: 23,
            TextAnchor.UpperLeft, Width - 2 * Margin);
    });

    [Example("legal-rules")]
    private static void ShowRules()
    {
        ExampleGround.Show();
        Spawn(Templates.Load<LegalPrivacyPopup>("Popups/LegalRulesPopup")!);
    }

    [Example("legal-privacy")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Templates.Load<LegalPrivacyPopup>("Popups/LegalPrivacyPopup")!);
    }

    [Example("legal-eula")]
    private static void ShowEula()
    {
        ExampleGround.Show();
        Spawn(Templates.Load<LegalPrivacyPopup>("Popups/LegalEulaPopup")!);
    }
}
