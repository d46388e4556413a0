namespace Hexbanner;

/// <summary>One game server: its addresses, and the payment, tracking and sign-in services that belong to it.</summary>
public sealed partial class GameServerConfig
{
    /// <summary>The file with the record of the game's server, in the folder of the saves or where this variable points.</summary>
    public const string SettingsFile = "server.json";
    public const string SettingsVariable = "HEXBANNER_SERVER";

    /// <summary>The server that runs on this machine, for everybody who has set no other.</summary>
    public const string LocalServer = "http://127.0.0.1:7440/";

    public string? displayName;
    public string? developerSecret;

    /// <summary>Base addresses of the game's server; when one fails, the next one is asked.</summary>
    public string[] apiServers = [];

    public string[]? paysHosts = [];
    public string? paysProject;
    public string? paysSecret;
    public string[]? trackHosts = [];
    public string? trackProject;
    public string? trackSecret;
    public int vkAppId;
    public string fbAppId = "";

    private string[]? _paysServers;
    private string[]? _trackServers;

    public string[] GetPaysServers() => _paysServers ??= Addresses(paysHosts, paysProject);

    public string[] GetTrackServers() => _trackServers ??= Addresses(trackHosts, trackProject);

    private static string[] Addresses(string[]? hosts, string? project) =>
        [.. (hosts ?? []).Select(host => $"{host}{project}/")];

    /// <summary>Each server has its own local saves; this tells their names apart.</summary>
    public static string GetServerSuffix(string id, GameServerConfig? config = null) => id == "beta" ? "" : "-" + id;

    public bool LoadFromJson(string? text)
    {
        try
        {
            return LoadFromJson(JValue.FromJson(text) as JObject);
        }
        catch (Exception)
        {
            // Whatever is wrong with the document, there is no server in it.
            return false;
        }
    }

    public bool LoadFromJson(JObject? obj)
    {
        if (obj is null)
            return false;
        displayName = obj.String("displayName");
        developerSecret = obj.String("developerSecret");
        apiServers = ReadAddresses(obj, "apiServers") ?? [];
        paysHosts = ReadAddresses(obj, "paysHosts");
        _paysServers = paysHosts is null ? ReadAddresses(obj, "paysServers") : null;
        trackHosts = ReadAddresses(obj, "trackHosts");
        _trackServers = trackHosts is null ? ReadAddresses(obj, "trackServers") : null;
        paysProject = obj.String("paysProject");
        paysSecret = obj.String("paysSecret");
        trackProject = obj.String("trackProject");
        trackSecret = obj.String("trackSecret");
        vkAppId = obj.Int("vkAppId");
        fbAppId = obj.String("fbAppId") ?? "";
        return true;
    }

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
