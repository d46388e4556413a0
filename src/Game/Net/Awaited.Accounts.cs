// What settings, accounts and feedback ask of the server, until the connection and the ways to sign in land themselves:
// there is none, and everybody is a guest. Delete this file then.
namespace Hexbanner;

public static partial class Remote
{
    /// <summary>Tests put a server of their own here.</summary>
    internal static Func<string, JObject, RemoteRequest> send = SendNowhere;

    /// <summary>
    /// Drops the action and its fields. A new RemoteRequest already has the status Error with the
    /// code "no_host", so handlers added to it run at once.
    /// </summary>
    internal static RemoteRequest SendNowhere(string action, JObject fields) => new();

    public static RemoteRequest CheckEmail(string email, string? name, string password) =>
        send("checkEmail", new() { ["name"] = name, ["email"] = email, ["password"] = password });

    public static RemoteRequest RegisterEmail(string? name, string email, string password) =>
        send("registerEmail", new() { ["name"] = name, ["email"] = email, ["password"] = password });

    public static RemoteRequest ReserveEmail(string email) => send("reserveEmail", new() { ["email"] = email });
    public static RemoteRequest ResetEmailPassword(string email) => send("resetEmailPassword", new() { ["email"] = email });
    public static RemoteRequest ChangeNickname(string nickname) => send("changeNickname", new() { ["nickname"] = nickname });
    public static RemoteRequest ReportFeedback(string body) => send("ReportFeedback", new() { ["body"] = body });

    /// <summary>
    /// Adds the system language itself, so callers choose only the type of text.
    /// </summary>
    public static RemoteRequest GetPrivacy(string type) =>
        send("GetPrivacy", new() { ["type"] = type, ["language"] = Localization.GetSystemLanguageCode() });
}

public abstract partial class RegisterProvider
{
    /// <summary>
    /// The ids must not include 0: GetIdAvailableProvider returns it for an index out of range, and
    /// it is the id of the empty tuple that Array.Find returns when nothing matches.
    /// </summary>
    private static readonly (int Id, string Icon, string Label)[] offered =
        [(1, "mail", "E-mail"), (2, "vk_on1", "VK"), (3, "facebook_on", "Facebook")];

    /// <summary>
    /// Ignores both arguments and creates a new guest on each call, so callers must not rely on
    /// getting the same object twice.
    /// </summary>
    public static RegisterProvider GetRegisterProvider(int id, bool checkReserved) => new GuestRegisterProvider();
    public static int GetCountAvailableProvider() => offered.Length;
    /// <summary>
    /// The cast turns a negative index into a huge number, so one comparison rejects both ends:
    /// index 1 gives id 2, while -1 and 3 give 0.
    /// </summary>
    public static int GetIdAvailableProvider(int index) => (uint)index < offered.Length ? offered[index].Id : 0;
    /// <summary>
    /// For an unknown id Array.Find returns a tuple whose Icon is null, hence the fallback to an
    /// empty name.
    /// </summary>
    public static string GetIcon(int id) => Array.Find(offered, provider => provider.Id == id).Icon ?? "";
    public static void SetLabel(QvTextMesh label, int id) => label.text = Array.Find(offered, provider => provider.Id == id).Label;

    /// <summary>Dresses the account button of the settings.</summary>
    public virtual void ConfigureButton(
        QvButtonBase button, QvTextMesh registerLabel, QvTextMesh profileLabel, QvSprite icon, Popup owner) =>
        button.Tap = _ =>
        {
            owner.Close();
            Loader.LoadLevel("lobby");
        };
}

/// <summary>
/// A guest has no profile to show, so only the label that invites to register is visible. The tap
/// comes from the base class.
/// </summary>
public sealed class GuestRegisterProvider : RegisterProvider
{
    public override void ConfigureButton(
        QvButtonBase button, QvTextMesh registerLabel, QvTextMesh profileLabel, QvSprite icon, Popup owner)
    {
        (registerLabel.opacity, profileLabel.opacity, icon.opacity) = (1, 0, 0);
        base.ConfigureButton(button, registerLabel, profileLabel, icon, owner);
    }
}
