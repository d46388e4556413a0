namespace Hexbanner;

// Estimates the damage between stacks in the next turns, for abilities and spells that change it.
public partial class AILogicState
{
    private delegate Fix64 DamageEstimate(CreatureStack attacker, CreatureStack defender, Fix64 factor);

    private struct Mean
    {
        private Fix64 sum;
        private int count;

        public readonly Fix64 value => count > 0 ? sum / count : Fix64.Zero;

        public void Add(Fix64 part)
        {
            sum += part;
            count++;
        }
    }

    /// <summary>Attacks estimated in this decision, by the instance ids of attacker and defender.</summary>
    private readonly Dictionary<(int, int), (ActionDamageType type, Fix64 average)> _attacks = [];

    // Buffers, reused by each estimate.
    private readonly List<CreatureStack> _opponents = [];
    private readonly List<(CreatureStack enemy, Fix64 damage)> _damages = [];

    /// <summary>The enemies of a stack; for a berserk one, everybody. The list is valid until the next estimate.</summary>
    private List<CreatureStack> GetHostile(CreatureStack stack)
    {
        _opponents.Clear();
        foreach (var other in scene.aliveCreatures)
            if (BattleScene.IsEnemy(stack, other))
                _opponents.Add(other);
        return _opponents;
    }

    /// <summary>The stacks that regard a stack as an enemy. The list is valid until the next estimate.</summary>
    private List<CreatureStack> GetAttackers(CreatureStack stack)
    {
        _opponents.Clear();
        foreach (var other in scene.aliveCreatures)
            if (BattleScene.IsEnemy(other, stack))
                _opponents.Add(other);
        return _opponents;
    }

    /// <summary>The number of the next turns in which an attack is possible.</summary>
    private int CountAttacks(CreatureStack attacker, CreatureStack defender, int turns)
    {
        var count = 0;
        for (var turn = 1; turn <= turns; turn++)
            if (CanToAttack(attacker, defender, turn))
                count++;
        return count;
    }

    /// <summary>The number of the next turns in which an attack is possible that the defender can retaliate.</summary>
    private int CountRetaliatedAttacks(CreatureStack attacker, CreatureStack defender, int turns)
    {
        var count = 0;
        for (var turn = 1; turn <= turns; turn++)
            if (CanToAttackWithRetaliated(attacker, defender, turn))
                count++;
        return count;
    }

    /// <summary>The damage of the next attack, multiplied by the factor for its damage type.</summary>
    private Fix64 GetDamage(
        CreatureStack attacker, CreatureStack defender, Fix64 physicalDefense, Fix64 magicalDefense)
    {
        var attack = GetAttack(attacker, defender);
        var factor = attack.type switch
        {
            ActionDamageType.Physical => physicalDefense,
            ActionDamageType.Magical => magicalDefense,
            _ => Fix64.Zero,
        };
        return Cap(attack.average * factor, defender);
    }

    private Fix64 GetDamageMultFactor(CreatureStack attacker, CreatureStack defender, Fix64 factor) =>
        Cap(GetAttack(attacker, defender).average * factor, defender);

    /// <summary>The additional damage when the minimum is raised towards the maximum by this share.</summary>
    private Fix64 GetDamageConcentration(CreatureStack attacker, CreatureStack defender, Fix64 factor)
    {
        if (!TryGetAttack(attacker, defender, out var concentrated))
            return Fix64.Zero;
        concentrated.minValue = QvUtilities.LerpInt(concentrated.minValue, concentrated.maxValue, (float)factor);
        var gain = GetAverage(attacker, defender, concentrated) - GetAttack(attacker, defender).average;
        return Cap(Fix64.Max(Fix64.Zero, gain), defender);
    }

    /// <summary>The expected damage of the attacker's next attack, cached because many spells need the same estimate.</summary>
    private (ActionDamageType type, Fix64 average) GetAttack(CreatureStack attacker, CreatureStack defender)
    {
        var key = (attacker.instanceId, defender.instanceId);
        if (!_attacks.TryGetValue(key, out var attack))
        {
            if (TryGetAttack(attacker, defender, out var input))
                attack = (input.type, GetAverage(attacker, defender, input));
            _attacks.Add(key, attack);
        }
        return attack;
    }

    private static bool TryGetAttack(CreatureStack attacker, CreatureStack defender, out DamageInput input)
    {
        input = default;
        if (attacker.creature.defaultAction == null || attacker.creature.defaultAction.Spares(defender))
            return false;
        attacker.creature.defaultAction.UpdateState();
        input = attacker.creature.defaultAction.GetDamageInput(defender.tile);
        return true;
    }

    private static Fix64 GetAverage(CreatureStack attacker, CreatureStack defender, DamageInput input) =>
        GetAverage(attacker, defender, attacker.creature.defaultAction, input);

    /// <summary>The average damage of the whole stack, including the effects of both stacks.</summary>
    private static Fix64 GetAverage(
        CreatureStack attacker, CreatureStack defender, ActionBase? action, DamageInput input) =>
        CreatureStack.CalculateDamageDataWithEffects(defender, attacker, attacker.count, action, input).average;

