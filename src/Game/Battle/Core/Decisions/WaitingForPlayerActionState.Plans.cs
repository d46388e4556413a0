namespace Hexbanner;

/// <summary>The decision that a tap on a tile would make; None when it has no effect.</summary>
/// <param name="approach">The tile to which the stack would walk first.</param>
public readonly record struct TapPlan(BattleDecision decision, FieldTile? approach = null)
{
    /// <summary>The stack only gets to an object that lies on its way.</summary>
    public bool isStopped { get; init; }

    public static readonly TapPlan Nothing = new(BattleDecision.None);
}

// Computes what a tap on the field would do. The mouse pointer shows the same plan that the tap executes, so the two can't
// differ.
public sealed partial class WaitingForPlayerActionState
{
    private readonly List<FieldTile> _way = [];

    public TapPlan PlanTap(FieldTile tile)
    {
        var plan = PlanFreeTap(tile);
        var goal = plan.decision.type == BattleDecisionType.Move ? tile : plan.approach;
        return goal is not null && FindObstruction(goal, isEnd: plan.approach is null) is { } stop
            ? new(BattleDecision.Move(stop.index)) { isStopped = true }
            : plan;
    }

    /// <summary>The first tile on the way where a visible object ends the walk; null when there is none.</summary>
    /// <param name="isEnd">The stack only walks, so that it may be stopped on the last tile.</param>
    private FieldTile? FindObstruction(FieldTile goal, bool isEnd)
    {
        _way.Clear();
        // The path search is only needed when there is anything to run into.
        if (HasObjects())
            MoveToTileState.FindPath(scene, goal, _way);
        // The path begins at its end.
        for (var i = _way.Count - 1; i >= 0; i--)
            if (_way[i] != stack.tile && _way[i].GetActivatable() is { isSecret: false } thing
                && (i > 0 ? thing.stopMovement(stack) : !isEnd && thing.endsTurn && !stack.creature.flies))
                return _way[i];
        return null;
    }

    private bool HasObjects()
    {
        foreach (var tile in scene.field)
            if (tile.GetActivatable() is not null)
                return true;
        return false;
    }

    private TapPlan PlanFreeTap(FieldTile tile)
    {
        var type = scene.map[tile.tileX, tile.tileY].type;
        if (type == BattleTileType.Action)
            return _currentDecision.action is { } action ? PlanAction(action, tile) : TapPlan.Nothing;
        if (!_allowMovement)
            return TapPlan.Nothing;
        return type switch
        {
            BattleTileType.Move or BattleTileType.MoveLast or BattleTileType.MoveActivate => new(BattleDecision.Move(tile.index)),
            BattleTileType.Activate => PlanActivation(tile),
            _ => TapPlan.Nothing,
        };
    }

    /// <summary>Activates an object, after walking to it if necessary.</summary>
    private TapPlan PlanActivation(FieldTile tile)
    {
        var distance = scene.GetDistance(stack.tile.index, tile.index, out var before, stack);
        if (distance is 0 or 1)
            return new(BattleDecision.Activate(tile.index));
        return distance < 0 || scene.map[before.x, before.y].type != BattleTileType.Move
            ? TapPlan.Nothing
            : new(BattleDecision.Activate(tile.index), scene.field.GetTileAtIndex(before));
    }

    private TapPlan PlanAction(ActionBase action, FieldTile tile)
    {
        action.UpdateState();
        if (!action.IsAvailable())
            return TapPlan.Nothing;
        var decision = MakeActionDecision(_currentDecision.type, action, tile);
        if (action.CanTarget(tile, false))
            return new(decision);
        var distance = action.GetDistanceToAct(tile, out var from);
        if (distance == 0)
            return new(decision);
        return _meleeAction && distance > 0 && distance < stack.GetActionPoints() && from is not null
            ? new(decision, from)
            : TapPlan.Nothing;
    }

    private BattleDecision MakeActionDecision(BattleDecisionType type, ActionBase action, FieldTile tile)
    {
        switch (type)
        {
            case BattleDecisionType.SpellAction:
                return BattleDecision.SpellAction(action.className, tile.index);
            case BattleDecisionType.SpecialAction:
                var index = Array.IndexOf(stack.creature.specialActions ?? [], action);
                return index >= 0
                    ? BattleDecision.SpecialAction(index, tile.index)
                    : BattleDecision.DefaultAction(tile.index);
            case BattleDecisionType.DefaultAction:
                return BattleDecision.DefaultAction(tile.index);
            default:
                return BattleDecision.None;
        }
    }

    /// <summary>The damage that a plan would deal, to its target and to all others.</summary>
    public List<ExpectedDamage> Foresee(TapPlan plan) =>
        plan.decision.GetAction(scene) is { } action && plan.decision.GetTarget(scene) is { } target
            ? action.Foresee(plan.approach ?? stack.tile, target)
            : [];

    internal static int ForeseeHealing(ActionBase action, CreatureStack target) =>
        target.CalculateHealingValue(action.owner, action, action.GetHealingValue(target.tile));
}
