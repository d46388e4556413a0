/*
 * Plays friendly clan duels from the invitation in the chat to the result shown there. `Answer`
 * sends a player into the search and connects him, `Wait` lets the server's seconds pass, and
 * `Invitation` reads the newest duel message again from the chat. Battles are ended by feeding
 * messages or closed connections into `Server.Live` for the seats of a room found by its number.
 * Because the server acts as time passes, the waits between these steps are part of what is
 * tested.
 */
namespace Hexbanner.Server.Tests;

/// <summary>Friendly duels to which a player invites his clan.</summary>
public class ClanBattleTests : MatchTest
{
    /// <summary>
    /// Asks the server anew on every call, so an earlier result doesn't change with the duel. Null
    /// means that the chat has no duel message, and with several the last one counts.
    /// </summary>
    private static JObject? Invitation(TestPlayer player) =>
        (JObject?)player.Ask("getClanMessages", ("from", 0)).Array("messages")!.LastOrDefault(message => message.Int("type") == 3);

    /// <summary>
    /// Invitation 0 calls a new duel, another number joins that one. `Register` connects the player
    /// and returns the list of messages he receives, which goes on growing, so `[^1]` is the
    /// latest. Tests that call `Match` alone leave the player unconnected.
    /// </summary>
    private List<JObject> Answer(TestPlayer player, long invitation, int mode = 0, int side = -1) => Register(
        Match(player, 0, ("clanDuelId", invitation), ("duelsBattleMode", mode), ("duelsBattleSide", side), ("friendlyPvp", "")));

    [Fact]
    public void AFriendlyClanDuelIsAnnouncedAndItsResultShownOnce()
    {
        var clan = JoinClan(2);
        var host = Answer(clan[0], 0);
        Wait(2);
        var invitation = Invitation(clan[1])!;
        // The default of `true` matters: an open invitation may come without `isVisible`, and a
        // closed one has to say `false` explicitly.
        Assert.Equal((true, false, 0), (invitation.Bool("isVisible", true), invitation.Bool("isOver"), invitation.Int("mode")));
        var call = clan[1].Ask("checkBossBattle", ("id", 0));
        Assert.Equal((3, clan[0].Status.String("name")), (call.Int("lastRequestType"), call.String("lastRequestAuthor")));
        var stranger = Join(10);
        Assert.Equal("not_allowed", stranger.Refused("matchDuel", MakeForm(stranger, ("clanDuelId", invitation.Long("id")))));
        var guest = Answer(clan[1], invitation.Long("id"));
        Wait(1);
        // Defaults of -1 keep a missing index from passing as seat 0. The author has seat 0 and
        // the guest seat 1, on which the win reports below rely.
        Assert.Equal((0, 1, true), (host[^1].Int("index", -1), guest[^1].Int("index", -1), guest[^1].Bool("clanDuel")));
        Assert.False(Invitation(clan[1])!.Bool("isVisible", true));

        // Read before the battle ends, to show afterwards that a friendly duel changes no rating.
        var rating = clan[0].Status.Int("rating");
        Wait(5);
        foreach (var place in Server.Live.FindPlace(1) is { } found ? found.Room.Seats : [])
            Server.Live.Receive(place.Line!, $$"""{"c":"end","win":{{(place.Index == 0 ? 1 : 0)}},"kills":4}""");
        var result = Invitation(clan[1])!;
        // The guest reads the message here, yet `win` is true although seat 0 won: the result is
        // told from the author's side, and `enemy` is the guest.
        Assert.Equal((true, true, true), (result.Bool("isOver"), result.Bool("win"), result.Bool("isVisible")));
        Assert.Equal(Server.Db.Text("select name from account where id = ?1", clan[1].Document.Int("userId")), result.String("enemy"));
        Assert.Equal(rating, clan[0].Status.Int("rating"));
        Assert.False(Server.Db.Exists("select 1 from clan_score where account = ?1", clan[0].Document.Int("userId")));
    }

