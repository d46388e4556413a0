using System.Collections;

namespace Hexbanner;

/// <summary>
/// Shows abilities one after the other, whether or not they are ready: those of the creature on the left, or a spell of
/// its hero. Everybody else looks on.
/// </summary>
internal sealed class Demonstration(string? spell) : BattleStateBase
{
    private const float SecondsBetween = 0.6f;

    private bool isDone;

    public override IEnumerator Logic(bool newCreature)
    {
        var mover = scene.currentStack!;
        if (!isDone && mover == scene.aliveCreatures.Find(stack => stack.player == scene.userPlayer))
        {
            isDone = true;
            ActionBase?[] shown = spell is null ? mover.creature.specialActions ?? [] : [MakeSpell(spell)];
            foreach (var action in shown)
                yield return Show(action!);
        }
        if (isDone)
            yield return new WaitSeconds(SecondsBetween);
        scene.SetDecision(BattleDecision.Defend);
    }

    /// <summary>Most abilities don't reach across the field, and some only the next tile.</summary>
    private void BringEnemies(CreatureStack mover, int distance)
    {
        var enemies = scene.aliveCreatures.FindAll(stack => BattleScene.IsEnemy(mover, stack));
        for (var i = 0; i < enemies.Count; i++)
            scene.Teleport(
                enemies[i], scene.field.GetTileAtIndex(mover.tile.index + new IntVector2(distance + i, i % 2)), null);
    }

    private IEnumerator Show(ActionBase action)
    {
        var mover = scene.currentStack!;
        BringEnemies(mover, 3);
        if (FindTarget(action) is not { } target)
        {
            BringEnemies(mover, 1);
            target = FindTarget(action) ?? mover.tile;
        }
        if (action is Spell)
            scene.currentPlayer!.CastSpellAnimation();
        yield return action.Logic(target);
        yield return new WaitSeconds(SecondsBetween);
    }

    private ActionBase MakeSpell(string name)
    {
        var side = scene.currentPlayer!;
        var made = Spell.Instantiate(name, new SimpleSpellData(name, 2, 0), side.transform, side)!;
        made.SetPlayer(side);
        made.Initialize();
        return made;
    }

    /// <summary>Somebody whom it can hit, or else the farthest tile.</summary>
    private FieldTile? FindTarget(ActionBase action)
    {
        action.UpdateState();
        FieldTile? found = null;
        foreach (var tile in scene.field)
            if (action.CanTarget(tile, false) && (found?.creature == null || tile.creature != null))
                found = tile;
        return found;
    }
}
