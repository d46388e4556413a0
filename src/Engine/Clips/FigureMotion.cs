/*
 * Plays a keyframed motion on one figure by adding offsets to a FigurePose. The constructor
 * resolves the names once: it collects the channels that the keys touch, then fills one row of
 * offsets per key, in the order of those channels. AddTo finds the keys around a time, eases
 * between their rows and adds the result to what the pose already holds, but replaces the face.
 */
namespace Hexbanner.Engine;

/// <summary>
/// A motion converted for one figure: names are replaced by indices, and values by offsets from the initial pose.
/// </summary>
internal sealed class FigureMotion
{
    /// <summary>
    /// The order must match the constants X to Fade in FigurePose, because the index serves as the
    /// channel.
    /// </summary>
    private static readonly string[] wholeFigure = ["x", "y", "rot", "squash", "turn", "fade"];

    private readonly Motion motion;
    private readonly int[] channels;
    private readonly float[][] offsets;

    public FigureMotion(Motion motion, Figure figure)
    {
        this.motion = motion;
        var moved = new SortedSet<int>();
        offsets = new float[motion.keys.Length][];
        foreach (var key in motion.keys)
            foreach (var name in key.pose.Keys)
                moved.UnionWith(ChannelsOf(name, figure));
        channels = [.. moved];
        for (var i = 0; i < offsets.Length; i++)
            offsets[i] = Offsets(motion.keys[i].pose, figure);
    }

    private static IEnumerable<int> ChannelsOf(string name, Figure figure)
    {
        var whole = Array.IndexOf(wholeFigure, name);
        if (whole >= 0)
        {
            yield return whole;
            yield break;
        }
        var isScale = name.EndsWith(".s", StringComparison.Ordinal);
        var part = isScale ? name[..^2] : name;
        // Parts that share a name all follow it, and an unknown name yields nothing. The scale of
        // part 2 is channel 6 + 2 * 2 + 1 = 11.
        for (var i = 0; i < figure.parts.Length; i++)
            if (figure.parts[i].name == part)
                yield return FigurePose.FirstPart + i * 2 + (isScale ? 1 : 0);
    }

    private float[] Offsets(Dictionary<string, float> pose, Figure figure)
    {
        // A channel that this key doesn't name stays 0, so the motion returns to rest there
        // instead of holding the previous key's value.
        var result = new float[channels.Length];
        foreach (var (name, value) in pose)
            foreach (var channel in ChannelsOf(name, figure))
                result[Array.IndexOf(channels, channel)] = value - AtRest(channel, figure);
        return result;
    }

    /// <summary>Held objects are defined by their absolute angle on the screen, all other parts by their rotation.</summary>
    private static float AtRest(int channel, Figure figure)
    {
        if (channel < FigurePose.FirstPart)
            return 0;
        var isScale = (channel - FigurePose.FirstPart) % 2 == 1;
        var part = figure.parts[(channel - FigurePose.FirstPart) / 2];
        return isScale ? 1 : part.keepsAngle ? part.angle : 0;
    }

    public void AddTo(FigurePose pose, float time)
    {
        var keys = motion.keys;
        var next = 0;
        while (next < keys.Length && keys[next].time < time)
            next++;
        // Outside the keys the nearest one is held; without keys the index is -1, which Add skips.
        if (next == 0 || next == keys.Length)
        {
            Add(pose, Math.Min(next, keys.Length - 1));
        }
        else
        {
            var (from, to) = (keys[next - 1], keys[next]);
            // The loop ensures from.time < time <= to.time, so the divisor is positive.
            Add(pose, next - 1, next, Share(to.ease, (time - from.time) / (to.time - from.time)));
        }
        pose.face = "calm";
        // The last match wins, so the faces must be in order of time.
        foreach (var face in motion.faces)
            if (face.time <= time + 0.0001f)
                pose.face = face.face;
    }

    private static float Share(MotionEase ease, float part) => ease switch
    {
        MotionEase.In => part * part,
        MotionEase.Out => 1 - (1 - part) * (1 - part),
        _ => part * part * (3 - 2 * part),
    };

    private void Add(FigurePose pose, int key)
    {
        if (key >= 0)
            Add(pose, key, key, 0);
    }

    private void Add(FigurePose pose, int from, int to, float share)
    {
        var (a, b) = (offsets[from], offsets[to]);
        for (var i = 0; i < channels.Length; i++)
            pose.Add(channels[i], a[i] + (b[i] - a[i]) * share);
    }
}
