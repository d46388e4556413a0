namespace Hexbanner;

// Evaluates enemies as targets.
public partial class AILogicState
{
    /// <summary>The priorities computed in this decision, by the enemy's tile.</summary>
    private readonly Dictionary<IntVector2, PriorityPair> _priorityCache = [];

    private readonly List<int> _turnsToStrike = [];

    /// <summary>Combines the expected damage, the distance, and the target's situation.</summary>
    private PriorityPair CalculateTargetPriority(
        ActionBase action, CreatureStack target, Dictionary<IntVector2, PriorityPair>? priorityCache = null)
    {
        if (priorityCache is not null && priorityCache.TryGetValue(target.tile.index, out var known))
            return known;
        var damage = action.GetAverageDamage(target);
        var health = (Fix64)target.totalHitPoints;
        var useful = damage == Fix64.Zero ? Fix64.One : Fix64.Min(Fix64.One, health / damage);
        var distance = scene.GetDistance(_mover.tile, target.tile, _mover);
        var divisor = distance == BattleScene.Unreachable ? 4 : Fix64.One + (Fix64)distance * 3 / 10;
        var value = WeighSituation(target, Fix64.Min(health, damage) / divisor);
        var priority = new PriorityPair(value, useful * useful);
        if (priorityCache is not null)
            priorityCache[target.tile.index] = priority;
        return priority;
    }

    /// <summary>
    /// Raises the value of shooters, of stacks that have yet to act or can't retaliate, and of those that threaten many of ours.
    /// Lowers it for stacks that are harmless at the moment.
    /// </summary>
    private Fix64 WeighSituation(CreatureStack target, Fix64 value)
    {
        var attributes = target.GetEffectiveAttributes();
        if (target.creature.isShooter)
            value *= 2;
        if (scene.initiativeLine.Contains(target))
            value *= (Fix64)3 / 2;
        if (target.CheckRetaliate(_mover, false, true) == null)
            value *= 2;
        if (target.creature.defaultAction != null)
            value *= GetThreat(target, target.creature.defaultAction);
        if (!target.creature.isShooter && attributes.effectiveSpeed == 0)
            value = value * 3 / 10;
        if (attributes.Has(CreatureAttributes.SkipTurn))
            value /= 10;
        if (target.player != _mover.player && target.player!.side == PlayerSide.Neutral)
            value /= 2;
        return value;
    }

    /// <summary>Rates how many of our stacks the enemy can attack, and how soon.</summary>
    private Fix64 GetThreat(CreatureStack enemy, ActionBase action)
    {
        action.UpdateState();
        var (points, speed) = (enemy.GetActionPoints(), enemy.GetEffectiveAttributes().speed);
        _turnsToStrike.Clear();
        foreach (var friend in _mover.player!.aliveArmy)
        {
            if (!action.CanTarget(friend.tile, false))
                continue;
            var steps = action.GetDistanceToAct(friend.tile, out _);
            if (steps >= 0 && speed >= 1)
                _turnsToStrike.Add(steps + 1 <= points ? 0 : (steps - points) / speed + 1);
        }
        _turnsToStrike.Sort();
        var threat = Fix64.Zero;
        for (var i = 0; i < _turnsToStrike.Count; i++)
            threat += (Fix64.One + Fix64.One / (_turnsToStrike[i] + 1)) / (i + 1);
        return threat;
    }
}
