namespace Hexbanner.Studio;

/// <summary>A band-limited sawtooth wave, the basis of strings, horns and voices.</summary>
public struct SawtoothWave(double phase = 0)
{
    public double Phase { get; private set; } = phase;

    public double Next(double step)
    {
        Phase += step;
        Phase -= Math.Floor(Phase);
        return 2 * Phase - 1 - Edge(Phase, step);
    }

    /// <summary>Smooths the discontinuity of the wave, which would otherwise cause aliasing (PolyBLEP).</summary>
    public static double Edge(double phase, double step)
    {
        if (phase < step)
        {
            phase /= step;
            return phase + phase - phase * phase - 1;
        }
        if (phase > 1 - step)
        {
            phase = (phase - 1) / step;
            return phase * phase + phase + phase + 1;
        }
        return 0;
    }
}
