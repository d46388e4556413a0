/*
 * Runs the normal buff and then tops up the stack's hit points.
 */
namespace Hexbanner;

/// <summary>Also heals the top creature of the target stack.</summary>
public sealed class ActionBuffHealOneStack : ActionBuff
{
    public GameObject? healEffectPrototype;

    public override void Apply(FieldTile? target)
    {
        base.Apply(target);
        if (StackOn(target) is not { } stack)
            return;
        // Measured after the base action, so its damage is included: 30 of 50 hit points left
        // gives a wound of 20. An unhurt stack gets neither healing nor its visual.
        var wound = stack.GetEffectiveAttributes().maxHitPoints - stack.hitPoints;
        if (wound < 1)
            return;
        stack.TakeHealing(null, this, wound, CreatureStackHealing.HitPointsOnly, animationSequence);
        animationSequence.ShowOn(requiredTargetTile, healEffectPrototype, owner, targetTile);
    }
}
