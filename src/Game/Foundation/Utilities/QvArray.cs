using System.Diagnostics.CodeAnalysis;

namespace Hexbanner;

/// <summary>Appends to and removes from arrays by replacing them, and fills them.</summary>
public static class QvArray
{
    public static void Append<T>([NotNull] ref T[]? array, T item)
    {
        var length = array?.Length ?? 0;
        Array.Resize(ref array, length + 1);
        array[length] = item;
    }

    /// <summary>Leaves null in place of an empty array when <paramref name="makeNullOnEmpty"/> is set.</summary>
    public static void RemoveAt<T>(ref T[]? array, int i, bool makeNullOnEmpty)
    {
        if (array is null)
            throw new ArgumentNullException(nameof(array));
        if (i < 0 || i >= array.Length)
            throw new ArgumentOutOfRangeException(nameof(i));
        array = array.Length == 1 && makeNullOnEmpty ? null : [.. array.AsSpan(0, i), .. array.AsSpan(i + 1)];
    }

    public static void Fill<T>(T[] array, T value) => Fill(array, value, 0, array.Length);

    public static void Fill<T>(T[] array, T value, int startIndex, int length)
    {
        if (length > 0)
            array.AsSpan(startIndex, length).Fill(value);
    }
}
