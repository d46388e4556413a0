using System.Collections;

namespace Hexbanner;

/// <summary>
/// Demonstrates abilities one after the other, ignoring cooldowns: those of the creature on the left, or a spell of its hero. All
/// other stacks skip their turns.
/// </summary>
internal sealed class Demonstration(string? spell) : BattleStateBase
{
    private const float SecondsBetween = 0.6f;

    private bool isDone;

    public override IEnumerator Logic(bool newCreature)
    {
        var mover = scene.actingStack;
        if (!isDone && IsShown(mover))
        {
            isDone = true;
            ActionBase?[] shown = spell is null
                ? [mover.creature.defaultAction, .. mover.creature.specialActions ?? []]
                : [MakeSpell(spell)];
            foreach (var action in shown.OfType<ActionBase>())
                yield return Show(action);
        }
        if (isDone)
            yield return new WaitSeconds(SecondsBetween);
        scene.SetDecision(BattleDecision.Defend);
    }

    /// <summary>Spells can be cast in the turn of any own stack; abilities are only used by the first one.</summary>
    private bool IsShown(CreatureStack mover) => mover.player == scene.userPlayer
        && (spell is not null || mover == scene.aliveCreatures.Find(stack => stack.player == scene.userPlayer));

    /// <summary>Most abilities have a limited range, some of them only one tile.</summary>
    private void BringEnemies(CreatureStack mover, int distanceOfFirst)
    {
        var enemies = scene.aliveCreatures.FindAll(stack => BattleScene.IsEnemy(mover, stack));
        // Some abilities only affect weak stacks: the weakest is placed second, behind the one that takes the hits.
        if (enemies.Count > 1 && enemies.MinBy(stack => stack.count * stack.creature.metadata.leadership) is { } weakest)
        {
            enemies.Remove(weakest);
            enemies.Insert(1, weakest);
        }
        for (var i = 0; i < enemies.Count; i++)
        {
            var offset = new IntVector2(i == 0 ? distanceOfFirst : 3 + i, i % 2);
            scene.Teleport(enemies[i], scene.field.GetTileAtIndex(mover.tile.index + offset), null);
        }
    }

    private IEnumerator Show(ActionBase action)
    {
        if (StageTarget(action) is not { } target)
        {
            Log.Warning($"{action.className} finds no target here, and isn't shown.");
            yield break;
        }
        if (action is Spell cast)
        {
            scene.actingSide.CastSpellAnimation(cast);
            yield return new WaitSeconds(0.5f);
        }
        yield return action.Logic(target);
        yield return new WaitSeconds(SecondsBetween);
    }

    /// <summary>Moves the enemies closer, and finally turns their backs, until the action can be used.</summary>
    private FieldTile? StageTarget(ActionBase action)
    {
        var mover = scene.actingStack;
        BringEnemies(mover, action == mover.creature.defaultAction && action is ActionMelee ? 1 : 3);
        if (FindTarget(action) is { } far)
            return far;
        BringEnemies(mover, 1);
        if (FindTarget(action) is { } near)
            return near;
        foreach (var enemy in scene.aliveCreatures.FindAll(stack => BattleScene.IsEnemy(mover, stack)))
            enemy.creature.Look(left: false);
        return FindTarget(action);
    }

    private ActionBase MakeSpell(string name)
    {
        var side = scene.actingSide;
        var made = Spell.Instantiate(name, new SimpleSpellData(name, 2, 0), side.transform, side)!;
        made.SetPlayer(side);
        made.Initialize();
        return made;
    }

    /// <summary>The nearest enemy, otherwise a friend, otherwise a tile nearby.</summary>
    private FieldTile? FindTarget(ActionBase action)
    {
        action.UpdateState();
        FieldTile? found = null;
        foreach (var tile in scene.field)
            if (action.CanTarget(tile, false) && (found == null || Rank(tile) <= Rank(found)))
                found = tile;
        return found;
    }

    private int Rank(FieldTile tile)
    {
        var mover = scene.actingStack;
        var distance = scene.GetDistance(mover.tile, tile);
        if (tile.creature == null)
            return 200 + Math.Abs(distance - 2);
        return BattleScene.IsEnemy(mover, tile.creature) ? distance : 100 - distance;
    }
}
