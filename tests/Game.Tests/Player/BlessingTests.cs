/*
 * Checks the blessing, a timed state that improves the player's bonuses, and the free autobattle
 * attempts that come back with time. Tests set the blessing's remaining time directly or through
 * Bless, move it on with Step, and count the events of the change. Points decide how great a bonus
 * is, while the remaining time decides whether it works at all. Beginning and end must each take
 * effect once, however often time is added or stepped.
 */
namespace Hexbanner.Tests;

public class BlessingTests : PlayerTest
{
    /// <summary>
    /// Points are compared with the thresholds 100, 300 and 600. 50 points reach none and give the
    /// first value, 100 reach one and give the second, and more stay at the second because the list
    /// ends there. The bonus asks for level 2, which 599 points reach by passing 100 and 300.
    /// </summary>
    [Theory]
    [InlineData(50, 0.1f, false)]
    [InlineData(100, 0.2f, false)]
    [InlineData(599, 0.2f, true)]
    [InlineData(1000, 0.2f, true)]
    public void PointsMakeBonusesGreater(int points, float value, bool isAvailable)
    {
        // The first entry for id 1 is not available and must be passed over, or its value 9 would
        // show up in the results.
        SetRules("""
            {"blessLevels":[100,300,600],"blessBonus":[{"id":1,"available":false,"level":0,"levels":[9]},
            {"id":1,"available":true,"level":2,"levels":[0.1,0.2]},{"id":2,"available":true,"levels":[]}]}
            """);
        var blessing = player.blessing;
        player.cache.blessPoints = points;
        Assert.Equal((0, value), (blessing.GetBonusValue(BlessBonusType.Gold, -1, true), blessing.GetBonusValue(BlessBonusType.Gold, points, false)));
        Assert.False(blessing.GetBonusAvailable(BlessBonusType.Gold, -1));
        Assert.Equal(200, blessing.UpdateGold(200));
        blessing._time = 10;
        Assert.Equal(isAvailable, blessing.GetBonusAvailable(BlessBonusType.Gold, -1));
        // The gold grows by the value even in the rows where the bonus counts as not available:
        // with 50 points, 200 becomes 220.
        Assert.Equal(200 + 200 * value, blessing.UpdateGold(200));
        Assert.Equal(
            (2, -1),
            (blessing.GetBonusLevelAvailable(BlessBonusType.Gold), blessing.GetBonusLevelAvailable(BlessBonusType.Exp)));
    }

    [Fact]
    public void ABlessingBeginsAndEndsOnce()
    {
        Bless((BlessBonusType.Refill, 2));
        // Removes the time that Bless gave, so that the first AddTime begins the blessing. The
        // second only extends it to 7200 seconds, without another event or more free attempts.
        player.blessing._time = 0;
        var changes = Count(player.blessing.onChangeState);
        player.blessing.AddTime(3600);
        player.blessing.AddTime(3600);
        Assert.Equal((1, 2), (changes(), player.unitRefill.freeAttempts));
        Assert.False(player.blessing.CanAddTime(7776000) || player.blessing.CanAddTime(0));
        player.mainEquipPreset = 2;
        player.currentEquipPreset = 3;
        // 100 of 7200 seconds are left here. The next step ends the blessing, which takes back the
        // free attempts, resets both equipment presets to 0 and writes one log line; the step
        // after it must do nothing more.
        player.Step(7100, false);
        Assert.Equal((1, 2), (changes(), player.mainEquipPreset));
        player.Step(200, false);
        player.Step(200, false);
        Assert.Equal(
            (2, 0, 0, 0), (changes(), player.unitRefill.freeAttempts, player.mainEquipPreset, player.currentEquipPreset));
        Assert.Equal("blessing.end", Assert.Single(TakeLog()).String("action"));
    }

    [Fact]
    public void EnchantingStaysFasterAfterTheBlessing()
    {
        Bless((BlessBonusType.EnchantCooldown, 0.25f));
        // The blessing is over after this step, yet the bonus of 0.25 still counts: 600 seconds of
        // global cooldown become 450.
        player.Step(4000, false);
        player.gold = 300;
        var order = (JObject)JValue.FromJson("""{"item": "WeaponBow", "slot": "gold", "cooldown": 3600, "globalCooldown": 600}""")!;
        order["cost"] = new GameCost(GameCurrency.Gold, 300).ToJson();
        Assert.True(player.AddExchangeOperation(new EnchantItemOperation(order)));
        Assert.Equal((false, 450), (player.blessing.hasBlessing, player._itemsEnchantCooldown));
    }

    [Fact]
    public void AMonthOfBlessingGetsShorterFrameByFrame()
    {
        // 30 days are 2,592,000 seconds, where neighbouring floats are 0.25 apart. Subtracting
        // 1/60 from such a float would change nothing, so this fails if the time is kept in single
        // precision. 3600 frames must take off 60 seconds.
        player.blessing._time = 30 * 86400;
        for (var frame = 0; frame < 60 * 60; frame++)
            player.blessing.Step(1 / 60f);
        Assert.Equal(30 * 86400 - 60, player.blessing._time, 0.01);
    }

    [Fact]
    public void ABattleTakesOneFreeAttempt()
    {
        var free = player.autobattleFree;
        free.ReadJson(null);
        var changes = Count(free.onUpdateAttempts);
        // No time is saved up while the attempts are full. The first Consume takes one of the two
        // and locks, so the second is ignored until Locking is cleared.
        player.Step(5000, false);
        free.Consume();
        free.Consume();
        Assert.Equal((1, 1, 1, 0), (free.Attempts, changes(), player.allFreeAutobattleAttempts, free._timeSinceAttempt));
        free.Locking = false;
        free.Consume();
        free.Locking = false;
        free.Consume();
        Assert.Equal((0, 2, true), (free.Attempts, changes(), free.Locking));
        // An attempt comes back every 10800 seconds. The remaining 100 seconds are dropped because
        // the attempts are full again.
        player.Step(10800 * 2 + 100, true);
        Assert.Equal((2, 4, 0), (free.Attempts, changes(), free._timeSinceAttempt));
    }

    [Fact]
    public void ABlessedPlayerNeedsNoFreeBattlesForTheAi()
    {
        Bless((BlessBonusType.Autobattle, null));
        player.autobattleFree.ReadJson(null);
        player.autobattleFree.Consume();
        Assert.Equal(2, player.autobattleFree.Attempts);
    }

    /// <summary>
    /// 5 is cut to the limit of 2, and the time is cleared because nothing is left to wait for.
    /// Negative numbers become 0.
    /// </summary>
    [Theory]
    [InlineData("""{"count":5,"time":70}""", 2, 0)]
    [InlineData("""{"count":1,"time":70}""", 1, 70)]
    [InlineData("""{"count":-1,"time":-70}""", 0, 0)]
    public void SavedAttemptsAreBroughtIntoTheirLimits(string record, int attempts, float time)
    {
        var (free, saved) = (player.autobattleFree, new JObject());
        free.ReadJson((JObject)JValue.FromJson(record)!);
        Assert.Equal((attempts, time), (free.Attempts, free._timeSinceAttempt));
        free.WriteJson(saved);
        Assert.Equal((attempts, time), (saved.Int("count"), saved.Float("time")));
    }
}
