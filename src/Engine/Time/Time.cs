namespace Hexbanner.Engine;

/// <summary>The clock of the game. It only advances between frames, by fixed steps of the host.</summary>
public static class Time
{
    /// <summary>Updates per second, independent of the monitor.</summary>
    public const int StepsPerSecond = 60;

    public const float Step = 1f / StepsPerSecond;

    private static double scaledNow;
    private static double unscaledNow;
    private static double realNow;

    /// <summary>Seconds since the last frame, multiplied by <see cref="scale"/>.</summary>
    public static float delta { get; private set; }

    public static float unscaledDelta { get; private set; }

    /// <summary>
    /// Seconds of real time before this frame for which the game wasn't updated, because the device was too slow or asleep. Only
    /// countdowns of hours and days need to know.
    /// </summary>
    public static double skipped { get; internal set; }

    /// <summary>1 is real time, 0 pauses the game.</summary>
    public static float scale { get; set; } = 1;

    /// <summary>Scaled seconds since the start.</summary>
    public static float now => (float)scaledNow;

    /// <summary>Unscaled seconds since the start, precise over long runs.</summary>
    public static double unscaled => unscaledNow;

    /// <summary>Like <see cref="unscaled"/>, including <see cref="skipped"/> time. For countdowns that have to agree with a clock.</summary>
    public static double real => realNow;

    internal static double scaled => scaledNow;

    public static int frameCount { get; private set; }

    /// <summary>The number of rendered frames per second; the game is still updated 60 times per second.</summary>
    public static int targetFrameRate { get; set; } = StepsPerSecond;

    internal static void Advance(float seconds)
    {
        frameCount++;
        unscaledDelta = seconds;
        delta = seconds * Math.Max(0, scale);
        scaledNow += delta;
        unscaledNow += seconds;
        realNow += seconds + skipped;
    }

    internal static void Reset()
    {
        scaledNow = 0;
        unscaledNow = 0;
        realNow = 0;
        delta = 0;
        unscaledDelta = 0;
        skipped = 0;
        frameCount = 0;
        scale = 1;
        targetFrameRate = StepsPerSecond;
    }
}
