/*
 * Supplies the Facebook account type and the text keys for the title and the two group buttons;
 * the inherited code builds the window and handles the taps.
 */
namespace Hexbanner;

public sealed class FBSettingsPopup : NetworkSettingsPopup
{
    protected override int registration => RegisterProvider.Fb;

    [Template("Popups/FBSettingsPopup")]
    private static FBSettingsPopup Template() => Make<FBSettingsPopup>(
        "FBSettingsPopup.Title", "SocialPopup.MainSite", "SocialPopup.WebSite");

    [Example("fb-settings")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<FBSettingsPopup>());
    }
}
