using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>Measures entering the city, and its idle frames.</summary>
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
        yield return new Measured("opening the squad editor, first time", seconds[2] * 1000, "ms", 16, 60);
        // Textures are decoded on all cores, so the elapsed time depends on what else the machine does.
        yield return new Measured("processor time of entering the city, first time", seconds[3], "s", 1, 3);

        Examples.all["city"]();
        HeadlessHost.RunUntil(IsEntered);
        // The save that was requested on entering has ended by then.
        HeadlessHost.RunSeconds(15);
        var (milliseconds, bytes) = FrameCost.Measure(Frames);
        yield return new Measured("frame of the city at rest", milliseconds, "ms", 0.3, 2);
        yield return new Measured("memory allocated by the city at rest", bytes, "B", 0, 1024);
    }

    /// <summary>Opens the squad editor with all creatures of the game, after their textures were loaded.</summary>
    [Benchmark("squads")]
    private static IEnumerable<Measured> OpenSquads()
    {
        const int Times = 30;
        new GameObject("camera").AddComponent<Camera>();
        SampleGame.Begin(Player.current, CreatureFaction.Knights);
        TakeAllCreatures(Player.current);
        var times = new List<double>();
        for (var i = 0; i < Times; i++)
        {
            var start = Stopwatch.GetTimestamp();
            var editor = Popup.Spawn(Popup.Prototype<ArmySelectPopup>());
            HeadlessHost.Run();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            EngineObject.Destroy(editor.gameObject);
            HeadlessHost.Run();
        }
        yield return new Measured("opening the squad editor", times.Order().ElementAt(Times / 2), "ms", 16, 60);
    }

    private static void TakeAllCreatures(Player player)
    {
        player.level = Tables.Levels.Length - 1;
        player.RefreshFactions();
        foreach (var creature in CreatureMetadata.FindFilterSortAvailable())
            player.AddUnits(creature, 50);
    }

    [Command("enter-city", "", "used by bench: enters the city twice, then opens the squad editor; prints the seconds for each, and the CPU time of the first")]
    private static int Run(Arguments arguments)
    {
        using var screen = VirtualScreen.OpenIfNeeded();
        using var host = new WindowHost();
        Startup.Register();
        LobbyVisit.Run();
        var processorTime = new TimeSpan[2];
        for (var visit = 0; visit < 2; visit++)
        {
            Examples.all["alert"]();
            WindowHost.Step();
            WindowHost.Draw();
            var before = Environment.CpuUsage.TotalTime;
            PrintTime(() =>
            {
                Examples.all["city"]();
                do
                    WindowHost.Step();
                while (!IsEntered());
                processorTime[visit] = Environment.CpuUsage.TotalTime - before;
            });
        }
        TakeAllCreatures(Player.current);
        PrintTime(() =>
        {
            Popup.Spawn(Popup.Prototype<ArmySelectPopup>());
            WindowHost.Step();
        });
        Console.WriteLine($"{processorTime[0].TotalSeconds:0.000}");
        return 0;
    }

    /// <summary>Drawing isn't counted: without a GPU it would mostly measure software rendering.</summary>
    private static void PrintTime(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        Console.WriteLine($"{Stopwatch.GetElapsedTime(start).TotalSeconds:0.000}");
        WindowHost.Draw();
    }

    private static bool IsEntered() => CityScreen.current is { adventuresButton.Tap: not null };
}
