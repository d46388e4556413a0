namespace Hexbanner;

public static class JsonExtensions
{
    /// <summary>The object under a key, which is created if it is missing. Null for a null parent.</summary>
    public static JObject? EnsureObject(this JValue? obj, string key) => Ensure<JObject>(obj, key);

    public static JArray? EnsureArray(this JValue? obj, string key) => Ensure<JArray>(obj, key);

    /// <summary>Sets every property of <paramref name="extra"/> on an object; the values are shared, not copied.</summary>
    public static JObject? AppendExtra(this JValue? obj, JValue? extra)
    {
        var target = (JObject?)obj;
        if (target is null || extra is null)
            return target;
        foreach (var (key, value) in (JObject)extra)
            target[key] = value;
        return target;
    }

    public static float? FloatOrNull(this JValue? obj, string key) => obj.Value(key) is { } value ? value.Float() : null;

    public static int? IntOrNull(this JValue? obj, string key) => obj.Value(key) is { } value ? value.Int() : null;

    private static T? Ensure<T>(JValue? obj, string key) where T : JValue, new()
    {
        if (obj is null)
            return null;
        if (obj.Value(key) is { } known)
            return (T)known;
        var made = new T();
        ((JObject)obj)[key] = made;
        return made;
    }
}
