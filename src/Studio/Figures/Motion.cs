namespace Hexbanner.Studio;

public enum Ease { Smooth, In, Out }

public sealed record Key(float Time, Ease Ease, Pose Pose);

/// <summary>
/// Keyframe poses from motions.txt. The game interpolates them at its own frame rate, as <see cref="At"/> does. Labels are events
/// for which the game rules wait; facial expressions are constant until the next keyframe.
/// </summary>
public sealed class Motion
{
    private const float FrameSeconds = 1 / 30f;

    private Motion(string name, float seconds, bool loop)
    {
        Name = name;
        Seconds = seconds;
        Loop = loop;
    }

    public string Name { get; }

    /// <summary>The line of the recipe file.</summary>
    public RecipeLine? Line { get; private init; }
    public float Seconds { get; }
    public bool Loop { get; }
    public List<Key> Keys { get; } = [];
    public List<(float Time, string Name)> Labels { get; } = [];
    public List<(float Time, string Face)> Faces { get; } = [];

    private const string Syntax = "plan motion seconds [loop] | time [in|out] part:degrees ... [!label] [=face] | ... | @time !label =face";

    public static Motion Read(RecipeLine line) => line.Read(() => ReadParts(line), Syntax);

    private static Motion ReadParts(RecipeLine line)
    {
        var parts = line.Text.Split('|');
        var head = parts[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var motion = new Motion($"{head[0]}.{head[1]}", Curves.Number(head[2]), head.Length > 3) { Line = line };
        foreach (var part in parts.Skip(1))
            motion.ReadKey(part.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        return motion;
    }

    private void ReadKey(string[] words)
    {
        var time = Curves.Number(words[0].TrimStart('@'));
        foreach (var word in words.Where(w => w[0] == '!'))
            AddLabel(time, word[1..]);
        foreach (var word in words.Where(w => w[0] == '='))
            AddFace(time, word[1..]);
        if (words[0][0] == '@')
            return;
        var ease = words.Contains("in") ? Ease.In : words.Contains("out") ? Ease.Out : Ease.Smooth;
        Keys.Add(new Key(time, ease, Pose.Read(string.Join(' ', words.Where(w => w.Contains(':'))))));
    }

    /// <summary>Shows the faces one after the other, which plays a sequence of frames as a clip.</summary>
    public static Motion OfFrames(int count, float seconds = 1, bool loop = false, (float, string)? label = null)
    {
        var motion = new Motion($"frames.{count}", seconds, loop);
        if (label is { } only)
            motion.Labels.Add(only);
        motion.Keys.Add(new Key(0, Ease.Smooth, new Pose()));
        for (var i = 0; i < count; i++)
            motion.Faces.Add((i / (float)count, i.ToString()));
        return motion;
    }

    private void AddFace(float time, string face) =>
        Faces.Add((time, Studio.Faces.All.Contains(face) ? face : throw RecipeError.Unknown("face", face, Studio.Faces.All)));

    /// <summary>
    /// A single hit has the label "act" on its frame and "!act" on the next one. Each of several hits has its own name, "act1",
    /// followed by "act", because the rules count them. Shots and flashes contain the mark in their names.
    /// </summary>
    private void AddLabel(float time, string label)
    {
        if (label.StartsWith("fire") || label == "flash")
        {
            Labels.Add((time, "!" + label));
            return;
        }
        Labels.Add((time, label));
        if (label.StartsWith("act"))
            Labels.Add((time + FrameSeconds / Seconds, label == "act" ? "!act" : "act"));
    }

    /// <summary>The pose at a time from 0 to 1.</summary>
    public Pose At(float time, Figure figure)
    {
        var next = Keys.FindIndex(k => k.Time >= time);
        var pose = next < 0 ? Copy(Keys[^1].Pose)
            : next == 0 ? Copy(Keys[0].Pose)
            : Between(Keys[next - 1], Keys[next], time, figure);
        pose.Face = Faces.LastOrDefault(f => f.Time <= time + .0001f).Face ?? "calm";
        return pose;
    }

    private static Pose Copy(Pose pose)
    {
        var copy = new Pose();
        foreach (var key in pose.Keys)
            copy[key] = pose[key];
        return copy;
    }

    private static Pose Between(Key a, Key b, float time, Figure figure)
    {
        var u = (time - a.Time) / (b.Time - a.Time);
        var share = b.Ease switch { Ease.In => u * u, Ease.Out => 1 - (1 - u) * (1 - u), _ => u * u * (3 - 2 * u) };
        var pose = new Pose();
        foreach (var key in a.Pose.Keys.Union(b.Pose.Keys))
        {
            var rest = AtRest(key, figure);
            var from = a.Pose.Value(key, rest);
            pose[key] = from + (b.Pose.Value(key, rest) - from) * share;
        }
        return pose;
    }

    private static float AtRest(string key, Figure figure) =>
        key.EndsWith(".s") ? 1 : key is "main" or "off" && figure.Has(key) ? figure[key].Angle : 0;
}
