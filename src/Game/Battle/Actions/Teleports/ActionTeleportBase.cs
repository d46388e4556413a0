namespace Hexbanner;

/// <summary>Takes the owner to a free tile at once. Who can't move can't do that either.</summary>
public abstract class ActionTeleportBase : TargetedCreatureAction
{
    public override bool IsAvailable() =>
        base.IsAvailable() && (owner == null || owner.GetEffectiveAttributes().effectiveSpeed != 0);

    /// <summary>False when the tile isn't free any more.</summary>
    protected bool Teleport(FieldTile? tile) => BattleScene.current.Teleport(owner, tile, animationSequence);
}
