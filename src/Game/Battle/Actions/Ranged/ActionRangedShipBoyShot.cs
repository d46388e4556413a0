namespace Hexbanner;

/// <summary>Marks targets on which its effects can't take hold.</summary>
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
