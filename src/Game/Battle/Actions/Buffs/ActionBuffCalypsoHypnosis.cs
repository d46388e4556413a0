namespace Hexbanner;

/// <summary>An enchantment that some can resist; it hurts them all the same.</summary>
public sealed class ActionBuffCalypsoHypnosis : ActionBuff
{
    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation)
    {
        var mark = base.MarkTarget(target, retaliation);
        return mark == ActionTargetCheckInfo.Action && StackOn(target) is { } stack && !effect2.CanApply(stack)
            ? ActionTargetCheckInfo.ActionHalf
            : mark;
    }

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is not { } stack)
            return;
        var rolled = effect2.PreAnimate(stack, animationSequence);
        Hit(stack, damage, Fix64.One);
        rolled.Apply(player, stack, casterCount, animationSequence);
    }
}
