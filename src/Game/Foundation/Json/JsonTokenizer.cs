/*
 * Splits JSON text into tokens with a small state machine. Each Read skips blanks, checks the next
 * character against the expected state, consumes one token and sets the state for the next. The
 * open objects and arrays are a stack in isObject and depth, which decides the closing bracket and
 * what may follow a comma. Callers look at Token first and then at the property that belongs to
 * it, since the others may hold values of earlier tokens.
 */
using System.Buffers;
using System.Globalization;

namespace Hexbanner;

public enum JsonToken
{
    None, ObjectStart, PropertyName, ObjectEnd, ArrayStart, ArrayEnd, Int, Long, Double, String, Boolean, Null,
}

/// <summary>Thrown for invalid JSON. The message ends with the position of the error.</summary>
public sealed class JsonException(string message, int line, int column)
    : Exception($"{message} (line {line}, column {column})")
{
    public int line { get; } = line;
    public int column { get; } = column;
}

/// <summary>
/// Reads JSON text one token at a time, several documents in a row if there are. Beyond the standard it
/// accepts comments and strings in single quotes.
/// </summary>
public sealed partial class JsonTokenizer(string text)
{
    /// <summary>The deepest nesting that is accepted. A deeper one could overflow the stack of recursive readers.</summary>
    public const int MaxDepth = 256;

    /// <summary>
    /// The two First states are those in which a closing bracket may follow directly. After a comma
    /// the state is Name or Value, so [1,] and {"a":1,} throw.
    /// </summary>
    private enum Expected { Value, FirstElement, FirstName, Name, CommaOrEnd }

    /// <summary>
    /// The characters 0 to 31, which JSON allows in strings only as escapes.
    /// </summary>
    private static readonly string control = string.Concat(Enumerable.Range(0, ' ').Select(code => (char)code));
    private static readonly SearchValues<char> endOfDoubleQuoted = SearchValues.Create("\"\\" + control);
    private static readonly SearchValues<char> endOfSingleQuoted = SearchValues.Create("'\\" + control);

    /// <summary>
    /// One entry for each open level, true for an object and false for an array. Only entries below
    /// depth count; those above are leftovers.
    /// </summary>
    private readonly bool[] isObject = new bool[MaxDepth];
    private readonly string?[] words = new string?[251];
    private int depth;
    private int at;
    private Expected expected = Expected.Value;

    public JsonTokenizer(TextReader reader) : this(reader.ReadToEnd()) { }

    public JsonToken Token { get; private set; }

    /// <summary>The text of a string or the name of a property.</summary>
    public string String { get; private set; } = "";

    public long Long { get; private set; }
    public double Double { get; private set; }
    public bool Bool { get; private set; }

    /// <summary>Reads the next token; false at the end of the input.</summary>
    public bool Read()
    {
        // Cleared first, so that the previous token doesn't remain after the end of the input or
        // an exception.
        Token = JsonToken.None;
        SkipBlanks();
        // The end is valid only between documents. Inside an object or array the code goes on, and
        // Current throws.
        if (at == text.Length && depth == 0)
            return false;
        if (expected == Expected.CommaOrEnd)
        {
            // This state is set only with depth above 0, so there is a level to look at.
            if (Current == (isObject[depth - 1] ? '}' : ']'))
                return Close();
            // Commas aren't tokens of their own; one is consumed together with the name or value
            // behind it.
            Take(',');
            expected = isObject[depth - 1] ? Expected.Name : Expected.Value;
            SkipBlanks();
        }
        switch (expected)
        {
            // If the bracket isn't there, FirstElement falls through to the default case and
            // FirstName to the next one.
            case Expected.FirstElement when Current == ']':
            case Expected.FirstName when Current == '}':
                return Close();
            case Expected.FirstName or Expected.Name:
                ReadName();
                return true;
            default:
                ReadValue();
                return true;
        }
    }

    /// <summary>
    /// Throws at the end instead of returning a marker. Code that may meet the end legally, such as
    /// the end of a number, compares "at" with the length first.
    /// </summary>
    private char Current => at < text.Length ? text[at] : throw MakeException("Input doesn't evaluate to proper JSON text");

