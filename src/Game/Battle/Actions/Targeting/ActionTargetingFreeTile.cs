namespace Hexbanner;

/// <summary>Free tiles within a range.</summary>
public abstract class ActionTargetingFreeTile : ActionTargetingBase
{
    /// <summary>-1 when unlimited; 0 for no tile at all.</summary>
    public int range = -1;

    /// <summary>Whether the tile is free for this purpose.</summary>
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
