namespace Hexbanner;

/// <summary>Moves the owner to a free tile at once. A stack that can't move can't teleport either.</summary>
public abstract class ActionTeleportBase : TargetedCreatureAction
{
    public override bool IsAvailable() =>
        base.IsAvailable() && (owner == null || owner.GetEffectiveAttributes().effectiveSpeed != 0);

    /// <summary>False when the tile is no longer free.</summary>
    protected bool Teleport(FieldTile? tile) => BattleScene.current.Teleport(owner, tile, animationSequence);
}
