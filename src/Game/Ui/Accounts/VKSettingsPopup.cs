/*
 * Adapts the network settings popup to VK by supplying the registration type and three text keys,
 * with an example that spawns it.
 */
namespace Hexbanner;

public sealed class VKSettingsPopup : NetworkSettingsPopup
{
    protected override int registration => RegisterProvider.Vk;

    [Template("Popups/VKSettingsPopup")]
    private static VKSettingsPopup Template() => Make<VKSettingsPopup>(
        "SelectRegType.ContentVkText0", "SocialPopup.ContentGameGroupText0", "SocialPopup.GamesGroup");

    [Example("vk-settings")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<VKSettingsPopup>());
    }
}
