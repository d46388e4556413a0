/*
 * Moves the test clock forwards and backwards, by minutes to decades, and checks that the server
 * neither makes players wait for a wrong date nor loses what they have earned. A test usually
 * skips the clock and then lets the server notice it, by a Tick while it runs or by Restart, which
 * opens another GameServer on the same database and moves the players to it. After that it asks as
 * a client would, or reads the database. Server is the first server and keeps the database, while
 * the field server is the latest one, whose time counts after a restart.
 */
namespace Hexbanner.Server.Tests;

/// <summary>The clock of the server was wrong for a while.</summary>
public class ClockRepairTests : ServerTest
{
    /// <summary>
    /// Compared with the period's number modulo 7, so it comes round once in seven periods.
    /// </summary>
    private const int Patrol = 5;

    private static readonly TimeSpan year = TimeSpan.FromDays(365);

    /// <summary>The latest one that was started with the database.</summary>
    private GameServer server;

    /// <summary>
    /// The last timestamp given to an order. It is counted up for each one, so that no two orders
    /// of a test have the same.
    /// </summary>
    private int orders;

    /// <summary>
    /// Until the first Restart, both names mean the same server.
    /// </summary>
    public ClockRepairTests() => server = Server;

    /// <summary>
    /// Each seed gives one sequence of steps, which is the same at each run, so a failure can be
    /// repeated.
    /// </summary>
    public static TheoryData<int> seeds => [.. Enumerable.Range(1, 12)];

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NobodyWaitsForAYear(bool isRestarted)
    {
        var clan = JoinClan(2);
        Server.Db.Run("update account set rating = 5000");
        Server.Tick();
        Clock.Skip(year);
        Server.Tick();
        // Posts until the limit refuses, so that a waiting time is pending when the clock is put
        // back.
        while (clan[0].TryAsk("postClanMessage", ("body", "Hello"), ("from", 0)) is null)
            Clock.Skip(TimeSpan.FromSeconds(0.1));
        clan[0].Ask("clanSendResourceRequest", ("itemId", Items(clan[0])));
        var waits = Waits(clan[0]);
        // The clock is now about five minutes after the start, and the times stored meanwhile lie
        // almost a year ahead.
        Clock.Skip(TimeSpan.FromMinutes(5) - year);
        // A running server has to notice the change at a Tick, a new one when it reads the
        // database.
        if (isRestarted)
            clan[0].MoveTo(new GameServer(Server.Db, Clock, seed: new byte[16]));
        else
            Server.Tick();
        // Nobody knows how much time has really passed, so the usual waiting times begin again.
        Clock.Skip(TimeSpan.FromMinutes(1));
        clan[0].Ask("postClanMessage", ("body", "Hello"), ("from", 0));
        // The wait for the next request may begin again, but must not grow by the year.
        Assert.InRange(Waits(clan[0]), 0, waits);
    }

    private static int Waits(TestPlayer player) => player.Ask("getClanMessages", ("from", 0)).Int("timeToAskResource");

    private static string Items(TestPlayer player) =>
        player.Ask("getAskResources").Array("items")!.First(item => item.String("resId") != "creature").String("id")!;

