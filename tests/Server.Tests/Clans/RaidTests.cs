/*
 * Plays raids and campaign battles through the requests and live messages of clients, and reads
 * the outcome back from clan messages and status requests. Fight enters a player into a battle and
 * returns the messages heard for him, whose last entry the tests read after Wait has let the
 * server act. FindDuel leads to his newest duel, and from there to the live room, where a battle
 * is ended or a connection closed. An invitation is a snapshot, so it is asked for again after a
 * change.
 */
namespace Hexbanner.Server.Tests;

/// <summary>Battles of clan mates against raid bosses and campaign enemies.</summary>
public class RaidTests : MatchTest
{
    /// <summary>
    /// With several raids, the one listed last counts. A message without isVisible passes as
    /// visible, and null means that nothing matches, which the search for an AI member's raid
    /// relies on.
    /// </summary>
    private static JObject? Invitation(TestPlayer player) => (JObject?)player.Ask("getClanMessages", ("from", 0)).Array("messages")!
        .LastOrDefault(message => message.Int("type") == 4 && message.Bool("isVisible", true));

    /// <summary>
    /// An invitation of 0 opens a new battle, while the id of a clan message joins that one.
    /// </summary>
    private List<JObject> Fight(TestPlayer player, long invitation, params (string, object)[] fields) =>
        Register(Match(player, 0, [("clanDuelId", invitation), ("isRaidbossDuel", ""), ("complexity", 0), .. fields]));

    /// <summary>
    /// The highest id is the player's newest duel, so this must be called before he enters another
    /// battle.
    /// </summary>
    private long FindDuel(TestPlayer player) =>
        Server.Db.Number("select max(id) from duel where account = ?1", player.Document.Int("userId"));

    /// <summary>Ends the battle with the same result from all clients.</summary>
    private void End(TestPlayer player, bool win)
    {
        Clock.Skip(TimeSpan.FromSeconds(5));
        // Only seats of persons report a result. ToList copies them first, so the loop doesn't
        // depend on the room while the server handles the results.
        foreach (var seat in Server.Live.FindPlace(FindDuel(player))!.Value.Room.Seats.Where(seat => seat.IsPerson).ToList())
            Server.Live.Receive(seat.Line!, $$"""{"c":"end","win":{{(win ? 1 : 0)}},"kills":7}""");
    }

    /// <summary>
    /// The timestamp follows from the length, so orders of different lengths differ in it: 1800
    /// seconds give 2800, 1799 give 2799.
    /// </summary>
    private static JObject Skip(int seconds, int cost, bool isHost) => new()
    {
        ["type"] = 11,
        ["timestamp"] = 1000 + seconds,
        ["serverId"] = 1,
        ["cooldown"] = seconds,
        ["cost"] = cost,
        ["isCreate"] = isHost,
    };

