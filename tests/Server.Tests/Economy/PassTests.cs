/*
 * Checks the season pass, in which stars become points, points unlock rows, and each row holds a
 * free and a premium reward that can be taken once. Earn adds stars, Buy builds orders for the
 * premium pass (type 26) or for points (type 24), and Claim builds those for a reward (type 23).
 * Status reads from the server how a reward stands. Tests of the season's end move the clock and
 * look for the unclaimed rewards in a parcel.
 */
namespace Hexbanner.Server.Tests;

public sealed class PassTests : ServerTest
{
    /// <summary>
    /// The first rows are 8 points apart, so 3 * 8 = 24 points unlock the rows 0 to 2, and the row
    /// with the index RowsReached is the first that stays locked.
    /// </summary>
    private const int RowsReached = 3;
    private const int PointsOfRow = 8;

    /// <summary>
    /// The faction is set only in the local document, so it takes a Save before the server knows
    /// it.
    /// </summary>
    private TestPlayer JoinKnight(int level)
    {
        var player = Join(level);
        player.Document["factions"] = JValue.FromJson("""[{"id": "Knights", "isCurrent": true}]""");
        player.Save();
        return player;
    }

    /// <summary>A player who has bought the premium pass and enough points for its last reward.</summary>
    private TestPlayer JoinWithAllRewards()
    {
        var player = JoinKnight(60);
        // The premium pass costs 400 diamonds. The loop then buys 80 points three times, 240 in
        // all, with the timestamps 2 to 4 so that no purchase passes for a repeat.
        player.Buy(Buy(26, 1, 1, 400));
        for (var time = 2; time < 5; time++)
            player.Buy(Buy(24, time, 80, 340));
        return player;
    }

    /// <summary>
    /// serverId carries the points at which the row is unlocked, not its index: 8 for the first row
    /// and 16 for the second. premium is 0 for the free reward and 1 for the other.
    /// </summary>
    private static JObject Claim(int time, int points, int premium) => new()
    {
        ["type"] = 23,
        ["timestamp"] = time,
        ["serverId"] = points,
        ["premium"] = premium,
    };

    /// <summary>
    /// number is the amount of points for type 24 and 1 for the premium pass. The cost is what the
    /// client expects to pay, and the order is refused if the server has another price.
    /// </summary>
    private static JObject Buy(int type, int time, int number, int diamonds) => new()
    {
        ["type"] = type,
        ["timestamp"] = time,
        ["serverId"] = number,
        ["cost"] = new GameCost(GameCurrency.Diamonds, diamonds).ToJson(),
    };

    /// <summary>
    /// starsEarned is a running total of which only the growth counts. The second save sends the
    /// same total again and must add no points.
    /// </summary>
    private static void Earn(TestPlayer player, int stars)
    {
        player.Document["starsEarned"] = player.Document.Int("starsEarned") + stars;
        player.Save();
        player.Save();
    }

    /// <summary>
    /// A row is an array with its points at 0, the premium reward at 1 and the free one at 2. The
    /// status is at index 2 of a reward: 0 is locked, 1 taken, 2 ready to be taken, and 3 unlocked
    /// but without the premium pass.
    /// </summary>
    private static int Status(TestPlayer player, int row, bool premium) =>
        ((JArray)((JArray)player.Ask("getBattlepass").Object("data").Array("main")![row]!)[premium ? 1 : 2]!)[2].Int();

