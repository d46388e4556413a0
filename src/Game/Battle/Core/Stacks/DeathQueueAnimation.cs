namespace Hexbanner;

/// <summary>
/// Makes an animation sequence wait for the consequences of a death. These may take random numbers and kill other stacks, so they
/// come after everything else in the sequence and one death after the other: the order mustn't depend on the length of
/// animations.
/// </summary>
internal sealed class DeathQueueAnimation : IAnimation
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
