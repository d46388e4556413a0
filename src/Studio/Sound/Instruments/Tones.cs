namespace Hexbanner.Studio;

/// <summary>The waveform of a wind or bowed instrument, sample by sample.</summary>
public abstract class Tone
{
    /// <param name="onset">1 when a note is struck; it then falls to 0.</param>
    public abstract double Next(double hz, double loud, double onset, ref SeededRandom random);
}

/// <summary>Few overtones that grow with loudness, with breath noise.</summary>
internal sealed class Flute(bool isRecorder) : Tone
{
    private double phase, air;
    private MovingFilter near, wide;

    public override double Next(double hz, double loud, double onset, ref SeededRandom random)
    {
        phase += hz / Sound.Rate;
        phase -= Math.Floor(phase);
        var noise = random.Signed();
        air += (loud - air) * .002;
        var breath = near.Run(noise, hz * 1.02, 7).Band * .16 + wide.Run(noise, 3800 + hz, .5).Band * .05;
        return loud * Overtones(hz, loud) * .75 + breath * (air * .55 + 1.3 * onset * onset * loud);
    }

    private double Overtones(double hz, double loud)
    {
        double sin = Math.Sin(2 * Math.PI * phase), cos = Math.Cos(2 * Math.PI * phase);
        double sin2 = 2 * sin * cos, cos2 = cos * cos - sin * sin, sin3 = sin2 * cos + cos2 * sin;
        double sin4 = 2 * sin2 * cos2, sin5 = sin4 * cos + (cos2 * cos2 - sin2 * sin2) * sin;
        var height = Math.Clamp((hz - 300) / 900, 0, 1);
        var (second, third, fourth) = isRecorder ? (.16, .12, .02)
            : ((.50 - .30 * height) * (.5 + .7 * loud), (.26 - .16 * height) * (.3 + .9 * loud), .09 * loud * loud);
        return sin + second * sin2 + third * sin3 + fourth * sin4 + .05 * loud * loud * (1 - height) * sin5;
    }
}

/// <summary>Mostly odd overtones: a clarinet.</summary>
internal sealed class Reed : Tone
{
    private double phase;
    private MovingFilter air;

    public override double Next(double hz, double loud, double onset, ref SeededRandom random)
    {
        phase += hz / Sound.Rate;
        phase -= Math.Floor(phase);
        double turn = 2 * Math.PI * phase, result = Math.Sin(turn), strength = 1;
        for (var k = 3; k <= 11 && k * hz <= 9000; k += 2)
        {
            strength *= .62 * (.35 + .75 * loud);
            result += strength * Math.Sin(k * turn) * (k == 3 ? .8 : 1);
            result += strength * .16 * Math.Sin((k - 1) * turn);
        }
        return loud * (result * .7 + air.Run(random.Signed(), hz * 3, 1.5).Band * .02);
    }
}

/// <summary>
/// A sawtooth wave through a low-pass filter that opens with loudness, then the resonances of the body: strings and brass.
/// </summary>
internal sealed class Bow(double opening, double floor, double ceiling, double noise, params (double Hz, double Q, double Decibels)[] body) : Tone
{
    private readonly Filter[] body = [.. body.Select(b => Filter.Peak(b.Hz, b.Q, b.Decibels))];
    private SawtoothWave saw;
    private MovingFilter low, lower, rosin;

    /// <summary>A rounder tone.</summary>
    public bool IsBrass { get; init; }

    public override double Next(double hz, double loud, double onset, ref SeededRandom random)
    {
        var cut = Math.Min(floor + hz * opening * (.15 + loud), ceiling * (.35 + .75 * loud) + hz);
        var value = low.Run(saw.Next(hz / Sound.Rate), cut, .75).Low;
        if (IsBrass)
            value = lower.Run(value, cut * 1.15, .6).Low;
        value += rosin.Run(random.Signed(), 2200, .7).Band * noise * (1 + 4 * onset);
        for (var i = 0; i < body.Length; i++)
            value = body[i].Run((float)value);
        return value * loud;
    }
}

/// <summary>Voices singing a dark "ah".</summary>
internal sealed class Choir : Tone
{
    private SawtoothWave saw;
    private MovingFilter throat, first, second, third, fourth;

    public override double Next(double hz, double loud, double onset, ref SeededRandom random)
    {
        var value = throat.Run(saw.Next(hz / Sound.Rate), 1400 + 1800 * loud, .6).Low + random.Signed() * .02;
        return loud * (1.5 * first.Run(value, 430 + 160 * loud, 5).Band + .9 * second.Run(value, 880 + 120 * loud, 6).Band
            + .3 * third.Run(value, 2500, 7).Band + .12 * fourth.Run(value, 3300, 7).Band + .18 * value);
    }
}
