/*
 * Strips the cast effects from a living stack, in place of the damage and effects of the base
 * action.
 */
namespace Hexbanner;

/// <summary>Removes all spell effects from the target.</summary>
public sealed class ActionBuffAndDispel : ActionBuff
{
    public GameObject? dispelEffectPrototype;

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is { isDead: false } stack)
            BattleScene.current.RemoveCastedEffects(stack);
        // Shown even when no living stack was found.
        animationSequence.ShowOn(requiredTargetTile, dispelEffectPrototype, owner, targetTile);
    }
}
