namespace Hexbanner;

/// <summary>Something that plays for a while and that others wait for, through an <see cref="AnimationSequence"/>.</summary>
public interface IAnimation
{
    /// <summary>True once there is nothing more to show.</summary>
    bool isFinished { get; }

    /// <summary>The name of what happens at this moment, such as "apply", or null.</summary>
    string? currentEvent { get; }

    /// <summary>The animation has been taken into a sequence.</summary>
    void SetAnimationSequence(AnimationSequence sequence);

    void SetOwner(CreatureStack? owner);

    void SetTarget(FieldTile? target);

    /// <summary>The sequence found the animation finished and has dropped it.</summary>
    void ReleaseAnimationSequence(AnimationSequence sequence);

    void Play();

    void Stop();
}
