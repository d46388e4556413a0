/*
 * Narrows the inherited attack to one standing place, the tile behind an enemy. A result of -1
 * makes the inherited MarkTarget refuse the target, because CanWalk needs more than 0 steps.
 */
namespace Hexbanner;

/// <summary>Can only attack from behind.</summary>
public sealed class ActionMeleeBackstab : ActionMelee
{
    private static readonly IntVector2 _forward = new(1, 0);
    private static readonly IntVector2 _back = new(-1, 0);

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = null;
        if (owner == null || StackOn(tile) is not { } victim || !BattleScene.IsEnemy(owner, victim))
            return -1;
        // Behind is opposite to the victim's view: one that looks left is struck from x + 1.
        var behind = tile.field.GetTileAtIndex(tile.index + (victim.creature.isLookingLeft ? _forward : _back));
        if (behind is null || !behind.IsFreeFor(owner))
            return -1;
        var steps = BattleScene.current.GetDistance(owner.tile, behind, owner);
        if (steps == BattleScene.Unreachable)
            return -1;
        from = behind;
        return steps;
    }
}
