/*
 * Offers a tile only if no creature stands on it and the owner fits there, and ranks it by the
 * distance that the owner has to walk.
 */
namespace Hexbanner;

/// <summary>Tiles that the owner can walk to.</summary>
public sealed class ActionTargetingMove : ActionTargetingFreeTile
{
    protected override bool IsFree(FieldTile target) => target.creature == null && target.IsFreeFor(owner);

    protected override int GetDistance(CreatureStack owner, FieldTile target) =>
        BattleScene.current.GetDistance(owner.tile, target, owner);
}
