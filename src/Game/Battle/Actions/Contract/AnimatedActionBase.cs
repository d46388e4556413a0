using System.Collections;

namespace Hexbanner;

/// <summary>
/// Plays an action's animation and applies the action when the animation says so. Every hook gets the
/// running sequence, so that what it shows is waited for.
/// </summary>
public abstract partial class AnimatedActionBase : ActionBase
{
    public AnimationBase? actionAnimation;

    /// <summary>The moment of the animation at which the action takes effect.</summary>
    public string actionAnimationEvent = "";

    /// <summary>Every such moment counts, not only the first.</summary>
    public bool allowMultipleApply;

    /// <summary>The target of the run in progress.</summary>
    public FieldTile? targetTile { get; protected set; }

    /// <summary>The animation of the run in progress.</summary>
    public IAnimation? startActionAnimation { get; protected set; }

    public AnimationSequence? animationSequence { get; protected set; }

    public override IEnumerator Logic(FieldTile? target) => throw new NotImplementedException();

    /// <summary>May replace the target before the run starts.</summary>
    public virtual void ProcessTarget(ref FieldTile? target) { }

    public virtual void StartAction(FieldTile? target) => throw new NotImplementedException();

    public virtual IAnimation? ResolveAnimation() => AnimationBase.GetAnimation(actionAnimation);

    public virtual void FinishAction() => throw new NotImplementedException();

    /// <summary>After the start, before the animation plays.</summary>
    public virtual void PreAnimate(FieldTile? target) { }

    /// <summary>Applies the action, unless an effect makes it a miss.</summary>
    public virtual bool TryApply(FieldTile? target) => throw new NotImplementedException();

    /// <summary>The action's own last word on a hit.</summary>
    public virtual void BeforeAction(FieldTile? target, ref ActionState state) { }

    public abstract void Apply(FieldTile? target);
}
