/*
 * Finds landing tiles for abilities that move the stack, in three ways. The plain teleport floods
 * the field from the main target and then from the stack on one shared map, and takes the tile
 * nearest to the target. The dragon rules collect possible starting tiles in _utilityList with
 * FillStarts, rate what each would hit and clear the list. The shooter rules ask FindRetreat for a
 * better tile and then switch off the retreat on foot. Utility maps must be released after use,
 * and the list must be empty before FillStarts, which only appends.
 */
namespace Hexbanner;

// Rules for abilities that move the stack.
public partial class AILogicState
{
    // Flags with which two searches share one map.
    private const int NearTarget = 0;
    /// <summary>
    /// Each search has its own flag, because the second must enter tiles that the first has already
    /// visited.
    /// </summary>
    private const int InReach = 1;

    /// <summary>Moves next to an enemy that is too far away to walk to.</summary>
    [Weighs("MonkTeleport", "GhostDreadfulTeleport", "ArchdemonTeleport", "DragonTeleport")]
    private void DecideTeleport(ActionTeleport special, ref SpecialChoice choice)
    {
        // The range is read last, so a misfit is reported only when the stack has a target and
        // points to act with.
        if (choice.mainTarget == null || _moverActionPoints <= 0 || GetTeleportRange(special) is not { } range)
            return;
        var map = scene.AcquireUtilityMap();
        MarkNearTarget(map, choice.mainTarget);
        // If the search from the target got as far as the stack's own tile, the stack can walk
        // there and needs no teleport.
        if (!map[_mover.tile].GetFlag(NearTarget))
            FindLanding(map, special, range, ref choice);
        scene.ReleaseUtilityMap(map);
    }

    private static int? GetTeleportRange(TargetedCreatureAction special)
    {
        if (special.targeting is ActionTargetingFreeTile targeting)
            return targeting.range;
        ReportMisfit(special);
        return null;
    }

    /// <summary>Marks the free tiles from which the target can be reached, with their distances.</summary>
    private void MarkNearTarget(UtilityMap map, FieldTile target)
    {
        map[target].SetFlag(NearTarget, true);
        map.Reach(target.index, 0);
        while (map.queue.TryDequeue(out var at))
        {
            var steps = map[at].value + 1;
            foreach (var next in scene.field.GetTileAtIndex(at)!)
            {
                ref var cell = ref map[next];
                if (cell.GetFlag(NearTarget) || !next.IsFreeFor(_mover))
                    continue;
                // A tile is flagged before the step limit is tested, so with 3 action points tiles
                // up to 3 steps away are flagged, but those at 3 aren't extended.
                cell.SetFlag(NearTarget, true);
                // Must be set before the tile is queued, as the outer loop reads the value back to
                // count on.
                cell.value = steps;
                if (steps < _moverActionPoints)
                    map.queue.Enqueue(next.index);
            }
        }
    }

    /// <summary>Chooses the marked tile nearest to the target, within a range that ignores obstacles.</summary>
    private void FindLanding(UtilityMap map, ActionTeleport special, int range, ref SpecialChoice choice)
    {
        // A negative range means no limit.
        var limit = range >= 0 ? range : int.MaxValue;
        var nearest = int.MaxValue;
        // Flagging the start keeps the stack's own tile from being chosen as a landing.
        map[_mover.tile].SetFlag(InReach, true);
        // With range 0 nothing is queued and the loop ends at once, since the first search has
        // left the queue empty.
        if (limit >= 1)
            map.Reach(_mover.tile.index, 0);
        while (map.queue.TryDequeue(out var at))
        {
            var steps = map[at].value + 1;
            foreach (var next in scene.field.GetTileAtIndex(at)!)
            {
                ref var cell = ref map[next];
                if (cell.GetFlag(InReach))
                    continue;
                // Until this search visits a tile, its value is the distance to the target. It
                // must be read here, because the lines below replace it with the steps from the
                // stack. Equal distances keep the tile found first, which is the one nearer to the
                // stack.
                if (cell.GetFlag(NearTarget) && cell.value < nearest && special.CanTarget(next, false))
                {
                    nearest = cell.value;
                    choice.Take(1000, next);
                }
                cell.SetFlag(InReach, true);
                cell.value = steps;
                if (steps < limit)
                    map.queue.Enqueue(next.index);
            }
        }
    }

