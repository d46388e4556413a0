/*
 * Lets one blow kill the last enemy and checks when and for whom the battle ends.
 */
namespace Hexbanner.Tests;

public class WinTests : RoundTest
{
    [Fact]
    public void TheLastStandingSideWins()
    {
        var hero = Fighter("hero", 0, 0, ours, 9);
        var victim = Fighter("victim", 1, 0, theirs);
        // One creature with 10 hit points dies from exactly one blow.
        victim.count = 1;
        victim.hitPoints = 10;
        Order(hero, BattleDecision.DefaultAction(victim.tile.index));
        PlayRounds(5);
        Assert.True(victim.isDead);
        // The victory is detected after the round has ended.
        Assert.Equal((2, true, ours), (scene.currentRound, scene.isOver, scene.CheckWinConditions()));
    }
}
