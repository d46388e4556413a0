/*
 * Makes the decisions of a battle side from two seeded generators, one for its own whims and one
 * for the computer's logic. Logic goes through its options in a fixed order, surrender, mana,
 * random decision, computer, and stops at the first that settles the turn; mana alone doesn't.
 */
using System.Collections;

namespace Hexbanner.Workbench;

/// <summary>Decides like the computer, but now and then does anything else that the rules allow, and buys mana.</summary>
internal sealed class RandomMind(int seed) : BattleStateBase
{
    private readonly BattleRandom random = new(seed);
    private readonly AILogicState computer = new() { random = new BattleRandom(seed + 1) };

    /// <summary>Gives up in this round; 0 for never.</summary>
    public int lastRound { get; init; }

    public override IEnumerator Logic(bool newCreature)
    {
        // As long as somebody needs to choose.
        yield return null;
        if (scene.currentRound == lastRound)
        {
            scene.SetDecision(BattleDecision.Exit);
            yield break;
        }
        if (random.value < 0.05f)
            yield return BattleImmediateCommand.BuyMana(random.Range(1, 4));
        // DrawAnything runs only if the first test holds, in about 35 of 100 turns. If it finds
        // nothing, the computer decides, so the turn isn't left without a choice.
        if (random.value < 0.35f && DrawAnything() is { } decision)
        {
            scene.SetDecision(decision);
            yield break;
        }
        // The computer is a separate state that isn't part of the battle, so it is given the scene
        // before its logic runs.
        computer.scene = scene;
        yield return computer.Logic(newCreature: true);
    }

    private BattleDecision? DrawAnything()
    {
        // A stack must have its turn when this is called: the exclamation marks only quiet the
        // compiler and check nothing.
        var (stack, side) = (scene.currentStack!, scene.currentPlayer!);
        var tiles = new List<FieldTile>();
        foreach (var tile in scene.field)
            tiles.Add(tile);
        var choices = new List<BattleDecision> { BattleDecision.Wait, BattleDecision.Defend };
        foreach (var spell in side.GetAvailableSpells())
            if (spell.RequiresTargeting())
                choices.AddRange(tiles.Select(tile => BattleDecision.SpellAction(spell.className, tile.index)));
            else
                choices.Add(BattleDecision.SpellAction(spell.className, null));
        for (var i = 0; i < (stack.creature.specialActions?.Length ?? 0); i++)
            choices.AddRange(tiles.Select(tile => BattleDecision.SpecialAction(i, tile.index)));
        choices.AddRange(tiles.Select(tile => BattleDecision.DefaultAction(tile.index)));
        choices.AddRange(tiles.Select(tile => BattleDecision.Move(tile.index)));
        choices.AddRange(tiles.Select(tile => BattleDecision.Activate(tile.index)));
        // Each entry is equally likely, so actions with a target outweigh the rest: with 100 tiles
        // and neither spells nor special actions, Wait and Defend are 2 of 302 entries. The same
        // entry can be drawn again.
        for (var tries = 0; tries < 40; tries++)
            if (choices[random.Range(0, choices.Count)] is var drawn && drawn.IsPossible(scene))
                return drawn;
        return null;
    }
}