    [Fact]
    public void StarsUnlockRewardsThatCanBeTakenOnce()
    {
        var player = JoinKnight(30);
        Assert.Equal(0, Status(player, 0, premium: false));
        Earn(player, RowsReached * PointsOfRow);
        Assert.Equal(RowsReached * PointsOfRow, player.Ask("getBattlepass").Object("data").Int("currentPoints"));
        Assert.Equal((2, 3, 0), (Status(player, 0, premium: false), Status(player, 0, premium: true), Status(player, RowsReached, premium: false)));

        var reward = Assert.Single(player.Buy(Claim(1, PointsOfRow, 0)).Array("chestResult")!);
        Assert.Equal("gold", reward.String("type"));
        Assert.Equal(1, Status(player, 0, premium: false));
        // With new timestamps these are new orders and no repeats. The first asks for a reward
        // that has been taken, the second for a premium reward without the premium pass.
        Assert.Equal("not_available", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(Claim(2, PointsOfRow, 0)))));
        Assert.Equal("not_available", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(Claim(3, PointsOfRow, 1)))));
    }

    [Fact]
    public void WrongPricesOfPremiumAndPointsAreRefused()
    {
        var player = JoinKnight(30);
        Earn(player, PointsOfRow);
        Assert.Equal("wrong_price", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(Buy(26, 1, 1, 5)))));
        Assert.True(player.Buy(Buy(26, 2, 1, 400)).Bool("success"));
        Assert.Equal(2, Status(player, 0, premium: true));
        // Bought points are added to the earned ones, 8 + 40 = 48. An amount of 41 isn't on offer,
        // so that order fails with invalid_input and not with wrong_price.
        Assert.True(player.Buy(Buy(24, 3, 40, 180)).Bool("success"));
        Assert.Equal(PointsOfRow + 40, player.Ask("getBattlepass").Object("data").Int("currentPoints"));
        Assert.Equal("invalid_input", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(Buy(24, 4, 41, 180)))));
    }

    [Fact]
    public void EveryRewardOfTheTrackCanBeTaken()
    {
        var player = JoinWithAllRewards();
        // No more points are sold to a player who has enough for the last reward.
        Assert.Equal("not_available", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(Buy(24, 9, 80, 340)))));
        // The timestamp is derived from the row so that no two claims share one: the row of 8
        // points gives 1016 and 1017, that of 16 points 1032 and 1033. All are far above the 1 to
        // 4 of the purchases.
        foreach (var row in player.Ask("getBattlepass").Object("data").Array("main")!.Cast<JArray>())
            foreach (var premium in (int[])[0, 1])
                Assert.Single(player.Buy(Claim(1000 + 2 * row[0].Int() + premium, row[0].Int(), premium)).Array("chestResult")!);
        Assert.False(player.Ask("getBattlepassAvailable").Bool("hasReward"));
    }

    /// <summary>One by one they would be sixty cards.</summary>
    [Fact]
    public void EqualRewardsOfAWholeSeasonAreAddedUp()
    {
        var player = JoinWithAllRewards();
        // The expected sum is taken while the season still runs. In a reward, index 0 is the type
        // and index 1 the amount.
        var gold = player.Ask("getBattlepass").Object("data").Array("main")!.Cast<JArray>()
            .SelectMany(row => (JArray[])[(JArray)row[1]!, (JArray)row[2]!]).Where(reward => reward[0].Int() == (int)TypeSlot.Gold).Sum(reward => reward[1].Int());
        Clock.Skip(TimeSpan.FromDays(28));
        player.Ask("getBattlepass");
        var rewards = Assert.Single(player.Ask("getParcels").Array("items")!).Object("extra").Array("chestResults")!;
        // Exactly one entry may have gold, and it must hold the whole sum. The units equal their
        // distinct list only if no id occurs twice.
        Assert.Equal(gold, Assert.Single(rewards, reward => reward.String("type") == "gold").Int("gold"));
        var units = rewards.Where(reward => reward.String("type") == "unit").Select(reward => reward.Object("unit").String("id")).ToList();
        Assert.Equal(units.Distinct(), units);
    }

    /// <summary>
    /// Somebody who returns after 100 days must find the same single parcel as somebody who returns
    /// after 28.
    /// </summary>
    [Theory]
    [InlineData(28)]
    [InlineData(100)]
    public void UnclaimedRewardsAreSentOnceAfterTheSeason(int daysAway)
    {
        var player = JoinKnight(30);
        Earn(player, RowsReached * PointsOfRow);
        player.Buy(Claim(1, PointsOfRow, 0));
        // This claim is reserved but not saved, so its reward still counts as unclaimed. One of
        // three rewards was taken, which leaves two for the parcel. The order stays in the
        // document and makes the save at the end fail.
        player.Order(Claim(2, 2 * PointsOfRow, 0));
        Clock.Skip(TimeSpan.FromDays(daysAway));
        Assert.Equal(0, player.Ask("getBattlepass").Object("data").Int("currentPoints"));
        // A second request after the end of the season must not send the rewards again.
        player.Ask("getBattlepassAvailable");
        var parcel = Assert.Single(player.Ask("getParcels").Array("items")!);
        Assert.Equal(RowsReached - 1, parcel.Object("extra").Array("chestResults")!.Count);
        Assert.Equal("Pass", parcel.String("reason"));
        // A late order doesn't pay the same reward again.
        Assert.Equal("exchange_failed", player.Refused("save", ("data", player.Payload(player.Document)), ("packed", "0")));
    }
}
