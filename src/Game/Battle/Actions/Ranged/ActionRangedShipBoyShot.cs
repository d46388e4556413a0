/*
 * Lowers a full Action mark to ActionHalf as soon as one of the shot's effects can't apply to the
 * stack; other marks pass through unchanged.
 */
namespace Hexbanner;

/// <summary>Highlights targets that are immune to its effects.</summary>
public sealed class ActionRangedShipBoyShot : ActionRanged
{
    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation)
    {
        var mark = base.MarkTarget(target, retaliation);
        if (mark == ActionTargetCheckInfo.Action && StackOn(target) is { } stack)
            foreach (var effect in effects ?? [])
                if (!effect.CanApply(stack))
                    return ActionTargetCheckInfo.ActionHalf;
        return mark;
    }
}