    /// <summary>Chooses the line that crosses the most enemies, and lands behind them.</summary>
    [Weighs("DragonTeleportDamage")]
    private void DecideBlackDragon(ActionTeleportDragonBlack special, ref SpecialChoice choice)
    {
        if (special.targeting is not ActionTargetingDragonBlack targeting)
        {
            ReportMisfit(special);
            return;
        }
        var best = 0f;
        FillStarts(targeting.maxRange);
        foreach (var start in _utilityList)
            foreach (var direction in Utilities.Directions)
            {
                // The cheap damage estimate comes first, and the landing is worked out only for a
                // line that beats the best so far.
                var damage = GetDamageFrommBlackDragon(special, direction, start, targeting.maxRange);
                if (damage <= best)
                    continue;
                var landing = GetBlackDragonTarget(direction, start, targeting.maxRange);
                // A line without a usable landing is skipped before the best value is raised, so
                // it can't shut out a weaker line that works.
                if (!landing.IsFreeFor(_mover) || Lines.CountSteps(start, landing) < targeting.minRange)
                    continue;
                best = damage;
                choice.Take(1000, landing, start);
            }
        _utilityList.Clear();
    }

    /// <summary>
    /// Collects the tiles from which the stack can act after a move, including its current one. The order breaks ties, so it must
    /// be the same on all devices.
    /// </summary>
    private void FillStarts(int range)
    {
        var map = scene.AcquireUtilityMap();
        foreach (var tile in scene.field)
        {
            // The search runs backwards: from each tile on which the stack could stand, its own
            // included, it goes outward in each direction. What it meets within the range are the
            // tiles from which a straight line can end on such a place.
            if (tile != _mover.tile && !tile.IsFreeForCreature(_mover.creature))
                continue;
            foreach (var direction in Utilities.Directions)
                for (var steps = 1; steps <= range; steps++)
                {
                    // The edge of the field ends this direction.
                    if (scene.field.GetTileAtIndex(tile.index + steps * direction) is not { } start)
                        break;
                    if (map.IsMarked(start))
                        continue;
                    // Marked before the tests, so a tile that fails them isn't tested again, and
                    // one that passes is added only once.
                    map[start].marked = true;
                    if (start.IsFreeFor(_mover) && IsInWalk(start))
                        _utilityList.Add(start);
                }
        }
        scene.ReleaseUtilityMap(map);
    }

    private float GetDamageFrommBlackDragon(
        ActionTeleportDragonBlack special, IntVector2 direction, FieldTile from, int range)
    {
        var sum = 0f;
        // The last two tiles of the line don't count: with range 6, tiles 1 to 4 are searched. A
        // range of 2 or less gives zero, so no line is taken.
        for (var i = 1; i <= range - 2; i++)
            if (scene.field.GetTileAtIndex(from.index + i * direction)?.creature is { } stack && IsEnemy(stack))
                sum += special.damage.maxValue;
        return sum;
    }

    /// <summary>The first free tile behind the last stack on the line, or the end of the line.</summary>
    private FieldTile GetBlackDragonTarget(IntVector2 direction, FieldTile from, int range)
    {
        var end = range;
        // Shortens the line until its end lies on the field. It stops at 0 at the latest, which is
        // the starting tile itself.
        while (end > 0 && scene.field.GetTileAtIndex(from.index + end * direction) is null)
            end--;
        var target = scene.field.GetTileAtIndex(from.index + end * direction)!;
        // Walks back from the end while the tiles hold no stack. With range 5 and an enemy at 2,
        // it passes 4 and 3, stops at 2 and returns tile 3. The end tile itself isn't tested here,
        // so the caller must check that the landing is free.
        for (var i = 1; i <= range; i++)
        {
            if (scene.field.GetTileAtIndex(from.index + (end - i) * direction) is not { creature: null } tile)
                break;
            target = tile;
        }
        return target;
    }

