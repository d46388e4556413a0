/*
 * Checks the rewards of a battle, the chance of winning it automatically and the handover of a
 * prepared configuration. Army builds a side with one stack whose start and current counts stand
 * for its losses, and the reward test reads the results from the static BattleResult.
 */
namespace Hexbanner.Tests;

public class BattleConfigurationTests : BattleTest
{
    private BattlePlayerBase Army(PlayerSide role, int start, int left)
    {
        var side = Side(role);
        var stack = Stack(side.location == PlayerLocation.Left ? 0 : 3, 0, side);
        (stack.startCount, stack.count) = (start, left);
        // With a leadership of 100, ten creatures make an army of 1000.
        stack.creature.metadata.leadership = 100;
        return side;
    }

    // Own army of 1000 that loses 200; gold, gold lost and experience by what falls of the enemy.
    [Theory]
    [InlineData(10, 0, true, 1, 350, 35, 100)]
    [InlineData(10, 5, false, 7, 10, 1, 25)]
    [InlineData(10, 5, false, 6, 0, 0, 0)]
    // A tenth of the own army instead of 35 %: 2 / 7 of 305.
    [InlineData(1, 0, true, 1, 87, 8, 10)]
    [InlineData(0, 0, true, 1, 0, 0, 0)]
    public void GoldAndExperienceDependOnKilledEnemies(int enemies, int enemiesLeft, bool win, int level, int gold, int lost, int xp)
    {
        scene.userPlayer = Army(PlayerSide.Player, 10, 8);
        scene.cpuPlayer = Army(PlayerSide.Enemy, enemies, enemiesLeft);
        Player.current.level = level;
        // The results are static, so those of an earlier case have to be cleared first.
        BattleResult.Reset();
        BattleResult.win = win;
        BattleConfiguration.ConfigureBattleResultBase(scene, 1, 1);
        // The player is shared too; the level is restored before the assertion, so that a failure
        // can't leave it changed.
        Player.current.level = 1;
        Assert.Equal((gold, lost, xp), (BattleResult.goldPlus, BattleResult.goldMinus, BattleResult.xp));
    }

    /// <summary>
    /// Equal armies win in about 31 % of cases, while 12 against 10 is already certain.
    /// </summary>
    [Theory]
    [InlineData("Footman:10", "Footman:10", 0.309f)]
    [InlineData("Footman:12", "Footman:10", 1)]
    [InlineData("Footman:1", "Footman:10", 0)]
    public void TheAutoBattleChanceGrowsWithTheArmysStrength(string ours, string theirs, float chance) =>
        Assert.Equal(
            chance, new ArmyBattleConfiguration(1, BattleArmy.Parse(ours), BattleArmy.Parse(theirs)).GetAutoWinChance(), 0.001f);

    [Fact]
    public void APreparedConfigurationIsUsedForOneBattle()
    {
        var waiting = new ArmyBattleConfiguration(1, BattleArmy.Parse("Footman:1"), BattleArmy.Parse("Footman:1"));
        BattleConfiguration.Await(waiting);
        Assert.Same(waiting, BattleConfiguration.GrabConfiguration(scene));
        // Taking the configuration also clears it, so a second request gets nothing.
        Assert.Null(BattleConfiguration.GrabConfiguration(scene));
    }
}