    /// <param name="days">By how many days the clock is ahead at one start. The last one is before the first season.</param>
    [Theory]
    [InlineData(200)]
    [InlineData(40)]
    [InlineData(-40)]
    [InlineData(-20_000)]
    public void NothingIsLostByOneStartWithAWrongClock(int days)
    {
        var clan = JoinClan(2);
        // AI players can only apply.
        Server.Db.Run("update clan set entry = ?1", (int)ClanEntryType.Premoderated);
        // Passes at least 60 days, so that there are earlier periods to fall back on, and goes on
        // until the current event is a patrol, which Begin needs.
        for (var day = 0; day < 60 || (EventState.CurrentPeriod(Server).Id - 1) % 7 != Patrol; day++)
        {
            clan[0].Buy(FreeChest());
            Clock.Skip(TimeSpan.FromDays(1));
        }
        Server.Tick();
        clan[0].Document["level"] = 30;
        // These 24 stars and the 8 after the return must add up to the 32 points below.
        Earn(clan[0], 24);
        Begin(clan);

        Clock.Skip(TimeSpan.FromDays(days));
        Restart(clan);
        // Requests that only read are sent too, because the server may close a season or hand out
        // rewards when somebody asks.
        foreach (var person in clan.Reverse())
            foreach (var action in (string[])["getClan", "getMainEvent", "getBattlepassAvailable", "getOnlineHunt", "getOnlineArena", "getDuelStatus"])
                person.Ask(action);
        clan[0].Buy(FreeChest());
        // These points are earned on the wrong date, and their reward must still be there on the
        // right one.
        Hunt(clan[0], server);
        Clock.Skip(TimeSpan.FromHours(2));
        clan[0].Ask("getClanMessages", ("from", 0));
        // Only the two hours spent with the wrong clock remain.
        Clock.Skip(TimeSpan.FromDays(-days));
        Restart(clan);

        // The chest may still wait in the hunt or may have been sent as a parcel; either way it
        // isn't lost.
        Assert.True(clan[0].Ask("getOnlineHunt").Object("data").Bool("chestAvailable")
            || clan[0].Ask("getParcels").Array("items")!.Any(parcel => parcel.String("reason") == nameof(ParcelReason.Hunt)));
        // The rating and the 40 points of the patrol come from Begin. A season that ended by
        // mistake would have changed them.
        Assert.Equal(2600, clan[0].Ask("getProfile").Int("rating"));
        Assert.Equal(ClanRole.Leader, ClanMember.Find(Server, clan[0].Document.Long("userId"))!.Role);
        Assert.Equal(40, clan[0].Ask("getMainEvent").Object("data").Object("stage").Int("myAmount"));
        Earn(clan[0], 8);
        Assert.Equal(32, clan[0].Ask("getBattlepass").Object("data").Int("currentPoints"));
        Assert.True(clan[0].Ask("getBattlepassAvailable").Bool("hasReward"));
        var request = clan[1].Ask("getClanMessages", ("from", 0)).Array("messages")!.Single(message => message.Bool("isVisible"));
        // The request from before the wrong start must still be open, so that the other member can
        // fulfil it.
        clan[1].Buy(new() { ["type"] = 1, ["timestamp"] = ++orders, ["serverId"] = request.Long("id"), ["resourceId"] = "iron", ["resourceAmount"] = 1 });
        // With the clock ahead, the event of the unopened clan chest was over and the chest came
        // as a parcel. With the clock behind, it can still be opened by an order for the previous
        // event.
        if (days > 0)
            Assert.Contains(clan[0].Ask("getParcels").Array("items")!, parcel => parcel.String("reason") == nameof(ParcelReason.ClanChest));
        else
            clan[0].Buy(new() { ["type"] = 10, ["timestamp"] = ++orders, ["serverId"] = ClanEvents.Current(Server, shift: -1).Id, ["chestType"] = 5 });
    }

