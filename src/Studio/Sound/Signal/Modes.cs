using System.Numerics;

namespace Hexbanner.Studio;

/// <summary>One of the tones in which a struck or plucked body swings.</summary>
/// <param name="Seconds">Until it has fallen by 60 dB.</param>
public readonly record struct Mode(double Hz, double Strength, double Seconds, double Phase = 0);

/// <summary>A sum of decaying sine waves: the exact solution for a struck or plucked body.</summary>
public static class Modes
{
    private static readonly int Lanes = Vector<float>.Count, Wide = 4 * Vector<float>.Count;

    public static float[] Ring(int length, IEnumerable<Mode> modes)
    {
        // Sorted by duration, so that groups of short ones are finished early.
        var audible = modes.Where(m => m.Hz < Sound.Rate * .45 && m.Strength != 0).OrderBy(m => m.Seconds).ToArray();
        var output = new float[length];
        for (var first = 0; first < audible.Length; first += Wide)
            AddGroup(output, audible.AsSpan(first, Math.Min(Wide, audible.Length - first)));
        return output;
    }

    /// <summary>
    /// Each sine wave is a complex number that is rotated and scaled with every sample; several are processed at once.
    /// </summary>
    private static void AddGroup(float[] output, ReadOnlySpan<Mode> modes)
    {
        float[] x = new float[Wide], y = new float[Wide], cos = new float[Wide], sin = new float[Wide];
        double longest = 0;
        for (var i = 0; i < modes.Length; i++)
        {
            var mode = modes[i];
            double turn = 2 * Math.PI * mode.Hz / Sound.Rate, shrink = Math.Pow(10, -3 / (mode.Seconds * Sound.Rate));
            (x[i], y[i]) = ((float)(mode.Strength * Math.Cos(mode.Phase)), (float)(mode.Strength * Math.Sin(mode.Phase)));
            (cos[i], sin[i]) = ((float)(shrink * Math.Cos(turn)), (float)(shrink * Math.Sin(turn)));
            longest = Math.Max(longest, mode.Seconds);
        }
        Turn(output.AsSpan(0, Math.Min(output.Length, Sound.Samples(longest * 1.3))), x, y, cos, sin);
    }

    /// <summary>Unrolled four times, so that the CPU can process them in parallel.</summary>
    private static void Turn(Span<float> output, float[] x, float[] y, float[] cos, float[] sin)
    {
        Vector<float> x0 = new(x, 0), x1 = new(x, Lanes), x2 = new(x, 2 * Lanes), x3 = new(x, 3 * Lanes);
        Vector<float> y0 = new(y, 0), y1 = new(y, Lanes), y2 = new(y, 2 * Lanes), y3 = new(y, 3 * Lanes);
        Vector<float> c0 = new(cos, 0), c1 = new(cos, Lanes), c2 = new(cos, 2 * Lanes), c3 = new(cos, 3 * Lanes);
        Vector<float> s0 = new(sin, 0), s1 = new(sin, Lanes), s2 = new(sin, 2 * Lanes), s3 = new(sin, 3 * Lanes);
        for (var i = 0; i < output.Length; i++)
        {
            output[i] += Vector.Sum(y0 + y1 + (y2 + y3));
            (x0, y0) = (x0 * c0 - y0 * s0, x0 * s0 + y0 * c0);
            (x1, y1) = (x1 * c1 - y1 * s1, x1 * s1 + y1 * c1);
            (x2, y2) = (x2 * c2 - y2 * s2, x2 * s2 + y2 * c2);
            (x3, y3) = (x3 * c3 - y3 * s3, x3 * s3 + y3 * c3);
        }
    }
}
