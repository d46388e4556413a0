namespace Hexbanner;

/// <summary>Can target stacks in the shooter's row, up to the first occupied tile.</summary>
public sealed class ActionRangedDemoness : ActionRanged
{
    /// <summary>The direction from the target to the shooter, or -1 when the target is out of reach.</summary>
    public int GetDirection(FieldTile target) =>
        owner != null && target.creature != null && target.tileY == owner.tile.tileY
            ? Lines.FindOpenLine(target, owner, static tile => tile.creature == null)
            : -1;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        GetDirection(target) < 0 ? ActionTargetCheckInfo.None : base.MarkTarget(target, retaliation);
}
