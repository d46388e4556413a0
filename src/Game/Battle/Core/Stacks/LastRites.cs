namespace Hexbanner;

/// <summary>
/// Has a sequence wait for what follows from a death. That may draw random numbers and kill others, so it comes
/// after everything else in the sequence, and one death after the other: the order must not depend on how long
/// pictures move.
/// </summary>
internal sealed class LastRites : IAnimation
{
    private AnimationSequence? sequence;

    public bool isFinished => sequence is null || sequence.IsNext(this);
    public string? currentEvent => null;

    public void SetAnimationSequence(AnimationSequence sequence) => this.sequence = sequence;
    public void ReleaseAnimationSequence(AnimationSequence sequence) => this.sequence = null;
    public void SetOwner(CreatureStack? owner) { }
    public void SetTarget(FieldTile? target) { }
    public void Play() { }
    public void Stop() { }
}
