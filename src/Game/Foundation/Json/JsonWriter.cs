/*
 * Appends JSON to a byte array that grows on demand. Values and opening brackets call Separate
 * first, which writes the comma if needsComma asks for one, so callers don't deal with commas.
 * Characters go through Append, while integers and ready JSON are written straight into the space
 * from Reserve. Clear keeps the array, so one writer can serve many texts.
 */
using System.Globalization;
using System.Text;

namespace Hexbanner;

/// <summary>Writes JSON in ASCII, without white space. The caller has to close objects and arrays in the right order.</summary>
public sealed class JsonWriter
{
    /// <summary>
    /// Only the first length bytes are text. The utf8 property is a view of this array, so a span
    /// taken before Clear shows what is written afterwards.
    /// </summary>
    private byte[] text = new byte[256];
    private int length;
    /// <summary>
    /// True after a complete value, false at the start, after an opening bracket and after a name.
    /// </summary>
    private bool needsComma;

    /// <summary>The text written so far.</summary>
    public ReadOnlySpan<byte> utf8 => text.AsSpan(0, length);

    public override string ToString() => Encoding.ASCII.GetString(utf8);

    /// <summary>Starts a new text in the same buffer.</summary>
    public void Clear() => (length, needsComma) = (0, false);

    public void WriteObjectStart() => Open('{');
    public void WriteObjectEnd() => Close('}');
    public void WriteArrayStart() => Open('[');
    public void WriteArrayEnd() => Close(']');

    /// <summary>
    /// The name is written like a string value and gets its comma that way. Resetting the flag then
    /// keeps a comma from following the colon: {"a":1,"b":2}.
    /// </summary>
    public void WritePropertyName(string name)
    {
        Write(name);
        Append(':');
        needsComma = false;
    }

    public void WriteNull() => WriteReady("null"u8);
    public void Write(bool value) => WriteReady(value ? "true"u8 : "false"u8);

    public void Write(long value)
    {
        Separate();
        // The longest value, long.MinValue, takes 19 digits and a sign, so the formatting can't
        // run out of room.
        value.TryFormat(Reserve(20), out var digits, default, CultureInfo.InvariantCulture);
        length += digits;
    }

    public void Write(double value)
    {
        if (!double.IsFinite(value))
        {
            Log.Error($"JSON has no way to write {value}; 0 was written in its place.");
            value = 0;
        }
        Separate();
        var digits = Format(value);
        Append(digits);
        // Marks whole numbers as fractions: 5 becomes 5.0, which JsonTokenizer reads back as a
        // Double and not as an Int. A text such as 1E+20 is recognized as one already.
        if (!digits.AsSpan().ContainsAny('.', 'E'))
            Append(".0");
    }

    public void Write(string? value)
    {
        if (value is null)
        {
            WriteNull();
            return;
        }
        Separate();
        Append('"');
        foreach (var letter in value)
            if (letter is >= ' ' and <= '~' and not ('"' or '\\'))
                Append(letter);
            else
                Append(Escape(letter));
        Append('"');
    }

    /// <summary>Writes a value that is serialized already.</summary>
    public void WriteReady(ReadOnlySpan<byte> json)
    {
        // The bytes count as one value for the comma, so they have to be a single complete one;
        // they aren't checked.
        Separate();
        json.CopyTo(Reserve(json.Length));
        length += json.Length;
    }

    /// <summary>At most 15 significant digits, as in the saves and servers of all versions.</summary>
    internal static string Format(double value) => value.ToString("G15", CultureInfo.InvariantCulture);

    private static string Escape(char letter) => letter switch
    {
        '"' => "\\\"",
        '\\' => "\\\\",
        '\n' => "\\n",
        '\r' => "\\r",
        '\t' => "\\t",
        '\f' => "\\f",
        '\b' => "\\b",
        _ => $"\\u{(int)letter:X4}",
    };

    private void Append(char letter)
    {
        if (length == text.Length)
            Reserve(1);
        // The cast relies on callers passing ASCII only.
        text[length++] = (byte)letter;
    }

    private void Append(string letters)
    {
        foreach (var letter in letters)
            Append(letter);
    }

    /// <summary>
    /// Makes room without moving length; the caller adds what it really wrote. The span must be
    /// used before the next call that may grow the array, which would replace it.
    /// </summary>
    private Span<byte> Reserve(int more)
    {
        // Doubling keeps copies rare, and the second term covers big requests: with 250 of 256
        // bytes used, 300 more give 550 rather than 512.
        if (text.Length - length < more)
            Array.Resize(ref text, Math.Max(text.Length * 2, length + more));
        return text.AsSpan(length);
    }

    private void Separate()
    {
        if (needsComma)
            Append(',');
        needsComma = true;
    }

    private void Open(char bracket)
    {
        Separate();
        Append(bracket);
        needsComma = false;
    }

    /// <summary>
    /// No Separate here, since no comma may precede a closing bracket. The flag is set even for an
    /// empty object, which is a complete value for its parent.
    /// </summary>
    private void Close(char bracket)
    {
        Append(bracket);
        needsComma = true;
    }
}
