using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>A monotonic clock that also runs while the computer sleeps. That of <see cref="Stopwatch"/> only does so on Windows.</summary>
internal static partial class SystemUptime
{
    // The clock ids of CLOCK_BOOTTIME on Linux and CLOCK_MONOTONIC_RAW on macOS.
    private const int LinuxClock = 7, MacClock = 4;

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct TimeSpec
    {
        public readonly nint seconds, nanoseconds;
    }

    public static double GetSeconds()
    {
        if (OperatingSystem.IsWindows())
            return Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
        _ = GetTime(OperatingSystem.IsMacOS() ? MacClock : LinuxClock, out var time);
        return time.seconds + time.nanoseconds / 1e9;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);
}
