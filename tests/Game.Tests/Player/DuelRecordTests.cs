/*
 * Checks how repeated duel wins lower the reward, how they are forgotten with time, and how a
 * pending duel is saved. Settings and Read reach the win count and its timer only through the JSON
 * form, so each test also passes through loading and saving.
 */
namespace Hexbanner.Tests;

public class DuelRecordTests : GameTest
{
    private static PlayerDuelSettings Settings(int wins, float time = 0)
    {
        var settings = new PlayerDuelSettings();
        settings.ReadJson(new JObject { ["winCount"] = wins, ["winTime"] = time });
        return settings;
    }

    private static (int Wins, float Time) Read(PlayerDuelSettings settings)
    {
        var json = new JObject();
        settings.WriteJson(json);
        return (json.Int("winCount"), json.Float("winTime"));
    }

    /// <summary>
    /// After 10 wins gold and loss fall to a fifth, while experience stays whole. From 20 wins on
    /// nothing is paid, and the count stays at 20, to which 35 is also cut.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 20, 50, 11)]
    [InlineData(20, 0, 0, 0, 20)]
    [InlineData(35, 0, 0, 0, 20)]
    public void EachWinPaysLessThanTheLast(int wins, int gold, int loss, int xp, int winsAfter)
    {
        var settings = Settings(wins);
        // These static fields are both input and result: the call overwrites them with the lowered
        // amounts.
        BattleResult.goldPlus = 100;
        BattleResult.goldMinus = 100;
        BattleResult.xp = 50;
        settings.ConfigurationBattleResult(new BattleScene(), 1);
        Assert.Equal((gold, loss, xp), (BattleResult.goldPlus, BattleResult.goldMinus, BattleResult.xp));
        Assert.Equal(winsAfter, Read(settings).Wins);
    }

    /// <summary>
    /// 7300 seconds hold two cooldowns of 3600, so 3 wins become 1 and 100 seconds remain. With a
    /// cooldown of 0 no win is forgotten and the time just adds up.
    /// </summary>
    [Theory]
    [InlineData(3600, 1, 100)]
    [InlineData(0, 3, 7300)] // turned off
    public void AWinIsForgottenAfterEachCooldown(float cooldown, int wins, float time)
    {
        Player.current.cache.vars.raw = new JObject { ["cooldownWin"] = cooldown };
        var settings = Settings(3);
        settings.Step(7300);
        Assert.Equal((wins, time), Read(settings));
    }

    [Fact]
    public void APendingDuelIsSavedWithoutDefaultValues()
    {
        var duel = new PlayerPendingDuel { enemyId = 5, randomId = 9 };
        // randomId is not written at all, so it reads back as 0.
        Assert.Equal("""{"enemyId":5,"win":false,"isArena":false,"isHunt":false,"onlineLoss":0.0}""", duel.ToJson().ToJson());
        duel.win = true;
        duel.isOnline = true;
        duel.kills = 12;
        duel.enemyLossFactor = 0.5f;
        duel.onlineLoss = 0.25f;
        var read = new PlayerPendingDuel();
        read.FromJson((JObject)JValue.FromJson(duel.ToJson().ToJson())!);
        Assert.Equal(duel.MakeData(), read.MakeData());
        Assert.Equal(0, read.randomId);
    }
}
