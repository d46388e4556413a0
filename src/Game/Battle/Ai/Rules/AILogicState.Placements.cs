/*
 * Scores tiles for abilities that put something on the field or whose effect depends on where the
 * stack stands. The placing rules collect candidate tiles in the shared _utilityList, rate each
 * one and clear the list at the end, as FillSurroundings only appends and leftovers would become
 * candidates of the next rule. The wave rule instead searches the tiles in walking reach on a
 * utility map, which it must release. Rules that need a certain kind of targeting report a misfit
 * and leave the choice alone when they find another.
 */
namespace Hexbanner;

// Rules for abilities that place objects, or that depend on the stack's position.
public partial class AILogicState
{
    /// <summary>Places the summoned creature where it can attack the most enemies the soonest.</summary>
    [Weighs("OrcShamanSummon", "DruidSpawnThron", "DemonologRandonSpawn", "DiggerStoneSpawn")]
    private void DecideOrcShamanSummon(ActionTargetedSpawn special, ref SpecialChoice choice)
    {
        if (special.GetTargeting() is not { } targeting || special.creature == null)
        {
            ReportMisfit(special);
            return;
        }
        // The targeting itself decides which tiles are allowed, so the loop below only rates them.
        targeting.FillTargets(_utilityList);
        var best = 0f;
        foreach (var tile in _utilityList)
        {
            var value = GetSummonValue(special.creature, tile);
            // A tile from which no enemy can be reached is worth zero and is never taken.
            if (value <= best)
                continue;
            best = value;
            choice.Take(500, tile);
        }
        _utilityList.Clear();
    }

    private float GetSummonValue(Creature creature, FieldTile tile)
    {
        var sum = 0f;
        foreach (var enemy in _enemies!)
        {
            // The distance is measured for the creature to be summoned, not for the stack that
            // summons it.
            var distance = scene.GetDistance(tile, enemy.tile, creature.stack);
            if (distance == BattleScene.Unreachable)
                continue;
            // A creature with speed 0 counts as arriving at once, which also avoids a division by
            // zero. With speed 3 and distance 6 it needs 2 turns, so a shooter adds 2/3 and
            // another enemy 1/3.
            var turns = creature.attributes.speed == 0 ? 0 : distance / creature.attributes.speed;
            sum += (enemy.creature.isShooter ? 2f : 1f) / (turns + 1);
        }
        return sum;
    }

    /// <summary>Teleports to the infernal point nearest to an enemy, unless an enemy is within walking distance.</summary>
    [Weighs("InfernalSpecialSpot")]
    private void DecideInfernalSpot(ActionTeleport special, ref SpecialChoice choice)
    {
        if (special.targeting is not ActionTargetingInfernalPoints points)
        {
            ReportMisfit(special);
            return;
        }
        // The present distance is the first value to beat, so a point is taken only if it brings
        // the stack strictly nearer to an enemy.
        var nearest = GetDistanceToEnemies(_mover.tile);
        if (nearest <= _mover.creature.attributes.speed)
            return;
        foreach (var point in points.currentTargets)
        {
            var distance = GetDistanceToEnemies(point);
            if (distance >= nearest)
                continue;
            nearest = distance;
            choice.Take(1000, point);
        }
    }

    /// <summary>The stack's distance from a tile to the nearest enemy.</summary>
    private int GetDistanceToEnemies(FieldTile from)
    {
        // This start value is also the result when there are no enemies.
        var nearest = BattleScene.Unreachable;
        foreach (var enemy in _enemies!)
            nearest = Math.Min(nearest, scene.GetDistance(from, enemy.tile, _mover));
        return nearest;
    }

    /// <summary>Drops the stone where it deals the most damage to enemies and the least to allies.</summary>
    [Weighs("SpawnCyclopsStone")]
    private void DecideSpawnCyclopsStone(ActionTargetedSpawn special, ref SpecialChoice choice)
    {
        // The damage is defined by a wave component on the creature to be spawned; the argument
        // true includes inactive objects in the search.
        if (special.targeting is not ActionTargetingPlaceCreature targeting || special.creature == null
            || special.creature.GetComponentInChildren<ActionWave>(true) is not { } wave)
        {
            ReportMisfit(special);
            return;
        }
        // A range of -1 means no limit. Any other range is reduced by one, so 3 searches 2 tiles
        // far.
        FillSurroundings(targeting.range == -1 ? int.MaxValue : targeting.range - 1, special.creature.stack);
        foreach (var tile in _utilityList)
        {
            var damage = (int)Fix64.Round(GetStoneDamage(special, wave, tile));
            // The rounded damage is itself the priority and competes with the one already in the
            // choice. Tiles that round to the same number keep the earlier one, which is the
            // nearer.
            if (damage > choice.actionPriority)
                choice.Take(damage, tile);
        }
        _utilityList.Clear();
    }

