using System.Text.RegularExpressions;

namespace Hexbanner.Studio;

/// <summary>One line of an illustration with all $keys replaced: a verb, its words, and its key=value options.</summary>
internal sealed partial class Step
{
    private readonly Dictionary<string, string> keys;

    public Step(RecipeLine line, Dictionary<string, string> keys)
    {
        this.keys = keys;
        var text = Key().Replace(
            line.Text, m => keys.GetValueOrDefault(m.Groups[1].Value) ?? throw RecipeError.Unknown("key", m.Value, keys.Keys));
        var all = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).SkipWhile(w => w == "in" || w[0] == '?').ToArray();
        Verb = all[0];
        Words = [.. all.Skip(1).Where(w => !w.Contains('='))];
        Options = all.Where(w => w.Contains('=')).Select(w => w.Split('=', 2)).ToDictionary(p => p[0], p => p[1]);
        Random = new Random((keys.GetValueOrDefault("seed") + text).Aggregate(7, (sum, c) => sum * 31 + c));
    }

    public string Verb { get; }
    public string[] Words { get; }
    public Dictionary<string, string> Options { get; }

    /// <summary>Seeded by the text and the group, so that changing other lines doesn't affect this one.</summary>
    public Random Random { get; }

    public string? this[string option] => Options.GetValueOrDefault(option);

    public float Number(string option, float otherwise = 0) => this[option] is { } text ? Curves.Number(text) : otherwise;

    public SKPoint Point(int word) => Pair(Words[word]);

    public List<Knot> Knots(int firstWord) => Curves.Knots(string.Join(' ', Words[firstWord..]));

    public SKColor Colour(string text) =>
        Colours.Read(text, word => keys.TryGetValue(word, out var own) ? Colour(own) : Palette.Word(word));

    /// <summary>Parses "x,y", or one number for both.</summary>
    public static SKPoint Pair(string text) => text.Contains(',') ? Curves.Point(text) : new(Curves.Number(text), Curves.Number(text));

    [GeneratedRegex(@"\$([a-z]+)")]
    private static partial Regex Key();
}
