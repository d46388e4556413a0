namespace Hexbanner.Tests;

/// <summary>Whole battles between armies of any creatures, with heroes and spells.</summary>
public class AiBattleTests : GameTest
{
    [Fact]
    public void AiDecisionsDoNotChangeTheBattleState()
    {
        AILogicState.debugAI = true;
        for (var seed = 1; seed <= 20; seed++)
        {
            var draws = new BattleRandom(seed);
            var battle = new SimulatedBattle(seed, BattleArmy.Draw(draws, 600), BattleArmy.Draw(draws, 600));
            Assert.NotEqual(SimulationEnd.Undecided, battle.Run());
        }
        // The AI compares the battle before and after each decision; a difference is an error in the log.
        AILogicState.debugAI = false;
        Assert.Contains(log, line => line.Contains("Spell"));
    }
}
