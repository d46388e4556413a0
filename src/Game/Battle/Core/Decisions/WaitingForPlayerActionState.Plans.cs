namespace Hexbanner;

/// <summary>The decision that a tap on a tile would make; None when it has no effect.</summary>
/// <param name="approach">The tile to which the stack would walk first.</param>
public readonly record struct TapPlan(BattleDecision decision, FieldTile? approach = null)
{
    public static readonly TapPlan Nothing = new(BattleDecision.None);
}

// Computes what a tap on the field would do. The mouse pointer shows the same plan that the tap executes, so the two can't
// differ.
public sealed partial class WaitingForPlayerActionState
{
    public TapPlan PlanTap(FieldTile tile)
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

    /// <summary>The stacks that a plan would hit besides its target.</summary>
    public List<CreatureStack> ExpectOtherVictims(TapPlan plan) =>
        plan.decision.GetAction(scene) is { } action && plan.decision.GetTarget(scene) is { } target
            ? [.. action.FindVictims(plan.approach ?? stack.tile, target).Where(victim => victim.tile != target)]
            : [];

    /// <summary>
    /// The damage that the choice would deal to the stack on a tile without a critical hit; null when it deals none.
    /// </summary>
    public (int min, int max, bool hasProfessionBonus)? ExpectDamage(FieldTile tile)
    {
        var (action, victim) = (_currentDecision.action!, tile.creature!);
        var attacker = action.owner;
        var damage = CreatureStack.CalculateDamageDataWithEffects(
            victim, attacker, attacker != null ? attacker.count : 1, action, action.GetDamageInput(tile));
        return damage.hasDamage
            ? (AsDealt(damage.minValue), AsDealt(damage.maxValue), damage.flags.HasFlag(ActionDamageFlags.ProfessionBonusFlag))
            : null;

        int AsDealt(Fix64 value) =>
            CreatureStack.ProcessDamageValueEffects((int)value, victim, attacker, action, false, damage.type);
    }
}
