namespace Hexbanner;

/// <summary>
/// Compares values with examples of their type. In an example null stands for anything, "*" for every other key, and the last
/// element of a list for all that follow.
/// </summary>
internal static class JsonShape
{
    public static bool Fits(JValue? example, JValue? value) => example switch
    {
        null => true,
        JNumber => value is JNumber number && number.ToDouble() is >= int.MinValue and <= int.MaxValue,
        JString => value is JString,
        JArray elements => value is JArray array
            && Enumerable.Range(0, array.Count).All(i => Fits(elements[Math.Min(i, elements.Count - 1)], array[i])),
        JObject members => value is JObject received && received.All(member => Fits(Member(members, member.Key), member.Value)),
        _ => false,
    };

    /// <summary>The example for a key.</summary>
    public static JValue? Member(JObject example, string key) =>
        example.TryGetValue(key, out var member) ? member : example.Value("*");
}
