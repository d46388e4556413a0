namespace Hexbanner.Server.Tests;

/// <summary>The clock of the server was wrong for a while.</summary>
public class ClockRepairTests : ServerTest
{
    private const int Patrol = 5;

    private static readonly TimeSpan year = TimeSpan.FromDays(365);

    private int orders;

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
        while (clan[0].TryAsk("postClanMessage", ("body", "Hello"), ("from", 0)) is null)
            Clock.Skip(TimeSpan.FromSeconds(0.1));
        clan[0].Ask("clanSendResourceRequest", ("itemId", Items(clan[0])));
        var waits = Waits(clan[0]);
        Clock.Skip(TimeSpan.FromMinutes(5) - year);
        if (isRestarted)
            clan[0].MoveTo(new GameServer(Server.Db, Clock, seed: new byte[16]));
        else
            Server.Tick();
        // Nobody knows how much time has really passed, so the usual waiting times begin again.
        Clock.Skip(TimeSpan.FromMinutes(1));
        clan[0].Ask("postClanMessage", ("body", "Hello"), ("from", 0));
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
        for (var day = 0; day < 60 || (EventState.CurrentPeriod(Server).Id - 1) % 7 != Patrol; day++)
        {
            clan[0].Buy(FreeChest());
            Clock.Skip(TimeSpan.FromDays(1));
        }
        Server.Tick();
        clan[0].Document["level"] = 30;
        Earn(clan[0], 24);
        Begin(clan);

        Clock.Skip(TimeSpan.FromDays(days));
        Restart(clan);
        foreach (var person in clan.Reverse())
            foreach (var action in (string[])["getClan", "getMainEvent", "getBattlepassAvailable", "getOnlineHunt", "getOnlineArena", "getDuelStatus"])
                person.Ask(action);
        clan[0].Buy(FreeChest());
        Clock.Skip(TimeSpan.FromHours(2));
        clan[0].Ask("getClanMessages", ("from", 0));
        Clock.Skip(TimeSpan.FromDays(-days));
        Restart(clan);

        Assert.Equal(2600, clan[0].Ask("getProfile").Int("rating"));
        Assert.Equal(ClanRole.Leader, ClanMember.Find(Server, clan[0].Document.Long("userId"))!.Role);
        Assert.Equal(40, clan[0].Ask("getMainEvent").Object("data").Object("stage").Int("myAmount"));
        Earn(clan[0], 8);
        Assert.Equal(32, clan[0].Ask("getBattlepass").Object("data").Int("currentPoints"));
        Assert.True(clan[0].Ask("getBattlepassAvailable").Bool("hasReward"));
        var request = clan[1].Ask("getClanMessages", ("from", 0)).Array("messages")!.Single(message => message.Bool("isVisible"));
        clan[1].Buy(new() { ["type"] = 1, ["timestamp"] = ++orders, ["serverId"] = request.Long("id"), ["resourceId"] = "iron", ["resourceAmount"] = 1 });
        if (days > 0)
            Assert.Contains(clan[0].Ask("getParcels").Array("items")!, parcel => parcel.String("reason") == nameof(ParcelReason.ClanChest));
        else
            clan[0].Buy(new() { ["type"] = 10, ["timestamp"] = ++orders, ["serverId"] = ClanEvents.Current(Server, shift: -1).Id, ["chestType"] = 5 });
    }

    private JObject FreeChest() => (JObject)JValue.FromJson(
        $$"""{"type": 7, "timestamp": {{++orders}}, "serverId": 0, "chestType": 0, "results": [{"type": "gold", "gold": 110}]}""")!;

    private static void Earn(TestPlayer player, int stars)
    {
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
        ClanEvents.Add(Server, member.Clan, ClanEvents.Current(Server, shift: -1), member.Account, 5000, 5000, Server.Now);
        var message = ClanMessages.Post(Server, member.Clan, ClanMessageKind.Gathering, member, "");
        Server.Db.Run("insert into clan_team (clan, event, leader, begun, started, need, price, message) values (?1, ?2, ?3, ?4, ?4, 100, 0, ?5)",
            member.Clan, EventState.CurrentPeriod(Server).Id, member.Account, Server.Now, message);
        Server.Db.Run("insert into clan_team_member (team, account, joined, points) values (?1, ?2, ?3, 40)", Server.Db.LastId, member.Account, Server.Now);
    }

    private void Restart(TestPlayer[] players)
    {
        var restarted = new GameServer(Server.Db, Clock, seed: new byte[16]);
        restarted.Tick();
        foreach (var player in players)
            player.MoveTo(restarted);
    }
}