    /// <summary>Lands on the tile with the most adjacent enemies.</summary>
    [Weighs("DragonTeleportWave")]
    private void DecideDragonTeleportWave(ActionTeleportWave special, ref SpecialChoice choice)
    {
        if (GetTeleportRange(special) is not { } range)
            return;
        var best = 0f;
        FillStarts(range);
        foreach (var landing in _utilityList)
        {
            var damage = GetDamageFromWaveDragon(special, landing);
            // FillStarts includes the stack's present tile, which is no use as a landing, so it is
            // left out here.
            if (damage <= best || landing == _mover.tile)
                continue;
            best = damage;
            choice.Take(1000, landing, _mover.tile);
        }
        _utilityList.Clear();
    }

    private float GetDamageFromWaveDragon(ActionTeleportWave special, FieldTile from)
    {
        var sum = 0f;
        // Counts the enemies around the landing, each with the same damage, so the tile with the
        // most of them wins and one with none is worth zero.
        foreach (var tile in from)
            if (tile.creature != null && IsEnemy(tile.creature))
                sum += special.damage.maxValue;
        return sum;
    }

    /// <summary>Moves a shooter away from its enemies, to any tile in its reach.</summary>
    [Weighs("GhostShooterTeleport")]
    private void DecideTeleportRanged(ActionTeleport special, ref SpecialChoice choice)
    {
        // If the best tile is the present one, the stack stays and its retreat on foot isn't
        // switched off.
        if (FindRetreat(special, markDistanceForTeleportator, ref choice, out _) is not { } place || place == _mover.tile)
            return;
        TakeRetreat(place, ref choice);
    }

    /// <summary>Moves a shooter as far as possible towards a better tile.</summary>
    [Weighs("PirateGirlJump")]
    private void DecidePirateGirlJump(ActionTeleport special, ref SpecialChoice choice)
    {
        if (FindRetreat(special, null, ref choice, out var range) is not { } place)
            return;
        var (from, to) = (_mover.tile, place);
        var steps = scene.GetDistance(from.tileX, from.tileY, to.tileX, to.tileY, range, out var x, out var y, _mover);
        // A shorter way isn't worth the jump: with 4 action points a way of 3 steps is refused and
        // one of 4 is taken. After a refusal _decideEscape is unchanged.
        if (steps >= _moverActionPoints)
            TakeRetreat(scene.field.GetTileAtIndex(x, y)!, ref choice);
    }

    /// <summary>
    /// Returns the tile that DecideRangedEscape prefers, or null when there is no main target, no
    /// action point, no fitting targeting or no ranged default action. The range is 0 in those
    /// cases.
    /// </summary>
    private FieldTile? FindRetreat(
        ActionTeleport special, MarkEscapeDistance? markDistance, ref SpecialChoice choice, out int range)
    {
        range = 0;
        if (choice.mainTarget == null || _moverActionPoints < 1 || GetTeleportRange(special) is not { } reach)
            return null;
        if (_defaultAction is not ActionRanged ranged)
        {
            ReportMisfit(special);
            return null;
        }
        range = reach;
        // The search may go as far as a walk and a teleport together: 4 action points and range 3
        // give 7. A null markDistance is passed on as it is.
        return DecideRangedEscape(
            choice.mainTarget, ranged, _moverActionPoints + range, markDistance, out choice.debugString);
    }

    /// <summary>Keeps the stack from also retreating on foot, and memorizes its target.</summary>
    private void TakeRetreat(FieldTile place, ref SpecialChoice choice)
    {
        _decideEscape = false;
        choice.Take(1000, place);
        choice.memorize = choice.mainTarget;
    }

    /// <summary>Marks distances for a teleport: only tiles next to the start can be blocked.</summary>
    private void markDistanceForTeleportator(ref UtilityMap utilityMap, int x0, int y0, CreatureStack? stack)
    {
        // The search has no step limit of its own and goes on until the queue is empty.
        utilityMap.Reach(new(x0, y0), 0);
        while (utilityMap.queue.TryDequeue(out var at))
        {
            var steps = utilityMap[at].value + 1;
            foreach (var next in scene.field.GetTileAtIndex(at)!)
                if (!utilityMap.IsMarked(next) && (stack == null || steps > 1 || stack.creature.CanPassThroughTile(next)))
                    utilityMap.Reach(next.index, steps);
        }
    }
}
