namespace Hexbanner;

/// <summary>Plays another animation if a condition is true. The condition is evaluated when the target is known.</summary>
public abstract class ConditionalAnimation : AnimationBase
{
    public AnimationBase? animationReference;

    private AnimationBase? _animation;
    private bool? _condition;

    protected abstract bool ResolveCondition();

    public bool condition => _condition ??= ResolveCondition();

    /// <summary>A template is instantiated once and reused.</summary>
    public AnimationBase? loadedAnimation =>
        _animation != null ? _animation : _animation = GetAnimation(animationReference);

    /// <summary>The animation that is currently played, if any.</summary>
    private AnimationBase? playing => condition && _animation != null ? _animation : null;

    public override bool isFinished => playing is not { isFinished: false };
    public override string? currentEvent => playing?.currentEvent;

    public override void SetOwner(CreatureStack? owner)
    {
        base.SetOwner(owner);
        _condition = null;
    }

    public override void SetTarget(FieldTile? target)
    {
        base.SetTarget(target);
        _condition = null;
    }

    public override void SetAnimationSequence(AnimationSequence sequence) => Prepare()?.SetAnimationSequence(sequence);

    public override void Play()
    {
        _condition = null;
        Prepare()?.Play();
    }

    public override void Stop() => playing?.Stop();

    public override void ReleaseAnimationSequence(AnimationSequence sequence) =>
        playing?.ReleaseAnimationSequence(sequence);

    private AnimationBase? Prepare()
    {
        if (!condition || loadedAnimation is not { } animation || animation == null)
            return null;
        animation.SetOwner(owner);
        animation.SetTarget(target);
        return animation;
    }
}

/// <summary>Plays only when its target is a ranged creature.</summary>
public sealed class TargetIsShooterConditionalAnimation : ConditionalAnimation
{
    protected override bool ResolveCondition() =>
        target != null && target.creature != null && target.creature.creature.isShooter;
}