    /// <summary>
    /// Consumes the colon too, so the next Read starts at the value.
    /// </summary>
    private void ReadName()
    {
        if (Current is not ('"' or '\''))
            throw Unexpected();
        String = ReadText();
        SkipBlanks();
        Take(':');
        Token = JsonToken.PropertyName;
        expected = Expected.Value;
    }

    private void ReadValue()
    {
        switch (Current)
        {
            case '{':
                // Returns without EndValue, because the value ends only when Close is reached.
                Open(JsonToken.ObjectStart, Expected.FirstName);
                return;
            case '[':
                Open(JsonToken.ArrayStart, Expected.FirstElement);
                return;
            case '"' or '\'':
                String = ReadText();
                Token = JsonToken.String;
                break;
            case '-' or (>= '0' and <= '9'):
                ReadNumber();
                break;
            case 't' or 'f':
                // The first letter only picks the word; ReadWord then checks it in full.
                Bool = Current == 't';
                ReadWord(Bool ? "true" : "false", JsonToken.Boolean);
                break;
            case 'n':
                ReadWord("null", JsonToken.Null);
                break;
            default:
                throw Unexpected();
        }
        EndValue();
    }

    private void Open(JsonToken token, Expected first)
    {
        // Also keeps depth within the bounds of isObject.
        if (depth == MaxDepth)
            throw MakeException($"More than {MaxDepth} values are nested");
        isObject[depth++] = token == JsonToken.ObjectStart;
        at++;
        Token = token;
        expected = first;
    }

    /// <summary>
    /// Read has already matched the bracket with the level. The level is popped before EndValue,
    /// which judges by the depth that remains.
    /// </summary>
    private bool Close()
    {
        at++;
        Token = isObject[--depth] ? JsonToken.ObjectEnd : JsonToken.ArrayEnd;
        EndValue();
        return true;
    }

    /// <summary>
    /// At depth 0 a new document may follow without a comma; inside, a comma or the closing bracket
    /// has to come.
    /// </summary>
    private void EndValue() => expected = depth == 0 ? Expected.Value : Expected.CommaOrEnd;

    private void Take(char wanted)
    {
        if (Current != wanted)
            throw Unexpected();
        at++;
    }

    private void ReadWord(string word, JsonToken token)
    {
        foreach (var letter in word)
        {
            if (Current != letter)
                throw InvalidCharacter();
            at++;
        }
        Token = token;
    }

    /// <summary>
    /// Follows the JSON grammar, which is stricter than the .NET parsers: no plus sign in front,
    /// and digits on both sides of the point.
    /// </summary>
    private void ReadNumber()
    {
        var start = at;
        if (Current == '-')
            at++;
        // A zero ends the integer part. In [01] the next Read therefore finds 1 where it wants a
        // comma, and throws.
        if (Current == '0')
            at++;
        else
            TakeDigits();
        var isFraction = false;
        if (at < text.Length && text[at] == '.')
        {
            isFraction = true;
            at++;
            TakeDigits();
        }
        if (at < text.Length && text[at] is 'e' or 'E')
        {
            // An exponent alone makes a Double too: 1e3 isn't read as an Int.
            isFraction = true;
            at++;
            if (Current is '+' or '-')
                at++;
            TakeDigits();
        }
        Classify(text.AsSpan(start, at - start), isFraction);
    }

    private void TakeDigits()
    {
        // At least one digit is required, so "-", "1." and "1e" throw.
        if (!char.IsAsciiDigit(Current))
            throw InvalidCharacter();
        while (at < text.Length && char.IsAsciiDigit(text[at]))
            at++;
    }

    /// <summary>A number out of the range of long or double reads as 0.</summary>
    private void Classify(ReadOnlySpan<char> digits, bool isFraction)
    {
        // Set beforehand as the result for numbers out of range: 1e999 parses as infinity and
        // returns early, and a failed TryParse changes neither Token nor Long.
        Long = 0;
        Token = JsonToken.Int;
        if (isFraction)
        {
            var value = double.Parse(digits, NumberStyles.Float, CultureInfo.InvariantCulture);
            if (!double.IsFinite(value))
                return;
            Double = value;
            Token = JsonToken.Double;
        }
        else if (long.TryParse(digits, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value))
        {
            Long = value;
            // A value is an Int if the cast to int doesn't change it; 3000000000 doesn't survive
            // the cast and becomes a Long.
            Token = value == (int)value ? JsonToken.Int : JsonToken.Long;
        }
    }
}
