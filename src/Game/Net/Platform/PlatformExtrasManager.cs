using System.Collections;

namespace Hexbanner;

/// <summary>Functions of the device: language, clock, encrypted storage, advertising id and Google Play Games.</summary>
public sealed partial class PlatformExtrasManager : GlobalSingleton2<PlatformExtrasManager, PlatformExtrasManager.Helper>
{
    private const string Extras = "Extras";
    private const string SaltKey = "PlatformExtras.Salt";

    /// <summary>How long a coroutine waits for a plugin's message, in seconds.</summary>
    private const float AnswerSeconds = 10;

    public PlatformExtrasData data { get; } = new();

    /// <summary>Whether the player has signed in to Google Play Games.</summary>
    public bool isSignedGames { get; private set; }

    public bool isAdidReceived { get; private set; }
    public string googleAdid { get; private set; } = "";

    public static string systemLanguage => App.systemLanguage;

    /// <summary>The country code of the system; "-" if unknown.</summary>
    public static string systemCountry => App.systemCountry is "" ? "-" : App.systemCountry;

    /// <inheritdoc cref="Clock.uptime"/>
    public static double GetTimeElapsed() => Clock.uptime();

    /// <summary>The id of this installation, as a desktop has no device id.</summary>
    public static string GetDeviceId() => GameConfig.installationId;

    /// <param name="secret">What the salt is for; by default the player's password.</param>
    public static bool HasSalt(string secret = "") => ProtectedStore.Has(SaltKey + secret);

    /// <inheritdoc cref="HasSalt"/>
    public static string GetSalt(string secret = "") => ProtectedStore.GetString(SaltKey + secret);

    /// <inheritdoc cref="HasSalt"/>
    public static void SaveSalt(string salt, string secret = "")
    {
        ProtectedStore.SetString(SaltKey + secret, salt);
        ProtectedStore.Save();
    }

    public static void DeleteSalt()
    {
        if (!HasSalt())
            return;
        ProtectedStore.Delete(SaltKey);
        ProtectedStore.Save();
    }

    /// <summary>Starts the install referrer service, which answers by a message.</summary>
    public static void InstallReferrerInit() => Ask("installReferrerInit");

    /// <summary>Signs in to Google Play Games if the player has done so before.</summary>
    public static void SignInSilently() => Ask("googlePlaySignIn");

    public static void SignIn() => Ask("startSignInIntent");

    /// <summary>Sets the tags by which push notifications are targeted.</summary>
    public static void UpdateTags()
    {
        string?[] tags = [GameConfig.customPushNotificationTags, GameConfig.AzurePlatformTags, Localization.GetLocaleCode(Localization.currentLocale)];
        Ask("registerWithAzureNotificationHub", string.Join(',', tags.Where(tag => !string.IsNullOrEmpty(tag))));
    }

    /// <summary>Requests the advertising id. <see cref="isAdidReceived"/> tells afterwards whether there is one.</summary>
    public IEnumerator GoogleAdvertisementId()
    {
        yield return null;
        isAdidReceived = false;
        if (Ask("getGoogleAdvertisementId"))
            yield return WaitFor(() => isAdidReceived);
    }

    /// <summary>
    /// Requests a Google Play Games token. <see cref="PlatformExtrasData.googleAccessed"/> tells afterwards whether there is one.
    /// </summary>
    public IEnumerator PlayGamesServicesToken()
    {
        yield return null;
        data.ResetGoogleToken();
        if (Ask("googlePlayPcGetAccessToken"))
            yield return WaitFor(() => data.googleAccessed);
    }

    protected override string ResolveHelperName() => "PlatformExtras";

    protected override Helper AddHelper(GameObject helperObject) => helperObject.AddComponent<AnalyticsManagerHelper>();

    protected override void DoAwake()
    {
        UpdateTags();
        StartAttribution();
        _helper.StartCoroutine(ReportInstallation());
        CrashManager.Initialize();
    }

    private static bool Ask(string method, params JValue?[] arguments) =>
        NativePluginManager.TryCall(Extras, method, out _, arguments);

    private static IEnumerator WaitFor(Func<bool> isAnswered)
    {
        for (var left = AnswerSeconds; left > 0 && !isAnswered(); left -= Time.Step)
            yield return null;
    }

    /// <summary>Receives the messages of the plugins: each method has the name of a message.</summary>
    public abstract class Helper : GlobalSingletonHelper2<PlatformExtrasManager, Helper>
    {
        private void _Qv_ReferrerReceived(string referrer) => OnReferrerReceived(referrer);
        private void _Qv_ReferrerInitComplete(string referrer) => OnReferrerReceived(referrer);
        private void _ReportAttribution(string id) => AttributionCallback(NativePluginManager.RecoverData(id));

        private void _ReportGoogleAdid(string adid)
        {
            owner.isAdidReceived = true;
            owner.googleAdid = adid;
        }

        private void _ReportSignIn(string text) => owner.isSignedGames = true;
        private void _ReportSignIn_GoogleID(string id) => owner.data.googleId = id;
        private void _ReportSignIn_GoogleName(string playerName) => owner.data.googleName = playerName;
        private void _Report_AccessToken(string token) => owner.data.ReportGoogleToken(token);
    }
}

public sealed class AnalyticsManagerHelper : PlatformExtrasManager.Helper;

/// <summary>The player's Google Play Games account.</summary>
public sealed class PlatformExtrasData
{
    public string googleId = "";
    public string googleName = "";

    public string googleToken { get; private set; } = "";
    public bool googleAccessed { get; private set; }

    public void ReportGoogleToken(string token)
    {
        googleToken = token;
        googleAccessed = true;
    }

    public void ResetGoogleToken()
    {
        googleToken = "";
        googleAccessed = false;
    }
}
