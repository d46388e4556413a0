/*
 * Keeps a frame counter that is -1 until Play sets it to 0; each frame then moves on by one event,
 * and once past the last the clip is finished.
 */
namespace Hexbanner.Tests;

/// <summary>An animation that fires one event per frame.</summary>
public sealed class Clip : AnimationBase
{
    private string?[] events = [];
    private int frame = -1;

    public static Clip Make(params string[] events) =>
        new GameObject("Clip").AddComponent<Clip>(made => made.events = events);

    public override bool isFinished => frame >= events.Length;
    public override string? currentEvent => frame >= 0 && frame < events.Length ? events[frame] : null;
    public override void Play() => frame = 0;
    protected override void EachFrame() => frame += frame < 0 ? 0 : 1;
}