    /// <summary>
    /// Somebody plays, closes the game for the night or for weeks, and changes the date by minutes to years, again and again. Time always goes on,
    /// unless the date has caught up with it; nobody waits for the date, and nothing that was earned is lost.
    /// </summary>
    [Theory]
    [MemberData(nameof(seeds))]
    public void DaysPassWhateverTheClockShows(int seed)
    {
        var random = new Random(seed);
        var clan = JoinClan(2);
        // The error is the sum of all changes to the clock, without the time that really passed.
        // The stars and parcels are what the player must still have, and ofClan is the clan's sum
        // after the previous step.
        var (error, stars, ofClan, parcels) = (TimeSpan.Zero, 0, 0L, 0);
        for (var step = 0; step < 100; step++)
        {
            switch (random.Next(6))
            {
                case 0:
                    // To skip days is what players do.
                    Change(TimeSpan.FromDays(random.Next(1, 3)));
                    break;
                case 1:
                    // A clock that is ahead is put back, any other is put forward, so the errors
                    // don't pile up in one direction.
                    Change(Draw(TimeSpan.FromMinutes(1), TimeSpan.FromDays(1000)) * (error > TimeSpan.Zero ? -1 : 1));
                    break;
                case 2:
                    // Sets the clock exactly right again.
                    Change(-error);
                    break;
                case 3:
                    // The server runs on and ticks once an hour.
                    for (var hour = random.Next(1, 30); hour > 0; hour--)
                        Pass(TimeSpan.FromHours(1), server.Tick);
                    break;
                case 4:
                    // The server is off for the whole time, and only the restart sees how much has
                    // passed.
                    Pass(Draw(TimeSpan.FromHours(1), TimeSpan.FromDays(60)), () => Restart(clan));
                    break;
                default:
                    clan[0].Buy(FreeChest());
                    Earn(clan[0], 5);
                    stars += 5;
                    var account = Account.Find(server, clan[0].Document.Int("userId"))!;
                    Parcels.Send(new Call(server, new Form(), account, ""), account, new JObject { ["type"] = 1 });
                    parcels++;
                    break;
            }
            Assert.InRange(Waits(clan[0]), 0, TimeSpan.FromHours(8).TotalSeconds);
            Assert.True(clan[0].Ask("getParcels").Array("items")!.Count >= parcels);
            // Some events of the clan count none.
            Assert.InRange(SumStars(clan[0]), ofClan, stars);
            ofClan = SumStars(clan[0]);
            // Unlike the clan's events, the pass counts every star, so a season that ended too
            // early or twice would show here.
            Assert.Equal(stars, server.Db.Number("select sum(json_extract(value, '$.earned')) from record where name = 'pass'"));
        }

        long SumStars(TestPlayer member) => server.Db.Number("select sum(stars) from clan_score where account = ?1", member.Document.Int("userId"));

        // Spreads the draws evenly over the orders of magnitude, so that short times are as likely
        // as long ones. From 1 hour to 60 days the ratio is 1440, and a draw of 0.5 gives 1 hour *
        // √1440, about 38 hours.
        TimeSpan Draw(TimeSpan least, TimeSpan most) => least * Math.Pow(most / least, random.NextDouble());

        void Change(TimeSpan change)
        {
            Clock.Skip(change);
            error += change;
            if (random.Next(2) == 0)
                Restart(clan);
            else
                server.Tick();
        }

        void Pass(TimeSpan time, Action then)
        {
            var before = server.Now;
            Clock.Skip(time);
            then();
            // The server's time must advance by what has passed, less the tolerance. It may
            // advance by less only if it then agrees with the clock.
            Assert.True(server.Now - before >= time - StoredTimes.Tolerance || server.Now == Clock.GetUtcNow().UtcDateTime,
                $"{time} brought the server from {before} to {server.Now}.");
        }
    }

    /// <summary>One evening with a wrong clock moves nobody's dates for longer than that.</summary>
    [Theory]
    [InlineData(-4000)]
    [InlineData(-40)]
    [InlineData(-0.125)]
    [InlineData(0.125)]
    [InlineData(3)]
    [InlineData(400)]
    public void TheServerReturnsToTheRightDate(double days)
    {
        var clan = JoinClan(2);
        // The changes cancel each other out, so the clock is wrong only between the second and the
        // third.
        foreach (var error in new[] { 0, days, -days, 0 })
        {
            Clock.Skip(TimeSpan.FromDays(error));
            Restart(clan);
            clan[0].Buy(FreeChest());
            Clock.Skip(TimeSpan.FromHours(2));
            clan[0].Buy(FreeChest());
            // With the wrong clock only the 2 hours above pass, otherwise a whole day.
            Clock.Skip(TimeSpan.FromHours(error == days ? 0 : 22));
        }
        Restart(clan);
        Assert.Equal(Clock.GetUtcNow().UtcDateTime, server.Now);
    }

