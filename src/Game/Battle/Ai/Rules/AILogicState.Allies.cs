namespace Hexbanner;

// Abilities that help friends.
public partial class AILogicState
{
    /// <summary>Prefers who has lost about a quarter of its creatures, and itself least.</summary>
    [Weighs("NeophyteBuff")]
    private void DecideNeophyteBuff(CreatureAction special, ref SpecialChoice choice)
    {
        var (friends, sum) = (new List<(FieldTile tile, float weight)>(), 0f);
        foreach (var stack in scene.currentPlayer!.aliveArmy)
        {
            if (!special.CanTarget(stack.tile, false))
                continue;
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
                choice.Take((int)(300 * friends.Count / sum), tile);
                return;
            }
            drawn -= weight;
        }
    }

    /// <summary>Frees friends from what harms them, or enemies from what helps them.</summary>
    [Weighs("FairyDispel")]
    private void DecideFairyTarget(ActionBuff specialBuff, ref SpecialChoice choice)
    {
        _possibleTargets.Clear();
        foreach (var tile in scene.field)
        {
            if (tile.creature == null)
                continue;
            var isEnemy = IsEnemy(tile.creature);
            if (tile.creature.effects.Exists(effect => IsWorthDispelling(effect, isEnemy)))
                _possibleTargets.Add(new() { target = tile, priority = isEnemy ? 500 : 1000 });
        }
        DrawFriend(ref choice);
    }

    /// <summary>A friend who is under somebody's control was an enemy before.</summary>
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
        DrawFriendWhere(kind => kind.level <= 3 && kind.faction == _mover.creature.metadata.faction, ref choice);

    [Weighs("BrigadierMotivation")]
    private void FindBuffTargets(ActionBuff special, ref SpecialChoice choice) =>
        DrawFriendWhere(static kind => kind.level <= 2, ref choice);

    /// <summary>The more power a stack has, the likelier it is chosen.</summary>
    private void DrawFriendWhere(Predicate<CreatureMetadata> accepts, ref SpecialChoice choice)
    {
        _possibleTargets.Clear();
        foreach (var stack in _mover.player!.aliveArmy)
            if (accepts(stack.creature.metadata))
                _possibleTargets.Add(new() { target = stack.tile, priority = stack.power });
        DrawFriend(ref choice);
    }

    /// <summary>Has the friend act who can hit hardest, unless that is much less than the stack's own blow.</summary>
    [Weighs("JarlCall")]
    private void DecideJarlCall(TargetedCreatureAction special, ref SpecialChoice choice)
    {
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
            if (damage <= best || (own != Fix64.Zero && damage / own <= (Fix64)2 / 5))
                continue;
            best = damage;
            choice.Take(500, found.stack.tile);
        }
    }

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
