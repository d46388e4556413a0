namespace Hexbanner.Studio;

/// <summary>
/// One line of a recipe file: "Name plan key=value ...". Missing colours are taken from the palette named by "pal".
/// </summary>
public sealed class Recipe
{
    private readonly Dictionary<string, string> values = [];
    private Palette? palette;

    public Recipe(RecipeLine line) : this(line.Text) => Line = line;

    public Recipe(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Name = words[0];
        Plan = words.Length > 1 ? words[1] : "";
        foreach (var word in words.Skip(2))
        {
            var equals = word.IndexOf('=');
            values[equals < 0 ? word : word[..equals]] = equals < 0 ? "" : word[(equals + 1)..];
        }
    }

    public string Name { get; }
    public string Plan { get; }

    /// <summary>The line of the recipe file; null for recipes that the studio creates itself.</summary>
    public RecipeLine? Line { get; }

    public IEnumerable<KeyValuePair<string, string>> Values => values;

    public string? this[string key] => values.GetValueOrDefault(key);
    public bool Has(string key) => values.ContainsKey(key);
    public float Number(string key, float otherwise) => this[key] is { } text ? Curves.Number(text) : otherwise;
    public void Default(string key, string value) => values.TryAdd(key, value);

    public SKColor Colour(string text) => Colours.Read(text, Named);

    /// <summary>Colour names that a figure can override: the key that defines them, and the default.</summary>
    private static readonly Dictionary<string, (string Key, string Otherwise)> Own = new()
    {
        ["skin"] = ("skin", "fair"),
        ["hair"] = ("hairc", "brownhair"),
        ["legs"] = ("legc", "leather"),
        ["cape"] = ("capec", "c2"),
        ["wings"] = ("wingc", "c1"),
    };

    private SKColor Named(string word)
    {
        if (Own.TryGetValue(word, out var own))
            return Named(this[own.Key] ?? own.Otherwise);
        palette ??= Palette.Of(this["pal"] ?? "neutral");
        if (!palette.Has(word))
            return Palette.Word(this[word] ?? word);
        return this[word] is { } text ? Palette.Word(text) : palette[word];
    }
}
