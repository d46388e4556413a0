namespace Hexbanner;

/// <summary>An animation as a component of a scene's object. Without overrides it finishes immediately.</summary>
public abstract class AnimationBase : Component, IAnimation
{
    /// <summary>The stack that plays the animation.</summary>
    public CreatureStack? owner { get; private set; }

    /// <summary>The tile at which it is aimed.</summary>
    public FieldTile? target { get; private set; }

    /// <summary>The owner, where there must be one.</summary>
    protected CreatureStack requiredOwner => owner ?? throw new InvalidOperationException($"{GetType().Name} has no owner.");

    /// <summary>The target, where there must be one.</summary>
    protected FieldTile requiredTarget => target ?? throw new InvalidOperationException($"{GetType().Name} has no target.");

    public virtual bool isFinished => true;
    public virtual string? currentEvent => null;
    public virtual void SetAnimationSequence(AnimationSequence sequence) { }
    public virtual void SetOwner(CreatureStack? owner) => this.owner = owner;
    public virtual void SetTarget(FieldTile? target) => this.target = target;
    public virtual void ReleaseAnimationSequence(AnimationSequence sequence) { }
    public virtual void Play() { }
    public virtual void Stop() { }

    /// <summary>The animation to play for a component's reference; see the other overload.</summary>
    public static AnimationBase? GetAnimation(AnimationBase? reference) => GetAnimation(reference, out _);

    /// <summary>An active animation is used directly; a template is instantiated for each play.</summary>
    public static AnimationBase? GetAnimation(AnimationBase? reference, out bool instantiated)
    {
        instantiated = false;
        if (reference == null || reference.gameObject.activeInHierarchy)
            return reference;
        instantiated = true;
        var copy = Instantiate(reference);
        copy.gameObject.SetActive(true);
        return copy;
    }
}
