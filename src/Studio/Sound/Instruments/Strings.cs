namespace Hexbanner.Studio;

/// <summary>Plucked or struck strings with a wooden body.</summary>
public sealed class Strings
{
    private static readonly (double Ratio, double Strength)[] Body = [(1, 1), (1.93, .7), (3.1, .45), (5.3, .25)];

    /// <summary>The time in seconds in which a string of 220 Hz decays by 60 dB.</summary>
    public required double Seconds { get; init; }

    /// <summary>The position on the string at which it is plucked, from 0 to 1.</summary>
    public required double Pick { get; init; }

    /// <summary>The decrease of the overtones' strength.</summary>
    public required double Slope { get; init; }

    public required double Brightness { get; init; }
    public required double Damping { get; init; }
    public required double Stiffness { get; init; }
    public required double Knock { get; init; }
    public required double KnockHz { get; init; }

    /// <summary>
    /// The number of oscillations for each partial: a string vibrates in two directions, and there may be several strings.
    /// </summary>
    public int Course { get; init; } = 2;

    public float[] Play(Note note, ulong seed)
    {
        var random = new SeededRandom(seed);
        var seconds = Seconds * Math.Pow(220 / note.Hz, .45);
        var modes = Overtones(note, seconds, ref random);
        foreach (var (ratio, strength) in Body)
            modes.Add(new(KnockHz * ratio * (1 + .03 * random.Signed()), Knock * strength * note.Force, .13 / ratio + .04));
        var ring = Math.Max(note.Length, note.RingsUntil > 0 ? note.RingsUntil - note.Start : note.Length);
        var samples = Modes.Ring(Sound.Samples(Math.Min(ring + .35, seconds * 1.2 + .1)), modes);
        AddFinger(samples, note.Force, ref random);
        Sound.FadeOut(samples, Sound.Samples(ring), Sound.Samples(.3));
        Sound.Scale(samples, .5 * Math.Pow(note.Force, 1.3));
        return samples;
    }

    private List<Mode> Overtones(Note note, double seconds, ref SeededRandom random)
    {
        double tone = note.Hz, hardness = .35 + .9 * note.Force, pick = Pick * (1 + .06 * random.Signed());
        var modes = new List<Mode>();
        for (var k = 1; k < 60; k++)
        {
            var hz = k * tone * Math.Sqrt(1 + Stiffness * k * k);
            if (hz > 11000)
                break;
            var strength = Math.Abs(Math.Sin(Math.PI * k * pick)) / Math.Pow(k, Slope)
                * Math.Exp(-hz / (Brightness * hardness * 2)) * (1 + .12 * random.Signed());
            if (strength < .0006)
                continue;
            var time = 1 / (1 / seconds + Damping * Math.Pow(hz / 1000, 1.4) * .55);
            // One oscillation decays quickly, the other slowly and slightly detuned.
            for (var c = 0; c < Course; c++)
                modes.Add(new(
                    hz * (1 + (c - (Course - 1) / 2.0) * .00045) + random.Signed() * .12,
                    strength * (c % 2 == 0 ? .62 : .38),
                    time * (c % 2 == 0 ? .55 : 1.15)));
        }
        return modes;
    }

    /// <summary>The noise of the finger or plectrum.</summary>
    private static void AddFinger(float[] samples, double force, ref SeededRandom random)
    {
        var band = Filter.Band(1800 + 1400 * force, .8);
        for (var i = 0; i < 500 && i < samples.Length; i++)
            samples[i] += band.Run((float)random.Signed()) * (float)(.20 * force * Math.Exp(-i / 90.0));
    }
}

/// <summary>Struck bars and bells.</summary>
/// <param name="seconds">Until a bar of 880 Hz has fallen by 60 dB.</param>
public sealed class Bars(double seconds, params (double Ratio, double Strength, double Time)[] tones)
{
    public float[] Play(Note note, ulong seed)
    {
        var random = new SeededRandom(seed);
        var time = seconds * Math.Pow(880 / note.Hz, .35);
        var modes = new List<Mode>();
        foreach (var (ratio, strength, share) in tones)
            // Two slightly detuned partials that beat against each other.
            for (var side = -1; side <= 1; side += 2)
                modes.Add(new(
                    note.Hz * ratio + side * .35, strength * .5 * (ratio > 1 ? .4 + .8 * note.Force : 1),
                    time * share * (side < 0 ? 1 : .8)));
        modes.Add(new(340 + 60 * random.Signed(), .12 * note.Force, .05));
        var samples = Modes.Ring(Sound.Samples(time * 1.5), modes);
        for (var i = 0; i < 60; i++)
            samples[i] *= (float)(.5 - .5 * Math.Cos(Math.PI * i / 60));
        Sound.FadeOut(samples, samples.Length - 4000, 4000);
        Sound.Scale(samples, .4 * Math.Pow(note.Force, 1.3));
        return samples;
    }
}
