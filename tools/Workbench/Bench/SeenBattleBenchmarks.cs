namespace Hexbanner.Workbench;

/// <summary>A real battle of seven stacks a side, while somebody thinks and while they fight.</summary>
internal static class SeenBattleBenchmarks
{
    private const int Frames = 900;

    [Benchmark("arena")]
    private static IEnumerable<Measured> Measure()
    {
        Resources.loadsAtOnce = true;
        foreach (var (example, when, goal) in (IEnumerable<(string, string, int)>)
            [("battle", "at rest", 0), ("battle-computer", "in a fight", 2 * 1024)])
        {
            World.Reset();
            Examples.all[example]();
            // The mouse rests on the field, where it is told most.
            InputFeed.PointAt(new Vector2(Screen.width, Screen.height) / 2);
            var (milliseconds, bytes) = FrameCost.Measure(Frames);
            yield return new Measured($"frame of a battle {when}", milliseconds, "ms", 2, 6);
            yield return new Measured($"memory allocated by a battle {when}", bytes, "B", goal, 16 * 1024);
        }
    }

    [Benchmark("window")]
    private static IEnumerable<Measured> MeasureWindow()
    {
        using var screen = VirtualScreen.OpenIfNeeded();
        using var host = new WindowHost("bench", 1280, 720);
        Resources.loadsAtOnce = true;
        Examples.all["battle-computer"]();
        for (var i = 0; i < 120; i++)
            WindowHost.Step();
        // Without a graphics card all cores draw: what counts is what they spend, however busy the machine is.
        var before = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Frames; i++)
        {
            WindowHost.Step();
            WindowHost.Draw();
        }
        var spent = (Environment.CpuUsage.TotalTime - before).TotalSeconds / Environment.ProcessorCount;
        yield return new Measured("pictures of a battle in a window, all cores", Frames / spent, "a second", 60, 30);
    }
}
