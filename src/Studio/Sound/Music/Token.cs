using System.Text.RegularExpressions;

namespace Hexbanner.Studio;

/// <summary>
/// An event in a bar, such as "a4--!": the note, its position and its length in units. "-" adds a unit, "/" halves the length;
/// "'" is short, "!" louder, "," softer.
/// </summary>
public readonly partial record struct Token(string What, double At, double Units, string Marks)
{
    public bool IsPause => What == ".";

    public bool IsShort => Marks.Contains('\'');

    public double Accent => (Marks.Contains('!') ? .15 : 0) - (Marks.Contains(',') ? .15 : 0);

    public static List<Token> ReadBar(string text, int units)
    {
        var tokens = new List<Token>();
        double at = 0;
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var match = Pattern().Match(word);
            if (!match.Success)
                throw new RecipeError($"can't read \"{word}\"; allowed: a note such as f#5--, a pause . or a chord such as [123]-");
            var length = (1 + match.Groups[2].Length) * Math.Pow(.5, match.Groups[3].Length);
            tokens.Add(new(match.Groups[1].Value, at, length, match.Groups[4].Value));
            at += length;
        }
        if (Math.Abs(at - units) > .001)
            throw new RecipeError($"the bar \"{text.Trim()}\" has {at} units; allowed: {units}");
        return tokens;
    }

    [GeneratedRegex(@"^(\[[^\]]+\]|[^\-!,'/]+)(-*)(/*)([!,']*)$")]
    private static partial Regex Pattern();
}
