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

    public bool Bool(string key, bool missing) => Number(key)?.ToBool() ?? missing;

    public JObject? Object(string key) => raw.Value(key) as JObject;

    // The key of a variable is the name of its property, unless it says another. None is negative.
    private int Int(int missing = 0, [CallerMemberName] string key = "") =>
        Number(key) is { } value && value.ToDouble() is >= 0 and <= int.MaxValue ? value.ToInt() : missing;

    private float Float(float missing = 0, [CallerMemberName] string key = "") =>
        Number(key)?.ToFloat() is >= 0 and < float.PositiveInfinity and var number ? number : missing;

    private bool Bool(bool missing = false, [CallerMemberName] string key = "") => Bool(key, missing);

    private JArray? Array([CallerMemberName] string key = "") => raw.Value(key) as JArray;

    private string? Text([CallerMemberName] string key = "") => raw.Value(key) is JString text ? text.ToString() : null;

    /// <summary>Null for one that the server hasn't sent, or as another type. An explicit null is 0.</summary>
    private JNumber? Number(string key)
    {
        if (raw is null || !raw.TryGetValue(key, out var value))
            return null;
        return value is null ? JNumber.Int(0) : value as JNumber;
    }
}
