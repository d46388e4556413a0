namespace Hexbanner;

// Decides whether and whom the stack attacks, and what it does when no enemy is in reach.
public partial class AILogicState
{
    /// <summary>
    /// Whether to advance: when the enemy has strong shooters or endangers ours, or when our own shooters are too weak to wait.
    /// </summary>
    private bool IsOffensive() =>
        isBerserk || IsShooterInDanger()
        || ComputeRelativeStrength(IsEnemy, IsAlly) > 0.2f
        || !(ComputeRelativeStrength(IsAlly, IsEnemy) > 0.8f);

    /// <summary>Whether a melee enemy can attack one of our shooters in its next turn.</summary>
    private bool IsShooterInDanger()
    {
        foreach (var stack in scene.totalCreatures)
        {
            if (stack.isDead || !IsEnemy(stack) || stack.creature.isShooter || stack.creature.defaultAction == null)
                continue;
            stack.creature.defaultAction.UpdateState();
            foreach (var found in stack.creature.defaultAction.EnumerateCreatureTargets())
                if (found.stack.creature.isShooter && IsAlly(found.stack))
                    return true;
        }
        return false;
    }

    /// <summary>The number of opponents that a side's shooters can target, weighted by their share of its power.</summary>
    private float ComputeRelativeStrength(Predicate<CreatureStack> enemyCheck, Predicate<CreatureStack> allyCheck)
    {
        var (threat, total) = (0f, 0f);
        foreach (var stack in scene.totalCreatures)
        {
            if (stack.isDead || stack.creature.defaultAction == null || !enemyCheck(stack))
                continue;
            if (stack.creature.isShooter)
                foreach (var found in stack.creature.defaultAction.EnumerateCreatureTargets())
                    if (allyCheck(found.stack))
                        threat += stack.power;
            total += stack.power;
        }
        return total > 0 ? threat / total : 1;
    }

    /// <summary>Adds an attack, or a move that prepares one, to the options. Returns the main target.</summary>
    private FieldTile? DecideOffensive()
    {
        if (_defaultAction == null)
            return null;
        _priorityCache.Clear();
        var mainTarget = ListTargets(_defaultAction, FindMemorizedTarget());
        if (isBerserk)
        {
            var attack = BerserkSearchTarget();
            _possibleActions.Add(attack);
            return attack.target;
        }
        if (mainTarget == null && _possibleTargets.Count > 0)
            mainTarget = GetRandomTarget();
        if (mainTarget != null)
            AddAttack(mainTarget);
        else
        {
            AddWaitForEnemies();
            mainTarget = AddApproach(_defaultAction);
        }
        AddPause(mainTarget);
        return mainTarget;
    }

    private FieldTile? FindMemorizedTarget() =>
        _mover.scriptData.TryGetValue(MemorizedTargetKey, out var noted)
        && noted is FieldTile tile && tile.creature != null && !tile.creature.isDead
            ? tile
            : null;

    /// <summary>Collects the possible targets. Stops at the memorized target and returns it.</summary>
    private FieldTile? ListTargets(ActionBase action, FieldTile? memorized)
    {
        foreach (var found in action.EnumerateCreatureTargets())
        {
            var stack = found.stack;
            if (!IsEnemy(stack) || !Harms(action, found))
                continue;
            if (stack.tile == memorized)
                return memorized;
            if (isBerserk)
                continue;
            var priority = CalculateTargetPriority(action, stack, _priorityCache).value;
            _possibleTargets.Add(new() { target = stack.tile, priority = Ceiling(priority * 10) });
        }
        return null;
    }

    /// <summary>Whether an attack hits any enemy: some spare the target itself, but not those behind or around it.</summary>
    private bool Harms(ActionBase action, in ActionTarget found)
    {
        if (!action.Spares(found.stack))
            return true;
        foreach (var hit in action.FindHits(found.positionToAct ?? _mover.tile, found.stack.tile))
            if (IsEnemy(hit.stack))
                return true;
        return false;
    }

    private static int Ceiling(Fix64 value) => -(int)Fix64.Floor(-value);

    /// <summary>Picks a random possible target by priority.</summary>
    private FieldTile? GetRandomTarget() => Pick(_possibleTargets).target;

    private void AddAttack(FieldTile target)
    {
        var moveTo = FindGuardingPlace(target);
        _possibleActions.Add(new() { target = target, moveTo = moveTo, priority = moveTo != null ? 2000 : 100 });
    }

