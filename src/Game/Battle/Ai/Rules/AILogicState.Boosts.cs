/*
 * Decides when the acting stack should spend its turn on strengthening itself. The rules compare
 * distances, recent damage or hit points with what the boost would change, and then call
 * TakeBoost, which aims the ability at the stack's own tile; only the sleep rule calls Take
 * directly, because it may move first. Most reach checks go through GetStepsToAttack and CanReach,
 * and so depend on _defaultAction: without one, no enemy counts as reachable. The rage rules need
 * choice.mainTarget to be set beforehand and also memorize it.
 */
namespace Hexbanner;

// Rules for abilities with which the stack strengthens itself.
public partial class AILogicState
{
    private const int BoostPriority = 500;

    private void TakeBoost(ref SpecialChoice choice) => choice.Take(BoostPriority, _mover.tile);

    /// <summary>The number of steps until the default action can be used on a tile; -1 when it can't be.</summary>
    private int GetStepsToAttack(FieldTile tile) =>
        _defaultAction != null ? _defaultAction.GetDistanceToAct(tile, out _) : -1;

    /// <summary>
    /// The comparison is strict because one action point must remain for the action itself: with 4
    /// points, a target is in reach after at most 3 steps. The lower bound rejects the -1 of an
    /// unusable action.
    /// </summary>
    private bool CanReach(FieldTile tile, int points) => GetStepsToAttack(tile) is var steps and >= 0 && steps < points;

    private static int GetSpeedBonus(ActionBuff special) => special.effect is SpeedEffect speed ? speed.bonus : 0;

    /// <summary>The stack's action points with the boost. Logs an error when the boost adds none.</summary>
    private int GetNewSpeed(ActionBuff special)
    {
        if (special.effect is not SpeedEffect)
            ReportMisfit(special);
        return _moverActionPoints + GetSpeedBonus(special);
    }

    /// <summary>For a shooter with adjacent enemies that can only get away with the boost.</summary>
    [Weighs("ArcherVagabondBoost")]
    private void DecideArcherVagabondBoost(ActionBuff special, ref SpecialChoice choice) =>
        DecideArcherVagabondBoost(GetNewSpeed(special), ref choice);

    private void DecideArcherVagabondBoost(int newSpeed, ref SpecialChoice choice)
    {
        if (newSpeed <= _moverActionPoints || !TouchesEnemy(_mover.tile))
            return;
        foreach (var tile in _mover.tile)
        {
            if (!tile.IsFreeForCreature(_mover.creature) || TouchesEnemy(tile))
                continue;
            var steps = scene.GetDistance(_mover.tile, tile, _mover);
            // A quiet neighbouring tile is already within normal reach, so the boost would be
            // wasted.
            if (steps < _moverActionPoints)
                return;
            if (steps >= newSpeed)
                continue;
            TakeBoost(ref choice);
            return;
        }
        // Passes the longest walk that still leaves a point to act after the boost: a new speed of
        // 3 looks for tiles exactly 2 steps away.
        if (HasRetreatInSecondRing(newSpeed - 1))
            TakeBoost(ref choice);
    }

    private bool HasRetreatInSecondRing(int steps)
    {
        // Two opposite directions lead back to the stack's own tile. It can't count as a retreat,
        // since the caller has already found an enemy next to it.
        foreach (var first in Utilities.Directions)
            foreach (var second in Utilities.Directions)
                if (scene.field.GetTileAtIndex(_mover.tile.index + first + second) is { } tile
                    && tile.IsFreeForCreature(_mover.creature) && !TouchesEnemy(tile)
                    && scene.GetDistance(_mover.tile, tile, _mover) == steps)
                    return true;
        return false;
    }

    /// <summary>For a melee fighter that can only reach an enemy with the boost.</summary>
    [Weighs("GoblinBoot")]
    private void DecideGoblinBoot(ActionBuff special, ref SpecialChoice choice) =>
        DecideGoblinBoot(GetNewSpeed(special), ref choice);

    private void DecideGoblinBoot(int newSpeed, ref SpecialChoice choice)
    {
        var nearest = int.MaxValue;
        foreach (var enemy in _enemies!)
            if (GetStepsToAttack(enemy.tile) is var steps and >= 0)
                nearest = Math.Min(nearest, steps);
        // With 3 points and a bonus of 2, the nearest enemy must be 3 or 4 steps away: at 2 the
        // boost isn't needed, at 5 it doesn't help. If no enemy can be attacked, nearest keeps
        // int.MaxValue and the second condition fails.
        if (nearest >= _moverActionPoints && nearest < newSpeed)
            TakeBoost(ref choice);
    }

    /// <summary>Also used after damage in two rounds in a row.</summary>
    [Weighs("CerberusBuff")]
    private void DecideCerberusnBoot(ActionBuff special, ref SpecialChoice choice)
    {
        if (_mover.consequentDamagesTaken >= 2)
            TakeBoost(ref choice);
        else
            DecideGoblinBoot(special, ref choice);
    }

    [Weighs("MercenaryBurst")]
    private void DecideBurst(ActionBuff special, ref SpecialChoice choice)
    {
        // Unlike DecideGoblinBoot, this also accepts enemies that are in reach without the bonus.
        if (special.effect is not BurstEffect burst)
            ReportMisfit(special);
        else if (_enemies!.Exists(enemy => CanReach(enemy.tile, _moverActionPoints + burst.speedBonus)))
            TakeBoost(ref choice);
    }

