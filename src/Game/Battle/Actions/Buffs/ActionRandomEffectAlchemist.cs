/*
 * Heals the stack before the effect drawn in StartAction is put on it. Without a drawn effect the
 * base class never calls Affect, so there is no healing either.
 */
namespace Hexbanner;

/// <summary>Also heals the target.</summary>
public sealed class ActionRandomEffectAlchemist : ActionRandomEffect
{
    /// <summary>Hit points healed by each creature of the owner.</summary>
    public int value;

    public CreatureStackHealing mode;
    public GameObject? healEffectPrototype;

    public override HealingInput GetHealingValue(FieldTile target) => new() { mode = mode, value = value };

    protected override void Affect(CreatureStack stack, ActionEffect item)
    {
        stack.TakeHealing(owner, this, value, mode, animationSequence);
        CountHealing();
        base.Affect(stack, item);
        // Joins the running sequence, so the action waits for it.
        animationSequence.ShowOn(requiredTargetTile, healEffectPrototype, owner, targetTile);
    }
}
