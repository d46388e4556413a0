namespace Hexbanner.Studio;

/// <summary>Drums and rattles. The stroke of a note is given by a letter.</summary>
public static class Drums
{
    private const char Swell = 'r', Tambourine = 'j';

    private sealed record Stroke(double Hz, double Seconds, double Tone, double Noise, double NoiseHz, double NoiseSeconds);

    private static readonly Dictionary<char, Stroke> Strokes = new()
    {
        ['D'] = new(82, .75, 1, .25, 900, .05), // frame drum, in its middle
        ['t'] = new(196, .18, .4, .5, 2300, .045), // frame drum, at the rim
        ['s'] = new(170, .14, .5, .9, 1500, .07), // frame drum, slapped
        ['O'] = new(56, 1.3, 1, .30, 500, .08), // the great drum
        ['o'] = new(104, .7, .9, .30, 700, .06), // the middle drum
        ['k'] = new(330, .07, .25, .5, 3000, .02), // a stick on the rim
        ['n'] = new(185, .16, .5, .9, 3200, .16), // snare drum
        ['x'] = new(0, 0, 0, .7, 6500, .07), // shaker, forth
        ['X'] = new(0, 0, 0, .9, 5200, .12), // and back
        [Tambourine] = new(0, 0, 0, .5, 8000, .10),
        [Swell] = new(0, 0, 0, .8, 5000, 0), // a cymbal that grows over the whole note
    };

    private static readonly (double Ratio, double Strength, double Time)[] Skin =
        [(1.59, .5, .5), (2.14, .35, .4), (2.30, .25, .3), (2.65, .2, .25), (2.92, .16, .2), (3.50, .12, .15), (4.06, .08, .1)];

    public static float[] Play(Note note, ulong seed)
    {
        if (!Strokes.TryGetValue(note.Stroke, out var stroke))
            throw RecipeError.Unknown("stroke", note.Stroke.ToString(), Strokes.Keys.Select(k => k.ToString()));
        var random = new SeededRandom(seed);
        var force = note.Force * (1 + .08 * random.Signed());
        var isSwell = note.Stroke == Swell;
        var length = Sound.Samples(
            Math.Max(stroke.Seconds, isSwell ? note.Length : stroke.NoiseSeconds) * 1.3 + .05 + (isSwell ? 3.5 : 0));
        var samples = stroke.Tone > 0 ? Beat(stroke, length, force, ref random) : new float[length];
        if (isSwell)
            AddSwell(samples, note.Length, ref random);
        else
            AddNoise(samples, stroke, note.Stroke, force, ref random);
        if (note.Stroke == Tambourine)
            AddJingles(samples, ref random);
        Sound.FadeOut(samples, length - 1500, 1500);
        Sound.Scale(samples, .6 * Math.Pow(force, 1.4));
        return samples;
    }

    /// <summary>A drumhead: its resonances, and a low tone whose pitch falls.</summary>
    private static float[] Beat(Stroke stroke, int length, double force, ref SeededRandom random)
    {
        var modes = new List<Mode>();
        foreach (var (ratio, strength, time) in Skin)
            modes.Add(new(stroke.Hz * ratio * (1 + .01 * random.Signed()), stroke.Tone * strength * .6 * (.3 + force), stroke.Seconds * time));
        var samples = Modes.Ring(length, modes);
        double phase = 0;
        for (var i = 0; i < length; i++)
        {
            var time = i / (double)Sound.Rate;
            phase += 2 * Math.PI * stroke.Hz * (1 + .35 * force * Math.Exp(-time / .025)) / Sound.Rate;
            samples[i] += (float)(
                stroke.Tone * Math.Sin(phase) * Math.Pow(10, -3 * time / stroke.Seconds) * Math.Min(1, i / 40.0));
        }
        return samples;
    }

    private static void AddNoise(float[] samples, Stroke stroke, char letter, double force, ref SeededRandom random)
    {
        var isShaken = letter is 'x' or 'X';
        var band = Filter.Band(stroke.NoiseHz, isShaken || letter == Tambourine ? 1.2 : .6);
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (double)Sound.Rate;
            var loud = isShaken
                ? Math.Min(1, time / .018) * Math.Exp(-Math.Max(0, time - .018) / (stroke.NoiseSeconds * .3))
                : Math.Exp(-time / (stroke.NoiseSeconds * .3));
            samples[i] += band.Run((float)random.Signed()) * (float)(stroke.Noise * loud * (.3 + .9 * force));
        }
    }

    private static void AddSwell(float[] samples, double seconds, ref SeededRandom random)
    {
        var high = Filter.High(3000);
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (double)Sound.Rate;
            var loud = time < seconds ? Math.Pow(time / seconds, 2.2) : Math.Exp(-(time - seconds) / .55);
            samples[i] += high.Run((float)random.Signed()) * (float)(.5 * loud);
        }
    }

    private static void AddJingles(float[] samples, ref SeededRandom random)
    {
        var jingles = new List<Mode>();
        for (var i = 0; i < 12; i++)
            jingles.Add(new(5200 + 5200 * random.Next(), .06, .12 + .18 * random.Next(), random.Next() * 6));
        Sound.Add(samples, 0, Modes.Ring(samples.Length, jingles));
    }
}