    /// <summary>Used before an attack on the main target, which is memorized.</summary>
    [Weighs("BearMad", "RiderSpurt", "PatrolmanBuff", "OgreRage")]
    private void DecideRage(ActionBuff special, ref SpecialChoice choice)
    {
        // An effect that isn't a SpeedEffect adds 0 here and isn't reported, so the target must
        // then be within normal reach.
        if (choice.mainTarget != null && CanReach(choice.mainTarget, _moverActionPoints + GetSpeedBonus(special)))
            TakeRage(ref choice);
    }

    /// <summary>
    /// Callers must have checked that mainTarget isn't null. Memorizing it keeps the following
    /// turns, in which the boost pays off, on the same enemy.
    /// </summary>
    private void TakeRage(ref SpecialChoice choice)
    {
        TakeBoost(ref choice);
        choice.memorize = choice.mainTarget;
    }

    [Weighs("PeasantRage")]
    private void DecidePeasantRage(ActionBuff special, ref SpecialChoice choice)
    {
        if (_defaultAction != null && IsWithin(choice.mainTarget, _moverActionPoints - 1))
            TakeRage(ref choice);
    }

    [Weighs("GoblinBeerBrew")]
    private void DecideBeerBrew(ActionBuff special, ref SpecialChoice choice)
    {
        if (IsWithin(choice.mainTarget, _moverActionPoints + 1))
            TakeRage(ref choice);
    }

    /// <summary>
    /// Measures the walk to the tile itself, while GetStepsToAttack counts the steps until the
    /// default action can be used. The limit is inclusive: with 3 points, DecidePeasantRage accepts
    /// up to 2 steps and DecideBeerBrew up to 4.
    /// </summary>
    private bool IsWithin(FieldTile? tile, int steps) =>
        tile != null && scene.GetDistance(_mover.tile, tile, _mover) <= steps;

    /// <summary>Used by a stack that is under attack, or will be soon.</summary>
    [Weighs("GolemSnowFrozenSkin", "GolemFireShield")]
    private void DecideStoneSkin(ActionBuff special, ref SpecialChoice choice)
    {
        if (_mover.consequentDamagesTaken > 1)
        {
            TakeBoost(ref choice);
            return;
        }
        if (_moverAttributes.effectiveSpeed < 1)
            return;
        // The stack's own reach, reduced by the penalty of the skin, serves as the measure of
        // danger. With 4 points and a penalty of 2, melee enemies count up to 1 step away and
        // shooters up to 2. The minimum of 1 keeps enemies that can be attacked without a step.
        var reach = special.effect is GolemDefenseEffect skin
            ? Math.Max(1, _moverActionPoints - skin.speedPenalty)
            : _moverActionPoints;
        foreach (var enemy in _enemies!)
            if (CanReach(enemy.tile, enemy.creature.isShooter ? reach + 1 : reach))
                TakeBoost(ref choice);
    }

    /// <summary>Used against an enemy that survives many shots.</summary>
    [Weighs("ChargeShot")]
    private void DecideChargeShot(CreatureAction special, ref SpecialChoice choice)
    {
        if (_defaultAction is ActionRangedCharged shot && _enemies!.Exists(CanTakeManyShots))
            TakeBoost(ref choice);

        bool CanTakeManyShots(CreatureStack enemy)
        {
            var damage = CreatureStack.CalculateDamageDataWithEffects(
                enemy, _mover, _mover.count, shot, shot.chargedDamage.CreateDamageInput(Fix64.One)).average;
            // The average of one charged shot is cut to a whole number first: 10.9 becomes 10, so
            // the enemy needs at least 60 hit points.
            return enemy.totalHitPoints >= 6 * (int)damage;
        }
    }

    [Weighs("GoblingSlingInsidiousShot")]
    private void DecideInsidiousShot(CreatureAction special, ref SpecialChoice choice)
    {
        if (!TouchesEnemy(_mover.tile))
            TakeBoost(ref choice);
    }

    /// <summary>Used when the stack is wounded and has no memorized target. It first moves away from adjacent enemies.</summary>
    [Weighs("BearSleep")]
    private void DecideBearSleep(ActionBuff special, ref SpecialChoice choice)
    {
        if (_mover.scriptData.ContainsKey(MemorizedTargetKey))
            return;
        // True at half of the maximum or less: 25 of 50 qualifies, 26 doesn't. A stack above that
        // still sleeps after repeated damage if some enemy strikes physically.
        var isWounded = _moverAttributes.maxHitPoints >= 2 * _mover.hitPoints;
        if (!isWounded && (_mover.consequentDamagesTaken <= 1 || !_enemies!.Exists(StrikesPhysically)))
            return;
        var escape = FindQuietPlace();
        choice.Take(BoostPriority, escape ?? _mover.tile, escape);
    }

    private bool StrikesPhysically(CreatureStack enemy) =>
        enemy.creature.defaultAction != null
        && enemy.creature.defaultAction.GetDamageInput(_mover.tile).type == ActionDamageType.Physical;

    /// <summary>
    /// Returns the first free neighbouring tile without an adjacent enemy, in the order of
    /// enumeration. Null means that no move is needed or none is possible, and the caller then
    /// sleeps on the spot.
    /// </summary>
    private FieldTile? FindQuietPlace()
    {
        if (_moverActionPoints <= 0 || !TouchesEnemy(_mover.tile))
            return null;
        foreach (var tile in _mover.tile)
            if (tile.IsFreeForCreature(_mover.creature) && !TouchesEnemy(tile))
                return tile;
        return null;
    }
}
