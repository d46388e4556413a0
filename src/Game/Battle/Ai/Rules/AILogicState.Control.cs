/*
 * Chooses victims for abilities that take over, silence, immobilize or weaken stacks, and places
 * for some that raise or summon. Simple rules gather every suitable tile in the shared
 * _utilityList and let DrawTile pick one with equal chances. That list is emptied after the draw
 * and not before the filling, so a rule that adds to it must finish with DrawTile, or the next one
 * starts with leftovers. The remaining rules score the targets in a loop and call choice.Take
 * again whenever a better one turns up, so the last call carries the winner.
 */
namespace Hexbanner;

// Rules for abilities that control or weaken other stacks.
public partial class AILogicState
{
    /// <summary>Picks one of the collected tiles at random, if there are any.</summary>
    private void DrawTile(int priority, ref SpecialChoice choice)
    {
        if (_utilityList.Count > 0)
            choice.Take(priority, _utilityList[random.Range(0, _utilityList.Count)]);
        _utilityList.Clear();
    }

    private void DrawTileWhere(Predicate<FieldTile> accepts, int priority, ref SpecialChoice choice)
    {
        foreach (var tile in scene.field)
            if (accepts(tile))
                _utilityList.Add(tile);
        DrawTile(priority, ref choice);
    }

    /// <summary>
    /// Asks the targeting object directly and accepts only tiles where it reports Action. An
    /// ability without such an object is reported and gets no choice.
    /// </summary>
    [Weighs(
        "WatchmanSpecialRaise", "SkeletonHardRaise", "LeachNecro", "IllusionistessPhantom", "ThrowEnemyBack",
        "WitchBlind", "WitchHex", "HostessCharm")]
    private void DecideSkeletonHardRaise(TargetedCreatureAction special, ref SpecialChoice choice)
    {
        if (special.GetTargeting() is { } targeting)
            DrawTileWhere(tile => targeting.CheckTarget(tile) == ActionTargetCheckInfo.Action, 500, ref choice);
        else
            ReportMisfit(special);
    }

    [Weighs("DemonessWhip", "ButcherHook")]
    private void DecideButcherAbility(ActionRanged special, ref SpecialChoice choice) =>
        DrawTileWhere(tile => special.MarkTarget(tile, false) == ActionTargetCheckInfo.Action, 500, ref choice);

    /// <summary>
    /// Works like DecideButcherAbility, but with three times its priority.
    /// </summary>
    [Weighs("DragonBoneHypnosis", "KeeperCall")]
    private void DecideHypnosis(CreatureAction special, ref SpecialChoice choice) =>
        DrawTileWhere(tile => special.MarkTarget(tile, false) == ActionTargetCheckInfo.Action, 1500, ref choice);

    /// <summary>Silences an enemy that still has abilities to use.</summary>
    [Weighs("SeaDevilSilence")]
    private void DecideSeaDevilSilence(TargetedCreatureAction special, ref SpecialChoice choice)
    {
        foreach (var found in FindTargets(special))
            if (CanBeSilenced(found.stack))
                _utilityList.Add(found.stack.tile);
        DrawTile(500, ref choice);
    }

    /// <summary>Silences all enemies at once.</summary>
    [Weighs("SeaDevilBossSilence")]
    private void DecideSeaDevilBossSilence(CreatureAction special, ref SpecialChoice choice)
    {
        if (_enemies!.Exists(CanBeSilenced))
            choice.Take(500, _mover.tile);
    }

    /// <summary>
    /// A stack that is already silenced doesn't qualify, nor does one whose special actions are
    /// missing or won't be available on its turn, because silence would take nothing from it.
    /// </summary>
    private static bool CanBeSilenced(CreatureStack stack)
    {
        if (stack.GetEffectiveAttributes().Has(CreatureAttributes.Silence))
            return false;
        foreach (var special in stack.creature.specialActions ?? [])
            if (WillBeAvailable(special))
                return true;
        return false;
    }

