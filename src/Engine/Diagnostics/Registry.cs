using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>For dictionaries that are filled from attributes.</summary>
public static class Registry
{
    /// <summary>
    /// Adds an entry, and throws if the key exists with another value: two features would silently replace each other. Adding the
    /// same value again is allowed, because an assembly may be searched twice.
    /// </summary>
    public static void Register<TKey, TValue>(this IDictionary<TKey, TValue> all, TKey key, TValue value)
        where TValue : notnull
    {
        if (!all.TryAdd(key, value) && !value.Equals(all[key]))
            throw new InvalidOperationException($"\"{key}\" is registered twice: by {Describe(all[key])} and by {Describe(value)}.");
    }

    private static string Describe(object value) => value switch
    {
        Delegate function => $"{function.Method.DeclaringType}.{function.Method.Name}",
        Type type => type.ToString(),
        MemberInfo member => $"{member.DeclaringType}",
        _ => value.ToString() ?? "",
    };
}
