using System.Runtime.CompilerServices;

namespace Hexbanner;

/// <summary>
/// Variables of the game's rules that the server can set without an update of the client. Each property reads the current value,
/// or the default given here if the server hasn't sent one.
/// </summary>
public sealed partial class PlayerCacheVars
{
    /// <summary>The variables as received; null before the first status.</summary>
    public JObject? raw { get; set; }

    public bool Bool(string key, bool missing) => Number(key)?.ToBool() ?? missing;

    public JObject? Object(string key) => raw.Value(key) as JObject;

    // The key of a variable is the name of its property, unless another is given. Negative values read as the default.
    private int Int(int missing = 0, [CallerMemberName] string key = "") => Mode(missing, key) is >= 0 and var value ? value : missing;

    /// <summary>A choice between numbered modes. Any other number, such as -1, switches the feature off.</summary>
    private int Mode(int missing = 0, [CallerMemberName] string key = "") =>
        Number(key) is { } value && value.ToDouble() is >= int.MinValue and <= int.MaxValue ? value.ToInt() : missing;

    private float Float(float missing = 0, [CallerMemberName] string key = "") =>
        Number(key)?.ToFloat() is >= 0 and < float.PositiveInfinity and var number ? number : missing;

    private bool Bool(bool missing = false, [CallerMemberName] string key = "") => Bool(key, missing);

    private JArray? Array([CallerMemberName] string key = "") => raw.Value(key) as JArray;

    private string? Text([CallerMemberName] string key = "") => raw.Value(key) is JString text ? text.ToString() : null;

    /// <summary>Null if the server hasn't sent the variable, or sent another type. An explicit null reads as 0.</summary>
    private JNumber? Number(string key)
    {
        if (raw is null || !raw.TryGetValue(key, out var value))
            return null;
        return value is null ? JNumber.Int(0) : value as JNumber;
    }
}
