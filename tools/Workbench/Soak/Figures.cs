using System.Diagnostics;
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>What the game takes of the machine between two battles. None of it may grow from battle to battle.</summary>
internal sealed record Figures(double[] values)
{
    /// <summary>Late in the evening it may be so many times the early one, and the slack: battles bring different things along.</summary>
    private sealed record Figure(string name, double factor, double slack, Func<TimeSpan, double> measure);

    /// <summary>They load much once and for all: creatures, popups, letters.</summary>
    private const int FirstBattles = 30;

    private const int FewestToCompare = 8;

    private static readonly Figure[] all =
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
        new("saves kB", 1.2, 3, _ => new DirectoryInfo(App.saveFolder).EnumerateFiles().Sum(file => file.Length) / 1e3),
        new("µs a frame", 1.5, 5, frame => frame.TotalMicroseconds),
    ];

    /// <param name="frame">What a frame of a battle took, without its picture.</param>
    public static Figures Measure(TimeSpan frame) => new([.. all.Select(figure => figure.measure(frame))]);

    private static int CountOpenFiles()
    {
        using var process = Process.GetCurrentProcess();
        return process.HandleCount;
    }

    public override string ToString() => string.Join(' ', values.Select(value => value.ToString(CultureInfo.InvariantCulture)));

    public static Figures Parse(string text) => new([.. text.Split(' ').Select(word => double.Parse(word, CultureInfo.InvariantCulture))]);

    /// <summary>The middle of each tenth of the evening.</summary>
    public static void Print(List<Figures> evening)
    {
        Console.WriteLine(string.Concat(all.Select(figure => $"{figure.name,12}")));
        foreach (var some in evening.Chunk(evening.Count / 10 + 1))
            Console.WriteLine(string.Concat(all.Select((_, place) => $"{MiddleOf(some, place),12:0.###}")));
    }

    /// <summary>Compares the first and the last third of what follows the first battles.</summary>
    public static IEnumerable<string> FindGrowth(List<Figures> evening)
    {
        var rest = evening.Skip(FirstBattles).ToList();
        var third = rest.Count / 3;
        if (third < FewestToCompare)
        {
            Console.WriteLine($"{evening.Count} battles are too few to tell growth.");
            yield break;
        }
        for (var i = 0; i < all.Length; i++)
        {
            var (early, late) = (MiddleOf(rest[..third], i), MiddleOf(rest[^third..], i));
            if (late > early * all[i].factor + all[i].slack)
                yield return $"{all[i].name} grew from {early:0.###} to {late:0.###}";
        }
    }

    private static double MiddleOf(IReadOnlyCollection<Figures> some, int place) =>
        some.Select(one => one.values[place]).Order().ElementAt(some.Count / 2);
}
