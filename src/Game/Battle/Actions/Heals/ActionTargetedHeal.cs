namespace Hexbanner;

/// <summary>Heals a stack, without further rules.</summary>
public sealed class ActionTargetedHeal : TargetedCreatureAction
{
    /// <summary>For each creature of the owner.</summary>
    public HealingInput healingInput;

    public GameObject? healEffectPrototype;

    public override HealingInput GetHealingValue(FieldTile target) => healingInput;

    public override void Apply(FieldTile? target)
    {
        StackOn(targetTile)?.TakeHealing(owner, this, healingInput.value, healingInput.mode, animationSequence);
        animationSequence.ShowOn(requiredTargetTile, healEffectPrototype, owner, targetTile);
    }
}
