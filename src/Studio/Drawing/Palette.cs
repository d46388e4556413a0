namespace Hexbanner.Studio;

/// <summary>The six colours of each faction and the named colours, from colours.txt.</summary>
public sealed class Palette
{
    private static readonly string[] Order = ["c1", "c2", "metal", "trim", "leather", "glow"];
    private static readonly Dictionary<string, Palette> Factions = [];
    private static readonly Dictionary<string, SKColor> Words = new(StringComparer.OrdinalIgnoreCase);

    private readonly Dictionary<string, SKColor> colours = [];

    static Palette()
    {
        foreach (var line in RecipeFiles.Lines("colours.txt"))
            line.Read(() => Read(line.Words), $"palette NAME and {string.Join(' ', Order)}, or a word and #RRGGBB");
    }

    private static void Read(string[] words)
    {
        if (words[0] == "palette")
            Factions[words[1]] = new Palette(words[2..]);
        else
            Words[words[0]] = Colours.Hex(words[1]);
    }

    private Palette(string[] hex)
    {
        for (var i = 0; i < Order.Length; i++)
            colours[Order[i]] = Colours.Hex(hex[i]);
    }

    public SKColor this[string key] => colours[key];
    public bool Has(string key) => colours.ContainsKey(key);

    public static IEnumerable<string> Names => Factions.Keys;

    public static Palette Of(string faction) =>
        Factions.TryGetValue(faction, out var palette)
            ? palette
            : throw RecipeError.Unknown("palette", faction, Factions.Keys);

    public static SKColor Word(string word) =>
        word[0] == '#' ? Colours.Hex(word)
            : Words.TryGetValue(word, out var c) ? c
            : throw RecipeError.Unknown("colour", word, [.. Words.Keys, "#RRGGBB"]);
}
