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
        if (!isDone && IsShown(mover))
        {
            isDone = true;
            BringEnemiesNear(mover);
            ActionBase?[] shown = spell is null ? mover.creature.specialActions ?? [] : [MakeSpell(spell)];
            foreach (var action in shown)
                yield return Show(action!);
        }
        if (isDone)
            yield return new WaitSeconds(SecondsBetween);
        scene.SetDecision(BattleDecision.Defend);
    }

    /// <summary>Any own stack lets the hero cast; an ability is shown by the first stack alone.</summary>
    private bool IsShown(CreatureStack mover) => mover.player == scene.userPlayer
        && (spell is not null || mover == scene.aliveCreatures.Find(stack => stack.player == scene.userPlayer));

    /// <summary>Most abilities don't reach across the field.</summary>
    private void BringEnemiesNear(CreatureStack mover)
    {
        var enemies = scene.aliveCreatures.FindAll(stack => BattleScene.IsEnemy(mover, stack));
        for (var i = 0; i < enemies.Count; i++)
            scene.Teleport(enemies[i], scene.field.GetTileAtIndex(mover.tile.index + new IntVector2(3 + i, i % 2)), null);
    }

    private IEnumerator Show(ActionBase action)
    {
        action.UpdateState();
        if (action is Spell)
        {
            scene.currentPlayer!.CastSpellAnimation();
            yield return new WaitSeconds(0.5f);
        }
        yield return action.Logic(FindTarget(action));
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
    private FieldTile FindTarget(ActionBase action)
    {
        FieldTile? found = null;
        foreach (var tile in scene.field)
            if (action.CanTarget(tile, false) && (found?.creature == null || tile.creature != null))
                found = tile;
        return found ?? scene.currentStack!.tile;
    }
}
