namespace Hexbanner;

public static class JsonExtensions
{
    /// <summary>A tree of its own with the same content, for who keeps it while the first one goes on changing.</summary>
    public static T Copy<T>(this T value) where T : JValue? => (T)Copy((JValue?)value)!;

    private static JValue? Copy(JValue? value)
    {
        switch (value)
        {
            case JObject obj:
                var copy = new JObject(obj.Count);
                foreach (var (key, member) in obj)
                    copy[key] = Copy(member);
                return copy;
            case JArray array:
                return array.Select(Copy).ToJArray();
            default:
                // Nobody can change a number or text.
                return value;
        }
    }

    /// <summary>The object under a key, made when there is none. Null in, null out.</summary>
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
