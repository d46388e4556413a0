namespace Hexbanner.Studio;

/// <summary>The instruments for the music and for notes in effects.</summary>
public static class Instruments
{
    /// <summary>Plucked and percussive instruments: every note is a separate sound.</summary>
    public static readonly IReadOnlyDictionary<string, Func<Note, ulong, float[]>> Struck = new Dictionary<string, Func<Note, ulong, float[]>>
    {
        ["lute"] = new Strings
        {
            Seconds = 3.2,
            Pick = .16,
            Slope = .95,
            Brightness = 4200,
            Damping = .42,
            Stiffness = .00004,
            Knock = .10,
            KnockHz = 110
        }.Play,
        ["harp"] = new Strings
        {
            Seconds = 5.0,
            Pick = .42,
            Slope = 1.2,
            Brightness = 3600,
            Damping = .28,
            Stiffness = .00002,
            Knock = .04,
            KnockHz = 160
        }.Play,
        ["dulcimer"] = new Strings
        {
            Seconds = 3.0,
            Pick = .11,
            Slope = .9,
            Brightness = 5200,
            Damping = .38,
            Stiffness = .00012,
            Knock = .08,
            KnockHz = 210,
            Course = 4
        }.Play,
        ["pizz"] = new Strings
        {
            Seconds = .9,
            Pick = .22,
            Slope = 1.15,
            Brightness = 2800,
            Damping = 1.3,
            Stiffness = .00003,
            Knock = .16,
            KnockHz = 190
        }.Play,
        ["bass"] = new Strings
        {
            Seconds = 2.6,
            Pick = .24,
            Slope = 1.15,
            Brightness = 900,
            Damping = 1.5,
            Stiffness = .00003,
            Knock = .10,
            KnockHz = 75
        }.Play,
        ["celesta"] = new Bars(1.5, (1, 1, 1), (2.0, .05, .6), (3.98, .16, .35), (9.2, .03, .12)).Play,
        ["glock"] = new Bars(2.2, (1, 1, 1), (2.756, .28, .5), (5.404, .13, .25), (8.93, .05, .12)).Play,
        ["bell"] = new Bars
            (4.5, (.5, .35, 1.5), (1, 1, 1), (1.19, .45, .8), (1.5, .25, .7),
            (2, .6, .6), (2.52, .2, .35), (3.01, .16, .3), (4.1, .1, .2)).Play,
        ["frame"] = Drums.Play,
        ["taiko"] = Drums.Play,
        ["snare"] = Drums.Play,
        ["shaker"] = Drums.Play,
        ["tamb"] = Drums.Play,
        ["cymbal"] = Drums.Play,
    };

    /// <summary>Wind and bowed instruments: the notes of a phrase are one sound with changing pitch.</summary>
    public static readonly IReadOnlyDictionary<string, Players> Sustained = new Dictionary<string, Players>
    {
        ["flute"] = new(() => new Flute(isRecorder: false)) { Attack = .055, Release = .09, Glide = .006, VibratoHz = 4.9, VibratoCents = 9 },
        ["recorder"] = new(() => new Flute(isRecorder: true)) { Attack = .03, Release = .06, Glide = .004, VibratoHz = 4.6, VibratoCents = 4 },
        ["clarinet"] = new(() => new Reed()) { Attack = .05, Release = .08, Glide = .005, VibratoHz = 4.4, VibratoCents = 4 },
        ["strings"] = new(() => new Bow(6.5, 700, 5200, .02, (290, 1.6, 3), (620, 1.4, 2), (1500, 1, -3), (2600, 1.5, 2)))
        {
            Count = 6,
            Attack = .14,
            Release = .30,
            Glide = .007,
            VibratoHz = 5.3,
            VibratoCents = 13
        },
        ["marcato"] = new(() => new Bow(8, 800, 6500, .05, (290, 1.6, 3), (620, 1.4, 2), (1500, 1, -2), (2600, 1.5, 2)))
        {
            Count = 5,
            Attack = .03,
            Release = .10,
            Glide = .004,
            VibratoHz = 5.3,
            VibratoCents = 8
        },
        ["cello"] = new(() => new Bow(6.5, 500, 3400, .02, (180, 1.6, 3), (430, 1.6, 3), (900, 1, -2), (2000, 1.5, 2)))
        {
            Count = 3,
            Attack = .08,
            Release = .22,
            Glide = .008,
            VibratoHz = 5.0,
            VibratoCents = 11
        },
        ["horn"] = new(() => new Bow(4.8, 500, 3300, .006, (380, 1.2, 5), (1200, 1, -3)) { IsBrass = true })
        {
            Count = 2,
            Attack = .06,
            Release = .14,
            Glide = .008,
            VibratoHz = 4.6,
            VibratoCents = 4
        },
        ["brass"] = new(() => new Bow(8, 1000, 6500, .01, (480, 1.1, 4), (1300, 1.4, 3)) { IsBrass = true })
        {
            Count = 4,
            Attack = .04,
            Release = .12,
            Glide = .007,
            VibratoHz = 4.8,
            VibratoCents = 5
        },
        ["choir"] = new(() => new Choir()) { Count = 6, Attack = .22, Release = .40, Glide = .012, VibratoHz = 5.1, VibratoCents = 17 },
    };

    public static IEnumerable<string> Names => Struck.Keys.Concat(Sustained.Keys);

    public static bool IsDrum(string name) => Struck.TryGetValue(name, out var play) && play == Drums.Play;
}
