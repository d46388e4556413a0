/*
 * Rates targets for abilities whose worth is an amount of damage or healing, and records the
 * result with choice.Take as a priority and a tile. The hypnosis and vampiric rules scan their
 * candidates with a running best, so a tie keeps the earlier target, and a best value of zero
 * takes nothing. The bottle rule stops at its first match instead. When no candidate qualifies,
 * the choice stays as it came in.
 */
namespace Hexbanner;

// Rules for abilities whose benefit is measured in hit points.
public partial class AILogicState
{
    /// <summary>Makes the enemy berserk that would deal the most damage to its own side.</summary>
    [Weighs("CalypsoHypnosis")]
    private void DecideCalypsoHypnosis(ActionBuff specialBuff, ref SpecialChoice choice)
    {
        var input = specialBuff.damage.CreateDamageInput(Fix64.One);
        var victims = new List<CreatureStack>();
        // Stacks without a default action are dropped here, because GetDamageToOthers uses the
        // default action of a victim without a null check.
        foreach (var found in FindTargets(specialBuff))
            if (found.stack.creature.defaultAction != null)
                victims.Add(found.stack);
        var best = Fix64.Zero;
        foreach (var victim in victims)
        {
            var damage = GetAverage(_mover, victim, specialBuff, input);
            // Only a victim that survives the average damage can attack its neighbours, so one
            // that would die counts with the direct damage alone.
            if (damage < victim.totalHitPoints && CanGoBerserk(specialBuff, victim))
                damage += GetDamageToOthers(victim, victims);
            damage = Cap(damage, victim);
            if (damage <= best || IsAttackBetter(victim.tile, damage))
                continue;
            best = damage;
            choice.Take(500, victim.tile);
        }
    }

    private static bool CanGoBerserk(ActionBuff specialBuff, CreatureStack victim) =>
        specialBuff.effect2.effect != null && specialBuff.effect2.effect.CanAffect(victim)
        && !victim.GetEffectiveAttributes().Has(CreatureAttributes.Berserk);

    /// <summary>The average damage to the other stacks, weighted by distance, as berserk stacks prefer near ones.</summary>
    private Fix64 GetDamageToOthers(CreatureStack berserk, List<CreatureStack> stacks)
    {
        var (sum, weights) = (Fix64.Zero, 0);
        foreach (var other in stacks)
        {
            if (other == berserk)
                continue;
            var distance = scene.GetDistance(berserk.tile, other.tile, berserk);
            // Distances 1 to 4 use entries 0 to 3, and greater ones share entry 3. With weights 3
            // and 1 for damages 40 and 80, the result is (120 + 80) / 4 = 50.
            var weight = Tables.WeightBerserkMode[Math.Clamp(distance - 1, 0, 3)];
            weights += weight;
            sum += weight * berserk.creature.defaultAction!.GetAverageDamage(other);
        }
        // A berserk stack with no others around has no weights, so the check also prevents a
        // division by zero.
        return weights > 0 ? sum / weights : Fix64.Zero;
    }

    /// <summary>Drains the target from which the stack heals most.</summary>
    [Weighs("WandererVampiricHeal")]
    private void DecideWandererVampiric(ActionRangedVampiricHeal special, ref SpecialChoice choice)
    {
        // Full strength is that of the starting count. With 10 creatures of 50 hit points the rule
        // gives up above 400 of 500.
        if (_mover.totalHitPoints > 0.8 * _mover.startCount * _moverAttributes.maxHitPoints)
            return;
        var share = Utilities.ToFix64(special.factorVampiric);
        var best = Fix64.Zero;
        foreach (var found in FindTargets(special))
        {
            var healing = GetAverage(_mover, found.stack, special, special.GetDamageInput(found.stack.tile)) * share;
            if (healing <= best)
                continue;
            best = healing;
            choice.Take(500, found.stack.tile);
        }
    }

    /// <summary>Targets the first wounded stack within reach.</summary>
    [Weighs("SkeletonBottleHeal")]
    private void DecideSkeletonBottleHeal(ActionTargetedHeal special, ref SpecialChoice choice)
    {
        if (special.targeting is not ActionTargetingImmunity targeting)
        {
            ReportMisfit(special);
            return;
        }
        var reach = targeting.range + _mover.creature.attributes.speed;
        foreach (var tile in scene.field)
        {
            // The limit itself is out of reach: with range 2 and speed 4, a distance of 5 passes
            // and 6 doesn't.
            if (tile.creature == null || !IsWounded(tile.creature)
                || targeting.CheckTarget(tile) != ActionTargetCheckInfo.Action
                || scene.GetDistance(_mover.tile, tile, _mover) >= reach)
                continue;
            // The tile to act from is passed on only if the steps to it leave an action point
            // over; otherwise the choice gets null.
            var steps = special.GetDistanceToAct(tile, out var from);
            choice.Take(1000, tile, steps >= 0 && steps < _moverActionPoints ? from : null);
            return;
        }
    }

    /// <summary>
    /// Dead creatures count as wounds too: 8 of 10 creatures in full health still make a wounded
    /// stack.
    /// </summary>
    private static bool IsWounded(CreatureStack stack) =>
        stack.totalHitPoints != stack.startCount * stack.GetEffectiveAttributes().maxHitPoints;
}
