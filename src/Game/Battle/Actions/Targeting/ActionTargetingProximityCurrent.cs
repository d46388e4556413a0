namespace Hexbanner;

/// <summary>Free tiles near the acting stack.</summary>
public sealed class ActionTargetingProximityCurrent : ActionTargetingBase
{
    /// <summary>Must be free for an object like this.</summary>
    public Placeable? placeableType;

    public int proximity = 1;

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        player != null && target.IsFreeFor(placeableType)
        && ActionTargetingProximity.IsNear(BattleScene.current.currentStack, target, proximity)
            ? ActionTargetCheckInfo.Action
            : ActionTargetCheckInfo.None;

    /// <summary>Where the opponent's hero may lay a trap stays his secret.</summary>
    public override bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent)
    {
        if (player == null || player.side != PlayerSide.Enemy || action is not Spell { laysTrap: true })
            return base.ModifyTileAccent(tile, check, ref accent);
        accent = FieldTileAccent.None;
        return true;
    }
}
