/*
 * Checks what follows the end of a battle: the gold paid, the experience granted, the refusal of a
 * late surrender and the notification of the map. The tests start the scene's coroutines, in part
 * several at once, and read the outcome from static state such as BattleResult and Player.current.
 * Paying and Reporting are hooks that set amounts or count calls.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class BattleEndTests : BattleTest
{
    private sealed class Paying : BattleSceneScript
    {
        public int goldPlus, goldMinus, wins;

        protected override IEnumerator? OnConfigureBattleResult()
        {
            BattleResult.isConfigured = true;
            BattleResult.goldPlus = goldPlus;
            BattleResult.goldMinus = goldMinus;
            return null;
        }

        protected override IEnumerator? OnWin()
        {
            wins++;
            return null;
        }
    }

    /// <summary>
    /// The costs are subtracted from the gain, but the result doesn't fall below 0. Leaving the
    /// battle to the computer in round 2 reduces 101 - 31 = 70 to 34, slightly less than half; in
    /// round 4 nothing is lost.
    /// </summary>
    [Theory]
    [InlineData(100, 30, null, 70)]
    [InlineData(100, 150, null, 0)]
    [InlineData(101, 31, 2, 34)]
    [InlineData(100, 30, 4, 70)]
    public void ABattleEndsAndPaysOnlyOnce(int plus, int minus, int? leftToComputer, int paid)
    {
        var side = Side(PlayerSide.Player);
        var script = scene.gameObject.AddComponent<Paying>(made => (made.goldPlus, made.goldMinus) = (plus, minus));
        scene.scripts = [script];
        scene.aiBattleActivatedRound = leftToComputer;
        var before = Player.current.gold;
        // Both coroutines are started before the scene runs on, so the second must find the battle
        // already decided and neither pay nor call the script again.
        for (var i = 0; i < 2; i++)
            scene.StartCoroutine(scene.Win(side, BattleWinMode.Normal));
        Run(3);
        Assert.True(BattleResult.win);
        Assert.Equal((paid, 1), (Player.current.gold - before, script.wins));
    }

    [Theory]
    // The 25th level begins at 680000 points, the 30th at 1500000.
    [InlineData(24, 0, 99, 99)]
    [InlineData(25, 680000, 99, 99)]
    [InlineData(27, 1090000, 99, 79)]
    [InlineData(30, 1750000, 199, 0)]
    [InlineData(30, 1750000, 200, 1)]
    [InlineData(1, 0, -5, 0)]
    public void ExperienceIsReducedNearTheHighestLevel(int level, int xp, int amount, int expected)
    {
        Player.current.level = level;
        Player.current.xp = xp;
        // Halfway between the two levels, 99 points become 79, about four fifths. At level 30 one
        // point in 200 is left, rounded down, so 199 gives 0. Negative amounts become 0.
        Assert.Equal(expected, BattleScene.RecalculateBattleResultXP(amount));
    }

    private sealed class Reporting : BattlePlayerBase
    {
        public int surrenders;

        /// <summary>
        /// Surrendering arrives here as an Exit decision, so counting those shows whether the scene
        /// accepted it.
        /// </summary>
        public override IEnumerator? OnBeforeProcessDecision(
            BattleScene scene, BattleStateBase? source, ref BattleDecision decision)
        {
            surrenders += decision == BattleDecision.Exit ? 1 : 0;
            return null;
        }
    }

    /// <summary>The question whether to leave may still be open when the ally wins.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void ABattleThatIsOverCannotBeSurrendered(bool isWon, int surrenders)
    {
        var side = new GameObject("Player").AddComponent<Reporting>();
        scene.userPlayer = side;
        scene.cpuPlayer = Side(PlayerSide.Enemy);
        // The victory is started first, so the escape must notice it and send no Exit decision.
        if (isWon)
            scene.StartCoroutine(scene.Win(side, BattleWinMode.Normal));
        scene.StartCoroutine(scene.EscapeBattle());
        Run(3);
        Assert.Equal((surrenders, isWon), (side.surrenders, BattleResult.win));
    }

    [Fact]
    public void TheMapIsNotifiedOfALostBattle()
    {
        BattleScene.nodeName = "Village";
        BattleScene.eventName = "Bandits";
        scene.currentRound = 7;
        scene.StartCoroutine(scene.Win(Side(PlayerSide.Enemy), BattleWinMode.Surrender));
        // The names are static and would reach other tests. They are cleared before the
        // assertions, which may throw.
        BattleScene.nodeName = null;
        BattleScene.eventName = null;
        var result = Player.current.worldMapData.Object("nodes").Object("Village").Object("events").Object("Bandits")
            .Array("notifications").Object(0);
        Assert.Equal((false, 7), (result.Bool("win"), result.Int("round")));
    }
}
