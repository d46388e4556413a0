using System.Diagnostics;

namespace Hexbanner;

public static partial class PlatformExtrasManager
{
    // Nobody collects these events yet.
    public static void LogAddDiamonds(string itemType, string itemId, int amount) { }
    public static void LogSpendDiamonds(string itemType, string itemId, int amount) { }
    public static void LogLevel(int level) { }

    /// <summary>Seconds by a clock that runs evenly, whatever the date is set to.</summary>
    public static double GetTimeElapsed() => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
}
