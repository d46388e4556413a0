using System.Runtime.CompilerServices;

namespace Hexbanner;

/// <summary>
/// Numbers and switches that the server may change without a new client. Each is read anew at every use; what the
/// server hasn't sent has the value that stands here.
/// </summary>
public sealed partial class PlayerCacheVars
{
    /// <summary>As received; null until the server has sent any.</summary>
    public JObject? raw { get; set; }

    public bool Bool(string key, bool missing) => Find(key, out var value) ? value.Bool() : missing;

    public JObject? Object(string key) => raw.Object(key);

    // The key of a variable is the name of its property, unless it says another.
    private int Int(int missing = 0, [CallerMemberName] string key = "") => raw.Int(key, missing);
    private float Float(float missing = 0, [CallerMemberName] string key = "") => raw.Float(key, missing);
    private bool Bool(bool missing = false, [CallerMemberName] string key = "") => Bool(key, missing);
    private JArray? Array([CallerMemberName] string key = "") => raw.Array(key);
    private string? Text([CallerMemberName] string key = "") => raw.String(key);

    private bool Find(string key, out JValue? value)
    {
        value = null;
        return raw is not null && raw.TryGetValue(key, out value);
    }
}
