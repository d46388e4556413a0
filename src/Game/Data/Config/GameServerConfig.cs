namespace Hexbanner;

/// <summary>One game server: its addresses, and the payment, tracking and sign-in services that belong to it.</summary>
public sealed partial class GameServerConfig
{
    /// <summary>
    /// The settings file of the game's server, in the folder of the saves or at the path in this environment variable.
    /// </summary>
    public const string SettingsFile = "server.json";
    public const string SettingsVariable = "HEXBANNER_SERVER";

    /// <summary>
    /// Where the game's own server writes the letters with new passwords; null if the player uses another server, whose files he can't
    /// see.
    /// </summary>
    public static string? letterFolder { get; set; }

    /// <summary>Separates the local saves of different servers.</summary>
    public string? serverId;

    public string? displayName;
    public string? developerSecret;

    /// <summary>The base URLs of the game's server; when one fails, the next one is tried. The last one is never used.</summary>
    public string[] apiServers = [];

    /// <summary>
    /// The SHA-256 hash (hexadecimal) of the only accepted certificate; null accepts any certificate that the system trusts.
    /// </summary>
    public string? serverCertificate;

    /// <summary>
    /// The initialization vector of encrypted payloads, and the positions of their key within the session token.
    /// </summary>
    public byte[]? payloadVector, sessionKeyPositions;

    public string[]? paysHosts = [];
    public string? paysProject;
    public string? paysSecret;
    public string[]? trackHosts = [];
    public string? trackProject;
    public string? trackSecret;
    public int vkAppId;

    /// <summary>The ids of the game's VK community and of VK's own games community; 0 if there is none.</summary>
    public int vkGameGroup, vkGamesGroup;

    public string fbAppId = "";
    public string fbPageUrl = "";

    /// <summary>The tokens of the attribution service: "app", and one for each milestone.</summary>
    public JObject? attributionTokens;

    private string[]? _paysServers;
    private string[]? _trackServers;

    public string[] GetPaysServers() => _paysServers ??= Addresses(paysHosts, paysProject);

    public string[] GetTrackServers() => _trackServers ??= Addresses(trackHosts, trackProject);

    private static string[] Addresses(string[]? hosts, string? project) =>
        [.. (hosts ?? []).Select(host => $"{host}{project}/")];

    /// <summary>The suffix in the file names of local saves, which are separate for each server.</summary>
    public static string GetServerSuffix(string id, GameServerConfig? config = null) =>
        id == "beta" ? "" : "-" + (config?.serverId ?? id);

    public bool LoadFromJson(string? text)
    {
        try
        {
            return LoadFromJson(JValue.FromJson(text) as JObject);
        }
        catch (Exception)
        {
            // Any error means that the document contains no valid server.
            return false;
        }
    }

    public bool LoadFromJson(JObject? obj)
    {
        if (obj is null)
            return false;
        serverId = obj.String("serverId");
        displayName = obj.String("displayName");
        developerSecret = obj.String("developerSecret");
        apiServers = ReadAddresses(obj, "apiServers") ?? [];
        serverCertificate = obj.String("serverCertificate");
        payloadVector = ReadKey(obj, "payloadVector");
        sessionKeyPositions = ReadKey(obj, "sessionKeyPositions");
        paysHosts = ReadAddresses(obj, "paysHosts");
        _paysServers = paysHosts is null ? ReadAddresses(obj, "paysServers") : null;
        trackHosts = ReadAddresses(obj, "trackHosts");
        _trackServers = trackHosts is null ? ReadAddresses(obj, "trackServers") : null;
        paysProject = obj.String("paysProject");
        paysSecret = obj.String("paysSecret");
        trackProject = obj.String("trackProject");
        trackSecret = obj.String("trackSecret");
        vkAppId = obj.Int("vkAppId");
        vkGameGroup = obj.Int("vkGameGroup");
        vkGamesGroup = obj.Int("vkGamesGroup");
        fbAppId = obj.String("fbAppId") ?? "";
        fbPageUrl = obj.String("fbPageUrl") ?? "";
        attributionTokens = obj.Object("attributionTokens");
        return true;
    }

    /// <summary>Eight bytes, Base64-encoded.</summary>
    private static byte[]? ReadKey(JObject obj, string key) =>
        DecodeKey(obj.String(key) ?? "") is { Length: 8 } bytes ? bytes : null;

    private static string[]? ReadAddresses(JObject obj, string key)
    {
        if (obj.Array(key) is not { } listed)
            return null;
        var safe = new List<string>();
        foreach (var entry in listed)
            if (ServiceAddress.IsSafe(entry.String()))
                safe.Add(entry.String()!);
            else
                Log.Warning($"An address under \"{key}\" is left out: only encrypted ones are used outside this machine.");
        return [.. safe];
    }
}
