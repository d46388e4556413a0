/*
 * Checks how battles turn into arena prestige and hunt points, and when chests and attempts are
 * granted. Fight registers and settles a duel directly, without matchmaking or a connection, while
 * the tests of attempts and of leaving go through Match and the live server. The results are read
 * back with getOnlineArena and getOnlineHunt. Factors, attempts and events depend on the moved
 * clock, so the order of battles, skips and reads matters.
 */
namespace Hexbanner.Server.Tests;

/// <summary>Points and chests of the arena and the hunt.</summary>
public class ContestTests : MatchTest
{
    private JObject Fight(TestPlayer player, string mode, bool won, int kills)
    {
        var id = long.Parse(player.Status.String("userId")!);
        var duel = Duels.Register(Server, id, 1, mode, isLive: true);
        // These five seconds count towards the recovery of the arena factor, and the timers
        // expected below include them.
        Clock.Skip(TimeSpan.FromSeconds(5));
        return Duels.Settle(Server, duel, won, isRated: true, kills, new())!;
    }

    [Fact]
    public void EachArenaBattleTemporarilyReducesThePrestigeForStacks()
    {
        var player = Join(14);
        var begun = player.Ask("getOnlineArena");
        Assert.Equal(("0", "10", "0"), ReadArena(player));
        Assert.Equal(5, begun.Object("data").Array("stages")!.Count);
        Assert.Equal(50, Fight(player, "arena", won: true, kills: 5).Int("prestigeDelta"));
        Assert.Equal(27, Fight(player, "arena", won: false, kills: 3).Int("prestigeDelta"));
        // Prestige is kills times factor: 5 x 10 and 3 x 9 make 77, whether won or lost. Each
        // battle takes one from the factor, and 1800 seconds restore it. Two missing steps need
        // 3600 seconds, less the five that passed between the two results: 3595.
        Assert.Equal(("77", "8", "3595"), ReadArena(player));
        Clock.Skip(TimeSpan.FromMinutes(31));
        // 31 minutes are 1860 seconds, and 3595 - 1860 = 1735. That is less than one step of 1800,
        // so the factor is back at 9.
        Assert.Equal(("77", "9", "1735"), ReadArena(player));
        for (var i = 0; i < 20; i++)
            Fight(player, "arena", won: false, kills: 0);
        // The factor stops at 3, however many battles follow. Seven steps of 1800 make 12600.
        Assert.Equal(("77", "3", "12600"), ReadArena(player));

        Clock.Skip(TimeSpan.FromDays(4));
        Assert.Equal(("0", "10", "0"), ReadArena(player));
        Assert.NotEqual(begun.Object("extra").String("Id"), player.Ask("getOnlineArena").Object("extra").String("Id"));
    }

    /// <summary>The client opens the chests, and tells how many.</summary>
    [Fact]
    public void UnopenedArenaChestsAreSentOnceAfterItsEnd()
    {
        var player = Join(14);
        player.Document["factions"] = new JArray { new JObject { ["id"] = "Knights", ["isCurrent"] = true } };
        player.Save();
        for (var i = 0; i < 4; i++)
            Fight(player, "arena", won: true, kills: 5);
        var arena = long.Parse(player.Ask("getOnlineArena").Object("extra").String("Id")!);
        Ask(opened: 1);
        Assert.Empty(Sent());
        Clock.Skip(TimeSpan.FromDays(20));
        // The first request after the end counts: one of three chests was opened, so two are sent.
        // The second claims that none were opened, but must not add a parcel.
        Ask(opened: 1);
        Ask(opened: 0);
        // 170 prestige open three chests, with one to three rewards.
        var rewards = Assert.Single(Sent()).Object("extra").Array("chestResults")!;
        Assert.InRange(rewards.Count, 2, 5);
        Assert.Contains(rewards, reward => reward.Object("resource").String("id") == "arena_sphere");

        void Ask(int opened) => player.Ask("getOnlineArena", ("id", arena), ("opened", opened));

        // The query runs anew whenever it is enumerated, so each check sees the current parcels.
        IEnumerable<JValue?> Sent() => player.Ask("getParcels").Array("items")!.Where(parcel => parcel.String("reason") == "Arena");
    }

    private static (string?, string?, string?) ReadArena(TestPlayer player)
    {
        var extra = player.Ask("getOnlineArena").Object("extra");
        return (extra.String("Prestige"), extra.String("Factor"), extra.String("SecondsToFull"));
    }

    [Fact]
    public void AHuntUsesUpAnAttempt()
    {
        var player = Join(30);
        var hunt = ("eventId", (object)ReadHunt(player).Long("eventId"));
        // The attempt is gone once the battle has begun, as no result is sent here. Three attempts
        // leave 2, 1 and 0.
        for (var left = 2; left >= 0; left--)
        {
            var heard = Register(Match(player, mode: 2, hunt));
            Wait(6);
            Assert.True(heard[^1].Array("players")![1].Bool("isBot"));
            Assert.Equal(left, ReadHunt(player).Int("currentAttempts"));
        }
        Assert.Equal("not_available", player.Refused("matchDuel", MakeForm(player, ("mode", 0), hunt)));
        // One second past the timer, all three attempts are back at once.
        Clock.Skip(TimeSpan.FromSeconds(ReadHunt(player).Double("huntAttemptTimer") + 1));
        Assert.Equal(3, ReadHunt(player).Int("currentAttempts"));
    }

