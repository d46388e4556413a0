/*
 * Checks that decisions and purchases are judged against the state of the battle. The first test
 * builds a small field around an acting stack, computes the action map and asks each decision
 * whether it is possible, without executing it. The second passes a purchase to the scene and
 * reads the outcome from the command and the player.
 */
namespace Hexbanner.Tests;

/// <summary>Decisions from other devices can contain anything; only those that are possible are executed.</summary>
public class PeerDecisionTests : RoundTest
{
    private sealed class Chest : Activatable;

    /// <summary>
    /// The coordinates refer to the layout built in the test: the acting stack at (0, 0), an enemy
    /// at (1, 0) and chests at (0, 1) and (2, 1). The text becomes the message of a failed
    /// assertion.
    /// </summary>
    public static TheoryData<string, BattleDecision, bool> Decisions => new()
    {
        { "a free tile in reach", BattleDecision.Move(new(1, 1)), true },
        { "too far", BattleDecision.Move(new(4, 3)), false },
        { "outside the field", BattleDecision.Move(new(-1, 70)), false },
        { "somebody stands there", BattleDecision.Move(new(1, 0)), false },
        { "the enemy beside it", BattleDecision.DefaultAction(new(1, 0)), true },
        { "nobody there", BattleDecision.DefaultAction(new(1, 1)), false },
        { "an action that it hasn't", BattleDecision.SpecialAction(3, new(1, 0)), false },
        { "a spell that nobody has", BattleDecision.SpellAction("Ice.Arrow", new(1, 0)), false },
        { "nothing to open", BattleDecision.Activate(new(1, 1)), false },
        { "the chest beside it", BattleDecision.Activate(new(0, 1)), true },
        { "a chest two steps away", BattleDecision.Activate(new(2, 1)), false },
        { "waiting", BattleDecision.Wait, true },
    };

    [Theory]
    [MemberData(nameof(Decisions))]
    public void IllegalDecisionsOfPeersAreRejected(string what, BattleDecision decision, bool expected)
    {
        scene.currentStack = Fighter("acting", 0, 0, ours);
        scene.currentPlayer = ours;
        Fighter("enemy", 1, 0, theirs);
        Put<Chest>(0, 1);
        Put<Chest>(2, 1);
        // The map is computed after the stacks and chests are placed, so that it reflects them.
        scene.RecalculateActionMap();
        Assert.True(expected == decision.IsPossible(scene), what);
    }

    [Theory]
    [InlineData(-5, false, 4, 0)]
    [InlineData(3, true, 5, 1)]
    public void ManaPurchasesBeyondTheMaximumAreRejected(int amount, bool isDone, int mana, int purchases)
    {
        scene.currentPlayer = ours;
        ours.runes = 4;
        ours.maxRunes = 5;
        var command = BattleImmediateCommand.BuyMana(amount);
        scene.ProcessCommand(command);
        // Both commands complete. A purchase of 3 with 4 of 5 runes succeeds but adds just 1,
        // while -5 fails and takes nothing away.
        Assert.Equal((true, isDone), (command.IsCompleted, command.IsSuccess));
        Assert.Equal((mana, purchases), (ours.runes, ours.runesPurchaseCount));
    }
}
