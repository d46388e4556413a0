namespace Hexbanner.Studio;

/// <summary>An instrument of a piece and its part: "track lute lute level=-5.5 pan=0.22".</summary>
public sealed class Track
{
    private static readonly Dictionary<string, Rule> Keys = new()
    {
        ["level"] = Rules.Number,
        ["pan"] = Rules.Number,
        ["send"] = Rules.Number,
        ["low"] = Rules.Any,
        ["cut"] = Rules.Number,
        ["spread"] = Rules.Number,
        ["air"] = Rules.Number,
    };

    private readonly Recipe recipe;

    public Track(RecipeLine line)
    {
        recipe = new Recipe(line.Text["track ".Length..]);
        Rules.Check(recipe, Keys);
        if (!Instruments.Names.Contains(Instrument))
            throw RecipeError.Unknown("instrument", Instrument, Instruments.Names);
        var octave = 4;
        Low = recipe["low"] is { } note ? Note.ReadPitch(note, ref octave) : 55;
    }

    public string Name => recipe.Name;
    public string Instrument => recipe.Plan;

    /// <summary>The level relative to the other tracks in dB.</summary>
    public double Level => Number("level", 0);

    public double Pan => Number("pan", 0);

    /// <summary>The share of the signal that is sent to the reverb.</summary>
    public double Send => Number("send", .25);

    /// <summary>The lowest note of its chords.</summary>
    public int Low { get; }

    /// <summary>The cutoff frequency of its high-pass filter.</summary>
    public double Cut => Number("cut", 60);

    /// <summary>The change of its highest frequencies in dB.</summary>
    public double Air => Number("air", 0);

    /// <summary>The stereo distance between low and high notes.</summary>
    public double Spread => Number("spread", 0);

    public bool IsStruck => Instruments.Struck.ContainsKey(Instrument);

    /// <summary>Plays legato wherever possible.</summary>
    public bool IsSmooth => Instrument is "strings" or "cello" or "choir";

    public List<Note> Notes { get; } = [];

    private double Number(string key, double otherwise) => recipe[key] is { } text ? double.Parse(text) : otherwise;
}
