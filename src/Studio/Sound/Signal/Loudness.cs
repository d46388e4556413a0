namespace Hexbanner.Studio;

/// <summary>The perceived loudness in LUFS according to EBU R 128.</summary>
public static class Loudness
{
    private const double Silence = -70;

    /// <summary>The integrated loudness of a piece of music, ignoring pauses.</summary>
    public static double OfPiece(Sound sound)
    {
        var steps = Power(sound, .1);
        if (steps.Length < 5)
            return OfBlow(sound);
        var blocks = Enumerable.Range(0, steps.Length - 3)
            .Select(i => (steps[i] + steps[i + 1] + steps[i + 2] + steps[i + 3]) / 4);
        var loud = blocks.Where(b => Level(b) > Silence).ToArray();
        if (loud.Length == 0)
            return Silence;
        var gate = Level(loud.Average()) - 10;
        return Level(loud.Where(b => Level(b) > gate).Average());
    }

    /// <summary>The loudness of a short sound: that of its loudest 150 ms.</summary>
    public static double OfBlow(Sound sound)
    {
        var steps = Power(sound, .025);
        double loudest = 0;
        for (var i = 0; i < steps.Length; i++)
            loudest = Math.Max(loudest, steps.Skip(i).Take(6).Sum() / 6);
        // A mono sound is played by both speakers.
        return Level(loudest * (sound.Channels.Length == 1 ? 2 : 1));
    }

    private static double Level(double power) => -.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    private static double[] Power(Sound sound, double seconds)
    {
        var size = Sound.Samples(seconds);
        var power = new double[(sound.Length + size - 1) / size];
        foreach (var channel in sound.Channels)
        {
            var (head, deep) = Ear();
            for (var i = 0; i < channel.Length; i++)
            {
                double heard = deep.Run(head.Run(channel[i]));
                power[i / size] += heard * heard / size;
            }
        }
        return power;
    }

    /// <summary>The two filters of the K-weighting: a high shelf and a high-pass.</summary>
    private static (Filter Head, Filter Deep) Ear()
    {
        double k = Math.Tan(Math.PI * 1681.974450955533 / Sound.Rate), q = .7071752369554196;
        double high = Math.Pow(10, 3.999843853973347 / 20), band = Math.Pow(high, .4996667741545416);
        var head = new Filter(
            high + band * k / q + k * k, 2 * (k * k - high), high - band * k / q + k * k, 1 + k / q + k * k,
            2 * (k * k - 1), 1 - k / q + k * k);
        k = Math.Tan(Math.PI * 38.13547087602444 / Sound.Rate);
        q = .5003270373238773;
        var a0 = 1 + k / q + k * k;
        return (head, new Filter(a0, -2 * a0, a0, a0, 2 * (k * k - 1), 1 - k / q + k * k));
    }
}
