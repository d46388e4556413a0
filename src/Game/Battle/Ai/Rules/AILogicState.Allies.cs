/*
 * Finds targets for abilities that serve the acting stack's own side, though the dispel rule can
 * also aim at an enemy. The methods marked with Weighs are the entry points: they report a target
 * through choice.Take, or return without that call when nobody qualifies. The dispel and buff
 * rules collect candidates in the shared list _possibleTargets, which must be cleared before it is
 * filled, and leave the draw to DrawFriend. The other two rules compare weights or damage
 * themselves and don't touch that list.
 */
namespace Hexbanner;

// Rules for abilities that help allies.
public partial class AILogicState
{
    /// <summary>Prefers stacks that have lost about a quarter of their creatures, and the acting stack least.</summary>
    [Weighs("NeophyteBuff")]
    private void DecideNeophyteBuff(CreatureAction special, ref SpecialChoice choice)
    {
        var (friends, sum) = (new List<(FieldTile tile, float weight)>(), 0f);
        foreach (var stack in scene.actingSide.aliveArmy)
        {
            if (!special.CanTarget(stack.tile, false))
                continue;
            // A stack at 75% of its start count weighs 1, a full one 1 / 1.25 = 0.8, and one near
            // 0% about 0.57. The acting stack's fixed 0.25 lies below all of these.
            var weight = stack == _mover
                ? 0.25f
                : 1 / (Math.Abs((float)stack.count / stack.startCount - 0.75f) + 1);
            friends.Add((stack.tile, weight));
            sum += weight;
        }
        if (friends.Count == 0)
            return;
        var drawn = sum * random.value;
        foreach (var (tile, weight) in friends)
        {
            if (drawn <= weight)
            {
                // The priority is 300 divided by the average weight: 0.8 and 0.25 give 300 * 2 /
                // 1.05 = 571, whichever of the two is drawn.
                choice.Take((int)(300 * friends.Count / sum), tile);
                return;
            }
            drawn -= weight;
        }
    }

    /// <summary>Removes negative effects from allies, or positive ones from enemies.</summary>
    [Weighs("FairyDispel")]
    private void DecideFairyTarget(ActionBuff specialBuff, ref SpecialChoice choice)
    {
        _possibleTargets.Clear();
        foreach (var tile in scene.field)
        {
            if (tile.creature == null || !specialBuff.CanTarget(tile, false))
                continue;
            var isEnemy = IsEnemy(tile.creature);
            // One matching effect is enough, and more of them add no weight. In the draw, an ally
            // counts twice as much as an enemy.
            if (tile.creature.effects.Exists(effect => IsWorthDispelling(effect, isEnemy)))
                _possibleTargets.Add(new() { target = tile, priority = isEnemy ? 500 : 1000 });
        }
        DrawFriend(ref choice);
    }

    /// <summary>Control effects stay on allies, which would become enemies again without them.</summary>
    private static bool IsWorthDispelling(CreatureStackEffect effect, bool isEnemys) =>
        effect.type == CreatureStackEffectType.Casted && (isEnemys
            ? effect.GetIndication() == CreatureStackEffectIndication.Positive
            : effect.GetIndication() == CreatureStackEffectIndication.Negative && !effect.IsControl());

    private void DrawFriend(ref SpecialChoice choice)
    {
        if (_possibleTargets.Count > 0)
            choice.Take(500, GetRandomTarget()!);
    }

    [Weighs("DemonOrder")]
    private void FindBuffTargetsCheckFaction(ActionBuff special, ref SpecialChoice choice) =>
        DrawFriendWhere(special, kind => kind.level <= 3 && kind.faction == _mover.creature.metadata.faction, ref choice);

    [Weighs("BrigadierMotivation")]
    private void FindBuffTargets(ActionBuff special, ref SpecialChoice choice) =>
        DrawFriendWhere(special, static kind => kind.level <= 2, ref choice);

    /// <summary>Picks a random stack, weighted by power.</summary>
    private void DrawFriendWhere(ActionBuff special, Predicate<CreatureMetadata> accepts, ref SpecialChoice choice)
    {
        _possibleTargets.Clear();
        foreach (var stack in _mover.player!.aliveArmy)
            if (accepts(stack.creature.metadata) && special.CanTarget(stack.tile, false))
                _possibleTargets.Add(new() { target = stack.tile, priority = stack.power });
        DrawFriend(ref choice);
    }

    /// <summary>Gives a turn to the ally with the strongest attack, unless it is much weaker than the stack's own.</summary>
    [Weighs("JarlCall")]
    private void DecideJarlCall(TargetedCreatureAction special, ref SpecialChoice choice)
    {
        // Without a default action or a main target this stays 0, which switches off the
        // comparison below and avoids a division by zero.
        var own = _defaultAction != null && choice.mainTarget?.creature is { } target
            ? _defaultAction.GetAverageDamage(target)
            : Fix64.Zero;
        var best = Fix64.Zero;
        foreach (var found in special.EnumerateCreatureTargets())
        {
            var attributes = found.stack.GetEffectiveAttributes();
            if (found.stack == _mover || !special.CanTarget(found.stack.tile, false)
                || attributes.effectiveSpeed == 0 || attributes.Has(CreatureAttributes.SkipTurn))
                continue;
            var damage = GetGreatestDamage(found.stack.creature.defaultAction);
            // If the stack's own damage is 100, an ally must deal more than 40. Because best
            // starts at 0, an ally that deals no damage is passed over.
            if (damage <= best || (own != Fix64.Zero && damage / own <= (Fix64)2 / 5))
                continue;
            best = damage;
            choice.Take(500, found.stack.tile);
        }
    }

    /// <summary>
    /// Judges an ally by the best target that its own action lists, not by the main target of the
    /// acting stack. No action or no target gives 0.
    /// </summary>
    private static Fix64 GetGreatestDamage(CreatureAction? action)
    {
        var greatest = Fix64.Zero;
        if (action == null)
            return greatest;
        action.UpdateState();
        foreach (var found in action.EnumerateCreatureTargets())
            greatest = Fix64.Max(greatest, action.GetAverageDamage(found.stack));
        return greatest;
    }
}
