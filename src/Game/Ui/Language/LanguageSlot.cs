/*
 * Each slot keeps its language code in the tag of its button, from which the shared static handler
 * learns what was tapped. Configure fills in the slot and greys out the current language; Select
 * switches the locale, saves a player who is online and loads the lobby. Template builds the
 * prototype that LanguagesPopup copies.
 */
namespace Hexbanner;

/// <summary>A selectable language; the current one is disabled.</summary>
public partial class LanguageSlot : Component
{
    public QvTextMesh languageTitle;
    public QvSpriteButton languageTag;
    public QvSprite languageImage;
    public QvOpacityController opacityController;

    public void Configure(string code, string title)
    {
        languageTitle.text = title;
        languageTag.Tag = code;
        languageTag.Tap = Select;
        // Slots of other languages end here, enabled and with their normal look.
        if (code != Localization.GetLocaleCode(Localization.currentLocale))
            return;
        languageTitle.color = Color.Hex("#6F6F6F");
        languageImage.startSprite = "button2_tap";
        languageTag.IsEnabled = false;
    }

    /// <summary>Returns to the lobby, because all texts have to be reloaded.</summary>
    private static void Select(QvButtonBase button)
    {
        if (button.Tag == Localization.GetLocaleCode(Localization.currentLocale))
            return;
        // Has to precede the save and the lobby, which both depend on the new locale.
        Localization.currentLocale = Localization.ResolveCode(button.Tag);
        // The server translates names and dates, and learns the language from the next save.
        if (Player.current.isOnline)
            Player.current.Save(important: true);
        Loader.LoadLevel("lobby");
    }

    [Template("Ui/LanguageSlot")]
    private static LanguageSlot Template()
    {
        var root = new GameObject("LanguageSlot");
        var node = root.AddComponent<QvOpacityController>();
        return root.AddComponent<LanguageSlot>(it =>
        {
            it.opacityController = node;
            it.languageTag = Kit.Button(root.transform, " ", 0, 0, 260, 78, ButtonLook.Info, textSize: 30);
            it.languageImage = it.languageTag.GetComponent<QvSprite>()!;
            it.languageTitle = it.languageTag.GetComponentInChildren<QvTextMesh>(true)!;
        });
    }
}
