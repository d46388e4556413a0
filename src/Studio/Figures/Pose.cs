namespace Hexbanner.Studio;

/// <summary>
/// The difference from the initial pose: "part:degrees" (clockwise; for weapons and shields the absolute angle on the screen),
/// "part.s:scale", and for the whole figure "x: y:" (offset), "rot:" (rotation around the feet), "squash:" (the share of the
/// height that is converted into width).
/// </summary>
public sealed class Pose
{
    private readonly Dictionary<string, float> values = [];

    public static readonly Pose Rest = new();

    public float this[string key]
    {
        get => values.GetValueOrDefault(key);
        set => values[key] = value;
    }

    public IEnumerable<string> Keys => values.Keys;
    public float Value(string key, float otherwise) => values.TryGetValue(key, out var v) ? v : otherwise;

    /// <summary>The facial expression: calm, blink, angry, happy, hurt or dead.</summary>
    public string Face { get; set; } = "calm";

    public static Pose Read(string text)
    {
        var pose = new Pose();
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var colon = word.IndexOf(':');
            pose[word[..colon]] = Curves.Number(word[(colon + 1)..]);
        }
        return pose;
    }
}