    /// <summary>
    /// The state is updated before the question is asked, since the action can belong to a stack
    /// that isn't acting now. A null entry counts as unavailable.
    /// </summary>
    private static bool WillBeAvailable(CreatureAction? action)
    {
        if (action == null)
            return false;
        action.UpdateState();
        return action.WillBeAvailableOnCreatureTurn();
    }

    /// <summary>Takes control of an enemy, but never of the last one.</summary>
    [Weighs("ThiefKingControl", "PossessedControl", "DemonessControl")]
    private void DecideControl(CreatureAction special, ref SpecialChoice choice)
    {
        foreach (var enemy in _enemies!)
            if (special.CanTarget(enemy.tile, false))
                _utilityList.Add(enemy.tile);
        // Counts the enemies that the ability can target, not all that live: if two are left and
        // only one can be targeted, the ability isn't used either.
        if (_utilityList.Count < 2)
            _utilityList.Clear();
        DrawTile(500, ref choice);
    }

    /// <summary>Targets the enemy with the highest priority among those that will shoot.</summary>
    [Weighs("ShipboyShot")]
    private void DecideShipboyShot(CreatureAction special, ref SpecialChoice choice) =>
        DecideBestTarget(special, ref choice, static found =>
            found.stack.FindEffect("ShipboyShot") is null && WillShoot(found.stack.creature));

    /// <summary>
    /// A creature whose default action is melee still counts if one of its special actions is
    /// ranged and will be available. The type is tested first, so the state of other actions isn't
    /// touched.
    /// </summary>
    private static bool WillShoot(Creature creature)
    {
        if (creature.defaultAction is ActionRanged && WillBeAvailable(creature.defaultAction))
            return true;
        foreach (var special in creature.specialActions ?? [])
            if (special is ActionRanged && WillBeAvailable(special))
                return true;
        return false;
    }

    [Weighs("DriadSleep", "HuntsmanNet", "SatyrSong")]
    private void DecideDriadSleep(ActionBuff special, ref SpecialChoice choice)
    {
        // All three abilities test for the same effect, so a stack that has DriadSleep is also
        // spared by the net and the song. Any result but None is accepted here, where
        // DecideButcherAbility insists on Action.
        foreach (var found in special.EnumerateCreatureTargets())
            if (found.stack.FindEffect("DriadSleep") is null
                && special.MarkTarget(found.stack.tile, false) != ActionTargetCheckInfo.None)
                _utilityList.Add(found.stack.tile);
        DrawTile(500, ref choice);
    }

    [Weighs("PyroBurn", "GhostIceGrip")]
    private void DecideHarm(ActionBuff special, ref SpecialChoice choice) => DecideBestTarget(special, ref choice);

    /// <summary>Immobilizes the enemy that threatens most stacks. One that can't attack ends the search for abilities.</summary>
    [Weighs("Freeze", "ElementalistRoots", "ThornRoots")]
    private void DecideImmobilize(ActionBuff special, ref SpecialChoice choice)
    {
        var (best, power) = (0, 0);
        foreach (var found in FindTargets(special))
        {
            var (stack, attributes) = (found.stack, found.stack.GetEffectiveAttributes());
            if (attributes.effectiveSpeed == 0 || attributes.Has(CreatureAttributes.Soaring))
                continue;
            // Comes after the speed check, so an enemy that is soaring or already immobile doesn't
            // end the search even if it can't attack.
            if (!stack.creature.isShooter && stack.creature.defaultAction == null)
            {
                choice.endsAll = true;
                return;
            }
            // A melee enemy next to two of our shooters gets 4 from CountHarried; if CountSpared
            // adds 1, the score is 5 and the priority 500. Equal scores are decided by power, and
            // a score of 0 is never taken.
            var score = CountHarried(stack) + (stack.creature.isShooter ? 0 : CountSpared(stack));
            if (score == 0 || score < best || (score == best && stack.power <= power))
                continue;
            best = score;
            power = stack.power;
            choice.Take(score * 100, stack.tile, found.positionToAct);
        }
    }

