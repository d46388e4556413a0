namespace Hexbanner.Workbench;

/// <summary>Measures frames of a displayed battle with seven stacks a side: while it waits for the player, and during a fight.</summary>
internal static class BattleFrameBenchmarks
{
    private const int Frames = 900;

    [Benchmark("arena")]
    private static IEnumerable<Measured> Measure()
    {
        Resources.loadsAtOnce = true;
        foreach (var (example, when, goal) in (IEnumerable<(string, string, int)>)
            [("battle", "at rest", 0), ("battle-ai", "in a fight", 2 * 1024)])
        {
            World.Reset();
            Examples.all[example]();
            // Hovering over the field shows the most hints.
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
        Examples.all["battle-ai"]();
        for (var i = 0; i < 120; i++)
            WindowHost.Step();
        // Without a GPU all cores render, so processor time is measured: it doesn't depend on other programs.
        var before = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Frames; i++)
        {
            WindowHost.Step();
            WindowHost.Draw();
        }
        var spent = (Environment.CpuUsage.TotalTime - before).TotalSeconds / Environment.ProcessorCount;
        yield return new Measured("frames of a battle in a window, all cores", Frames / spent, "a second", 60, 30);
    }
}
