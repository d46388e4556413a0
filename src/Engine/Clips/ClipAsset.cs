namespace Hexbanner.Engine;

public enum ClipLoopMode { Once, Loop }

/// <summary>One animation of a figure: its frames with their labels, and the underlying motions.</summary>
public sealed class ClipAsset : EngineObject
{
    public const float DefaultFrameRate = 30;

    private readonly string[] motions;
    private FigureMotion[]? layers;

    /// <param name="labels">Parts of the length, from 0 to 1. Each gets a frame of its own, so that none is missed.</param>
    public ClipAsset(
        string name, float seconds, ClipLoopMode loopMode = ClipLoopMode.Once, params (float Time, string Name)[] labels)
        : this(name, seconds, loopMode, labels, null, []) { }

    internal ClipAsset(string name, float seconds, ClipLoopMode loopMode,
        IEnumerable<(float Time, string Name)> labels, Figure? figure, string[] motions)
    {
        this.name = name;
        this.loopMode = loopMode;
        this.figure = figure;
        this.motions = motions;
        frames = Frames(Math.Max(1, (int)MathF.Round(seconds * DefaultFrameRate)), labels);
        sequences = [new ClipSequence("", frames)];
    }

    public Figure? figure { get; }

    /// <summary>Frames per second at a rate scale of 1.</summary>
    public float frameRate => DefaultFrameRate;

    /// <summary>The default loop mode of the clip.</summary>
    public ClipLoopMode loopMode { get; }

    public IReadOnlyList<ClipSequence> sequences { get; }

    internal ClipFrame[] frames { get; }

    /// <summary>The clip "Figures/Footman/e_unit_idle" of the figure "Figures/Footman", or null when it has no such clip.</summary>
    public static ClipAsset? Load(string path)
    {
        var slash = path.LastIndexOf('/');
        return slash < 0 ? null : Figure.Load(path[..slash]).FindClip(path[(slash + 1)..]);
    }

    private static ClipFrame[] Frames(int count, IEnumerable<(float Time, string Name)> labels)
    {
        var placed = new List<(int Frame, string Name)>();
        var next = 0;
        foreach (var (time, label) in labels.OrderBy(label => label.Time))
        {
            next = Math.Max(next, Math.Min((int)MathF.Round(time * count), count - 1));
            placed.Add((next++, label));
        }
        var frames = new ClipFrame[Math.Max(count, next)];
        Array.Fill(frames, ClipFrame.silent);
        foreach (var (frame, label) in placed)
            frames[frame] = new ClipFrame([label]);
        return frames;
    }

    /// <summary>Converts the motions for the figure. Without this call, it happens when the clip is first drawn.</summary>
    public void Prepare() => EnsureLayers();

    /// <summary>The pose at a share of the duration, from 0 to 1. A rider's motion is added to that of the mount.</summary>
    internal void Sample(float time, FigurePose pose)
    {
        pose.Rest(figure!.parts.Length);
        foreach (var layer in EnsureLayers())
            layer.AddTo(pose, time);
    }

    private FigureMotion[] EnsureLayers() => layers ??= [.. motions.Select(motion => new FigureMotion(Motions.Find(motion), figure!))];
}

public sealed record ClipSequence(string name, IReadOnlyList<ClipFrame> frames);

/// <summary>A frame with the labels that it fires; most frames have none.</summary>
public sealed record ClipFrame(IReadOnlyList<string> labels)
{
    public static readonly ClipFrame silent = new([]);
}
