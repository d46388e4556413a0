namespace Hexbanner.Studio;

/// <summary>
/// The voice of a human, beast or spirit: pulses with jitter and growl, breath noise, and three formants that move between
/// vowels.
/// </summary>
internal sealed class VoiceSynthesizer
{
    private static readonly Dictionary<char, double[]> Vowels = new()
    {
        ['a'] = [760, 1180, 2600],
        ['o'] = [480, 860, 2450],
        ['u'] = [340, 700, 2300],
        ['e'] = [480, 1800, 2550],
        ['i'] = [300, 2250, 3000],
        ['r'] = [420, 1250, 1650],
    };

    private readonly double[][] vowels;
    private readonly double size, roughness, breath;
    private readonly double[] vibrato, resonances = new double[3];
    private readonly Sweep pitch;

    private SeededRandom chance;
    private MovingFilter first, second, third, tilt;
    private double phase, wander, force = 1, hz;

    public VoiceSynthesizer(SoundLayer layer, Sweep pitch, SeededRandom random)
    {
        this.pitch = pitch;
        this.chance = random;
        vowels = [.. layer.Text("say", "a").Select(letter =>
            Vowels.TryGetValue(letter, out var vowel) ? vowel
                : throw RecipeError.Unknown("vowel", letter.ToString(), Vowels.Keys.Select(v => v.ToString())))];
        size = layer.Number("size", 1);
        roughness = layer.Number("rough", .1);
        breath = layer.Number("breath", .1);
        vibrato = layer.List("vib", 0, 0);
    }

    public void Speak(float[] samples)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % 16 == 0)
                Move(i / (double)samples.Length, i / (double)Sound.Rate);
            var pulse = tilt.Run(Pulse(hz / Sound.Rate), 2600 / Math.Sqrt(size), .6).Low;
            samples[i] = (float)(1.3 * first.Run(pulse, resonances[0], 5).Band + .9 * second.Run(pulse, resonances[1], 7).Band
                + .4 * third.Run(pulse, resonances[2], 8).Band + .10 * pulse);
        }
    }

    private void Move(double part, double time)
    {
        wander += (chance.Signed() * roughness - wander) * .08;
        hz = pitch.At(part) * (1 + wander * .6 + vibrato[1] * Math.Sin(2 * Math.PI * vibrato[0] * time));
        var place = part * (vowels.Length - 1);
        var now = (int)place;
        var next = Math.Min(now + 1, vowels.Length - 1);
        for (var i = 0; i < 3; i++)
            resonances[i] = (vowels[now][i] * (1 - place + now) + vowels[next][i] * (place - now)) / size;
    }

    private double Pulse(double step)
    {
        phase += step;
        if (phase >= 1)
        {
            phase -= 1;
            // A growl: every second pulse is weaker.
            force = force > .5 && roughness > .2 ? 1 - roughness * (.5 + .5 * chance.Next()) : 1 - .5 * roughness * chance.Next();
        }
        return (2 * phase - 1 - SawtoothWave.Edge(phase, step)) * force + chance.Signed() * breath * (.4 + .6 * (1 - phase));
    }
}