    [Fact]
    public void AnInvitationOfAPersonComesBeforeANewerOneOfAnAiMember()
    {
        var clan = JoinClan(3);
        Match(clan[0], 0, ("clanDuelId", 0));
        Match(clan[2], 0, ("clanDuelId", 0));
        // Both callers are people so far, so the newer invitation wins. Setting `rival` below
        // turns its author into an AI member, and the older one of a person moves ahead.
        Assert.Equal(clan[2].Status.String("name"), FindCall());
        Server.Db.Run("update account set rival = 1000 where id = ?1", clan[2].Document.Int("userId"));
        Assert.Equal(clan[0].Status.String("name"), FindCall());

        string? FindCall() => clan[1].Ask("checkBossBattle", ("id", 0)).String("lastRequestAuthor");
    }

    /// <summary>Otherwise others would join a battle without its author, and an AI member would take his place.</summary>
    [Theory]
    [InlineData(0, """{"c":"cancel"}""")]
    [InlineData(0, null)]
    [InlineData(1, """{"c":"cancel"}""")]
    [InlineData(1, null)]
    public void ABattleIsCalledOffAsSoonAsItsAuthorNoLongerWaits(int mode, string? farewell)
    {
        var clan = JoinClan(3);
        Answer(clan[0], 0, mode, side: 0);
        Wait(1);
        var invitation = Invitation(clan[1])!;
        // In a duel one against one, both leave the search within the same second.
        var guest = Answer(clan[1], invitation.Long("id"), mode, side: 1);
        // The connection has to be looked up while the author is still in the search, because his
        // seat is gone from `Waiting` afterwards. No second may pass between the guest's answer
        // and the farewell, or the two would already be matched in mode 0.
        var author = Server.Live.Waiting.First(seat => seat.Account == clan[0].Document.Long("userId")).Line!;
        if (farewell is not null)
            Server.Live.Receive(author, farewell);
        else
            Server.Live.Closed(author, 1006);
        Wait(1);
        // The guest is told as well and leaves the search, instead of waiting on for a battle
        // without its author.
        Assert.Equal(("cancel", true), (guest[^1].String("c"), guest[^1].Bool("isCalledOff")));
        Assert.Empty(Server.Live.Waiting);
        Assert.False(Invitation(clan[2])!.Bool("isVisible", true));
        Assert.True(clan[2].Ask("checkBossBattle", ("id", 0)).IsNull("lastRequest"));
        Assert.Equal("not_found", clan[2].Refused("matchDuel", MakeForm(clan[2], ("clanDuelId", invitation.Long("id")))));
    }

    [Fact]
    public void ManyInvitationsRemoveNothingElseFromTheChat()
    {
        var clan = JoinClan(2);
        // Far more calls than the chat needs to hold of one kind. Each new call replaces the
        // caller's previous one, so a single duel message stays visible and the older notices
        // survive.
        for (var i = 0; i < 110; i++)
            Match(clan[0], 0, ("clanDuelId", 0));
        var chat = clan[1].Ask("getClanMessages", ("from", 0)).Array("messages")!;
        Assert.Contains(chat, message => message.Int("type") == (int)ClanMessageKind.Notice);
        Assert.Single(chat, message => message.Int("type") == (int)ClanMessageKind.Duel && message.Bool("isVisible", true));
    }

    [Fact]
    public void AnInvitationWaitsTenSecondsForItsAuthorToConnect()
    {
        var clan = JoinClan(2);
        Match(clan[0], 0, ("clanDuelId", 0));
        // Nine seconds are within the limit and twelve are beyond it. `Match` without `Register`
        // leaves the author unconnected all the time.
        Wait(9);
        Assert.True(Invitation(clan[1])!.Bool("isVisible", true));
        Wait(3);
        Assert.False(Invitation(clan[1])!.Bool("isVisible", true));
    }

