/*
 * Allows an owner that can move to pick a free tile by its steps along a line, at least 1. The
 * inherited range still governs GetDistanceToAct: at -1 no walk is needed.
 */
namespace Hexbanner;

/// <summary>Free tiles on a straight line, with or without obstacles between.</summary>
public sealed class ActionTargetingDragonBlack : ActionTargetingFreeTile
{
    public int minRange;
    public int maxRange;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        owner != null && owner.GetEffectiveAttributes().effectiveSpeed != 0 && IsFree(target)
        && Lines.CountSteps(owner.tile, target).IsWithin(Math.Max(1, minRange), maxRange)
            ? ActionTargetCheckInfo.Action
            : ActionTargetCheckInfo.None;

    protected override bool IsFree(FieldTile target) => target.creature == null && target.IsFreeFor(owner);
}
