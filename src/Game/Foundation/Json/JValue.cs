using System.Globalization;

namespace Hexbanner;

public enum JValueType { Unknown, Int, Float, Bool, String, Object, Array }

/// <summary>
/// A node of a JSON document. JSON's null is a null reference. Numbers, strings and dates convert implicitly, so they can be
/// assigned to keys directly.
/// </summary>
public abstract partial class JValue
{
    public abstract JValueType ValueType { get; }

    /// <summary>Reads the first value of a text; null for an empty text and for the literal null.</summary>
    public static JValue? FromJson(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        return ReadJson(new JsonTokenizer(text));
    }

    /// <summary>Serializes this node without white space.</summary>
    public string ToJson()
    {
        var writer = new JsonWriter();
        WriteJson(this, writer);
        return writer.ToString();
    }

    public static implicit operator JValue(int value) => JNumber.Int(value);
    public static implicit operator JValue(long value) => JNumber.Long(value);
    public static implicit operator JValue(float value) => JNumber.Float(value);
    public static implicit operator JValue(double value) => JNumber.Double(value);
    public static implicit operator JValue(bool value) => JNumber.Bool(value);

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(value))]
    public static implicit operator JValue?(string? value) => JString.String(value);

    /// <summary>Null for the smallest date, which stands for "never".</summary>
    public static implicit operator JValue?(DateTime value) => value.Ticks == 0
        ? null
        : JString.String(value.ToUniversalTime().ToString("O", CultureInfo.InvariantCulture));
}
