using System.Collections;

namespace Hexbanner;

/// <summary>
/// Plays an action's animation and applies the action when the animation says so. Every hook gets the
/// running sequence, so that what it shows is waited for.
/// </summary>
public abstract class AnimatedActionBase : ActionBase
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

    /// <summary>
    /// How many moments a full animation has, if every one counts. Those that it doesn't signal, because it was cut
    /// short or because nobody looks on, come at its end: no battle may depend on its pictures.
    /// </summary>
    protected virtual int applyCount => 1;

    /// <summary>What the animation is aimed at.</summary>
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
        // The hit may have set off reactions that are still to be seen.
        while (!animationSequence.CheckFinished())
            yield return null;
        FinishAction();
    }

    /// <summary>Whether the animations signal in this frame that the action takes effect.</summary>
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

    /// <summary>After the start, before the animation plays.</summary>
    public virtual void PreAnimate(FieldTile? target) { }

    /// <summary>
    /// Applies the action, unless somebody makes it a miss: the effects of the owner, then those of the
    /// target, then the action itself. Everybody is asked, and the last word counts.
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

    /// <summary>The action's own last word on a hit.</summary>
    public virtual void BeforeAction(FieldTile? target, ref ActionState state) { }

    public abstract void Apply(FieldTile? target);
}
