namespace Hexbanner.Studio;

/// <summary>A biquad filter.</summary>
public struct Filter
{
    private const double Flat = .707;

    private double b0, b1, b2, a1, a2, first, second;

    public Filter(double b0, double b1, double b2, double a0, double a1, double a2)
    {
        this.b0 = b0 / a0;
        this.b1 = b1 / a0;
        this.b2 = b2 / a0;
        this.a1 = a1 / a0;
        this.a2 = a2 / a0;
    }

    public float Run(double value)
    {
        var result = b0 * value + first;
        first = b1 * value - a1 * result + second;
        second = b2 * value - a2 * result;
        return (float)result;
    }

    public void Run(float[] samples)
    {
        for (var i = 0; i < samples.Length; i++)
            samples[i] = Run(samples[i]);
    }

    public static Filter High(double hz, double q = Flat)
    {
        var (cos, alpha) = Angle(hz, q);
        return new((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Filter Band(double hz, double q)
    {
        var (cos, alpha) = Angle(hz, q);
        return new(alpha, 0, -alpha, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Filter Peak(double hz, double q, double decibels)
    {
        var (cos, alpha) = Angle(hz, q);
        var gain = Math.Pow(10, decibels / 40);
        return new(1 + alpha * gain, -2 * cos, 1 - alpha * gain, 1 + alpha / gain, -2 * cos, 1 - alpha / gain);
    }

    public static Filter HighShelf(double hz, double decibels)
    {
        var (cos, alpha) = Angle(hz, Flat);
        var gain = Math.Pow(10, decibels / 40);
        var root = 2 * Math.Sqrt(gain) * alpha;
        return new(
            gain * (gain + 1 + (gain - 1) * cos + root), -2 * gain * (gain - 1 + (gain + 1) * cos), gain * (gain + 1 + (gain - 1) * cos - root),
            gain + 1 - (gain - 1) * cos + root, 2 * (gain - 1 - (gain + 1) * cos), gain + 1 - (gain - 1) * cos - root);
    }

    private static (double Cos, double Alpha) Angle(double hz, double q)
    {
        var turn = 2 * Math.PI * Math.Clamp(hz, 5, Sound.Rate * .47) / Sound.Rate;
        return (Math.Cos(turn), Math.Sin(turn) / (2 * q));
    }
}

/// <summary>A state-variable filter whose frequency can change with every sample.</summary>
public struct MovingFilter
{
    private double first, second;

    public (double Low, double Band, double High) Run(double value, double hz, double q)
    {
        var w = Math.PI / Sound.Rate * Math.Clamp(hz, 10, 18500);
        // A fast approximation of the tangent.
        double g = w * (15 - w * w) / (15 - 6 * w * w), k = 1 / q, d = 1 / (1 + g * (g + k));
        var high = (value - (g + k) * first - second) * d;
        var band = g * high + first;
        var low = g * band + second;
        (first, second) = (g * high + band, g * band + low);
        return (low, band * k, high);
    }
}
