namespace Hexbanner;

// What stacks could do to each other in the next turns, for abilities and spells that change it.
public partial class AILogicState
{
    /// <summary>The damage of the attacker's next attack, by its kind times one of two factors.</summary>
    private static Fix64 GetDamage(
        CreatureStack attacker, CreatureStack defender, Fix64 physicalDefense, Fix64 magicalDefense)
    {
        if (!TryGetAttack(attacker, defender, out var input))
            return Fix64.Zero;
        var factor = input.type switch
        {
            ActionDamageType.Physical => physicalDefense,
            ActionDamageType.Magical => magicalDefense,
            _ => Fix64.Zero,
        };
        return Cap(GetAverage(attacker, defender, input) * factor, defender);
    }

    private static Fix64 GetDamageMultFactor(CreatureStack attacker, CreatureStack defender, Fix64 factor) =>
        TryGetAttack(attacker, defender, out var input)
            ? Cap(GetAverage(attacker, defender, input) * factor, defender)
            : Fix64.Zero;

    /// <summary>What the attack gains when its least damage comes this much nearer to its greatest.</summary>
    private static Fix64 GetDamageConcentration(CreatureStack attacker, CreatureStack defender, Fix64 factor)
    {
        if (!TryGetAttack(attacker, defender, out var input))
            return Fix64.Zero;
        var concentrated = input;
        concentrated.minValue = QvUtilities.LerpInt(input.minValue, input.maxValue, (float)factor);
        var gain = GetAverage(attacker, defender, concentrated) - GetAverage(attacker, defender, input);
        return Cap(Fix64.Max(Fix64.Zero, gain), defender);
    }

    private static bool TryGetAttack(CreatureStack attacker, CreatureStack defender, out DamageInput input)
    {
        input = default;
        if (attacker.creature.defaultAction == null)
            return false;
        attacker.creature.defaultAction.UpdateState();
        input = attacker.creature.defaultAction.GetDamageInput(defender.tile);
        return true;
    }

    private static Fix64 GetAverage(CreatureStack attacker, CreatureStack defender, DamageInput input) =>
        GetAverage(attacker, defender, attacker.creature.defaultAction, input);

    /// <summary>What the whole stack would deal on average, with the effects of both.</summary>
    private static Fix64 GetAverage(
        CreatureStack attacker, CreatureStack defender, ActionBase? action, DamageInput input) =>
        CreatureStack.CalculateDamageDataWithEffects(defender, attacker, attacker.count, action, input).average;

    /// <summary>Nobody can lose more than he has.</summary>
    private static Fix64 Cap(Fix64 damage, CreatureStack defender) => Fix64.Min(damage, defender.totalHitPoints);

    /// <summary>Steps that a stack can walk within some turns, the running one included.</summary>
    private static int GetStep(CreatureStack stack, int count) => stack.hasFinishedTurn
        ? 0
        : stack.GetActionPoints() + stack.GetEffectiveAttributes().effectiveSpeed * (count - 1);

    /// <summary>The steps of one stack, or the mean steps of two that walk towards each other.</summary>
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

    /// <summary>Whether an attack is possible to which the defender can answer.</summary>
    private bool CanToAttackWithRetaliated(CreatureStack attacker, CreatureStack defender, int count)
    {
        if (attacker.creature.defaultAction == null)
            return false;
        return attacker.creature.isShooter
            ? !defender.creature.isShooter && scene.GetDistance(attacker.tile, defender.tile, attacker) == 1
            : CanMeet(attacker, defender, count);
    }

    /// <summary>A fighter comes to meet the attacker, a shooter stays where it is.</summary>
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

    /// <summary>How much it would help to slow a stack down.</summary>
    private int GetPriorityFromSlow(CreatureStack target)
    {
        var priority = CountKeptApart(target);
        if (!target.creature.isShooter && target.creature.defaultAction != null)
            priority += CountSpared(target, target.GetEffectiveAttributes().effectiveSpeed);
        return priority * 100;
    }

    /// <summary>Shooters and fighters that stand side by side: one of them will want to get away.</summary>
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
    /// Counts whom a fighter will strike in its next turn, shooters twice. With a number of steps, only those count
    /// whom it can just reach.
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
