using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>The screen on which players rest the longest.</summary>
internal static class CityBenchmarks
{
    private const int Frames = 600;

    [Benchmark("city")]
    private static IEnumerable<Measured> Measure()
    {
        using var screen = VirtualScreen.OpenIfNeeded();
        var seconds = OwnProcess.ReadSeconds("enter-city");
        yield return new Measured("entering the city, first time", seconds[0], "s", 0.5, 2);
        yield return new Measured("entering the city", seconds[1], "s", 0.5, 2);

        Examples.all["city"]();
        HeadlessHost.RunUntil(IsEntered);
        HeadlessHost.RunSeconds(2);
        var (milliseconds, bytes) = FrameCost.Measure(Frames);
        yield return new Measured("frame of the city at rest", milliseconds, "ms", 0.3, 2);
        yield return new Measured("memory allocated by the city at rest", bytes, "B", 0, 1024);
    }

    [Command("enter-city", "", "enters the city twice, and prints the seconds until the player can tap on it")]
    private static int Run(Arguments arguments)
    {
        using var screen = VirtualScreen.OpenIfNeeded();
        using var host = new WindowHost();
        Startup.Register();
        for (var visit = 0; visit < 2; visit++)
        {
            Examples.all["alert"]();
            WindowHost.Step();
            WindowHost.Draw();
            var start = Stopwatch.GetTimestamp();
            Examples.all["city"]();
            do
                WindowHost.Step();
            while (!IsEntered());
            Console.WriteLine($"{Stopwatch.GetElapsedTime(start).TotalSeconds:0.000}");
            // Not counted: where there is no graphics card, this would mostly measure the processor.
            WindowHost.Draw();
        }
        return 0;
    }

    private static bool IsEntered() => CityScreen.current is { adventuresButton.Tap: not null };
}
