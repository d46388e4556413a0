namespace Hexbanner;

public partial struct BattleDecision
{
    /// <summary>
    /// Whether the acting stack and its side could legally make this decision now. Must be checked for every decision received
    /// from another device before it is executed: it may name any tile, action or spell. A peer that sends an illegal decision is
    /// faulty.
    /// </summary>
    public readonly bool IsPossible(BattleScene scene)
    {
        switch (type)
        {
            case BattleDecisionType.Move:
                return GetTarget(scene) is not null && CellAt(scene).type
                    is BattleTileType.Move or BattleTileType.MoveLast or BattleTileType.MoveActivate;
            case BattleDecisionType.Activate:
                return GetTarget(scene) is { } tile && CellAt(scene).type == BattleTileType.Activate
                    && scene.GetDistance(scene.actingStack.tile, tile, scene.currentStack) is 0 or 1;
            case BattleDecisionType.DefaultAction or BattleDecisionType.SpecialAction or BattleDecisionType.SpellAction:
                var action = GetAction(scene);
                if (action == null || (target is not null && GetTarget(scene) is null))
                    return false;
                action.UpdateState();
                return Verify(scene);
            default:
                return true;
        }
    }

    /// <summary>Read from the map of possible moves, which the round loop has computed for this decision.</summary>
    private readonly BattleTile CellAt(BattleScene scene) => scene.map[target!.Value.x, target.Value.y];
}
