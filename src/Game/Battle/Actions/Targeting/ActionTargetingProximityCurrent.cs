namespace Hexbanner;

/// <summary>Free tiles near the stack whose turn it is.</summary>
public sealed class ActionTargetingProximityCurrent : ActionTargetingBase
{
    /// <summary>The tile must be free for this kind of object.</summary>
    public Placeable? placeableType;

    public int proximity = 1;

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        player != null && target.IsFreeFor(placeableType)
        && ActionTargetingProximity.IsNear(BattleScene.current.currentStack, target, proximity)
            ? ActionTargetCheckInfo.Action
            : ActionTargetCheckInfo.None;

    /// <summary>The opponent's options for a trap aren't highlighted on this device.</summary>
    public override bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent)
    {
        if (player == null || player.side != PlayerSide.Enemy || action is not Spell { laysTrap: true })
            return base.ModifyTileAccent(tile, check, ref accent);
        accent = FieldTileAccent.None;
        return true;
    }
}
