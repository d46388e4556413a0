using System.Text;

namespace Hexbanner;

public sealed partial class GameServerConfig
{
    private const string KeysEntry = "Developer.ServerKeys";

    private const string UsualServer = "s0";

    private static readonly JObject settingsExample = (JObject)JValue.FromJson(
        """
        {
            "serverId": "", "displayName": "", "developerSecret": "", "developerTools": true, "apiServers": [""],
            "serverCertificate": "", "paysHosts": [""], "paysServers": [""], "paysProject": "", "paysSecret": "", "trackHosts": [""],
            "trackServers": [""], "trackProject": "", "trackSecret": "", "vkAppId": 0, "fbAppId": "", "saveKey": "", "saveVector": "",
            "payloadVector": "", "sessionKeyPositions": "", "hostsIV": ""
        }
        """)!;

    private static readonly JObject file = ReadSettings();
    private static JObject settings = file;

    private static readonly Dictionary<string, GameServerConfig> s_servers = new() { [UsualServer] = MakeBuiltIn() };

    /// <summary>Servers for developers: their records are encrypted with a key that the server sends.</summary>
    internal static readonly List<(string Id, string Record)> s_developerServers = [];

    internal static byte[] s_hostsIV = FindKey("hostsIV") ?? new byte[8];

    /// <summary>Enabled by "developerTools": true in the settings file.</summary>
    public static bool allowsDeveloperTools { get; internal set; } = settings.Bool("developerTools");

    /// <summary>
    /// The error in the settings file. Without it the game would connect to another server, where the player's progress seems
    /// lost.
    /// </summary>
    public static string? settingsError { get; private set; }

    /// <summary>Whether the settings define a server. If not, the game starts its own one.</summary>
    public static bool hasServer => s_servers[UsualServer].apiServers.Length > 0;

    /// <summary>Merges the settings of a server into those of the file, and selects that server.</summary>
    public static void Use(JObject server)
    {
        settings = new JObject().AppendExtra(file).AppendExtra(server)!;
        s_servers[UsualServer] = MakeBuiltIn();
        GameConfig.Initialize();
    }

    public static GameServerConfig? TryFindServer(string? config, byte[]? key, out byte[]? keyUsed)
    {
        keyUsed = null;
        if (string.IsNullOrEmpty(config))
            return null;
        return TryFindDevServer(config, key, out keyUsed) ?? s_servers.GetValueOrDefault(config);
    }

    public static GameServerConfig? TryFindDevServer(string config, byte[]? key, out byte[]? keyUsed)
    {
        keyUsed = null;
        if (!s_developerServers.Exists(server => server.Id == config))
            return null;
        var keys = KeptKeys().Where(entry => entry.Id == config).Select(entry => entry.Key);
        foreach (var candidate in key is null ? keys : keys.Prepend(key))
            if (Open(config, candidate) is { } server)
            {
                keyUsed = candidate;
                return server;
            }
        return null;
    }

    /// <summary>Stores the keys (separated by "|") that decrypt developer servers, and forgets all others.</summary>
    public static void SetServerKeys(string? keys)
    {
        var kept = new List<string>();
        foreach (var key in (keys ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries))
            foreach (var (id, record) in s_developerServers)
                if (Decipher(record, DecodeKey(key)) is not null)
                    kept.Add($"{id}|{key}");
        if (kept.Count > 0)
            ProtectedStore.SetString(KeysEntry, string.Join(';', kept));
        else
            ProtectedStore.Delete(KeysEntry);
        ProtectedStore.Save();
    }

    public static List<string> GetDeveloperServerList()
    {
        var ids = new List<string>(s_servers.Keys);
        foreach (var (id, key) in KeptKeys())
            if (!ids.Contains(id) && Open(id, key) is not null)
                ids.Add(id);
        return ids;
    }

    /// <summary>A Base64-encoded key or initialization vector of eight bytes from the settings.</summary>
    internal static byte[]? FindKey(string name) => ReadKey(settings, name);

    private static IEnumerable<(string Id, byte[] Key)> KeptKeys()
    {
        foreach (var entry in ProtectedStore.GetString(KeysEntry).Split(';'))
            if (entry.Split('|', 2) is [{ Length: > 0 } id, { Length: > 0 } text] && DecodeKey(text) is { } key)
                yield return (id, key);
    }

    /// <summary>The newest record of an id is the last one, so it is tried first.</summary>
    private static GameServerConfig? Open(string id, byte[] key)
    {
        for (var i = s_developerServers.Count - 1; i >= 0; i--)
            if (s_developerServers[i].Id == id && Decipher(s_developerServers[i].Record, key) is { } document)
            {
                var server = new GameServerConfig();
                if (server.LoadFromJson(document))
                    return server;
            }
        return null;
    }

    private static JObject? Decipher(string record, byte[]? key)
    {
        if (key is null)
            return null;
        try
        {
            var text = new Des(key).Decrypt(Convert.FromBase64String(record), s_hostsIV);
            return JValue.FromJson(Encoding.UTF8.GetString(text)) as JObject;
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            // Decrypting with a wrong key results in random data.
            return null;
        }
    }

    internal static byte[]? DecodeKey(string text)
    {
        var key = new byte[text.Length];
        return Convert.TryFromBase64String(text, key, out var length) ? key[..length] : null;
    }

    private static GameServerConfig MakeBuiltIn()
    {
        var server = new GameServerConfig();
        server.LoadFromJson(settings);
        server.displayName ??= "R";
        return server;
    }

    /// <summary>Addresses and secrets depend on the operator of the services, so they are read from his settings file.</summary>
    private static JObject ReadSettings()
    {
        var path = Environment.GetEnvironmentVariable(SettingsVariable) ?? Path.Combine(App.saveFolder, SettingsFile);
        if (!File.Exists(path))
            return new JObject();
        try
        {
            var read = ReadSettings(path, File.ReadAllText(path), out var error);
            settingsError = error;
            return read;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            settingsError = $"\"{path}\" can't be read: {error.Message}";
            return new JObject();
        }
    }

    /// <summary>The error message never quotes the file, because it contains secrets.</summary>
    internal static JObject ReadSettings(string path, string text, out string? error)
    {
        error = null;
        JObject? read = null;
        try
        {
            read = JValue.FromJson(text) as JObject;
        }
        catch (JsonException)
        { }
        if (read is null)
            error = $"\"{path}\" holds no JSON object.";
        else if (read.FirstOrDefault(entry => !JsonShape.Fits(JsonShape.Member(settingsExample, entry.Key), entry.Value)).Key is { } key)
            error = $"\"{path}\": the value of \"{key}\" is of a wrong type.";
        return error is null ? read! : new JObject();
    }
}
