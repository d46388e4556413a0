using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>
/// The client's configuration: built-in defaults, overridden by the last known document of the server, overridden by the one
/// received at this start.
/// </summary>
public static partial class GameConfig
{
    private const string StoredDocument = "ZQ.GameConfig";
    private const string StoredServer = "Developer.ServerId";

    /// <summary>The version of the protocol between client and server.</summary>
    public const int ApiVersion = 17;

    private static readonly Version firstVersion = new(1, 5);

    public static string AzurePlatformTags = "";

    /// <summary>True when the server's configuration was received in this run, or the last known one has to do.</summary>
    public static bool isConfigured;

    public static Version clientVersion = Version.TryParse(App.version, out var version) ? version : firstVersion;
    public static int[] serverApiVersions = [0];
    public static Version serverMinClientVersion = firstVersion;
    public static int minPasswordLength;
    public static int minNameLength;
    public static int minClanNameLength;
    public static int maxClanNameLength;
    public static string rulesUrl = "";
    public static string privacyUrl = "";
    public static string gameUrl = "";
    public static string? vkPlatformGameGroupUrl;
    public static string? vkPlatformGroupUrl;
    public static string? vkPlatformSupportUrl;
    public static string gameShopUrl = "";
    public static string gameShopPaymentUrl = "";
    public static string eulaUrl = "";

    /// <summary>The e-mail address of the support; empty if there is none.</summary>
    public static string supportAddress = "";

    /// <summary>The URL of the game's store page.</summary>
    public static string storeUrl = "";

    public static bool reportPurchases;

    /// <summary>Reports that match one of these patterns aren't sent; see <see cref="IsErrorFiltered"/>.</summary>
    public static List<Regex>? errorsFilterList;

    /// <summary>The delay in seconds between a failed save and the next attempt.</summary>
    public static float saveCooldown;

    /// <summary>Timeouts in seconds for the first host of a server and for the following ones.</summary>
    public static float requestTimeout, failedRequestTimeout;

    public static string iosIcon = "";
    public static bool disableReviews;
    public static List<string>? reserveEmailLocale;
    public static List<string>? purchaseExternalLocale;
    public static List<int>? reserveEmailSocial;
    public static List<int>? reservePlatform;
    public static List<int>? prohibitedRegisterProvider;
    public static int reserveEmailNewRequestCooldown;
    public static int reserveEmailNewRequestNum;
    public static List<string>? deletionLocale;
    public static List<int>? deletionLogin;
    public static List<int>? deletionPlatform;
    public static int deletionDelay;
    public static bool deletionNeedReserveEmail;

    public static string serverId = "";
    public static GameServerConfig server;

    static GameConfig()
    {
        Initialize();
        World.onReset += Forget;
    }

    private static void Forget()
    {
        Restart();
        serverMinClientVersion = firstVersion;
        errorsFilterList = null;
        s_installationId = null;
        s_installationTimeUtc = null;
        Read(new JObject());
        Initialize();
    }

    /// <summary>Selects the server, and applies the built-in defaults and the last known configuration.</summary>
    public static void Initialize()
    {
        ChooseServer();
        SetBuiltInValues();
        ReadStoredDocument();
        _ = installationTimeUtc;
    }

    /// <summary>Applies the server's configuration and stores it for the next start. An unreadable one is ignored.</summary>
    public static void Load(JObject? data)
    {
        var (versions, oldest) = (serverApiVersions, serverMinClientVersion);
        try
        {
            Read(data);
        }
        catch (InvalidCastException error)
        {
            Log.Warning($"The server's configuration can't be read, so the known one stays: {error.Message}");
            Read(new JObject());
            ReadStoredDocument();
            serverApiVersions = versions;
            serverMinClientVersion = oldest;
            return;
        }
        isConfigured = true;
        if (data is null)
            return;
        Preferences.SetString(StoredDocument, data.ToJson());
        Preferences.Save();
    }

    /// <summary>Called before the configuration is requested again.</summary>
    public static void Restart()
    {
        serverApiVersions = [0];
        isConfigured = false;
    }

    /// <summary>Selects the server for the next start; null for the default one. False when nothing changes.</summary>
    public static bool SetServer(string? id)
    {
        if (string.IsNullOrEmpty(id))
        {
            if (!ProtectedStore.Has(StoredServer))
                return false;
            ProtectedStore.Delete(StoredServer);
        }
        else
        {
            if (GameServerConfig.TryFindServer(id, null, out var key) is null)
                return false;
            ProtectedStore.SetString(StoredServer, key is null ? id : $"{id}|{Convert.ToBase64String(key)}");
        }
        ProtectedStore.Save();
        return true;
    }

    private static void ChooseServer()
    {
        var stored = ProtectedStore.GetString(StoredServer).Split('|', 2);
        var key = stored.Length > 1 ? GameServerConfig.DecodeKey(stored[1]) : null;
        serverId = stored[0];
        if (GameServerConfig.TryFindServer(serverId, key, out _) is { } chosen)
        {
            server = chosen;
            return;
        }
        serverId = "s0";
        server = GameServerConfig.TryFindServer(serverId, null, out _)
            ?? throw new InvalidOperationException("Unable to find server config");
    }

    private static void SetBuiltInValues()
    {
        minPasswordLength = 8;
        minNameLength = 3;
        minClanNameLength = 5;
        maxClanNameLength = 20;
        reportPurchases = true;
        iosIcon = "";
        disableReviews = false;
        saveCooldown = 15;
        requestTimeout = 15;
        failedRequestTimeout = 10;
    }

    private static void ReadStoredDocument()
    {
        try
        {
            if (JValue.FromJson(Preferences.GetString(StoredDocument)) is JObject document)
                Read(document);
        }
        catch (Exception error)
        {
            // The server is about to send a new one.
            Log.Warning($"The stored configuration can't be read: {error.Message}");
        }
    }
}
