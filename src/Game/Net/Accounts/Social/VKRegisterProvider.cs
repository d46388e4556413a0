/*
 * Ties VK's session to the sign-in steps of the social provider base class. DoAwake has to run
 * before the session is used, because it hands the app id to the manager. SignIn opens VK's
 * authorization and reports through a callback whether a token arrived; MakeSignIn and
 * MakeRegistration then pass the current token to the game server.
 */
namespace Hexbanner;

/// <summary>The provider of VK accounts.</summary>
public sealed partial class VKRegisterProvider : SocialRegisterProvider
{
    private const string ApiVersion = "5.53";

    private static readonly string[] scope = ["offline", "friends", "groups"];

    private static VKManager vk => VKManager.current;

    public override string trackingCode => "vk";

    public override bool isAvailable => VKManager.isAvailable;

    protected override bool hasToken => vk.GetCurrentToken(out _);

    protected override string conflictQuestion =>
        Localization.GetMessageFormat("VKRegisterProvider.ExistanceProgress", Player.current.level);

    protected override string cantConnectAccount => Localization.GetMessage("VKRegisterProvider.CantConnectAccount");

    public override void DoAwake()
    {
        // The app id and API version are set before the session is woken, and isInitialized
        // becomes true only after both calls.
        vk.Initialize(GameConfig.server.vkAppId, ApiVersion);
        vk.WakeUpSession();
        isInitialized = true;
    }

    public override void Disconnect() => vk.Deauthorize();

    public static void Connect(bool revoke = true) => vk.Authorize(revoke, scope);

    protected override void SignIn(Action<bool> answered)
    {
        // The listeners are added before Connect, so that an answer given during that call isn't
        // missed.
        vk.receivedNewToken.AddListener(Accept);
        vk.userDeniedAccess.AddListener(Refuse);
        Connect();

        void Accept(VKToken token) => End(true);
        void Refuse(VKError error) => End(false);
        void End(bool isSignedIn)
        {
            // Whichever event comes first removes both listeners; otherwise a later sign-in would
            // call this callback again. They go before the callback runs, so it may start a new
            // attempt.
            vk.receivedNewToken.RemoveListener(Accept);
            vk.userDeniedAccess.RemoveListener(Refuse);
            answered(isSignedIn);
        }
    }

    protected override RemoteRequestAuth MakeSignIn(string? oldSession, bool isSilent) =>
        Remote.AuthenticateVK(GetAccessToken(), oldSession);

    protected override RemoteRequestSecure MakeRegistration() => Remote.RegisterVK(GetAccessToken(), null);

    protected override void WhenRegistered() => PlatformExtrasManager.TrackRegister();

    protected override void AlertCantConnect() => LobbyScreen.ShowError("vk_unknown", null);

    protected override void AlertSignInRefused(RemoteError error)
    {
        // Maintenance has a notice of its own, built from the error; any other refusal shows the
        // general connection error.
        if (error.code == MaintenanceNotice.Code)
            MaintenanceNotice.Show(error);
        else
            AlertCantConnect();
    }

    private static string GetAccessToken() => vk.GetCurrentToken(out var token) ? token.AccessToken : "";
}
