using System.Diagnostics;
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>
/// The memory and other resources that the game uses between two battles. None of them may grow during a session.
/// </summary>
internal sealed record ResourceUsage(double[] values)
{
    /// <summary>
    /// At the end of a session, a quantity may be up to <c>factor</c> times its earlier value plus <c>slack</c>.
    /// </summary>
    private sealed record Quantity(string name, double factor, double slack, Func<TimeSpan, double> measure);

    /// <summary>Ignored, because the first battles load many things that stay in memory.</summary>
    private const int FirstBattles = 30;

    private const int FewestToCompare = 8;

    private static readonly Quantity[] all =
    [
        new("managed MB", 1.1, 2, _ => GC.GetTotalMemory(forceFullCollection: true) / 1e6),
        new("process MB", 1.1, 30, _ => Environment.WorkingSet / 1e6),
        new("textures", 1, 20, _ => QvTextureManager.current.loadedTextures),
        new("pictures MB", 1.3, 10, _ => Texture.pixelsInMemory * 4 / 1e6),
        new("meshes", 1, 50, _ => QvQuadMesh.loadedMeshes + QvSpriteMesh.loadedMeshes),
        new("sounds", 1, 20, _ => QvSoundManager.current.loadedClips),
        new("objects", 1, 30, _ => EngineObject.FindObjectsOfType<Component>(includeInactive: true).Count),
        new("routines", 1, 5, _ => Routines.all.Count),
        new("open files", 1, 10, _ => CountOpenFiles()),
        // The save grows with the player's progress on the map and his army.
        new("saves kB", 1.5, 30, _ => new DirectoryInfo(App.saveFolder).EnumerateFiles().Sum(file => file.Length) / 1e3),
        new("µs a frame", 1.5, 5, frame => frame.TotalMicroseconds),
    ];

    /// <param name="frame">The time of a frame in a battle, without rendering.</param>
    public static ResourceUsage Measure(TimeSpan frame) => new([.. all.Select(quantity => quantity.measure(frame))]);

    private static int CountOpenFiles()
    {
        using var process = Process.GetCurrentProcess();
        return process.HandleCount;
    }

    public override string ToString() => string.Join(' ', values.Select(value => value.ToString(CultureInfo.InvariantCulture)));

    public static ResourceUsage Parse(string text) => new([.. text.Split(' ').Select(word => double.Parse(word, CultureInfo.InvariantCulture))]);

    /// <summary>Prints the median for each tenth of the session.</summary>
    public static void Print(List<ResourceUsage> usages)
    {
        Console.WriteLine(string.Concat(all.Select(quantity => $"{quantity.name,12}")));
        foreach (var some in usages.Chunk(usages.Count / 10 + 1))
            Console.WriteLine(string.Concat(all.Select((_, place) => $"{MedianOf(some, place),12:0.###}")));
    }

    /// <summary>Compares the medians of the first and the last third, without the first battles.</summary>
    public static IEnumerable<string> FindGrowth(List<ResourceUsage> usages)
    {
        var rest = usages.Skip(FirstBattles).ToList();
        var third = rest.Count / 3;
        if (third < FewestToCompare)
        {
            Console.WriteLine($"{usages.Count} battles are too few to tell growth.");
            yield break;
        }
        for (var i = 0; i < all.Length; i++)
        {
            var (early, late) = (MedianOf(rest[..third], i), MedianOf(rest[^third..], i));
            if (late > early * all[i].factor + all[i].slack)
                yield return $"{all[i].name} grew from {early:0.###} to {late:0.###}";
        }
    }

    private static double MedianOf(IReadOnlyCollection<ResourceUsage> some, int place) =>
        some.Select(one => one.values[place]).Order().ElementAt(some.Count / 2);
}
