namespace Hexbanner.Studio;

/// <summary>
/// A value that may change over time: "300>600>200" passes these points at equal intervals, with exponential interpolation.
/// </summary>
public readonly struct Sweep(params double[] points)
{
    public static Sweep Read(string text) => new([.. text.Split('>').Select(double.Parse)]);

    public Sweep Times(double factor) => new([.. points.Select(p => p * factor)]);

    /// <param name="time">From 0 to 1.</param>
    /// <param name="isBlow">Blows change most at their beginning.</param>
    public double At(double time, bool isBlow = false)
    {
        if (points.Length == 1)
            return points[0];
        if (isBlow)
            time = 1 - Math.Pow(1 - time, 2.5);
        var place = Math.Clamp(time, 0, .99999) * (points.Length - 1);
        var i = (int)place;
        double from = points[i], to = points[i + 1], part = place - i;
        return from > 0 && to > 0 ? from * Math.Pow(to / from, part) : from + (to - from) * part;
    }
}
