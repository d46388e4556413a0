namespace Hexbanner;

/// <summary>Shows the current language; a tap on the button of its object opens the selection.</summary>
public partial class LanguageButton : Component
{
    public QvTextMesh text;

    private static LanguagesPopup popupPrototype => Popup.Prototype<LanguagesPopup>();

    protected override void WhenStarted()
    {
        text.text = Localization.GetLocaleName(Localization.currentLocale);
        GetComponent<QvButtonBase>()!.Tap = _ => Popup.Spawn(popupPrototype);
    }
}
