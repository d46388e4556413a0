namespace Hexbanner;

public static partial class Utilities
{
    private static readonly DateTime s_epoch = DateTime.UnixEpoch;

    public static int IfZero(int comparand, int result) => comparand != 0 ? comparand : result;

    /// <summary>Rounds up to a multiple of the divisor.</summary>
    public static int CeilTo(int value, int divisor)
    {
        if (divisor == 0)
            return 0;
        var rest = (int)((long)value % divisor);
        return rest == 0 ? value : value + divisor - rest;
    }

    public static void Min<T>(ref T min, T v) where T : IComparable<T>
    {
        if (v.CompareTo(min) < 0)
            min = v;
    }

    public static void Max<T>(ref T max, T v) where T : IComparable<T>
    {
        if (v.CompareTo(max) > 0)
            max = v;
    }

    /// <summary>Converts a float for the rules of battles: rounded to thousandths, so it is the same on every machine.</summary>
    public static Fix64 ToFix64(float a) => (Fix64)(int)MathF.Round(a * 1000) / 1000;

    public static JValue ToJson(Fix64 value) => JString.String(value.ToString());

    /// <summary>Rounds to a multiple of <paramref name="d"/>, halves away from zero.</summary>
    public static TimeSpan Round(TimeSpan dt, TimeSpan d)
    {
        if (d.Ticks == 0)
            return TimeSpan.Zero;
        var half = d.Ticks / 2;
        var shifted = dt.Ticks > 0 ? dt.Ticks + half : dt.Ticks - half;
        return new TimeSpan(shifted / d.Ticks * d.Ticks);
    }

    /// <summary>A date of the server as the local time of this device, even if its clock is wrong by hours.</summary>
    public static DateTime GetLocalTime(DateTime paramTime, DateTime serverUTC, DateTime clientUTC) =>
        DateTime.SpecifyKind(paramTime, DateTimeKind.Utc).ToLocalTime()
            + Round(clientUTC - serverUTC, TimeSpan.FromMinutes(30));

    /// <summary>Adds seconds to a date. Unlike <see cref="DateTime.AddSeconds"/>, it is limited to the range of dates.</summary>
    public static DateTime AddSeconds(DateTime date, double seconds) =>
        seconds >= (DateTime.MaxValue - date).TotalSeconds ? DateTime.MaxValue
        : seconds <= (DateTime.MinValue - date).TotalSeconds ? DateTime.MinValue
        : date.AddSeconds(seconds);

    /// <summary>Seconds since 1970; 0 for the smallest date.</summary>
    public static long ToUnixTime(DateTime dateTime) => dateTime == DateTime.MinValue
        ? 0
        : (dateTime.ToUniversalTime() - s_epoch).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>A point of a quadratic Bézier curve from p0 to p2 with the control point p1.</summary>
    public static Vector2 Bezier(float t, Vector2 p0, Vector2 p1, Vector2 p2)
    {
        var u = 1 - t;
        return u * u * p0 + 2 * u * t * p1 + t * t * p2;
    }

    /// <summary>The same, with linear interpolation of the z coordinate.</summary>
    public static Vector3 Bezier(float t, Vector3 p0, Vector3 p1, Vector3 p2) =>
        new(Bezier(t, p0.Flat(), p1.Flat(), p2.Flat()), (1 - t) * p0.Z + t * p2.Z);

    public static Vector2 BezierDerivative(float t, Vector2 p0, Vector2 p1, Vector2 p2) =>
        2 * ((1 - t) * (p1 - p0) + t * (p2 - p1));

    public static Vector3 BezierDerivative(float t, Vector3 p0, Vector3 p1, Vector3 p2) =>
        new(BezierDerivative(t, p0.Flat(), p1.Flat(), p2.Flat()), 0);

    private static Vector2 Flat(this Vector3 v) => new(v.X, v.Y);
}
