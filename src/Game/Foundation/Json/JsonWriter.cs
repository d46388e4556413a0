using System.Globalization;
using System.Text;

namespace Hexbanner;

/// <summary>Writes compact JSON text. It trusts its caller to open and close in order.</summary>
public sealed class JsonWriter
{
    private readonly StringBuilder text = new();
    private bool needsComma;

    public void WriteObjectStart() => Open('{');
    public void WriteObjectEnd() => Close('}');
    public void WriteArrayStart() => Open('[');
    public void WriteArrayEnd() => Close(']');

    public void WritePropertyName(string name)
    {
        Write(name);
        text.Append(':');
        needsComma = false;
    }

    public void WriteNull() => Next().Append("null");
    public void Write(bool value) => Next().Append(value ? "true" : "false");
    public void Write(long value) => Next().Append(CultureInfo.InvariantCulture, $"{value}");

    public void Write(double value)
    {
        if (!double.IsFinite(value))
        {
            Log.Error($"JSON has no way to write {value}; 0 was written in its place.");
            value = 0;
        }
        var digits = Format(value);
        Next().Append(digits);
        if (!digits.AsSpan().ContainsAny('.', 'E'))
            text.Append(".0");
    }

    public void Write(string? value)
    {
        if (value is null)
        {
            WriteNull();
            return;
        }
        Next().Append('"');
        foreach (var letter in value)
            Append(letter);
        text.Append('"');
    }

    /// <summary>A value that is JSON text already.</summary>
    public void WriteReady(string json) => Next().Append(json);

    public override string ToString() => text.ToString();

    /// <summary>At most 15 significant digits: what servers and saves of all versions agree on.</summary>
    internal static string Format(double value) => value.ToString("G15", CultureInfo.InvariantCulture);

    private void Append(char letter)
    {
        switch (letter)
        {
            case '"': text.Append("\\\""); break;
            case '\\': text.Append("\\\\"); break;
            case '\n': text.Append("\\n"); break;
            case '\r': text.Append("\\r"); break;
            case '\t': text.Append("\\t"); break;
            case '\f': text.Append("\\f"); break;
            case '\b': text.Append("\\b"); break;
            case >= ' ' and <= '~': text.Append(letter); break;
            default: text.Append(CultureInfo.InvariantCulture, $"\\u{(int)letter:X4}"); break;
        }
    }

    private StringBuilder Next()
    {
        if (needsComma)
            text.Append(',');
        needsComma = true;
        return text;
    }

    private void Open(char bracket)
    {
        Next().Append(bracket);
        needsComma = false;
    }

    private void Close(char bracket)
    {
        text.Append(bracket);
        needsComma = true;
    }
}
