using System.Collections;

namespace Hexbanner;

/// <summary>
/// Plays an action's animation, and applies the action at the animation's event. The hooks may add animations to the running
/// sequence, which the action then waits for.
/// </summary>
public abstract class AnimatedActionBase : ActionBase
{
    public AnimationBase? actionAnimation;

    /// <summary>The name of the animation event at which the action takes effect.</summary>
    public string actionAnimationEvent = "";

    /// <summary>The action is applied at every such event, not only at the first.</summary>
    public bool allowMultipleApply;

    /// <summary>The target of the current run.</summary>
    public FieldTile? targetTile { get; protected set; }

    /// <summary>The target of the current run, where there must be one.</summary>
    internal FieldTile requiredTargetTile =>
        targetTile ?? throw new InvalidOperationException($"{GetType().Name} has no target.");

    /// <summary>The animation of the current run.</summary>
    public IAnimation? startActionAnimation { get; protected set; }

    public AnimationSequence? animationSequence { get; protected set; }

    /// <summary>
    /// The number of apply events in a complete animation, when every one counts. Events that never fired (the animation was
    /// interrupted, or the battle is simulated without rendering) are made up for at its end, so that the outcome never depends
    /// on the animation.
    /// </summary>
    protected virtual int applyCount => 1;

    /// <summary>The tile at which the animation is aimed.</summary>
    protected virtual FieldTile? animationTarget => targetTile;

    public override IEnumerator Logic(FieldTile? target)
    {
        ProcessTarget(ref target);
        StartAction(target);
        PreAnimate(target);
        var applied = 0;
        animationSequence!.Play(startActionAnimation, owner, animationTarget);
        while (startActionAnimation is not null)
        {
            if ((applied == 0 || allowMultipleApply) && SignalsApply(animationSequence))
            {
                TryApply(target);
                applied++;
            }
            if (animationSequence.CheckFinished())
                break;
            yield return null;
        }
        for (var all = allowMultipleApply ? applyCount : 1; applied < all; applied++)
            TryApply(target);
        // The hit may have started further animations, such as a retaliation.
        while (!animationSequence.CheckFinished())
            yield return null;
        FinishAction();
    }

    /// <summary>Whether an animation has fired the apply event in this frame.</summary>
    internal bool SignalsApply(AnimationSequence sequence)
    {
        if (sequence.ScanEvents())
            for (var i = 0; i < sequence.currentEvents.Count; i++)
                if (sequence.currentEvents[i] == actionAnimationEvent)
                    return true;
        return false;
    }

    /// <summary>May replace the target before the run starts.</summary>
    public virtual void ProcessTarget(ref FieldTile? target) { }

    public virtual void StartAction(FieldTile? target)
    {
        targetTile = target;
        if (owner != null && !owner.isDead && target != null)
        {
            var toTheLeft = owner.tile.transform.position.X - target.transform.position.X;
            if (toTheLeft != 0)
                owner.creature.Look(toTheLeft > 0);
        }
        startActionAnimation = ResolveAnimation();
        animationSequence = AnimationSequence.Acquire();
        for (var i = 0; owner != null && i < owner.effects.Count; i++)
            owner.effects[i].OnActionAnimationStart(this, animationSequence);
    }

    public virtual IAnimation? ResolveAnimation() => AnimationBase.GetAnimation(actionAnimation);

    public virtual void FinishAction()
    {
        targetTile = null;
        startActionAnimation = null;
        if (owner != null && !owner.isDead)
            owner.creature.SetIdle();
        animationSequence?.Release();
        animationSequence = null;
    }

    /// <summary>Called after the start, before the animation plays.</summary>
    public virtual void PreAnimate(FieldTile? target) { }

    /// <summary>
    /// Applies the action unless it misses. The effects of the owner are asked first, then those of the target, then the action
    /// itself; the last answer wins.
    /// </summary>
    public virtual bool TryApply(FieldTile? target)
    {
        var state = new ActionState();
        var stack = target != null ? target.creature : null;
        if (stack != null)
        {
            for (var i = 0; owner != null && i < owner.effects.Count; i++)
                owner.effects[i].BeforeSendAction(this, stack, ref state);
            for (var i = 0; i < stack.effects.Count; i++)
                stack.effects[i].BeforeReceiveAction(owner, this, ref state, animationSequence);
        }
        BeforeAction(target, ref state);
        if (state.result == ActionResult.Apply)
        {
            Apply(target);
            return true;
        }
        if (stack != null && state.result == ActionResult.Evasion)
            BattleScene.current.ShowEvasion(stack, animationSequence);
        else if (stack != null)
            BattleScene.current.ShowMiss(stack, animationSequence);
        return false;
    }

    /// <summary>The action's own chance to turn a hit into a miss.</summary>
    public virtual void BeforeAction(FieldTile? target, ref ActionState state) { }

    public abstract void Apply(FieldTile? target);
}
