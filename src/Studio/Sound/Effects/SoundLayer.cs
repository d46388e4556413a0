namespace Hexbanner.Studio;

/// <summary>A layer of an effect, such as "noise bp=300>900 t=.2 g=-6".</summary>
public sealed class SoundLayer
{
    private static readonly Dictionary<string, Rule> Keys = new()
    {
        ["at"] = Rules.Number,
        ["g"] = Rules.Number,
        ["rep"] = Numbers, // when, how loud, how often
        ["a"] = Rules.Number,
        ["h"] = Rules.Number,
        ["t"] = Rules.Number,
        ["trem"] = Numbers,
        ["drive"] = Rules.Number, // its course
        ["f"] = Moving,
        ["vib"] = Numbers,
        ["fm"] = Numbers,
        ["w"] = Rules.Words("sine", "saw", "tri"), // its tone
        ["bp"] = Moving,
        ["lp"] = Moving,
        ["hp"] = Moving,
        ["q"] = Rules.Number, // what is left of it
        ["brown"] = Rules.Any, // dark noise
        ["m"] = Rules.Words(() => Materials.Names),
        ["hit"] = Rules.Number, // struck bodies
        ["say"] = Rules.Any,
        ["size"] = Rules.Number,
        ["rough"] = Rules.Number,
        ["breath"] = Rules.Number, // voices
        ["i"] = Rules.Words(() => Instruments.Names),
        ["n"] = Rules.Any,
        ["step"] = Rules.Number,
        ["v"] = Rules.Number,
        ["s"] = Rules.Any, // instruments
    };

    private readonly Recipe recipe;

    public SoundLayer(string text)
    {
        recipe = new Recipe("layer " + text);
        Rules.Check(recipe, Keys);
        SoundSources.Find(Kind);
    }

    public string Kind => recipe.Plan;

    public bool Has(string key) => recipe.Has(key);

    public string Text(string key, string otherwise) => recipe[key] ?? otherwise;

    public double Number(string key, double otherwise) => recipe[key] is { } text ? double.Parse(text) : otherwise;

    public Sweep Sweep(string key, double otherwise) => recipe[key] is { } text ? Studio.Sweep.Read(text) : new(otherwise);

    /// <summary>Parses "8:.34:.22"; missing values at the end use the defaults.</summary>
    public double[] List(string key, params double[] otherwise)
    {
        var given = recipe[key]?.Split(':').Select(double.Parse).ToArray() ?? [];
        return [.. given, .. otherwise.Skip(given.Length)];
    }

    /// <summary>Sounds with a fast attack are percussive, unlike breath or voices.</summary>
    public bool IsBlow => Number("a", .001) < .02;

    private static void Numbers(string key, string value) => Check(key, value, ':', "numbers such as 8:.34");

    private static void Moving(string key, string value) => Check(key, value, '>', "a number, or several such as 300>900");

    private static void Check(string key, string value, char between, string allowed)
    {
        if (!value.Split(between).All(part => double.TryParse(part, out _)))
            throw new RecipeError($"{key}=\"{value}\"; allowed: {allowed}");
    }
}
