using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>
/// Finds faults of language and typography: those that a rule finds without false alarms. The rules fit texts as they are written,
/// with placeholders, as well as texts on the screen.
/// </summary>
internal static partial class TextFaults
{
    private const string Russian = "ru";

    /// <summary>A null language stands for all of them.</summary>
    private static readonly (string? language, Regex pattern, string fault)[] rules =
    [
        (null, LetterAsCross(), "has a letter x for a cross (×)"),
        (null, HyphenInRange(), "has a hyphen for the dash (–) of a range"),
        (null, HyphenAsMinus(), "has a hyphen for a minus sign (−)"),
        (null, HyphenAsDash(), "has a hyphen for a dash"),
        (null, SingleEllipsis(), "has an ellipsis in one character, not three dots"),
        (null, StraySpace(), "has a stray space"),
        ("en", RepeatedWord(), "repeats a word"),
        (Russian, LonelyMetre(), "has minutes that read as metres"),
        (Russian, NumberBeforeName(), "has a number before a name, which it would have to decline"),
        (Russian, NumberBeforeLevel(), "has a level whose number needs an ending, or a place after its noun"),
    ];

    [GeneratedRegex(@"(?<!\w)[xх]\s?\d|\d\s?[xх](?!\w)")]
    private static partial Regex LetterAsCross();

    /// <summary>Three numbers are no range, but a date or the progress on an island.</summary>
    [GeneratedRegex(@"(?<![\d-])\d+-\d+(?![\d-])")]
    private static partial Regex HyphenInRange();

    [GeneratedRegex(@"(?<![\w–])-\d")]
    private static partial Regex HyphenAsMinus();

    [GeneratedRegex(@"\S - ")]
    private static partial Regex HyphenAsDash();

    [GeneratedRegex("…")]
    private static partial Regex SingleEllipsis();

    [GeneratedRegex(@"\S  +\S|\w [,.;:!?]")]
    private static partial Regex StraySpace();

    [GeneratedRegex(@"\b(?!had |that )([a-z]+) \1\b", RegexOptions.IgnoreCase)]
    private static partial Regex RepeatedWord();

    [GeneratedRegex(@"(\d\s?|^\s*)м(?!\w)")]
    private static partial Regex LonelyMetre();

    [GeneratedRegex(@"\d[ \u00A0][А-ЯЁ]")]
    private static partial Regex NumberBeforeName();

    [GeneratedRegex(@"\d уров(ень|ня|не)\b")]
    private static partial Regex NumberBeforeLevel();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    [GeneratedRegex(@"\{\d+\}|#\w+#")]
    private static partial Regex Placeholder();

    /// <param name="language">The code of the text's language.</param>
    public static IEnumerable<string> Find(string text, string? language)
    {
        // Nearly all placeholders stand for numbers.
        var read = Placeholder().Replace(Tag().Replace(text, ""), "5");
        return rules.Where(rule => (rule.language ?? language) == language && rule.pattern.IsMatch(read)).Select(rule => rule.fault);
    }
}