    [Fact]
    public void WhoLeavesABattleKeepsTheBeatenStacks()
    {
        var player = Join(30);
        Register(Match(player, mode: 2, ("eventId", ReadHunt(player).Long("eventId"))));
        Wait(12);
        var duel = Server.Db.Number("select max(id) from duel where live = 1 and account = ?1", long.Parse(player.Status.String("userId")!));
        var line = Server.Live.FindPlace(duel)!.Value.Seat.Line!;
        // The kills must be reported before the line closes, as nothing is sent afterwards. They
        // earn 4 points, as a lost battle with 4 kills does in the next test.
        Server.Live.Receive(line, """{"c":"stats","d":{"currentKills":4}}""");
        Server.Live.Closed(line, 4001);
        Assert.Equal(4, ReadHunt(player).Int("currentPoints"));
    }

    [Fact]
    public void HuntChestsAreOpenedOnceAndInOrder()
    {
        var player = Join(30);
        player.Document["factions"] = new JArray { new JObject { ["id"] = "Knights", ["isCurrent"] = true } };
        player.Document["unitsAvailable"] = new JArray { new JObject { ["id"] = "Footman", ["amount"] = 5 } };
        player.Save();
        var order = new JObject { ["type"] = 21, ["timestamp"] = 1, ["serverId"] = 0 };
        Assert.Equal("not_available", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(order))));
        Assert.Equal(20, Fight(player, "hunt", won: true, kills: 5).Int("huntPointsDelta"));
        Assert.Equal(4, Fight(player, "hunt", won: false, kills: 4).Int("huntPointsDelta"));
        Assert.NotEmpty(player.Buy(order).Array("chestResult")!);
        var data = ReadHunt(player);
        // Opening a chest moves on to stage 2 but spends no points: 20 + 4 stay 24, short of the
        // 55 for the next chest.
        Assert.Equal((2, 55, 24, false),
            (data.Int("currentStage"), data.Int("stagePoints"), data.Int("currentPoints"), data.Bool("chestAvailable")));
        // A new timestamp makes this another order, not a repeat of the one already bought.
        order["timestamp"] = 2;
        Assert.Equal("not_available", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(order))));

        // Unclaimed chests are sent after the end of the week, however long the player was away.
        for (var i = 0; i < 4; i++)
            Fight(player, "hunt", won: true, kills: 5);
        Clock.Skip(TimeSpan.FromDays(21));
        Assert.Equal((1, 0), (ReadHunt(player).Int("currentStage"), ReadHunt(player).Int("currentPoints")));
        var parcel = Assert.Single(player.Ask("getParcels").Array("items")!, parcel => parcel.Int("type") == 15);
        Assert.InRange(parcel.Object("extra").Array("chestResults")!.Count, 4, 5);
    }

    [Fact]
    public void TheHuntFactionChangesDailyOrForDiamonds()
    {
        var (player, orders) = (Join(30), 0);
        var data = ReadHunt(player);
        // The price is 0.02 diamonds for each full minute left, rounded up. With 36090 seconds
        // left, 601 full minutes give 12.02, so 13 diamonds.
        var price = (int)Math.Ceiling(0.02 * Math.Floor(data.Double("huntHeroTimer") / 60));
        Assert.NotEqual("", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(MakeOrder(price - 1)))));
        player.Buy(MakeOrder(price));
        var changed = ReadHunt(player).Int("currentFaction");
        Assert.NotEqual(data.Int("currentFaction"), changed);
        Assert.Equal(changed, ReadHunt(player).Int("currentFaction"));

        // Nothing is charged for a day that ends before the save arrives.
        player.Order(MakeOrder(price));
        Clock.Skip(TimeSpan.FromDays(1));
        Assert.Equal("exchange_failed", player.Refused("save", ("data", player.Payload(player.Document)), ("packed", "0")));

        // The captured counter gives every order its own timestamp.
        JObject MakeOrder(int diamonds) => new()
        {
            ["type"] = 20,
            ["timestamp"] = ++orders,
            ["serverId"] = 0,
            ["cost"] = new GameCost(GameCurrency.Diamonds, diamonds).ToJson(),
        };
    }

    /// <summary>A player with a single faction can hunt with it on several days.</summary>
    [Theory]
    [InlineData("Knights", true)]
    [InlineData("Pirates", false)]
    public void EachDayAnotherFactionHunts(string second, bool isRepeated)
    {
        var player = Join(30);
        // With Knights as the second, the list names the same faction twice, so he has only one to
        // hunt with.
        player.Document["factions"] = new JArray { new JObject { ["id"] = "Knights", ["isCurrent"] = true }, new JObject { ["id"] = second, ["isAvailable"] = true } };
        player.Document["unitsAvailable"] = JValue.FromJson("""[{"id": "Footman", "amount": 2}, {"id": "Pirate", "amount": 2}]""");
        player.Save();
        var days = new List<int>();
        for (var i = 0; i < 20; i++)
        {
            player.Authenticate();
            days.Add(ReadHunt(player).Int("currentFaction"));
            Clock.Skip(TimeSpan.FromDays(1));
        }
        // Each day is paired with the next, 19 pairs for 20 days. With two factions no pair may be
        // equal.
        Assert.Equal(isRepeated, days.Zip(days.Skip(1)).Any(pair => pair.First == pair.Second));
    }

    private static JObject ReadHunt(TestPlayer player) => player.Ask("getOnlineHunt").Object("data")!;
}
