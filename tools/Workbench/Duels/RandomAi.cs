/*
 * Chooses the decisions of one side in a live battle, repeatably for a given seed. Each call of
 * Logic waits a frame, may surrender or buy mana, and then sets a decision from DrawAnything or
 * leaves the choice to the ordinary AI.
 */
using System.Collections;

namespace Hexbanner.Workbench;

/// <summary>Decides like the AI, but sometimes picks a random legal decision or buys mana.</summary>
internal sealed class RandomAi(int seed) : BattleStateBase
{
    private readonly BattleRandom random = new(seed);
    /// <summary>
    /// The AI draws from a generator of its own, so the number of its draws doesn't shift the
    /// random choices made here.
    /// </summary>
    private readonly AILogicState ai = new() { random = new BattleRandom(seed + 1) };

    /// <summary>The round in which it surrenders; 0 for never.</summary>
    public int lastRound { get; init; }

    public override IEnumerator Logic(bool newCreature)
    {
        // A person doesn't decide in the same frame either.
        yield return null;
        if (scene.currentRound == lastRound)
        {
            scene.SetDecision(BattleDecision.Exit);
            yield break;
        }
        // About one turn in twenty. Buying mana is no decision, so the method goes on and still
        // makes one. The upper bound is exclusive, which gives 1 to 3.
        if (random.value < 0.05f)
            yield return BattleImmediateCommand.BuyMana(random.Range(1, 4));
        if (random.value < 0.35f && DrawAnything() is { } decision)
        {
            scene.SetDecision(decision);
            yield break;
        }
        ai.scene = scene;
        yield return ai.Logic(newCreature: true);
    }

    private BattleDecision? DrawAnything()
    {
        var (stack, side) = (scene.actingStack, scene.actingSide);
        var tiles = new List<FieldTile>();
        foreach (var tile in scene.field)
            tiles.Add(tile);
        var choices = new List<BattleDecision> { BattleDecision.Wait, BattleDecision.Defend };
        foreach (var spell in side.GetAvailableSpells())
            if (spell.RequiresTargeting())
                choices.AddRange(tiles.Select(tile => BattleDecision.SpellAction(spell.className, tile.index)));
            else
                choices.Add(BattleDecision.SpellAction(spell.className, null));
        // The lambda captures the loop variable, which is right only because AddRange runs through
        // the query at once, before the variable changes.
        for (var i = 0; i < (stack.creature.specialActions?.Length ?? 0); i++)
            choices.AddRange(tiles.Select(tile => BattleDecision.SpecialAction(i, tile.index)));
        choices.AddRange(tiles.Select(tile => BattleDecision.DefaultAction(tile.index)));
        choices.AddRange(tiles.Select(tile => BattleDecision.Move(tile.index)));
        choices.AddRange(tiles.Select(tile => BattleDecision.Activate(tile.index)));
        // Candidates were collected without asking the rules, so each draw is checked here. After
        // 40 misses the result is null, and Logic turns to the AI.
        for (var tries = 0; tries < 40; tries++)
            if (choices[random.Range(0, choices.Count)] is var drawn && drawn.IsPossible(scene))
                return drawn;
        return null;
    }
}
