using System.Diagnostics.CodeAnalysis;

namespace Hexbanner;

public static class Extensions
{
    /// <summary>Increases the reference count of an object that has one.</summary>
    [return: NotNullIfNotNull(nameof(value))]
    public static T? Retain<T>(this T? value) where T : class =>
        value is IRefCountObject counted ? (T)counted.Retain() : value;

    /// <summary>Decreases the reference count of an object that has one.</summary>
    public static void Release(this object? value) => (value as IRefCountObject)?.Release();

    public static bool IsNullOrWhiteSpace([NotNullWhen(false)] this string? text) => string.IsNullOrWhiteSpace(text);

    public static string IfEmpty(this string? a, string b) => string.IsNullOrEmpty(a) ? b : a;

    public static string IfWhiteSpace(this string? a, string b) => string.IsNullOrWhiteSpace(a) ? b : a;

    /// <summary>Replaces the brackets of tags, so that text written by a player can't contain any.</summary>
    public static string EscapeMarkup(this string text) => text.Replace('<', '\u2039');

    public static bool IsWithin(this int value, int lowest, int highest) => lowest <= value && value <= highest;

    /// <summary>Narrows a range of the text to exclude white space at both ends.</summary>
    public static void TrimIndex(this string text, ref int start, ref int length)
    {
        var end = start + length;
        while (end > start && char.IsWhiteSpace(text[end - 1]))
            end--;
        while (start < end && char.IsWhiteSpace(text[start]))
            start++;
        length = end - start;
    }

    /// <summary>Red, green, blue and alpha, two hexadecimal digits each.</summary>
    public static string ToHex(this Color32 color) => $"{color.r:x2}{color.g:x2}{color.b:x2}{color.a:x2}";

    public static string ToHex(this Color color) => ToHex((Color32)color);

    /// <summary>The length without the z coordinate.</summary>
    public static float LengthV2(this Vector3 v) => new Vector2(v.X, v.Y).Length();

    /// <summary>Returns the length and the normalized vector; both are 0 for a vector of length 0.</summary>
    public static float Normalize(this Vector2 v, out Vector2 normalized)
    {
        var length = v.Length();
        if (length <= float.Epsilon)
            length = 0;
        normalized = length == 0 ? Vector2.Zero : v / length;
        return length;
    }

    /// <summary>The same without the z coordinate, which is kept.</summary>
    public static float NormalizeV2(this Vector3 v, out Vector3 normalized)
    {
        var length = new Vector2(v.X, v.Y).Normalize(out var flat);
        normalized = new Vector3(flat, v.Z);
        return length;
    }

    /// <summary>The angle, in degrees, that turns the x axis onto the vector.</summary>
    public static float RotationRight(this Vector2 v) => MathF.Atan2(v.Y, v.X) * (180 / MathF.PI);

    public static float RotationRightV2(this Vector3 v) => new Vector2(v.X, v.Y).RotationRight();
}
