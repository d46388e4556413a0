namespace Hexbanner.Workbench;

/// <summary>Measures frames of a scene like a battle: animated figures, some moving objects and many static ones.</summary>
internal static class FrameBenchmarks
{
    private const int Figures = 14;
    private const int Frames = 600;

    private sealed class Drift : Component
    {
        protected internal override void EachFrame() =>
            transform.localPosition += new Vector3(MathF.Sin(Time.now) * 0.1f, 0, 0);
    }

    [Benchmark("frame")]
    private static IEnumerable<Measured> Measure()
    {
        foreach (var (objects, goal, alarm) in new[] { (2000, 2, 6), (8000, 8, 24) })
        {
            World.Reset();
            Fill(objects);
            var (milliseconds, bytes) = FrameCost.Measure(Frames);
            yield return new Measured($"processor time of a frame, {objects:#,0} objects", milliseconds, "ms", goal, alarm);
            yield return new Measured($"memory allocated by a frame, {objects:#,0} objects", bytes, "B", 0, 16 * 1024);
        }
    }

    private static void Fill(int objects)
    {
        new GameObject("camera").AddComponent<Camera>();
        var field = new GameObject("field").transform;
        for (var i = 0; i < Figures; i++)
            AddFigure(field, i);
        var (mesh, material) = (Square(), new Material(Shader.sprite));
        for (var i = Figures; i < objects; i++)
        {
            var thing = new GameObject("thing", field);
            thing.transform.localPosition = new Vector3(i * 37 % 1200 - 600, i * 53 % 700 - 350, i % 120);
            var renderer = thing.AddComponent<MeshRenderer>();
            renderer.mesh = mesh;
            renderer.sharedMaterial = material;
            if (i % 10 == 0)
                thing.AddComponent<Drift>();
        }
    }

    private static void AddFigure(Transform field, int number)
    {
        var figure = new GameObject("figure", field);
        figure.transform.localPosition = new Vector3(number * 80 - 560, 0, number);
        figure.AddComponent<ClipRenderer>().asset = ClipAsset.Load("Figures/Footman/e_unit_idle");
        figure.AddComponent<ClipController>().loopMode = ClipLoopMode.Loop;
    }

    private static Mesh Square()
    {
        var mesh = new Mesh
        {
            vertices = [new(-20, -20, 0), new(-20, 20, 0), new(20, 20, 0), new(20, -20, 0)],
            uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            colors = [Color32.white, Color32.white, Color32.white, Color32.white],
        };
        mesh.SetTriangles([0, 1, 2, 0, 2, 3]);
        mesh.Apply();
        return mesh;
    }
}
