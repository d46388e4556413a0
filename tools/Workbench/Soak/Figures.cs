using System.Diagnostics;
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>What the game takes of the machine between two battles. None of it may grow from battle to battle.</summary>
internal sealed record Figures(double[] values)
{
    public static readonly string[] Names =
        ["managed MB", "process MB", "textures", "meshes", "sounds", "objects", "routines", "ms a frame"];

    /// <summary>So much more than at the beginning is no growth yet: what every battle brings along differs.</summary>
    private static readonly double[] slack = [4, 60, 40, 150, 40, 60, 10, 0.3];

    /// <param name="frameMilliseconds">Processor time that a frame took on average.</param>
    public static Figures Measure(double frameMilliseconds)
    {
        var managed = GC.GetTotalMemory(forceFullCollection: true);
        using var process = Process.GetCurrentProcess();
        return new([
            managed / 1e6, process.WorkingSet64 / 1e6, QvTextureManager.current.loadedTextures,
            QvQuadMesh.loadedMeshes + QvSpriteMesh.loadedMeshes, QvSoundManager.current.loadedClips,
            EngineObject.FindObjectsOfType<Component>(includeInactive: true).Count, Routines.all.Count, frameMilliseconds,
        ]);
    }

    public override string ToString() =>
        string.Join(' ', values.Select(value => value.ToString("0.##", CultureInfo.InvariantCulture)));

    public static Figures Parse(string text) => new([.. text.Split(' ').Select(word => (double)Arguments.Number(word))]);

    /// <summary>About ten rows, however long the evening was.</summary>
    public static void Print(List<Figures> all)
    {
        Console.WriteLine(string.Concat(Names.Select(name => $"{name,12}")));
        for (var i = 0; i < all.Count; i += Math.Max(1, all.Count / 10))
            Console.WriteLine(string.Concat(all[i].values.Select(value => $"{value,12:#,0.##}")));
    }

    /// <summary>Compares the middle of the first and of the last third, without the first battles: much is only loaded once.</summary>
    public static IEnumerable<string> FindGrowth(List<Figures> all)
    {
        var rest = all.Skip(Math.Min(5, all.Count / 4)).ToList();
        var third = rest.Count / 3;
        if (third == 0)
            yield break;
        for (var i = 0; i < Names.Length; i++)
        {
            var (early, late) = (MiddleOf(rest[..third], i), MiddleOf(rest[^third..], i));
            if (late > early * 1.1 + slack[i])
                yield return $"{Names[i]} grew from {early:0.##} to {late:0.##}";
        }
    }

    private static double MiddleOf(List<Figures> some, int place) => some.Select(one => one.values[place]).Order().ElementAt(some.Count / 2);
}
