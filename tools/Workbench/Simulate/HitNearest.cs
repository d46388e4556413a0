/*
 * Decides the moves of a battle with simple rules and a seeded random generator, so the same
 * course of battle gives the same decisions. Logic makes one decision per call: mostly Attack,
 * otherwise DoAnything, which picks among the allowed actions. Both end in Approach when the
 * default action has nothing to aim at.
 */
using System.Collections;

namespace Hexbanner.Workbench;

/// <summary>
/// Plays for both sides until the game's own computer can: walks to the nearest enemy and hits him, and now and
/// then does anything else that is allowed.
/// </summary>
public sealed class HitNearest(int seed) : BattleStateBase
{
    private readonly BattleRandom random = new(seed);
    private readonly List<BattleDecision> possible = [];

    public override IEnumerator Logic(bool newCreature)
    {
        var mover = scene.currentStack!;
        scene.SetDecision(random.value < 0.4f ? DoAnything(mover) : Attack(mover));
        yield break;
    }

    private BattleDecision DoAnything(CreatureStack mover)
    {
        possible.Clear();
        // A creature that is already waiting can't be offered to wait again, so it gets Defend.
        possible.Add(mover.isWaiting ? BattleDecision.Defend : BattleDecision.Wait);
        var specials = mover.creature.specialActions ?? [];
        // The index goes into the decision, so empty places are skipped and not filtered out
        // beforehand.
        for (var i = 0; i < specials.Length; i++)
            if (specials[i] is { } action && action.IsAvailable())
                foreach (var tile in scene.field)
                    if (action.CanTarget(tile, false))
                        possible.Add(BattleDecision.SpecialAction(i, tile.index));
        // Each target tile is an entry of its own: an action with 9 targets leaves waiting 1
        // chance in 10. When no special action is possible, the creature attacks rather than wait.
        return possible.Count > 1 ? possible[random.Range(0, possible.Count)] : Attack(mover);
    }

    private BattleDecision Attack(CreatureStack mover)
    {
        if (mover.creature.defaultAction is { } action && action.IsAvailable())
        {
            var targets = action.EnumerateCreatureTargets().ToList();
            if (targets.Count > 0)
            {
                var nearest = targets.MinBy(target => target.distanceToAct);
                // When it has to walk first, only the move is returned, and the hit is left to a
                // later decision.
                return nearest.distanceToAct == 0 || nearest.positionToAct is null
                    ? BattleDecision.DefaultAction(nearest.stack.tile.index)
                    : BattleDecision.Move(nearest.positionToAct.index);
            }
        }
        return Approach(mover);
    }

    private BattleDecision Approach(CreatureStack mover)
    {
        var enemies = scene.aliveCreatures.Where(other => BattleScene.IsEnemy(mover, other)).ToList();
        if (enemies.Count == 0 || mover.GetActionPoints() == 0)
            return BattleDecision.Defend;
        var nearest = enemies.MinBy(enemy => scene.GetDistance(mover.tile, enemy.tile))!.tile.index;
        var best = BattleDecision.Defend;
        // Starting from the present distance, only a tile that is strictly nearer wins. From 5,
        // tiles at 5, 4, 3 and 3 lead to the first at 3; if none is nearer, the creature defends
        // and doesn't wander.
        var shortest = scene.GetDistance(mover.tile.index, nearest);
        foreach (var tile in scene.field)
            if (scene.map[tile.tileX, tile.tileY].type is BattleTileType.Move or BattleTileType.MoveLast
                && scene.GetDistance(tile.index, nearest) is var distance && distance < shortest)
                (best, shortest) = (BattleDecision.Move(tile.index), distance);
        return best;
    }
}
