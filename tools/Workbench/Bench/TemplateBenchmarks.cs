/*
 * Measures how long a popup takes from copying its template, through one run of HeadlessHost, to
 * its removal. Open builds the template once and measures a single copy first, because the later
 * average over 200 copies would hide the cost of the first.
 */
using System.Diagnostics;

namespace Hexbanner.Workbench;

internal static class TemplateBenchmarks
{
    private const int Objects = 60;
    private const int Times = 200;

    private sealed class Control : Component
    {
        public Control? next;

        /// <summary>
        /// Leaves the size as it is, but gives every control some work at its start.
        /// </summary>
        protected internal override void WhenStarted() => transform.localScale *= 1;
    }

    [Benchmark("template")]
    private static IEnumerable<Measured> Open()
    {
        var template = Templates.Of(Build);
        yield return new Measured($"opening a popup of {Objects} objects, first time", Measure(template, 1), "ms", 8, 16);
        yield return new Measured($"opening a popup of {Objects} objects", Measure(template, Times), "ms", 2, 16);
    }

    private static double Measure(GameObject template, int times)
    {
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < times; i++)
        {
            var popup = EngineObject.Instantiate(template);
            HeadlessHost.Run();
            EngineObject.Destroy(popup);
        }
        return watch.Elapsed.TotalMilliseconds / times;
    }

    private static GameObject Build()
    {
        var root = new GameObject("popup");
        Control? last = null;
        // Starts at 1 because the root counts as well: 59 controls and the root make 60 objects.
        for (var i = 1; i < Objects; i++)
        {
            var control = new GameObject("control", root.transform).AddComponent<Control>();
            control.gameObject.AddComponent<TextMesh>().text = "Control";
            control.gameObject.AddComponent<MeshRenderer>();
            control.next = last;
            last = control;
        }
        return root;
    }
}