    /// <summary>Counts our shooters next to a melee enemy, twice each, or our melee fighters next to a shooter.</summary>
    private int CountHarried(CreatureStack enemy)
    {
        // Neighbours of the enemy's own kind add nothing. Between two of our melee fighters and
        // one of our shooters, an enemy shooter gets 2 for the fighters, and a melee enemy gets 2
        // for the shooter.
        var count = 0;
        foreach (var tile in enemy.tile)
            if (tile.creature != null && !IsEnemy(tile.creature)
                && tile.creature.creature.isShooter != enemy.creature.isShooter)
                count += enemy.creature.isShooter ? 1 : 2;
        return count;
    }

    /// <summary>Curses the enemy that takes the most additional damage while the curse lasts.</summary>
    [Weighs("HunterVulner")]
    private void DecideVulnerability(ActionBuff special, ref SpecialChoice choice)
    {
        if (special.effect2.effect is not CurseEffect curse)
        {
            ReportMisfit(special);
            return;
        }
        // A curse factor of 0.5 gives 1.5, the multiplier that GetExposure passes on for each
        // attacker.
        var factor = Fix64.One + Utilities.ToFix64(curse.factor);
        var best = Fix64.Zero;
        foreach (var found in special.EnumerateCreatureTargets())
        {
            var target = found.stack;
            if (!special.CanTarget(target.tile, false))
                continue;
            var attackers = GetAttackers(target);
            var gain = GetExposure(target, attackers, curse.turns, factor);
            if (gain <= best)
                continue;
            best = gain;
            // The gain selects the target, but the number of attackers sets the priority: three
            // attackers give 300. A target without attackers has a gain of 0 and never gets here.
            choice.Take(attackers.Count * 100, target.tile);
            choice.memorize = target.tile;
        }
    }

    /// <summary>The damage that attackers can deal to a stack within some turns.</summary>
    private Fix64 GetExposure(CreatureStack target, List<CreatureStack> attackers, int turns, Fix64 factor)
    {
        // Two attacks with a value of 30 each and one with 50 add up to 110.
        var sum = Fix64.Zero;
        foreach (var attacker in attackers)
            sum += CountAttacks(attacker, target, turns) * GetDamageMultFactor(attacker, target, factor);
        return sum;
    }

    /// <summary>Targets the highest defence, but avoids stacks with few hit points left.</summary>
    [Weighs("JinnSlash")]
    private void DecideSlash(ActionBuff special, ref SpecialChoice choice)
    {
        // Starting below zero lets a target without any defence be chosen. The ratio of 0 means
        // that the first target can't be rejected for its low hit points.
        var (best, bestRatio) = (-Fix64.One, Fix64.Zero);
        foreach (var found in FindTargets(special))
        {
            var damage = special.GetAverageDamage(found.stack);
            // The share of the target's hit points in the damage: 30 hit points against 100 damage
            // give 0.3. A damage of 0 is treated as 1, which avoids the division and doesn't count
            // as low.
            var ratio = damage > Fix64.Zero ? found.stack.totalHitPoints / damage : Fix64.One;
            var attributes = found.stack.GetEffectiveAttributes();
            var defense = attributes.magicalDefense * attributes.magicalDefenseFactor
                + attributes.physicalDefense * attributes.physicalDefenseFactor;
            // A ratio under one half rejects a target only if the best so far has a higher one:
            // 0.3 loses to 0.8 whatever its defence, but can replace 0.2 with a higher defence.
            // The result therefore depends on the order of the targets.
            if ((ratio < Fix64.One / 2 && ratio < bestRatio) || defense <= best)
                continue;
            best = defense;
            bestRatio = ratio;
            choice.Take(500, found.stack.tile, found.positionToAct);
        }
    }
}
