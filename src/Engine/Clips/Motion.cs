using System.Text.Json;

namespace Hexbanner.Engine;

internal enum MotionEase { Smooth, In, Out }

/// <summary>
/// A keyframe with the values that differ from the initial pose: degrees of parts by name, "part.s" for scales, and values of the
/// whole figure.
/// </summary>
internal sealed record MotionKey(float time, MotionEase ease, Dictionary<string, float> pose);

internal sealed record MotionFace(float time, string face);

/// <summary>A sequence of poses for any figure with parts of these names.</summary>
internal sealed record Motion(string name, MotionKey[] keys, MotionFace[] faces);

/// <summary>All motions, shared by the figures.</summary>
internal sealed class Motions
{
    private static readonly Motion still = new("", [], []);

    public const string Path = "Figures/motions";

    private readonly Dictionary<string, Motion> all;

    static Motions() => Resources.AddReader<Motions, Motions>(
        [".json"], static content => new Motions(content), static (_, motions) => motions);

    private Motions(ReadOnlySpan<byte> content) =>
        all = JsonSerializer.Deserialize<Motion[]>(content, FigureData.options)!.ToDictionary(motion => motion.name);

    public static Motion Find(string name)
    {
        if (Resources.Load<Motions>(Path) is { } motions && motions.all.TryGetValue(name, out var motion))
            return motion;
        Log.ErrorOnce($"There is no motion \"{name}\".");
        return still;
    }
}
