namespace Hexbanner;

/// <summary>The damage that a stack would take from one use of an action, without critical hits.</summary>
public readonly record struct ExpectedDamage(CreatureStack stack, int min, int max, bool hasProfessionBonus)
{
    /// <summary>The victims are chosen at random, and the stack is one of the candidates.</summary>
    public bool isRandom { get; init; }

    /// <summary>The damage can be higher than <see cref="max"/>.</summary>
    public bool mayBeCritical { get; init; }

    /// <summary>The stack retaliates before the attack, which lowers the damage.</summary>
    public bool strikesFirst { get; init; }
}

public abstract partial class ActionBase
{
    /// <summary>
    /// The stacks that one use on a tile would harm, from the tile where the owner then stands. Changes nothing in the battle.
    /// </summary>
    public List<ExpectedDamage> Foresee(FieldTile from, FieldTile target)
    {
        var expected = new List<ExpectedDamage>();
        var strike = ForeseeFirstStrike(from, target.creature);
        var (fewest, most) = CountAttackers(strike, target.creature);
        foreach (var hit in FindHits(from, target))
        {
            var action = hit.action ?? this;
            if (Estimate(hit, owner, action, fewest) is not { } least || Estimate(hit, owner, action, most) is not { } greatest)
                continue;
            var known = expected.FindIndex(other => other.stack == hit.stack);
            if (known >= 0)
                expected[known] = Merge(expected[known], least.min, greatest.max);
            else
                expected.Add(greatest with
                {
                    min = least.min,
                    isRandom = hit.isRandom,
                    strikesFirst = strike is not null && hit.stack == target.creature,
                });
        }
        return expected;
    }

    /// <summary>The damage with which a watchful target retaliates before the attack; null when it doesn't.</summary>
    private ExpectedDamage? ForeseeFirstStrike(FieldTile from, CreatureStack? defender) =>
        owner != null && defender != null && from.IsNextTo(defender.tile) && !this.IsRetaliation()
            ? BattleScene.current.ForeseeFirstStrike(defender, owner, this)
            : null;

    /// <summary>The fewest and the most creatures of the owner that are left for the attack.</summary>
    private (int fewest, int most) CountAttackers(ExpectedDamage? strike, CreatureStack? defender)
    {
        if (owner == null)
            return (1, 1);
        if (strike is not { } first)
            return (owner.count, owner.count);
        var mayAvoid = owner.effects.Exists(effect => effect.MayAvoidRetaliation(defender!));
        return (owner.count - owner.CountLosses(first.max), owner.count - (mayAvoid ? 0 : owner.CountLosses(first.min)));
    }

    /// <summary>
    /// The damage that poison or fire would deal on each of the stack's next turns; null when there is none, or it isn't certain.
    /// </summary>
    public (ExpectedDamage damage, int turns)? ForeseeBurn(CreatureStack stack)
    {
        foreach (var entry in targetEffects)
        {
            if (entry is not { failurePercent: 0, effect: BurnEffect burn } || !entry.CanApply(stack))
                continue;
            var hit = new ActionHit(stack, burn.damage.CreateDamageInput(Fix64.One));
            return Estimate(hit, null, null, owner != null ? owner.count : 1) is { } damage ? (damage, burn.turns) : null;
        }
        return null;
    }

    /// <summary>Hits add up, unless only one of them can strike the stack.</summary>
    private static ExpectedDamage Merge(in ExpectedDamage known, int min, int max) => known.isRandom
        ? known with { min = Math.Min(known.min, min), max = Math.Max(known.max, max) }
        : known with { min = known.min + min, max = known.max + max };

    private static ExpectedDamage? Estimate(in ActionHit hit, CreatureStack? attacker, ActionBase? action, int attackers)
    {
        if (hit.damage.maxValue < 1)
            return null;
        var (stack, isPure, input) = (hit.stack, hit.isPure, hit.damage);
        for (var i = 0; attacker != null && i < attacker.effects.Count; i++)
            input.damageFactor *= attacker.effects[i].ForeseeStrength(attackers);
        var damage = CreatureStack.CalculateDamageDataWithEffects(stack, attacker, attackers, action, input);
        if (!damage.hasDamage)
            return null;
        if (attackers < 1)
            return new(stack, 0, 0, false);
        return new(stack, hit.times * AsDealt(damage.minValue), hit.times * AsDealt(damage.maxValue),
            damage.flags.HasFlag(ActionDamageFlags.ProfessionBonusFlag))
        { mayBeCritical = damage.criticalPercent > 0 };

        int AsDealt(Fix64 value) => isPure ? (int)value :
            CreatureStack.ProcessDamageValueEffects(Math.Max(1, (int)value), stack, attacker, action, false, damage.type);
    }
}