    /// <summary>The other one still fights against the AI. He has won, even if he is beaten or gives up as well.</summary>
    [Theory]
    [InlineData(0, """{"c":"end","win":1,"kills":4}""")]
    [InlineData(0, """{"c":"end","win":0,"kills":4}""")]
    [InlineData(0, null)]
    [InlineData(1, """{"c":"end","win":1,"kills":4}""")]
    [InlineData(1, """{"c":"end","win":0,"kills":4}""")]
    [InlineData(1, null)]
    public void WhoeverGivesUpFirstHasLostAFriendlyDuel(int whoLeaves, string? end)
    {
        var clan = JoinClan(2);
        Answer(clan[0], 0);
        Wait(1);
        Answer(clan[1], Invitation(clan[1])!.Long("id"));
        Wait(1);
        // Seat 0 belongs to the author and seat 1 to the guest, so `1 - whoLeaves` is the one who
        // stays.
        var seats = Server.Live.FindPlace(1)!.Value.Room.Seats;
        foreach (var seat in seats)
            Server.Live.Receive(seat.Line!, """{"c":"ready"}""");
        Wait(10);
        Server.Live.Closed(seats[whoLeaves].Line!, 4001);
        Wait(30);
        // The first departure alone settles nothing in the chat: the message stays open until the
        // other has finished too.
        Assert.False(Invitation(clan[0])!.Bool("isOver"));
        if (end is null)
            Server.Live.Closed(seats[1 - whoLeaves].Line!, 4001);
        else
            Server.Live.Receive(seats[1 - whoLeaves].Line!, end);
        var result = Invitation(clan[0])!;
        // Who left first decides, not what the other reports. If the author leaves (0) and the
        // guest then reports `win` 0, the author has still lost; if the guest leaves (1), the
        // author has won even when he gives up later.
        Assert.Equal((true, whoLeaves == 1), (result.Bool("isOver"), result.Bool("win")));
        Assert.Equal(clan[1].Status.String("name"), result.String("enemy"));
    }

    /// <summary>He had beaten his mate's recorded army while the server was away, so his device reports it only afterwards.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFriendlyDuelLeavesAnEarlierVictoryToReport(bool isGivenUp)
    {
        var clan = JoinClan(2);
        var enemy = clan[1].Document.Long("userId");
        // This earlier duel takes number 1, which is why the live room is looked up as number 2
        // below.
        Duels.Register(Server, clan[0].Document.Long("userId"), enemy, "duel", isLive: false);
        Answer(clan[0], 0);
        Wait(1);
        Answer(clan[1], Invitation(clan[1])!.Long("id"));
        Wait(10);
        var seats = Server.Live.FindPlace(2)!.Value.Room.Seats;
        if (isGivenUp)
            Server.Live.Closed(seats[0].Line!, 4001);
        else
            foreach (var seat in seats)
                Server.Live.Receive(seat.Line!, $$"""{"c":"end","win":{{seat.Index}},"kills":4}""");
        Assert.InRange(clan[0].Ask("endDuel", ("enemy", enemy), ("win", ""), ("enemyLossFactor", 1)).Int("delta"), 20, 36);
    }

    /// <summary>His mate plays on, so the result isn't known yet.</summary>
    [Fact]
    public void ATeamDuelIsOnlyOverWhenNobodyOfTheAuthorsTeamPlaysOn()
    {
        var clan = JoinClan(2);
        Answer(clan[0], 0, mode: 1, side: 0);
        Wait(1);
        Answer(clan[1], Invitation(clan[1])!.Long("id"), mode: 1, side: 0);
        // Longer than the minute for which a team duel waits for more people, so the free seats
        // are filled and the battle begins.
        Wait(70);
        var room = Server.Live.FindPlace(1)!.Value.Room;
        Seat SeatOf(TestPlayer player) => room.Seats.First(seat => seat.Account == player.Document.Long("userId"));
        var (author, mate) = (SeatOf(clan[0]), SeatOf(clan[1]));
        Server.Live.Receive(author.Line!, """{"c":"ready"}""");
        Server.Live.Receive(mate.Line!, """{"c":"ready"}""");
        Server.Live.Closed(author.Line!, 1006);
        Wait(30);
        // Half a minute after the author's connection broke, his mate can still win for the team,
        // so the message must not show a defeat.
        Assert.False(Invitation(clan[1])!.Bool("isOver"));
        Server.Live.Receive(mate.Line!, """{"c":"end","win":true,"kills":4}""");
        var result = Invitation(clan[1])!;
        Assert.Equal((true, true), (result.Bool("isOver"), result.Bool("win")));
        // The author comes first in `ally`, followed by his mate.
        Assert.Equal(new[] { clan[0], clan[1] }.Select(player => player.Status.String("name")), result.Array("ally")!.Select(name => name.String()));
    }