    /// <summary>Clients read them as 32 bits, and nothing moves them back with the clock.</summary>
    [Fact]
    public void NewNumbersStaySmallWhateverTheClockShows()
    {
        var clan = JoinClan(2);
        Clock.Skip(100 * year);
        Restart(clan);
        // The upper bound leaves room below the 2,147,483,647 of a signed 32-bit number.
        Assert.InRange(Join().Document.Long("userId"), 1, 1_000_000_000);
    }

    /// <summary>Some systems apply year, month and day at once while somebody sets them.</summary>
    [Fact]
    public void ADateThatIsCorrectedStepByStepDoesNotEndTheSeason()
    {
        var clan = JoinClan(2);
        Clock.Skip(TimeSpan.FromDays(-2000));
        Restart(clan);
        // 1826 + 170 + 4 = 2000 days, so the last step makes the date right. The server ticks in
        // between and sees two dates that are still wrong.
        foreach (var days in (int[])[1826, 170, 4])
        {
            Clock.Skip(TimeSpan.FromDays(days));
            server.Tick();
        }
        Assert.Equal(Clock.GetUtcNow().UtcDateTime, server.Now);
    }

    private JObject FreeChest() => (JObject)JValue.FromJson(
        $$"""{"type": 7, "timestamp": {{++orders}}, "serverId": 0, "chestType": 0, "results": [{"type": "gold", "gold": 110}]}""")!;

    private static void Earn(TestPlayer player, int stars)
    {
        // The document holds the total of all stars, so new ones are added to it and not sent by
        // themselves.
        player.Document["starsEarned"] = player.Document.Int("starsEarned") + stars;
        player.Save();
        player.Save();
    }

    /// <summary>The first member has a rating, a patrol, an open request and an unopened clan chest.</summary>
    private void Begin(TestPlayer[] clan)
    {
        var member = ClanMember.Find(Server, clan[0].Document.Long("userId"))!;
        Server.Db.Run("update account set rating = 2600 where id = ?1", member.Account);
        clan[0].Ask("clanSendResourceRequest", ("itemId", "iron"));
        // This belongs to the previous event, so its chest can be claimed but hasn't been.
        ClanEvents.Add(Server, member.Clan, ClanEvents.Current(Server, shift: -1), member.Account, 5000, 5000, Server.Now);
        var message = ClanMessages.Post(Server, member.Clan, ClanMessageKind.Gathering, member, "");
        Server.Db.Run("insert into clan_team (clan, event, leader, begun, started, need, price, message) values (?1, ?2, ?3, ?4, ?4, 100, 0, ?5)",
            member.Clan, EventState.CurrentPeriod(Server).Id, member.Account, Server.Now, message);
        // LastId is the team of the statement before, so no other insert may come between them.
        Server.Db.Run("insert into clan_team_member (team, account, joined, points) values (?1, ?2, ?3, 40)", Server.Db.LastId, member.Account, Server.Now);
    }

    private static void Hunt(TestPlayer player, GameServer server)
    {
        var call = new Call(server, new Form(), Account.Find(server, player.Document.Long("userId")), "");
        // Adds the points directly, to the period that this server takes for the current one.
        Standings.Add(call, Standings.Hunt, Standings.PeriodOf(server, Standings.Hunt).Id, 60);
    }

    private void Restart(TestPlayer[] players)
    {
        // The new server shares the log of the first one, so that its errors don't go unnoticed,
        // and ticks before any player reaches it.
        server = new GameServer(Server.Db, Clock, seed: new byte[16]) { Log = Server.Log };
        server.Tick();
        foreach (var player in players)
            player.MoveTo(server);
    }
}
