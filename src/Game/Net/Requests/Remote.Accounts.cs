/*
 * Builds the requests for starting a session, signing in, and registering or managing an account.
 * Each method fills a RemoteForm and hands it, with the server's name for the action, to
 * MakeUnsecureRequest, MakeUnsecureAuth or MakeSecureRequest; the caller gets the request and
 * follows its result there. AuthenticateEmail and RegisterEmail also attach a callback that
 * updates the player's cache after success. Field and action names are part of the protocol with
 * the server.
 */
namespace Hexbanner;

// Sessions and accounts.
public sealed partial class Remote
{
    public static RemoteRequestUnsecure GetConfig() => MakeUnsecureRequest("config", new RemoteForm().Add("dummy", ""));

    /// <summary>
    /// The token comes from the caller; the cache isn't consulted.
    /// </summary>
    public static RemoteRequestUnsecure ContinueGame(string sessionToken) =>
        MakeUnsecureRequest("continueGame", new RemoteForm().Add("session", sessionToken));

    /// <summary>Creates an account with the player's new game. His action log is sent with the first save.</summary>
    public static RemoteRequestAuth NewGame(CreatureFaction faction)
    {
        // The field "language" holds the system's language, "ingameLang" the one selected in the
        // game. The faction is sent as its ToString text, so that text belongs to the protocol
        // too.
        var form = new RemoteForm()
            .Add("language", Localization.GetSystemLanguageCode())
            .AddGiven("ingameLang", Localization.GetLanguageCode(Localization.currentLocale))
            .Add("timezone", PlatformUtilities.GetSystemTimeZoneCode())
            .Add("faction", faction.ToString())
            .Add("installationId", GameConfig.installationId);
        // The game is serialized at this moment, so later changes aren't in the request. The next
        // line sends form itself, which relies on AddSystem and FillLogAndData writing into that
        // same object.
        FillLogAndData(AddSystem(form), IV, Player.current.WriteJson().ToJson(), null, null, compress: false);
        return MakeUnsecureAuth("newGame", form);
    }

    /// <summary>
    /// Needs a token in the cache. Without one it throws at the call, before a request exists, so
    /// the failure doesn't show up as a request status.
    /// </summary>
    public static RemoteRequestAuth Authenticate(string? oldSession)
    {
        var token = Player.current.cache.remoteToken ?? throw new InvalidOperationException("Player doesn't have token");
        return MakeUnsecureAuth("authenticate", new RemoteForm().Add("token", token).AddGiven("oldSession", oldSession));
    }

    /// <summary>
    /// Unlike the other sign-ins, this one takes no previous session.
    /// </summary>
    public static RemoteRequestAuth AuthenticatePlatformGoogle(string? googleId, string? googleToken) => MakeUnsecureAuth(
        "authenticatePlatformGoogle",
        AddSystem(new RemoteForm().AddGiven("googleId", googleId).AddGiven("googleToken", googleToken)));

    public static RemoteRequestSecure RegisterGoogle(string? googleId, string? googleName, string? googleToken) =>
        MakeSecureRequest("registerGoogle", AddSystem(new RemoteForm()
            .AddGiven("googleId", googleId).AddGiven("googleToken", googleToken).AddGiven("googleName", googleName)));

    public static RemoteRequestAuth AuthenticateVK(string token, string? oldSession) => MakeUnsecureAuth(
        "authenticateVK", AddSystem(new RemoteForm().Add("VKtoken", token).AddGiven("oldSession", oldSession)));

    /// <summary>The server fetches the player's name from the network itself.</summary>
    public static RemoteRequestSecure RegisterVK(string VKtoken, string? VKplayerName) =>
        MakeSecureRequest("registerVK", AddSystem(new RemoteForm().Add("VKtoken", VKtoken)));

    /// <summary>
    /// Two fields are named differently from their parameters: accessToken is sent as "FBtoken" and
    /// fbId as "user". As all parameters are strings, the compiler doesn't notice swapped
    /// arguments.
    /// </summary>
    public static RemoteRequestAuth AuthenticateFB(
        string accessToken, string authToken, string? loginToken, string? fbId, string? oldSession) =>
        MakeUnsecureAuth("authenticateFB", AddSystem(new RemoteForm()
            .Add("FBtoken", accessToken).Add("authToken", authToken).AddGiven("user", fbId)
            .AddGiven("loginToken", loginToken).AddGiven("oldSession", oldSession)));

