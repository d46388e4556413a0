/*
 * Measures how long the game needs to start, to read its definitions and to open a popup. Start
 * and ReadDefinitions take the seconds that the start and definitions commands print, by the order
 * of their lines. Run opens the window while the server starts and the definitions load in other
 * tasks, then steps the game until the lobby is free of its Loader, and at last opens a popup.
 */
using System.Diagnostics;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

internal static class StartBenchmarks
{
    /// <summary>Frames that the lobby is shown before the first popup opens.</summary>
    private const int FramesOnScreen = 60;

    [Benchmark("start")]
    private static IEnumerable<Measured> Start()
    {
        // Opened before the command starts, whose times count from the start of its process and
        // would otherwise include opening a screen.
        using var screen = VirtualScreen.OpenIfNeeded();
        var seconds = OwnProcess.ReadSeconds("start");
        yield return new Measured("start to window", seconds[0], "s", 0.5, 4);
        yield return new Measured("start to the lobby, with the server", seconds[1], "s", 1.5, 4);
        yield return new Measured("opening the first popup", seconds[2] * 1000, "ms", 8, 16);
    }

    [Benchmark("definitions")]
    private static IEnumerable<Measured> ReadDefinitions()
    {
        yield return new Measured("reading all definitions", OwnProcess.ReadSeconds("definitions")[0] * 1000, "ms", 250, 1000);
    }

    [Command("definitions", "", "used by bench: reads all data files, and prints the seconds for it")]
    private static int MakeDefinitions(Arguments arguments)
    {
        var start = Stopwatch.GetTimestamp();
        Startup.Register();
        // Adding up the five kinds makes sure that all of them are requested before the time is
        // taken.
        var number = CreatureMetadata.EnsurePalette().Length + Spell.FindFilterSort(null, null).Count
            + Item.EnsurePalette().Length + SkinMetadata.EnsurePalette().Length + CraftingRecipe.EnsurePalette().Length;
        Print($"{number} definitions", Stopwatch.GetElapsedTime(start).TotalSeconds);
        return 0;
    }

    [Command("start", "", "used by bench: starts the game, and prints the seconds until the window opens, until the lobby appears, and for the first popup")]
    private static int Run(Arguments arguments)
    {
        using var screen = VirtualScreen.OpenIfNeeded();
        var serving = System.Threading.Tasks.Task.Run(StartServer);
        var reading = System.Threading.Tasks.Task.Run(Startup.Register);
        using var host = new WindowHost();
        WindowHost.Draw();
        Print("window");
        // The first scene must not open before the definitions are read and the settings of the
        // server are in use.
        reading.Wait();
        var server = serving.GetAwaiter().GetResult();
        GameServerConfig.Use(server.ClientSettings);
        Startup.OpenFirstScene();
        while (Scenes.current != "lobby" || EngineObject.FindObjectOfType<Loader>() != null)
        {
            WindowHost.Step();
            // Skips the fades, but gives the server time to answer.
            if (Scenes.current == "loader")
                Thread.Sleep(1);
        }
        WindowHost.Draw();
        Print("lobby");
        for (var i = 0; i < FramesOnScreen; i++)
        {
            WindowHost.Step();
            WindowHost.Draw();
        }
        var start = Stopwatch.GetTimestamp();
        Popup.Spawn(Popup.Prototype<InfoPopup>());
        WindowHost.Step();
        Print("first popup", Stopwatch.GetElapsedTime(start).TotalSeconds);
        server.DisposeAsync().AsTask().Wait();
        return 0;
    }

    private static async Task<ServerHost> StartServer()
    {
        var server = await ServerHost.Start(Path.Combine(App.saveFolder, "server"), ServerHost.AnyLocalPort);
        // Not awaited: the warm-up goes on while the game starts.
        _ = server.WarmUp();
        return server;
    }

    /// <summary>
    /// Counts from the start of the process, so the time for loading the runtime is included.
    /// </summary>
    private static void Print(string what) =>
        Print(what, (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds);

    /// <summary>
    /// Three decimals limit the popup's time to whole milliseconds: 0.0084 s is printed as 0.008
    /// and reported as 8 ms.
    /// </summary>
    private static void Print(string what, double seconds) => Console.WriteLine($"{seconds:0.000} s {what}");
}
