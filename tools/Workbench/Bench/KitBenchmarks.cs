using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>A real popup, made of the kit's parts, from the call to its first complete frame.</summary>
internal static class KitBenchmarks
{
    private const int Times = 200;

    [Benchmark("kit")]
    private static IEnumerable<Measured> Open()
    {
        new GameObject("camera").AddComponent<Camera>();
        foreach (var path in new[] { "Examples/Kit", "Popups/InfoPopup", "Popups/SettingsPopup", "Popups/CreditsPopup" })
        {
            // The code is compiled while it runs for the first times.
            Measure(path, Times);
            yield return new Measured($"opening {path}", Measure(path, Times), "ms", 2, 16);
        }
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
