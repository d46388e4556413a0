/*
 * Turns the activation of an object into effects on the stack that reached it: AnimatedActivatable
 * calls Apply on each applicator component attached to it, and HealingApplicator heals by its
 * value.
 */
namespace Hexbanner;

/// <summary>One effect of an <see cref="AnimatedActivatable"/> on the stack that reaches it.</summary>
public abstract class ActivatableApplicator : Component
{
    public abstract void Apply(
        AnimatedActivatable activatable, AnimationSequence animationSequence, CreatureStack? activator);
}

public sealed class HealingApplicator : ActivatableApplicator
{
    public CreatureStackHealing healingMode;
    public int value;

    public override void Apply(
        AnimatedActivatable activatable, AnimationSequence animationSequence, CreatureStack? activator)
    {
        if (activator == null)
            return;
        // A stack with CantHeal still goes through TakeHealing, but with 0.
        var healed = activator.GetEffectiveAttributes().Has(CreatureAttributes.CantHeal) ? 0 : value;
        activator.TakeHealing(null, null, healed, healingMode, animationSequence);
    }
}