    /// <summary>
    /// For a slow melee fighter with a single weak target: the tile from which it attacks while also blocking the nearest enemy
    /// that threatens its allies. Null when any tile will do.
    /// </summary>
    private FieldTile? FindGuardingPlace(FieldTile target)
    {
        if (_mover.creature.isShooter || _moverActionPoints < 2 || _moverAttributes.effectiveSpeed > 4
            || _possibleTargets.Count != 1 || target.creature!.power >= _mover.power
            || FindNearestThreat(target) is not { } threat)
            return null;
        var (best, shortest) = ((FieldTile?)null, BattleScene.Unreachable);
        foreach (var place in target)
        {
            if (!CanGoToAct(place))
                continue;
            var distance = scene.GetDistance(place, threat.tile, _mover);
            if (distance < shortest)
            {
                best = place;
                shortest = distance;
            }
        }
        return best == _mover.tile ? null : best;
    }

    private CreatureStack? FindNearestThreat(FieldTile target)
    {
        var (nearest, shortest) = ((CreatureStack?)null, BattleScene.Unreachable);
        foreach (var enemy in _enemies!)
        {
            if (enemy.tile == target || enemy.creature.defaultAction == null)
                continue;
            enemy.creature.defaultAction.UpdateState();
            var distance = scene.GetDistance(_mover.tile, enemy.tile, _mover);
            if (distance < shortest && ThreatensFriends(enemy))
            {
                nearest = enemy;
                shortest = distance;
            }
        }
        return nearest;
    }

    private bool ThreatensFriends(CreatureStack enemy)
    {
        foreach (var found in enemy.creature.defaultAction!.EnumerateCreatureTargets())
            if (IsAlly(found.stack) && (enemy.creature.isShooter || found.stack != _mover))
                return true;
        return false;
    }

    private bool CanGoToAct(FieldTile? tile) =>
        tile != null && tile.IsFreeFor(_mover)
        && (tile == _mover.tile || scene.GetDistance(_mover.tile, tile, _mover) < _moverActionPoints);

    /// <summary>Adds the option to wait when no enemy is in reach, since faster enemies may approach.</summary>
    private void AddWaitForEnemies()
    {
        if (_mover.isWaiting || scene.currentActor!.type != BattleSceneActorType.Creature)
            return;
        var (enemies, coming) = (0, 0);
        foreach (var stack in scene.aliveCreatures)
        {
            if (!IsEnemy(stack))
                continue;
            enemies++;
            if (stack.GetActionPoints() >= 1 && stack.GetEffectiveAttributes().initiative > _moverAttributes.initiative)
                coming++;
        }
        if (coming >= 1)
            _possibleActions.Add(new()
            {
                special = PossibleActionSpecial.Wait,
                priority = _wait ? 50 + 200 * coming / enemies : 0,
            });
    }

    /// <summary>
    /// Adds the option to walk towards the best reachable enemy, which is returned. If none is reachable, walks towards the best
    /// of the others and returns null.
    /// </summary>
    private FieldTile? AddApproach(ActionBase action)
    {
        var (reachable, other, best) = ((FieldTile?)null, (FieldTile?)null, Fix64.One);
        foreach (var enemy in _enemies!)
        {
            if (action.Spares(enemy))
                continue;
            var priority = CalculateTargetPriority(action, enemy, _priorityCache).value;
            if (scene.GetDistance(_mover.tile, enemy.tile, _mover) != BattleScene.Unreachable)
            {
                if (reachable == null || priority > best)
                {
                    reachable = enemy.tile;
                    best = priority;
                }
            }
            else if (reachable == null && priority > best)
            {
                other = enemy.tile;
                best = priority;
            }
        }
        if ((reachable ?? other) is { } target)
            _possibleActions.Add(new() { target = target, priority = 50 });
        return reachable;
    }

    /// <summary>Adds the fallback option to wait or defend. Waiting has a weight only for a shooter that profits from it.</summary>
    private void AddPause(FieldTile? mainTarget)
    {
        if (_mover.isWaiting || mainTarget == null)
            _possibleActions.Add(new() { special = PossibleActionSpecial.Defend });
        else
            _possibleActions.Add(new()
            {
                special = PossibleActionSpecial.Wait,
                priority = LetsTargetCome(mainTarget) ? 1000 : 0,
            });
    }

    /// <summary>Whether a shooter's target is beyond its range, will still move, and can't attack anybody yet.</summary>
    private bool LetsTargetCome(FieldTile target)
    {
        if (!_mover.creature.isShooter || _defaultAction is not ActionRanged ranged || target.creature == null
            || ranged.range < 0 || scene.GetDistance(_mover.tile, target) <= ranged.range
            || ranged.proximityDamageFactor >= 1 || ranged.inProximity)
            return false;
        var stack = target.creature;
        if (stack.GetActionPoints() < 1 || stack.GetEffectiveAttributes().initiative < _moverAttributes.initiative)
            return false;
        foreach (var action in stack.creature.EnumerateAvailableActions())
            foreach (var found in action.EnumerateCreatureTargets())
                if (IsAlly(found.stack))
                    return false;
        return true;
    }
}
