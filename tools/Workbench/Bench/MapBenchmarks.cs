/*
 * Times the campaign map in two stages. Measure first reads the seconds that the enter-map command
 * prints for two visits. It then opens the map itself and, through HeadlessHost, measures frames
 * at rest and during a drag, where DragAll takes the frame times that Drag yields one by one. Both
 * stages ask IsEntered whether the map is ready.
 */
using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>Measures the campaign map with all regions unlocked.</summary>
internal static class MapBenchmarks
{
    private const int Frames = 600;

    /// <summary>Repetitions of the same drag. Each frame counts with its shortest time, which filters out interruptions.</summary>
    private const int Drags = 5;

    private const float DragPixels = 60;

    [Benchmark("map")]
    private static IEnumerable<Measured> Measure()
    {
        using (VirtualScreen.OpenIfNeeded())
        {
            var seconds = OwnProcess.ReadSeconds("enter-map");
            yield return new Measured("entering the map, first time", seconds[0], "s", 0.5, 2);
            yield return new Measured("entering the map", seconds[1], "s", 0.5, 2);
        }
        Resources.loadsAtOnce = true;
        Examples.all["map-coast"]();
        HeadlessHost.RunUntil(IsEntered);
        var (milliseconds, bytes) = FrameCost.Measure(Frames);
        yield return new Measured("frame of the map at rest", milliseconds, "ms", 1, 4);
        yield return new Measured("memory allocated by the map at rest", bytes, "B", 0, 1024);
        yield return new Measured("slowest frame while the whole map is dragged", DragAll(), "ms", 2, 4);
    }

    /// <summary>The duration in milliseconds of the slowest frame while the map is dragged from one end to the other.</summary>
    private static double DragAll()
    {
        var times = new List<double>();
        for (var drag = 0; drag < Drags; drag++)
        {
            WorldMap.current!.view.Focus(0, 0);
            var frame = 0;
            foreach (var time in Drag(WorldMap.current.view.worldCamera.transform))
            {
                // The first drag fills the list and the later ones lower its entries: a frame that
                // took 3, 9, 4, 3 and 5 ms counts as 3. An index stands for the same point of the
                // drag only because Focus resets the map before each one.
                if (frame == times.Count)
                    times.Add(time);
                times[frame] = Math.Min(times[frame], time);
                frame++;
            }
        }
        return times.Max();
    }

    private static IEnumerable<double> Drag(Transform camera)
    {
        var list = new DrawList();
        // Repeats strokes from the right edge to the left until one no longer raises the camera's
        // X, which means that the end of the map is reached. The camera must start right of -1, or
        // no frame is yielded at all.
        for (var last = -1f; camera.position.X > last;)
        {
            last = camera.position.X;
            var finger = new Vector2(Screen.width - 1, Screen.height / 2f);
            InputFeed.TouchDown(1, finger);
            yield return TimeFrame(list);
            // On a screen 1280 pixels wide the finger moves from 1279 to 79 in 21 frames and is
            // lifted at 19. With touch down and up, a stroke takes 23 frames.
            for (; finger.X > DragPixels; finger.X -= DragPixels)
            {
                InputFeed.TouchMove(1, finger);
                yield return TimeFrame(list);
            }
            InputFeed.TouchUp(1, finger);
            yield return TimeFrame(list);
        }
    }

    private static double TimeFrame(DrawList list)
    {
        var start = Stopwatch.GetTimestamp();
        HeadlessHost.Run();
        Drawing.Gather(list);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    [Command("enter-map", "", "used by bench: enters the campaign map twice, and prints the seconds until it reacts to taps")]
    private static int Enter(Arguments arguments)
    {
        using var screen = VirtualScreen.OpenIfNeeded();
        using var host = new WindowHost();
        Startup.Register();
        LobbyVisit.Run();
        for (var visit = 0; visit < 2; visit++)
        {
            // Shows something else before each visit, so that the second one has to enter the map
            // again. Its step and drawing happen before the clock starts.
            Examples.all["alert"]();
            WindowHost.Step();
            WindowHost.Draw();
            var start = Stopwatch.GetTimestamp();
            Examples.all["map-coast"]();
            do
                WindowHost.Step();
            while (!IsEntered());
            Console.WriteLine($"{Stopwatch.GetElapsedTime(start).TotalSeconds:0.000}");
            // Drawing isn't counted: without a GPU it would mostly measure software rendering.
            WindowHost.Draw();
        }
        return 0;
    }

    private static bool IsEntered() => WorldMap.current is { mapControlsEnabled: true };
}
