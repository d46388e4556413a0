namespace Hexbanner;

public enum AnimatedActivatablePassability { None, StepOnly, PassButStop, Full }

/// <summary>An object whose work is done by the <see cref="ActivatableApplicator"/>s on it.</summary>
public class AnimatedActivatable : Activatable
{
    public AnimatedActivatablePassability passability = AnimatedActivatablePassability.Full;
    public bool showTarget = true;
    public bool destroyOnActivate = true;
    public AnimationBase? animation;
    public string animationEvent = "";

    public override bool canBePassedThrough => passability >= AnimatedActivatablePassability.PassButStop;
    public override bool isPassable => passability != AnimatedActivatablePassability.None;
    public override bool markAsTarget => showTarget;

    /// <summary>False leaves the object as it is.</summary>
    public virtual bool BeforeActivate(CreatureStack? activator) => true;

    public virtual void AfterActivate(CreatureStack? activator) { }
}
