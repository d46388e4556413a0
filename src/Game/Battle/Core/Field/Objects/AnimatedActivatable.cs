/*
 * Runs an activation in which the components on the same object supply the effects. Activate asks
 * BeforeActivate first and returns null if it refuses; otherwise the returned enumerator leaves
 * the field, plays the animation with Apply as its callback, destroys the object and ends with
 * AfterActivate.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// The order of the values matters, because canBePassedThrough compares with &gt;=: StepOnly is
/// passable but can't be passed through, while PassButStop and Full are both.
/// </summary>
public enum AnimatedActivatablePassability { None, StepOnly, PassButStop, Full }

/// <summary>An object whose effects are defined by its <see cref="ActivatableApplicator"/> components.</summary>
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

    /// <summary>False cancels the activation.</summary>
    public virtual bool BeforeActivate(CreatureStack? activator) => true;

    public virtual void AfterActivate(CreatureStack? activator) { }

    public override IEnumerator? Activate(AnimationSequence animationSequence, CreatureStack? activator) =>
        BeforeActivate(activator) ? Act(animationSequence, activator) : null;

    private IEnumerator Act(AnimationSequence animationSequence, CreatureStack? activator)
    {
        if (destroyOnActivate)
            LeaveField();
        yield return ActWithAnimation(
            animation, animationEvent, animationSequence, activator, () => Apply(animationSequence, activator));
        // Destroyed only now, since the animation and the applicators still need the object after
        // it has left the field.
        if (destroyOnActivate)
            Destroy(gameObject);
        AfterActivate(activator);
    }

    private void Apply(AnimationSequence animationSequence, CreatureStack? activator)
    {
        foreach (var applicator in GetComponents<ActivatableApplicator>())
            applicator.Apply(this, animationSequence, activator);
    }
}
