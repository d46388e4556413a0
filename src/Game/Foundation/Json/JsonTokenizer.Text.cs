/*
 * Reads strings, skips blanks and comments, and makes the exceptions for the tokenizer. The
 * methods share the cursor "at" with the token reader and leave it just behind what they consumed.
 * ReadText copies stretches between escapes in one go and asks ReadEscape for the characters in
 * between. Running out of text is mostly noticed by Current, which throws.
 */
using System.Text;

namespace Hexbanner;

public sealed partial class JsonTokenizer
{
    /// <summary>
    /// Starts on the opening quote. For "a\nb" the first search stops at the backslash, so pieces
    /// gets a and a line feed; the second stops at the quote and appends b. Without an escape no
    /// StringBuilder is made.
    /// </summary>
    private string ReadText()
    {
        var quote = text[at++];
        // The other kind of quote is no stop and may stand in the string unescaped. Raw control
        // characters are stops, so they end up in the exception below.
        var stops = quote == '"' ? endOfDoubleQuoted : endOfSingleQuoted;
        StringBuilder? pieces = null;
        while (true)
        {
            var length = text.AsSpan(at).IndexOfAny(stops);
            var start = at;
            // Without a stop the cursor moves to the end, where Current throws for the
            // unterminated string.
            at = length < 0 ? text.Length : at + length;
            if (Current == quote)
            {
                var last = text.AsSpan(start, at++ - start);
                return pieces is null ? Share(last) : pieces.Append(last).ToString();
            }
            if (Current != '\\')
                throw InvalidCharacter();
            pieces ??= new StringBuilder();
            // Arguments are evaluated from left to right: at++ steps over the backslash before
            // ReadEscape looks at the letter behind it.
            pieces.Append(text, start, at++ - start).Append(ReadEscape());
        }
    }

    /// <summary>A small cache of strings: the same few names are repeated all over a document.</summary>
    private string Share(ReadOnlySpan<char> letters)
    {
        // Long strings are unlikely to be repeated names, so they don't push names out of the
        // cache.
        if (letters.Length > 24)
            return letters.ToString();
        // Only the length and the outer letters are hashed. For "id" that is 2 * 31 + 105 * 7 +
        // 100 = 897, which is slot 144 of 251. The test for an empty span keeps letters[0] in
        // range.
        ref var known = ref words[(letters.Length * 31 + (letters.IsEmpty ? 0 : letters[0] * 7 + letters[^1])) % words.Length];
        // Different strings can meet in a slot, so the whole text is compared; on a mismatch the
        // newer string takes the slot.
        return known is not null && letters.SequenceEqual(known) ? known : known = letters.ToString();
    }

    private char ReadEscape()
    {
        // '\0' only marks the letter u, as no other case yields it. An escaped zero character
        // comes from ReadCodeUnit, after the test of the marker.
        var letter = Current switch
        {
            'n' => '\n',
            'r' => '\r',
            't' => '\t',
            'f' => '\f',
            'b' => '\b',
            '"' or '\'' or '\\' or '/' => text[at],
            'u' => '\0',
            _ => throw InvalidCharacter(),
        };
        at++;
        return letter == '\0' ? ReadCodeUnit() : letter;
    }

    /// <summary>
    /// Reads exactly four hex digits: 00e9 gives 14 * 16 + 9 = 233. The result is one UTF-16 unit,
    /// so a character outside the basic plane takes two escapes, whose halves are appended one
    /// after the other.
    /// </summary>
    private char ReadCodeUnit()
    {
        var unit = 0;
        for (var i = 0; i < 4; i++, at++)
        {
            if (!char.IsAsciiHexDigit(Current))
                throw InvalidCharacter();
            // Setting the bit of the space turns A to F into lower case, so one subtraction serves
            // both cases.
            unit = unit * 16 + (char.IsAsciiDigit(text[at]) ? text[at] - '0' : (text[at] | ' ') - 'a' + 10);
        }
        return (char)unit;
    }

    private void SkipBlanks()
    {
        while (at < text.Length)
        {
            if (text[at] == '/')
                SkipComment();
            else if (text[at] is ' ' or '\n' or '\r' or '\t')
                at++;
            else
                return;
        }
    }

    /// <summary>
    /// A line comment may end with the text, a block comment may not.
    /// </summary>
    private void SkipComment()
    {
        at++;
        var end = Current switch
        {
            '*' => "*/",
            '/' => "\n",
            _ => throw InvalidCharacter(),
        };
        var length = text.AsSpan(at + 1).IndexOf(end);
        at = length < 0 ? text.Length : at + 1 + length + end.Length;
        if (length < 0 && end == "*/")
            throw MakeException("Input doesn't evaluate to proper JSON text");
    }

    /// <summary>
    /// At the end of the text Current throws its own exception before this message is made.
    /// </summary>
    private JsonException InvalidCharacter() => MakeException($"Invalid character '{Current}' in input string");

    /// <summary>A character that is invalid at this position, or anywhere in JSON.</summary>
    private JsonException Unexpected()
    {
        var isToken = "{}[]:,\"'-tfn".Contains(Current) || char.IsAsciiDigit(Current);
        return isToken ? MakeException($"Invalid token '{Current}' in input string") : InvalidCharacter();
    }

    /// <summary>
    /// Line and column count from 1. LastIndexOf gives -1 on the first line, so position 0 becomes
    /// column 1; behind a line feed at index 1, position 3 is column 2.
    /// </summary>
    private JsonException MakeException(string message)
    {
        var before = text.AsSpan(0, at);
        return new JsonException(message, before.Count('\n') + 1, at - before.LastIndexOf('\n'));
    }
}
