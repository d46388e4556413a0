using System.Diagnostics.CodeAnalysis;

namespace Hexbanner;

public sealed class JString : JValue
{
    private readonly string _value;

    private JString(string value) => _value = value;

    /// <summary>Null for a null string, which stands for JSON's null.</summary>
    [return: NotNullIfNotNull(nameof(value))]
    public static JString? String(string? value) => value is null ? null : new JString(value);

    public override JValueType ValueType => JValueType.String;

    public override string ToString() => _value;
}
