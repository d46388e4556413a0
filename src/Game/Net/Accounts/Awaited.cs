// The ways to sign in, until they land themselves: everybody is a guest, who can ask for an account. Delete this file then.
namespace Hexbanner;

public abstract partial class RegisterProvider
{
    private static readonly (int Id, string Icon, string Label)[] offered =
        [(1, "mail", "E-mail"), (2, "vk_on1", "VK"), (3, "facebook_on", "Facebook")];

    public static RegisterProvider GetRegisterProvider(int id, bool checkReserved) => new GuestRegisterProvider();
    public static int GetCountAvailableProvider() => offered.Length;
    public static int GetIdAvailableProvider(int index) => (uint)index < offered.Length ? offered[index].Id : 0;
    public static string GetIcon(int id) => Array.Find(offered, provider => provider.Id == id).Icon ?? "";
    public static void SetLabel(QvTextMesh label, int id) =>
        label.text = Array.Find(offered, provider => provider.Id == id).Label;

    /// <summary>Dresses the account button of the settings.</summary>
    public virtual void ConfigureButton(
        QvButtonBase button, QvTextMesh registerLabel, QvTextMesh profileLabel, QvSprite icon, Popup owner) =>
        button.Tap = _ => Popup.Spawn(Templates.Load<RegisterEmailPopup>("Popups/RegisterUserProfilePopup")!);
}

public sealed class GuestRegisterProvider : RegisterProvider
{
    public override void ConfigureButton(
        QvButtonBase button, QvTextMesh registerLabel, QvTextMesh profileLabel, QvSprite icon, Popup owner)
    {
        (registerLabel.opacity, profileLabel.opacity, icon.opacity) = (1, 0, 0);
        base.ConfigureButton(button, registerLabel, profileLabel, icon, owner);
    }
}

public partial class SocialPopup : Popup;

public partial class AuthenticateEmailPopup : Popup;
