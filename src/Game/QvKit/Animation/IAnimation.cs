namespace Hexbanner;

/// <summary>Something that plays for a while, and for which an <see cref="AnimationSequence"/> can wait.</summary>
public interface IAnimation
{
    /// <summary>True when nothing is left to show.</summary>
    bool isFinished { get; }

    /// <summary>The name of the current event, such as "apply", or null.</summary>
    string? currentEvent { get; }

    /// <summary>Called when the animation was added to a sequence.</summary>
    void SetAnimationSequence(AnimationSequence sequence);

    void SetOwner(CreatureStack? owner);

    void SetTarget(FieldTile? target);

    /// <summary>Called when the sequence has removed the finished animation.</summary>
    void ReleaseAnimationSequence(AnimationSequence sequence);

    void Play();

    void Stop();
}