    [Fact]
    public void TwoClanMembersFightARaidAndWaitForTheNext()
    {
        var clan = JoinClan(3);
        var guard = clan[0].Ask("getRaidbossBattle", ("complexity", 0)).Object("data").Array("army")!;
        Assert.Equal("not_allowed", clan[0].Refused("matchDuel", MakeForm(clan[0], ("clanDuelId", 0), ("isRaidbossDuel", ""), ("complexity", 2))));
        var host = Fight(clan[0], 0);
        Wait(1);
        var invitation = Invitation(clan[1])!;
        Assert.Equal(guard.ToJson(), invitation.Array("army")!.ToJson());
        Assert.NotEqual("", clan[1].Ask("checkBossBattle", ("id", 0)).String("lastRequest") ?? "");
        // An invitation to a battle of another mode can't be used for a raid.
        Assert.Equal("not_found", clan[2].Refused("matchDuel", MakeForm(clan[2], ("clanDuelId", invitation.Long("id")))));
        var guest = Fight(clan[1], invitation.Long("id"));
        // Host and guest fill the battle, so the third member gets a cancel message instead of a
        // session.
        var late = Fight(clan[2], invitation.Long("id"));
        Wait(2);
        var session = guest[^1];
        Assert.Equal((0, 1, "cancel"), (host[^1].Int("index", -1), session.Int("index", -1), late[^1].String("c")));
        // The boss sits behind both members, at 2. His units are objects here, so they are reduced
        // to their ids to match the plain list of the guard.
        Assert.Equal(guard.ToJson(), session.Array("players")![2].Array("army")!.Select(unit => unit.Value("id")).ToJArray().ToJson());
        Assert.Equal(3, session.Object("reward").Object("params").Int("escapeRound"));
        // The cooldown of duels isn't that of raids.
        Assert.True(session.IsNull("cooldown"));
        Assert.True(Invitation(clan[2])!.Bool("battleStart"));

        End(clan[0], win: true);
        var result = Invitation(clan[2])!;
        Assert.Equal((true, true, 0), (result.Bool("isOver"), result.Bool("battleWin"), result.Int("battleComplexity")));
        // The age is that of the victory, not that of the invitation.
        Assert.Equal(Server.Now, result.DateTimeUtc("timestamp"));
        var status = clan[0].Ask("getRaidbossStatus");
        Assert.Equal((false, 10), (status.Bool("canStartRaidbossBattle"), status.Object("bossSelectionConfig").Int("bossWinStreak")));
        Assert.Equal("cant_create", clan[0].Refused("getRaidbossBattle", ("complexity", 0)));
        Assert.Equal("cant_connect", clan[1].Refused("getRaidbossBattle", ("complexity", 0), ("connected", "")));
        // Half of that time costs 6 below, so 11 for the full hour is too little.
        Assert.Equal("wrong_price", clan[0].Refused(
            "reserveExchangeOperation", ("exchangeOperation", clan[0].Payload(Skip(3600, 11, isHost: true)))));
        clan[0].Buy(Skip(1800, 6, isHost: true));
        Assert.Equal("cant_create", clan[0].Refused("getRaidbossBattle", ("complexity", 0)));
        // Now 3599 seconds are bought off in total, and the raid opens again, while 1800 alone
        // weren't enough.
        clan[0].Buy(Skip(1799, 6, isHost: true));
        Assert.Equal(7, clan[0].Ask("getRaidbossBattle", ("complexity", 0)).Object("data").Array("army")!.Count);
    }

    /// <summary>The device finishes the raid alone, so only it knows the result.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheDeviceReportsTheRaidAfterALostConnection(bool isReported)
    {
        var player = JoinClan(1)[0];
        Clock.Skip(TimeSpan.FromHours(1));
        player.Ask("getClan");
        Fight(player, 0);
        Wait(9);
        // 1006 is the WebSocket code for a connection that broke without a close frame.
        Server.Live.Closed(Server.Live.FindPlace(FindDuel(player))!.Value.Seat.Line!, 1006);
        Wait(30);
        Assert.False(Invitation(player)!.Bool("isOver"));
        // The lost connection alone didn't settle the raid. Without a report, the next search for
        // a battle closes it as lost.
        if (isReported)
            player.Ask("endDuel", ("enemy", 0), ("win", ""), ("enemyLossFactor", 1));
        else
            Match(player, 0);
        Assert.Equal((true, isReported), (Invitation(player)!.Bool("isOver"), Invitation(player)!.Bool("battleWin")));
        Assert.Equal("invalid_duel", player.Refused("endDuel", ("enemy", 0), ("win", ""), ("enemyLossFactor", 1)));
    }

