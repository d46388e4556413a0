namespace Hexbanner;

/// <summary>Converts a value; false to leave it out.</summary>
public delegate bool Converter<in TFrom, TTo>(TFrom from, out TTo to);

public sealed partial class JArray
{
    /// <summary>Adds the converted values, except those that the converter leaves out.</summary>
    public JArray AddRange<T>(IEnumerable<T>? values, Converter<T, JValue?> converter)
    {
        if (values is null)
            return this;
        if (values.TryGetNonEnumeratedCount(out var count))
            _value.EnsureCapacity(_value.Count + count);
        foreach (var value in values)
            if (converter(value, out var node))
                _value.Add(node);
        return this;
    }
}

public static class JArrayExtensions
{
    public static JArray ToJArray(this IEnumerable<JValue?> values) => [.. values];

    /// <summary>Appends the converted elements to a collection.</summary>
    public static void Fill<T>(this JArray? array, ICollection<T>? target, Converter<JValue?, T> converter)
    {
        if (array is null || target is null || array.Count == 0)
            return;
        (target as List<T>)?.EnsureCapacity(target.Count + array.Count);
        foreach (var element in array)
            if (converter(element, out var value))
                target.Add(value);
    }
}