    /// <summary>Collects the tiles around the stack that are free for an object, the nearer ones first.</summary>
    private void FillSurroundings(int range, FieldObject? visitor)
    {
        foreach (var tile in Wave.Around(_mover.tile, range))
            if (tile.IsFreeFor(visitor))
                _utilityList.Add(tile);
    }

    private Fix64 GetStoneDamage(ActionTargetedSpawn special, ActionWave wave, FieldTile place)
    {
        var sum = Fix64.Zero;
        // Stacks that aren't enemies count against the place: 120 damage to an enemy and 50 to an
        // ally give 70. A place that harms allies more is negative.
        foreach (var tile in place)
        {
            if (tile.creature == null)
                continue;
            var damage = CreatureStack.CalculateDamageDataWithEffects(
                tile.creature, special.creature!.stack, special.spawnCount, special, wave.GetDamageInput(tile)).average;
            sum += IsEnemy(tile.creature) ? damage : -damage;
        }
        return sum;
    }

    /// <summary>Places the trap as close to an enemy as possible.</summary>
    [Weighs("ArtieferTrapSpawn")]
    private void DecideSpawnArtificerTrap(ActionTargetedSpawnTrap special, ref SpecialChoice choice)
    {
        if (special.targeting is not ActionTargetingProximityCurrent targeting)
        {
            ReportMisfit(special);
            return;
        }
        // A proximity of -1 means no limit. The trap prototype is the visitor for which the tiles
        // must be free.
        FillSurroundings(targeting.proximity == -1 ? int.MaxValue : targeting.proximity, special.trapPrototype);
        var nearest = BattleScene.Unreachable;
        foreach (var tile in _utilityList)
            foreach (var enemy in _enemies!)
            {
                var distance = scene.GetDistance(tile, enemy.tile);
                // Equal distances keep the earlier tile, so among equally good places the one
                // nearer to the stack wins.
                if (distance >= nearest)
                    continue;
                nearest = distance;
                choice.Take(500, tile);
            }
        _utilityList.Clear();
    }

    /// <summary>Finds the tile where the wave deals the most damage, and compares it with the default attack.</summary>
    [Weighs("HolyWave", "ToughGuyCry", "BlademasterWave")]
    private void DecideWavePosition(CreatureAction special, ref SpecialChoice choice)
    {
        // A dead or missing main target, or a stack without a default action, gives zero, which
        // selects the fixed priority below.
        var attack = _defaultAction != null && choice.mainTarget?.creature is { isDead: false } target
            ? _defaultAction.GetAverageDamage(target)
            : Fix64.Zero;
        var best = Fix64.Zero;
        var map = scene.AcquireUtilityMap();
        map.Reach(_mover.tile.index, 0);
        // Breadth-first search from the stack's own tile: the queue returns tiles in order of
        // steps, so each is reached by a shortest path, and of equally good tiles the one with the
        // shorter walk wins.
        while (map.queue.TryDequeue(out var at))
        {
            var tile = scene.field.GetTileAtIndex(at)!;
            var steps = map[at].value + 1;
            var damage = GetHarm(special, tile, tile, out _);
            if (damage > best)
            {
                best = damage;
                // The priority is relative to the default attack: a wave of 80 against an attack
                // of 120 gives 200, and equal damage gives 300. Without an attack to compare with
                // it is 1000.
                choice.Take(attack > Fix64.Zero ? (int)Fix64.Round(damage * 300 / attack) : 1000, tile, tile);
            }
            foreach (var next in tile)
                if (steps < _moverActionPoints && !map.IsMarked(next) && next.IsFreeFor(_mover))
                    map.Reach(next.index, steps);
        }
        scene.ReleaseUtilityMap(map);
    }

    /// <summary>Chooses the target with the most damage, including that to its neighbours.</summary>
    [Weighs("MageMeteor", "ImpSpecial", "CaptainBomb")]
    private void DecideSplash(CreatureAction special, ref SpecialChoice choice)
    {
        var best = Fix64.Zero;
        foreach (var found in special.EnumerateCreatureTargets())
        {
            var tile = found.stack.tile;
            if (!special.CanTarget(tile, false))
                continue;
            var value = GetHarm(special, _mover.tile, tile, out var victims);
            if (value <= best || IsAttackBetter(tile, value))
                continue;
            best = value;
            // One victim gives only priority 100; splash is rated at 500 when it hits more than
            // one.
            choice.Take(victims > 1 ? 500 : 100, tile);
        }
    }
}
