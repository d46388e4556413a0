namespace Hexbanner.Studio;

/// <summary>A wave with all overtones: the raw material of strings, horns and voices.</summary>
public struct Saw(double phase = 0)
{
    public double Phase { get; private set; } = phase;

    public double Next(double step)
    {
        Phase += step;
        Phase -= Math.Floor(Phase);
        return 2 * Phase - 1 - Edge(Phase, step);
    }

    /// <summary>Rounds a jump of the wave, which would otherwise ring at wrong frequencies.</summary>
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