    /// <summary>
    /// The token goes into the field that AuthenticateFB fills with its accessToken.
    /// </summary>
    public static RemoteRequestSecure RegisterFB(string token, string authToken) =>
        MakeSecureRequest("registerFB", AddSystem(new RemoteForm().Add("FBtoken", token).Add("authToken", authToken)));

    public static RemoteRequestAuth AuthenticateEmail(string email, string password, string? oldSession)
    {
        var request = MakeUnsecureAuth("authenticateEmail", AddSystem(new RemoteForm()
            .Add("email", email).Add("password", password).AddGiven("oldSession", oldSession)));
        // Stored only after success, so that a mistyped address doesn't replace the one that the stored password belongs to.
        request.OnCompleted(done =>
        {
            if (done.status != RemoteRequestStatus.OK)
                return;
            // Looked up when the answer arrives, not when the request is made, so the addresses go
            // to the player who is current then.
            var cache = Player.current.cache;
            cache.remoteEmail = email;
            cache.remoteReserveEmail = email;
        });
        return request;
    }

    /// <summary>
    /// After success only remoteEmail changes; remoteReserveEmail keeps its value, whereas
    /// AuthenticateEmail sets both.
    /// </summary>
    public static RemoteRequestSecure RegisterEmail(string? name, string email, string password)
    {
        var request = MakeSecureRequest("registerEmail", AddSystem(Account(name, email, password)));
        request.OnCompleted(done =>
        {
            if (done.status == RemoteRequestStatus.OK)
                Player.current.cache.remoteEmail = email;
        });
        return request;
    }

    /// <summary>Checks whether a new account could be registered with these values.</summary>
    public static RemoteRequestUnsecure CheckEmail(string email, string? name, string password) =>
        MakeUnsecureRequest("checkEmail", Account(name, email, password));

    /// <summary>
    /// Leaves remoteReserveEmail in the cache as it is, even when the server agrees.
    /// </summary>
    public static RemoteRequestSecure ReserveEmail(string email) =>
        MakeSecureRequest("reserveEmail", new RemoteForm().Add("email", email));

    public static RemoteRequestSecure CheckEmailStatus(int regType) =>
        MakeSecureRequest("checkEmailStatus", new RemoteForm().Add("regType", regType));

    public static RemoteRequestUnsecure ResetEmailPassword(string email) =>
        MakeUnsecureRequest("resetEmailPassword", new RemoteForm().Add("email", email));

    /// <summary>
    /// Only asks the server. The cached token and addresses stay, so clearing them is up to the
    /// caller.
    /// </summary>
    public static RemoteRequestSecure DeleteAccount(int regType) =>
        MakeSecureRequest("deleteAccount", new RemoteForm().Add("regType", regType));

    public static RemoteRequestSecure CancelAccountDeletion() => MakeSecureRequest("cancelAccountDeletion");

    /// <summary>
    /// The new name isn't stored on the device here; a caller that shows it has to wait for the
    /// request's status.
    /// </summary>
    public static RemoteRequestSecure ChangeNickname(string nickname) =>
        MakeSecureRequest("changeNickname", new RemoteForm().Add("nickname", nickname));

    /// <summary>Reports where the installation came from.</summary>
    public static RemoteRequestSecure ReportCampaignInfo()
    {
        // The form is a snapshot of the cache, so values that become known later need another
        // call.
        var cache = Player.current.cache;
        return MakeSecureRequest("reportCampaignInfo", new RemoteForm()
            .Add("store", cache.trackingStore.value)
            .Add("source", cache.trackingSource.value)
            .Add("friend", cache.trackingFriend.value)
            .Add("extra", cache.trackingExtra.value)
            .Add("channel", cache.trackingChannel.value)
            .Add("url", cache.trackingUrl.value)
            .Add("installReferrer", cache.trackingRawReferrer.value)
            .Add("installId", cache.trackingInstallationId));
    }

    /// <summary>
    /// Shared by CheckEmail and RegisterEmail, so the server checks the same fields that the
    /// registration sends later.
    /// </summary>
    private static RemoteForm Account(string? name, string email, string password) =>
        new RemoteForm().AddGiven("name", name).Add("email", email).Add("password", password);

    /// <summary>
    /// Returns the form for chaining. The values describe the device's system, not the language
    /// chosen in the game.
    /// </summary>
    private static RemoteForm AddSystem(RemoteForm form) => form
        .Add("systemLanguage", PlatformExtrasManager.systemLanguage)
        .Add("systemCountry", PlatformExtrasManager.systemCountry);
}
