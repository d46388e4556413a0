using System.Text;
using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>Line breaks, and the form of a counted noun.</summary>
public static partial class QvText
{
    private const char NoBreakSpace = '\u00A0';

    [GeneratedRegex(@"(\d{1,3}(?: \d{3})+|\d{1,9}) \[([^\]|]+\|[^\]]+)\]")]
    private static partial Regex CountedNoun();

    [GeneratedRegex(@"\G[\d ,]*\d[ \u00A0]\p{L}")]
    private static partial Regex NumberBeforeNoun();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    /// <summary>Breaks lines between words so that none is longer than the limit, which languages may stretch.</summary>
    public static string? Wrap(string? s, int maxLength) => Wrap(s, maxLength, isRich: false);

    /// <summary>The same, not counting what stands in tags.</summary>
    public static string? WrapRich(string? s, int maxLength) => Wrap(s, maxLength, isRich: true);

    /// <summary>
    /// The same, but the lines of each paragraph are as short as possible without adding another line, and so have about equal
    /// lengths.
    /// </summary>
    public static string? WrapEvenly(string? s, int maxLength) =>
        s is null ? null : string.Join('\n', s.Split('\n').Select(paragraph => WrapParagraphEvenly(paragraph, maxLength)));

    private static string? WrapParagraphEvenly(string s, int maxLength)
    {
        var even = WrapRich(s, maxLength);
        var keepsWordsTogether = even == WrapLines(s, maxLength, isRich: true, keepsWordsTogether: true);
        while (--maxLength > 0 && WrapLines(s, maxLength, isRich: true, keepsWordsTogether) is { } closer
            && closer.Count('\n') == even!.Count('\n'))
            even = closer;
        return even;
    }

    /// <summary>As few lines as possible, with words kept together (<see cref="LineBreaks"/>) if that needs no further line.</summary>
    private static string? Wrap(string? s, int maxLength, bool isRich)
    {
        var wrapped = WrapLines(s, maxLength, isRich, keepsWordsTogether: false);
        if (wrapped == s)
            return s;
        var tidy = WrapLines(s, maxLength, isRich, keepsWordsTogether: true);
        return tidy!.Count('\n') == wrapped!.Count('\n') ? tidy : wrapped;
    }

    private static string? WrapLines(string? s, int maxLength, bool isRich, bool keepsWordsTogether)
    {
        var limit = Localization.CalculateLocaleWrap(Localization.currentLocale, maxLength);
        if (s is null || limit < 1 || s.Length < limit)
            return s;
        var output = new StringBuilder(s.Length + 16);
        var (emitted, tags) = (0, 0);
        int? line = null;
        while (true)
        {
            var word = emitted;
            for (; word < s.Length && char.IsWhiteSpace(s[word]); word++)
            {
                if (s[word] != '\n')
                    continue;
                output.Append('\n');
                line = emitted = word + 1;
                tags = 0;
            }
            if (word == s.Length)
                return output.ToString();
            var end = EndOfWord(s, word, isRich, out var tagsInWord);
            for (var last = word; keepsWordsTogether && end + 1 < s.Length && s[end] == ' ' && KeepsTogether(s, last, end);)
            {
                var longer = EndOfWord(s, end + 1, isRich, out var moreTags);
                if (longer - word - tagsInWord - moreTags > limit)
                    break;
                (last, end) = (end + 1, longer);
                tagsInWord += moreTags;
            }
            line ??= word;
            tags += tagsInWord;
            if (end - line - tags > limit)
            {
                if (output.Length > 0)
                    output.Append('\n');
                line = emitted = word;
                tags = tagsInWord;
            }
            var from = Math.Max(line.Value, emitted);
            output.Append(s, from, end - from);
            emitted = end;
        }
    }

    private static bool KeepsTogether(string s, int word, int blank) =>
        LineBreaks.KeepsNextWord(Tag().Replace(s[word..blank], ""))
        || (LineBreaks.KeepsNumber(s[blank - 1], s[blank + 1]) && !NumberBeforeNoun().IsMatch(s, blank + 1));

    /// <summary>Whether a blank stands inside a number, such as "10 000".</summary>
    private static bool SeparatesThousands(string s, int blank) => blank > 0 && blank + 3 < s.Length
        && char.IsAsciiDigit(s[blank - 1]) && s.AsSpan(blank + 1, 3).IndexOfAnyExceptInRange('0', '9') < 0;

    /// <summary>
    /// At the next blank, unless a dash follows it or it stands inside a number, or after a character that allows a break.
    /// </summary>
    private static int EndOfWord(string s, int start, bool isRich, out int tags)
    {
        var breaks = Localization.GetLocaleWrapChars(Localization.currentLocale);
        tags = 0;
        for (var i = start; i < s.Length; i++)
        {
            if (isRich && s[i] == '<')
            {
                var close = s.IndexOf('>', i);
                var last = close < 0 ? s.Length - 1 : close;
                tags += last - i + 1;
                i = last;
            }
            else if (char.IsWhiteSpace(s[i]) && s[i] != NoBreakSpace)
            {
                if (s[i] != ' ' || i + 1 == s.Length || (s[i + 1] != '—' && !SeparatesThousands(s, i)))
                    return i;
            }
            else if (breaks.Contains(s[i]))
                return i + 1;
        }
        return s.Length;
    }

    /// <summary>Replaces lists of plural forms, such as "2 [round|rounds]", by the form for the number before them.</summary>
    public static string Agree(string text) => CountedNoun().Replace(text, found =>
    {
        var (number, forms) = (found.Groups[1].Value, found.Groups[2].Value.Split('|'));
        return $"{number} {Decline(int.Parse(number.Replace(" ", "")), forms[0], forms[forms.Length / 2], forms[^1])}";
    });

    /// <summary>Chooses the plural form of a noun. Russian has different forms for 1, 2 and 5.</summary>
    public static string Decline(int num, string nominative, string genitive, string plural)
    {
        // Russian counts 21 like 1, but there is no "21 diamond".
        if (Localization.currentLocale == LocalizationLanguage.English)
            return num is 1 or -1 ? nominative : plural;
        var rest = (int)(Math.Abs((long)num) % 100);
        if (rest is >= 11 and <= 19)
            return plural;
        return (rest % 10) switch
        {
            1 => nominative,
            2 or 3 or 4 => genitive,
            _ => plural,
        };
    }

    /// <summary>The same for texts that say 21 days unlike 1 day.</summary>
    public static string Decline(
        int num, string nominative, string genitive, string plural, string pluralNominative, string pluralGenitive) =>
        Decline(num, num is 1 or -1 ? nominative : pluralNominative, pluralGenitive, plural);

    public static string Decline(float value, string nominative, string singular, string plural)
    {
        if (value != MathF.Truncate(value))
            return singular;
        var whole = (long)value;
        if (whole >= 11 && whole % 100 is >= 10 and <= 19)
            return plural;
        return (whole % 10) switch
        {
            1 => nominative,
            2 or 3 or 4 => singular,
            _ => plural,
        };
    }
}
