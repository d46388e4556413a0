namespace Hexbanner.Engine;

/// <summary>
/// The calendar clock. In the running game it is the system clock; without a window it advances with the frames, and tests can
/// skip days with <see cref="Skip"/>.
/// </summary>
public static class Clock
{
    /// <summary>The start date of a game without a window: a Monday at noon.</summary>
    public static readonly DateTimeOffset FrameStart = new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero);

    public static TimeProvider provider { get; set; } = new FrameClock(FrameStart);

    public static DateTime utcNow => provider.GetUtcNow().UtcDateTime;

    public static DateTimeOffset localNow => provider.GetLocalNow();

    /// <summary>
    /// Returns the seconds since an arbitrary moment, including those in which the computer slept. Changing its date doesn't affect them.
    /// </summary>
    public static Func<double> uptime { get; set; } = SystemUptime.GetSeconds;

    /// <summary>Advances the date without running frames. Only for a clock that is based on frames.</summary>
    public static void Skip(TimeSpan time)
    {
        if (provider is not FrameClock frames)
            throw new InvalidOperationException("The system's clock can't be moved.");
        frames.start += time;
    }

    /// <summary>Blocks the game while other threads work. A clock based on frames advances by the same time instead.</summary>
    public static void Sleep(TimeSpan time)
    {
        if (provider is FrameClock)
            Skip(time);
        else
            Thread.Sleep(time);
    }

    internal static void Reset()
    {
        uptime = SystemUptime.GetSeconds;
        if (provider is FrameClock frames)
            frames.start = FrameStart;
    }
}

/// <summary>A clock that advances by the duration of each frame.</summary>
public sealed class FrameClock(DateTimeOffset start) : TimeProvider
{
    /// <summary>The date of frame 0.</summary>
    internal DateTimeOffset start = start;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => start + TimeSpan.FromSeconds(Time.unscaled);

    public override long GetTimestamp() => TimeSpan.FromSeconds(Time.unscaled).Ticks;
}
