using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbanner.Engine;

internal enum MotionEase { Smooth, In, Out }

/// <summary>What differs from rest at a moment: degrees of parts by name, "part.s" for scales, and values of the whole figure.</summary>
internal sealed record MotionKey(float time, MotionEase ease, Dictionary<string, float> pose);

internal sealed record MotionFace(float time, string face);

/// <summary>Poses over time that any figure with parts of these names can take.</summary>
internal sealed record Motion(string name, MotionKey[] keys, MotionFace[] faces)
{
    private static readonly JsonSerializerOptions options = new() { Converters = { new JsonStringEnumConverter() } };

    private static readonly Motion still = new("", [], []);

    internal static Dictionary<string, Motion> Read(byte[] content) =>
        JsonSerializer.Deserialize<Motion[]>(content, options)!.ToDictionary(motion => motion.name);

    public static Motion Find(string name)
    {
        if (Resources.Load<Dictionary<string, Motion>>("Figures/motions") is { } all && all.TryGetValue(name, out var motion))
            return motion;
        Log.ErrorOnce($"There is no motion \"{name}\".");
        return still;
    }
}
