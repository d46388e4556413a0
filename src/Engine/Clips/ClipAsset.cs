namespace Hexbanner.Engine;

public enum ClipLoopMode { Once, Loop }

/// <summary>One animation that a <see cref="ClipRenderer"/> can show: its frames with their labels, and the figure that moves.</summary>
public sealed class ClipAsset : EngineObject
{
    public const float DefaultFrameRate = 30;

    /// <summary>Frames a second at a rate scale of 1.</summary>
    public float frameRate { get; init; } = DefaultFrameRate;

    /// <summary>How the clip is meant to be played.</summary>
    public ClipLoopMode loopMode { get; init; }

    public IReadOnlyList<ClipSequence> sequences { get; init; } = [];
}

public sealed record ClipSequence(string name, IReadOnlyList<ClipFrame> frames);

/// <summary>A frame and what it announces when it is reached; most frames announce nothing.</summary>
public sealed record ClipFrame(IReadOnlyList<string> labels)
{
    public static readonly ClipFrame silent = new([]);
}
