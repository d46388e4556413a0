/*
 * Reads typed values from nodes, either from the node itself or from a key of it. The overloads
 * with a key look it up through Find or Value and pass the result to the overload without one.
 * Numbers and booleans are cast to JNumber in Number, and dates are parsed from strings in Date. A
 * null node is accepted as the receiver, so lookups can be chained through objects that are
 * missing.
 */
using System.Globalization;

namespace Hexbanner;

/// <summary>
/// Typed access to JSON values. A missing key gives the default, because documents of other versions leave keys out. An explicit
/// null reads as 0 for numbers, as the default for <c>Bool</c> and dates, and as null for the rest. A value of another type
/// throws an <see cref="InvalidCastException"/>; strings are never parsed as numbers.
/// </summary>
public static class JValueExtensions
{
    public static int Int(this JValue? obj, int defaultValue = 0) => obj is null ? defaultValue : Number(obj).ToInt();
    public static long Long(this JValue? obj) => obj is null ? 0 : Number(obj).ToLong();
    public static float Float(this JValue? obj) => obj is null ? 0 : Number(obj).ToFloat();
    public static double Double(this JValue? obj) => obj is null ? 0 : Number(obj).ToDouble();

    /// <summary>
    /// Unlike the numbers with a key, the overload below passes its default on to this one, so an
    /// explicit null gives the default there too.
    /// </summary>
    public static bool Bool(this JValue? obj, bool defaultValue = false) =>
        obj is null ? defaultValue : Number(obj).ToBool();

    /// <summary>
    /// Uses ToString instead of a cast, so there is no check here that the node is a JString.
    /// </summary>
    public static string? String(this JValue? obj) => obj?.ToString();
    public static JObject? Object(this JValue? obj) => (JObject?)obj;
    /// <summary>
    /// A null array gives null, but the index isn't checked here.
    /// </summary>
    public static JObject? Object(this JValue? obj, int index) => ((JArray?)obj)?[index].Object();
    public static JArray? Array(this JValue? obj) => (JArray?)obj;

    public static DateTime DateTimeUtc(this JValue? obj, DateTime defaultValue = default) =>
        Date(obj.String(), defaultValue, DateTimeStyles.AdjustToUniversal);

    /// <summary>
    /// Null, numbers and strings count as 0 instead of throwing.
    /// </summary>
    public static int Count(this JValue? obj) => obj switch
    {
        JArray array => array.Count,
        JObject map => map.Count,
        _ => 0,
    };

    /// <summary>
    /// The default is for a missing key only. With {"a":null}, Int("a", 5) calls Int() on null and
    /// gives 0, while Int("b", 5) gives 5.
    /// </summary>
    public static int Int(this JValue? obj, string key, int defaultValue = 0) =>
        Find(obj, key, out var value) ? value.Int() : defaultValue;

    public static long Long(this JValue? obj, string key, long defaultValue = 0) =>
        Find(obj, key, out var value) ? value.Long() : defaultValue;

    public static float Float(this JValue? obj, string key, float defaultValue = 0) =>
        Find(obj, key, out var value) ? value.Float() : defaultValue;

    public static double Double(this JValue? obj, string key, double defaultValue = 0) =>
        Find(obj, key, out var value) ? value.Double() : defaultValue;

    public static bool Bool(this JValue? obj, string key, bool defaultValue = false) =>
        Find(obj, key, out var value) ? value.Bool(defaultValue) : defaultValue;

    public static string? String(this JValue? obj, string key) => obj.Value(key).String();
    public static JObject? Object(this JValue? obj, string key) => obj.Value(key).Object();
    public static JArray? Array(this JValue? obj, string key) => obj.Value(key).Array();

    /// <summary>A date in local time.</summary>
    public static DateTime DateTime(this JValue? obj, string key, DateTime defaultValue = default) =>
        Date(obj.String(key), defaultValue, DateTimeStyles.None);

    public static DateTime DateTimeUtc(this JValue? obj, string key, DateTime defaultValue = default) =>
        Date(obj.String(key), defaultValue, DateTimeStyles.AdjustToUniversal);

    /// <summary>
    /// A missing key and an explicit null both come back as null; callers that must tell them apart
    /// need Find.
    /// </summary>
    public static JValue? Value(this JValue? obj, string key) => Find(obj, key, out var value) ? value : null;

    public static bool IsNull(this JValue? obj, string key) => obj.Value(key) is null;

    private static JNumber Number(JValue value) => (JNumber)value;

    /// <summary>
    /// False for a null node or a missing key, true with a null value for an explicit null. A node
    /// that isn't an object fails in the cast.
    /// </summary>
    private static bool Find(JValue? obj, string key, out JValue? value)
    {
        // The lookup is skipped for a null node, and the out parameter needs a value then too.
        value = null;
        return obj is not null && ((JObject)obj).TryGetValue(key, out value);
    }

    /// <summary>
    /// Null and text that isn't a date both give the missing value. Text without an offset is taken
    /// as UTC. The style decides only the result: noon without an offset stays 12:00 with
    /// AdjustToUniversal, and becomes 14:00 local time without it on a machine two hours ahead of
    /// UTC.
    /// </summary>
    private static DateTime Date(string? text, DateTime missing, DateTimeStyles style) =>
        System.DateTime.TryParse(text, CultureInfo.InvariantCulture, style | DateTimeStyles.AssumeUniversal, out var date)
            ? date
            : missing;
}
