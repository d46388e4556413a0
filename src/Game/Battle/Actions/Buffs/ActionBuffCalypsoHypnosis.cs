/*
 * Deals damage and applies effect2 alone, without the main effect that the base action would add.
 */
namespace Hexbanner;

/// <summary>Enchants the target. A stack that resists the enchantment still takes the damage.</summary>
public sealed class ActionBuffCalypsoHypnosis : ActionBuff
{
    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation)
    {
        var mark = base.MarkTarget(target, retaliation);
        // Only a full Action mark is lowered to ActionHalf; refused tiles keep their mark.
        return mark == ActionTargetCheckInfo.Action && StackOn(target) is { } stack && !effect2.CanApply(stack)
            ? ActionTargetCheckInfo.ActionHalf
            : mark;
    }

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is not { } stack)
            return;
        // Prepared before the hit and applied after it, so the damage comes between the two.
        var rolled = effect2.PreAnimate(stack, animationSequence);
        Hit(stack, damage, Fix64.One);
        rolled.Apply(player, stack, casterCount, animationSequence);
    }
}