    /// <summary>
    /// The damage that one use of an area action would deal to enemies, minus that to friends. Also returns the number of stacks.
    /// </summary>
    private Fix64 GetHarm(ActionBase action, FieldTile from, FieldTile target, out int victims)
    {
        var sum = Fix64.Zero;
        victims = 0;
        foreach (var hit in action.FindHits(from, target))
        {
            var damage = Cap(CreatureStack.CalculateDamageDataWithEffects(
                hit.stack, action.owner, action.owner != null ? action.owner.count : 1, action, hit.damage).expected, hit.stack);
            sum += BattleScene.IsEnemy(action.owner, action.player, hit.stack, null) ? damage : -damage;
            victims++;
        }
        return sum;
    }

    /// <summary>Limits damage to the hit points of the defender.</summary>
    private static Fix64 Cap(Fix64 damage, CreatureStack defender) => Fix64.Min(damage, defender.totalHitPoints);

    /// <summary>The number of steps that a stack can walk within some turns, including the current one.</summary>
    private static int GetStep(CreatureStack stack, int count) =>
        stack.GetActionPoints() + stack.GetEffectiveAttributes().effectiveSpeed * (count - 1);

    /// <summary>The steps of one stack, or the average steps per turn of two that walk towards each other.</summary>
    private static int GetDist(CreatureStack? attacker, CreatureStack? defender, int count)
    {
        if (attacker == null)
            return defender == null ? 0 : GetStep(defender, count);
        if (defender == null)
            return GetStep(attacker, count);
        return count == 0 ? 0 : (GetStep(attacker, count) + GetStep(defender, count) + count - 1) / count;
    }

    /// <summary>Whether an attack is possible within some turns.</summary>
    private bool CanToAttack(CreatureStack attacker, CreatureStack defender, int count) =>
        attacker.creature.defaultAction != null
        && (attacker.creature.isShooter || CanMeet(attacker, defender, count));

    /// <summary>Whether an attack is possible that the defender can retaliate.</summary>
    private bool CanToAttackWithRetaliated(CreatureStack attacker, CreatureStack defender, int count)
    {
        if (attacker.creature.defaultAction == null)
            return false;
        return attacker.creature.isShooter
            ? !defender.creature.isShooter && scene.GetDistance(attacker.tile, defender.tile, attacker) == 1
            : CanMeet(attacker, defender, count);
    }

    /// <summary>Assumes that a melee defender approaches the attacker, and that a shooter stays in place.</summary>
    private bool CanMeet(CreatureStack attacker, CreatureStack defender, int count)
    {
        var reach = defender.creature.isShooter
            ? GetDist(attacker, null, count)
            : (GetDist(attacker, defender, count) + 1) / 2;
        return reach >= scene.GetDistance(attacker.tile, defender.tile, attacker);
    }

    /// <summary>Whether the stack already has an effect with the same id.</summary>
    private static bool hasEffect(CreatureStack target, CreatureStackEffect? effect) =>
        effect is not null && !string.IsNullOrEmpty(effect.id) && target.FindEffect(effect.id) is not null;

    /// <summary>The priority of slowing a stack down.</summary>
    private int GetPriorityFromSlow(CreatureStack target)
    {
        var priority = CountKeptApart(target);
        if (!target.creature.isShooter && target.creature.defaultAction != null)
        {
            // Those that it can only just reach: the attack itself needs the last action point.
            priority += CountSpared(target, target.GetEffectiveAttributes().effectiveSpeed - 1);
        }
        return priority * 100;
    }

    /// <summary>Counts adjacent pairs of a shooter and a melee fighter, of which one wants to move away.</summary>
    private static int CountKeptApart(CreatureStack target)
    {
        var count = 0;
        foreach (var tile in target.tile)
        {
            if (tile.creature == null || !BattleScene.IsEnemy(tile.creature, target)
                || tile.creature.creature.isShooter == target.creature.isShooter)
                continue;
            if (target.creature.isShooter)
                count++;
            else if (target.GetEffectiveAttributes().effectiveSpeed == 2)
                count += 2;
        }
        return count;
    }

    /// <summary>
    /// Counts the stacks that a melee fighter can attack in its next turn, shooters twice. With a number of steps, only those at
    /// exactly this distance count.
    /// </summary>
    private static int CountSpared(CreatureStack fighter, int? steps = null)
    {
        var action = fighter.creature.defaultAction!;
        action.UpdateState();
        var count = 0;
        foreach (var found in action.EnumerateCreatureTargets())
            if (found.distanceToAct >= 1 && found.distanceToAct == (steps ?? found.distanceToAct)
                && ActsFirst(fighter, found.stack))
                count += found.stack.creature.isShooter ? 2 : 1;
        return count;
    }

    private static bool ActsFirst(CreatureStack stack, CreatureStack other) =>
        stack.hasFinishedTurn != other.hasFinishedTurn
            ? !stack.hasFinishedTurn
            : BattleScene.CompareCreatureInitiative(stack, other) < 1;
}
