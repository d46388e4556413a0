namespace Hexbanner.Studio;

/// <summary>
/// What differs from rest: "part:degrees" (clockwise; weapons and shields have their angle on the screen instead), "part.s:scale",
/// and for the whole figure "x: y:" (shift), "rot:" (turn about the feet), "squash:" (share of its height that becomes width).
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
    public bool Has(string key) => values.ContainsKey(key);
    public float Value(string key, float otherwise) => values.TryGetValue(key, out var v) ? v : otherwise;

    /// <summary>The expression of the face: calm, blink, angry, happy, hurt or dead.</summary>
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
