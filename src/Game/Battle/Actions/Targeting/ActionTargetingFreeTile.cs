namespace Hexbanner;

/// <summary>Tiles within a range on which there is room for something.</summary>
public abstract class ActionTargetingFreeTile : ActionTargetingBase
{
    /// <summary>-1 without a limit; 0 for no tile at all.</summary>
    public int range = -1;

    /// <summary>Whether there is room.</summary>
    protected abstract bool IsFree(FieldTile target);

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        IsInRange(target) && IsFree(target) ? ActionTargetCheckInfo.Action : ActionTargetCheckInfo.None;

    private bool IsInRange(FieldTile target) =>
        owner == null || range < 0 || (range > 0 && GetDistance(owner, target) <= range);

    protected virtual int GetDistance(CreatureStack owner, FieldTile target) =>
        BattleScene.current.GetDistance(owner.tile, target);

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) =>
        ActionTargetingBuff.GetDistanceToAct(owner, tile, range, out from);
}
