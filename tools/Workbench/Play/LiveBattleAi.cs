using System.Collections;

namespace Hexbanner.Workbench;

/// <summary>
/// Lets the AI decide for the scripted player in live battles, where the game doesn't allow that. It also casts the spells of the
/// player's hero, on the largest stack that they can target.
/// </summary>
internal sealed class LiveBattleAi : BattleStateBase
{
    private readonly AILogicState ai = new();

    /// <summary>Takes over the player's side of the next live battle. Call this in every frame.</summary>
    public static void Join()
    {
        if (BattleConfiguration.awaited is PvpBattleConfiguration battle)
            battle.substitute ??= new LiveBattleAi();
    }

    public override IEnumerator Logic(bool newCreature)
    {
        // A person doesn't decide in the same frame either.
        yield return null;
        if (FindSpell() is { } spell)
        {
            scene.SetDecision(spell);
            yield break;
        }
        ai.scene = scene;
        yield return ai.Logic(newCreature: true);
    }

    /// <summary>Another spell in each round.</summary>
    private BattleDecision? FindSpell()
    {
        if (scene.actingSide is not { isSpecialButtonAvailable: true } hero)
            return null;
        var ready = Array.FindAll(hero.GetAvailableSpells(), spell => spell.IsAvailable());
        if (ready.Length == 0)
            return null;
        var spell = ready[scene.currentRound % ready.Length];
        var target = scene.aliveCreatures.Where(stack => spell.CanTarget(stack.tile, false))
            .MaxBy(stack => stack.count * stack.creature.metadata.leadership);
        return target == null ? null : BattleDecision.SpellAction(spell.className, target.tile.index);
    }
}
