using System.Diagnostics;

namespace Hexbanner.Workbench;

internal static class StartBenchmarks
{
    /// <summary>No player opens a popup sooner.</summary>
    private const int FramesOnScreen = 60;

    /// <summary>A fresh process, since only the first start is slow.</summary>
    [Benchmark("start")]
    private static IEnumerable<Measured> Start()
    {
        using var screen = VirtualScreen.OpenIfNeeded();
        var (program, words) = (Environment.ProcessPath!, new List<string> { "start" });
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            words.Insert(0, typeof(StartBenchmarks).Assembly.Location);
        using var process = Process.Start(new ProcessStartInfo(program, words) { RedirectStandardOutput = true })!;
        var seconds = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => (double)Arguments.Number(line.Split(' ')[0])).ToArray();
        yield return new Measured("start to window", seconds[0], "s", 0.5, 4);
        yield return new Measured("start to the first screen", seconds[1], "s", 2, 4);
        yield return new Measured("opening the first popup", seconds[2] * 1000, "ms", 8, 16);
    }

    [Command("start", "", "opens the game, and prints the seconds until the window and the first screen, and those that the first popup takes")]
    private static int Run(Arguments arguments)
    {
        using var screen = VirtualScreen.OpenIfNeeded();
        using var host = new WindowHost();
        WindowHost.Draw();
        Print("window");
        Startup.Register();
        Startup.OpenFirstScene();
        WindowHost.Step();
        WindowHost.Step();
        WindowHost.Draw();
        Print("first screen");
        for (var i = 0; i < FramesOnScreen; i++)
        {
            WindowHost.Step();
            WindowHost.Draw();
        }
        var start = Stopwatch.GetTimestamp();
        Popup.Spawn(Popup.Prototype<InfoPopup>());
        WindowHost.Step();
        Print("first popup", Stopwatch.GetElapsedTime(start).TotalSeconds);
        return 0;
    }

    private static void Print(string what) =>
        Print(what, (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds);

    private static void Print(string what, double seconds) => Console.WriteLine($"{seconds:0.000} s {what}");
}