    [Fact]
    public void AResultIsNotShownForAnEarlierDuelThatWasInterrupted()
    {
        var clan = JoinClan(2);
        Answer(clan[0], 0);
        Wait(2);
        var interrupted = Invitation(clan[1])!.Long("id");
        Answer(clan[1], interrupted);
        Wait(1);
        // By calling a duel of his own, the guest drops out of the one just begun. That first
        // message must remain without a result.
        Answer(clan[1], 0);
        Wait(2);
        var messages = clan[0].Ask("getClanMessages", ("from", 0)).Array("messages")!;
        // The highest number is the newest message, so the author joins the guest's call and not
        // his own interrupted one.
        Answer(clan[0], messages.Max(message => message.Long("id")));
        Wait(6);
        foreach (var place in Server.Live.FindPlace(3)!.Value.Room.Seats)
            Server.Live.Receive(place.Line!, $$"""{"c":"end","win":{{(place.Index == 0 ? 1 : 0)}},"kills":4}""");
        var shown = clan[0].Ask("getClanMessages", ("from", 0)).Array("messages")!.Where(message => message.Bool("isOver"));
        // `Assert.Single` covers a result written to both messages, the comparison one written to
        // the wrong message.
        Assert.NotEqual(interrupted, Assert.Single(shown).Long("id"));
    }

    [Fact]
    public void PlayersChooseTheirSideOfATeamDuelAndAiMembersFillFreeSeats()
    {
        var clan = JoinClan(4);
        // An AI member has to take the last seat, and AI players join a clan only as the clock
        // moves on.
        Clock.Skip(TimeSpan.FromHours(1));
        var host = Answer(clan[0], 0, mode: 1, side: 0);
        Wait(1);
        var id = Invitation(clan[1])!.Long("id");
        Answer(clan[1], id, mode: 1, side: 0);
        Wait(1);
        // `body` is JSON inside a JSON string, so it is parsed a second time. Its `pArmy` lists
        // the two players who have taken the left side.
        Assert.Equal(2, ((JObject)JValue.FromJson(Invitation(clan[2])!.String("body")!)!).Array("pArmy")!.Count);
        var joined = host[^1].Array("players").Object(0);
        Assert.Equal((clan[1].Status.String("name"), 0), (joined.String("name"), joined.Int("side", -1)));
        // Two seats make a side, so a third player is refused on side 0 but accepted on side 1
        // below.
        Assert.Equal("full_left", clan[2].Refused("matchDuel",
            MakeForm(clan[2], ("clanDuelId", id), ("duelsBattleMode", 1), ("duelsBattleSide", 0))));
        // As long as somebody could still join, the others wait for him.
        clan[3].Ask("checkBossBattle", ("id", 0));
        // Three people have joined now, and the fourth member has just been seen online. After 50
        // seconds the last message is still `joined`; after 61 the battle has begun with an AI
        // member in the free seat.
        Answer(clan[2], id, mode: 1, side: 1);
        Wait(50);
        Assert.Equal("joined", host[^1].String("c"));
        Wait(11);
        var session = host[^1];
        Assert.Equal((true, true, 1), (session.Bool("clanDuel"), session.Bool("teamDuel"), session.Int("allyIndex")));
        var mate = session.Array("players")![3];
        Assert.StartsWith("[AI]", mate.String("name"));
        // The AI mate must be a real member of the clan, found there by his number and with the
        // same look: his `skin` is his faction followed by "Common".
        var listed = clan[0].Ask("getClan").Array("participants")!.First(member => member.Long("id") == mate.Long("id"));
        Assert.Equal((listed.String("skin"), 10), (mate.String("faction") + "Common", mate.Int("mana")));
    }
}
