namespace Hexbanner.Engine;

/// <summary>
/// Which words a line break shouldn't separate: a preposition at the end of a line, or "level" and its number on two lines, are
/// hard to read.
/// </summary>
public static class LineBreaks
{
    /// <summary>Longer words never stay with the next one.</summary>
    public const int LongestBound = 6;

    /// <summary>
    /// Whether the next word stays on the line of this one: after words of one or two letters, after numbers, after "×", and within a
    /// duration such as "1h 5m".
    /// </summary>
    public static bool KeepsNextWord(ReadOnlySpan<char> word)
    {
        word = word.TrimStart("«“„(");
        var (letters, digits) = (0, 0);
        foreach (var character in word)
        {
            letters += char.IsLetter(character) ? 1 : 0;
            // The spaces in "22 560" and "2 h", and the comma in "1,5".
            digits += char.IsAsciiDigit(character) || character is ' ' or '\u00A0' or '×' or ',' ? 1 : 0;
        }
        return word.Length > 0 && ((letters == word.Length && letters <= 2)
            || (digits == word.Length && digits <= LongestBound && word[^1] != ',')
            || (digits == word.Length - 1 && char.IsAsciiDigit(word[0]) && char.IsLetter(word[^1])));
    }

    /// <summary>Whether a number stays on the line of the word before it, as in "level 5".</summary>
    public static bool KeepsNumber(char endOfWord, char startOfNext) => char.IsLetter(endOfWord) && char.IsAsciiDigit(startOfNext);
}
