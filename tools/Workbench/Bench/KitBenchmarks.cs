using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>Measures opening a popup, from instantiation to the end of its first frame.</summary>
internal static class KitBenchmarks
{
    private const int Times = 200;

    [Benchmark("kit")]
    private static IEnumerable<Measured> Open()
    {
        new GameObject("camera").AddComponent<Camera>();
        // The game also does both before its first scene.
        _ = Player.current;
        Kit.WarmUp();
        Measure("Popups/AlertPopup", 1);
        foreach (var path in new[] { "Popups/InfoPopup", "Popups/SettingsPopup", "Popups/CreditsPopup" })
        {
            yield return new Measured($"opening {path}, first time", Measure(path, 1), "ms", 8, 16);
            // Warms up the JIT compiler.
            Measure(path, Times);
            yield return new Measured($"opening {path}", Measure(path, Times), "ms", 2, 16);
        }
    }

    /// <summary>Measures a static screen full of sprites.</summary>
    [Benchmark("sprites")]
    private static IEnumerable<Measured> Rest()
    {
        const int Sprites = 2000;
        new GameObject("camera").AddComponent<Camera>();
        var screen = new GameObject("screen").transform;
        for (var i = 0; i < Sprites; i++)
            Kit.Sprite(screen, i % 2 == 0 ? "coin" : "star", i * 37 % 1200 - 600, i * 53 % 700 - 350, 40);
        var (milliseconds, bytes) = FrameCost.Measure(600);
        yield return new Measured($"memory allocated by a frame, {Sprites:#,0} sprites", bytes, "B", 0, 1024);
        yield return new Measured($"processor time of a frame, {Sprites:#,0} sprites", milliseconds, "ms", 2, 6);
    }

    private static double Measure(string path, int times)
    {
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < times; i++)
        {
            var popup = EngineObject.Instantiate(Templates.Load(path)!);
            HeadlessHost.Run();
            EngineObject.Destroy(popup);
        }
        return watch.Elapsed.TotalMilliseconds / times;
    }
}