    /// <param name="isAlone">The connection was lost before, and he had to finish the raid alone.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APlayerWhoHasClosedHisGameDuringARaidIsToldThatHeHasLost(bool isAlone)
    {
        var player = JoinClan(1)[0];
        Fight(player, 0);
        Wait(200);
        // Otherwise the line stays open and silent. In both cases no result arrives, and the raid
        // counts as lost.
        if (isAlone)
            Server.Live.Closed(Server.Live.FindPlace(FindDuel(player))!.Value.Seat.Line!, 1006);
        Wait(30);
        player.Ask("continueGame");
        Assert.Equal((true, false), (Invitation(player)!.Bool("isOver"), Invitation(player)!.Bool("battleWin")));
        var news = player.Ask("describeRemoteMessage", ("id", player.Status.Object("informing").Int("message")), ("shows", 0));
        Assert.Contains("a boss", news.Object("data").String("text"), StringComparison.Ordinal);
    }

    [Fact]
    public void AiMembersJoinAPlayersRaidAndInviteHimToTheirs()
    {
        var player = JoinClan(1)[0];
        Clock.Skip(TimeSpan.FromHours(1));
        player.Ask("getClan");
        var heard = Fight(player, 0);
        Wait(9);
        var session = heard[^1];
        // With an AI partner escapeRound is 0, against 3 with two persons. The default of -1 tells
        // a real 0 from a missing value.
        Assert.Equal((true, 0), (session.Array("players")![1].Bool("isBot"), session.Object("reward").Object("params").Int("escapeRound", -1)));
        End(player, win: false);
        JObject? invitation = null;
        // The player's own finished raid may still be the last message, so isOver filters it out
        // until an AI member invites him. The clock moves minute by minute, for an hour at most.
        for (var minutes = 0; minutes < 60 && invitation is null; minutes++)
        {
            Clock.Skip(TimeSpan.FromMinutes(1));
            invitation = Invitation(player) is { } found && !found.Bool("isOver") ? found : null;
        }
        Assert.StartsWith("[AI]", invitation!.String("author"));
        heard = Fight(player, invitation!.Long("id"));
        Wait(9);
        Assert.Equal((1, invitation!.String("author")), (heard[^1].Int("index"), heard[^1].Array("players")![0].String("name")));
        End(player, win: true);
        Assert.True(Invitation(player)!.Bool("battleWin"));
    }

    [Fact]
    public void AClanMateCanJoinACampaignBattle()
    {
        var clan = JoinClan(2);
        var campaign = new JObject { ["campaign"] = "c1", ["battle"] = "1" };
        var unknown = new JObject { ["campaign"] = "c1", ["battle"] = "no such battle" };
        Assert.Equal("invalid_input", clan[0].Refused(
            "matchDuel", MakeForm(clan[0], ("clanDuelId", 0), ("isRaidbossDuel", ""), ("campaignParams", unknown))));
        var host = Fight(clan[0], 0, ("campaignParams", campaign));
        Wait(1);
        var invitation = Invitation(clan[1])!;
        Assert.True(invitation.Bool("isStoryBattle"));
        // The guest names no campaign; the session below shows that he gets the one of the host's
        // battle.
        var guest = Fight(clan[1], invitation.Long("id"), ("campaignParams", new JObject()));
        Wait(1);
        // The defaults are the wrong answers, so both fields must really be sent.
        Assert.Equal((true, false), (host[^1].Bool("host"), guest[^1].Bool("host", true)));
        Assert.Equal("c1", guest[^1].Object("campaignParams").String("campaign"));
        Assert.Equal("Peon", guest[^1].Array("players")![2].Array("army")![0].String("id"));
        // The campaign battle uses up the availability of its host, not that of the guest. The
        // host's raid status stays open, so the two are counted apart.
        Assert.False(clan[0].Ask("checkBossBattleAvailable").Bool("canStartRaidbossBattle", true));
        Assert.True(clan[1].Ask("checkBossBattleAvailable").Bool("canStartRaidbossBattle"));
        Assert.True(clan[0].Ask("getRaidbossStatus").Bool("canStartRaidbossBattle"));
        clan[0].Ask("continueGame");
        var news = clan[0].Ask("describeRemoteMessage", ("id", clan[0].Status.Object("informing").Int("message")), ("shows", 0));
        Assert.Contains("You and an army on the map", news.Object("data").String("text"), StringComparison.Ordinal);
    }
}
