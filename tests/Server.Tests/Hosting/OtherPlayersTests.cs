/*
 * Checks that what one player sends, stores or sets off doesn't spoil the game for others. The
 * tests about saves have a common course: one member of a clan sends or stores something unusual,
 * then another goes through PlayAs and must still get his answers. Saves of earlier versions are
 * written straight into the database, past the checks of a request. The tests about waiting use
 * threads and tasks, and judge by counting answers or blocked threads instead of measuring time.
 * Server and Clock are shared with the helpers of the base class, and a test moves the clock
 * itself when a limit depends on it.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Hexbanner.Server.Tests;

using Task = System.Threading.Tasks.Task;

/// <summary>Whatever a player sends, the requests of the others succeed, and take no longer.</summary>
public class OtherPlayersTests : MatchTest
{
    /// <summary>The usual round of a clan mate.</summary>
    private static void PlayAs(TestPlayer player, TestPlayer mate)
    {
        // There is no assertion here, so a failure shows through Ask and Match alone. The id is
        // taken from the mate's Document, which therefore has to keep its userId when a test
        // changes other keys.
        player.Ask("getProfile", ("id", mate.Document.Long("userId")));
        player.Ask("getClan");
        player.Ask("getClanMessages", ("from", 0));
        player.Ask("getLadder", ("cluster", ""));
        Match(player, mode: 2);
    }

    /// <summary>
    /// Each case puts one value of a wrong type into the save, such as text for xp or a number in
    /// place of a faction.
    /// </summary>
    [Theory]
    [InlineData("data", "xp", "\"x\"")]
    [InlineData("data", "runes", "[]")]
    [InlineData("data", "blessing", "5")]
    [InlineData("data", "factions", "[5]")]
    [InlineData("data", "unitsAvailable", """[{"id": "Footman", "amount": "x"}]""")]
    [InlineData("data", "items", "{}")]
    [InlineData("data", "presets", "[5]")]
    [InlineData("data", "totalStrengthArmy", "{}")]
    [InlineData("extra", "defenseArmy", "5")]
    [InlineData("extra", "leadership", """["x", "x"]""")]
    public void ASaveThatOthersCouldNotReadIsRefused(string field, string key, string value)
    {
        var clan = JoinClan(2);
        // The data starts as the player's own document and extra as an empty object. Both are sent
        // in all cases, so the one changed value is the reason for the refusal.
        var saves = new Dictionary<string, JObject> { ["data"] = clan[0].Document, ["extra"] = new() };
        saves[field][key] = JValue.FromJson(value);
        Assert.Equal("invalid_input", clan[0].Refused("save", ("data", clan[0].Payload(saves["data"])), ("extra", clan[0].Payload(saves["extra"]))));
        TakeErrors();
        // Had the refused save been stored, the mate would meet the wrong value in these requests.
        PlayAs(clan[1], clan[0]);
    }

    /// <summary>Earlier versions of the server have stored every save.</summary>
    [Fact]
    public void SavesOfAnEarlierVersionAreReadWhenTheyAreNeeded()
    {
        var clan = JoinClan(3);
        // The updates go past the checks of the save request. The first account gets a save that
        // can be read, the second one text for xp, which the request would refuse.
        Server.Db.Run("""
            update save set document = '{"level": 9, "xp": 700, "totalStrengthArmy": 900000, "unitsAvailable": [{"id": "Footman", "amount": 12}], "presets": [["Footman"]]}',
            extra = '{"leadership": [900, 900, 900, 900, 900]}' where account = ?1
            """, clan[0].Document.Long("userId"));
        Server.Db.Run("""update save set document = '{"level": 50000000, "xp": "x"}' where account = ?1""", clan[1].Document.Long("userId"));
        // With the belongings gone, the restarted server has to derive them from the stored
        // documents. It shares the database with the first server, but is a new object that has
        // handled no request yet.
        Server.Db.Run("delete from belongings");
        using var restarted = new GameServer(Server.Db, Clock, seed: new byte[16]);
        clan[2].MoveTo(restarted);
        PlayAs(clan[2], clan[1]);
        var profile = clan[2].Ask("getProfile", ("id", clan[0].Document.Long("userId")));
        // Both numbers stand in the document written above: xp is 700, and there are 12 units of
        // the first kind.
        Assert.Equal((700, 12), (profile.Int("xp"), profile.Array("army")![0].Int("count")));
        // Deleted again, so that the ladder can't profit from what the profile request derived.
        // The 900000 below is the totalStrengthArmy of the first document, which the ladder shows
        // after a Tick.
        Server.Db.Run("delete from belongings");
        restarted.Tick();
        Assert.Equal(900_000, clan[2].Ask("getLadder", ("cluster", "")).Array("army")![0].Int("totalArmyStrength"));
    }

    [Fact]
    public void ARecordedArmyOfAnEarlierVersionIsReadBeforeItsOwnerSaves()
    {
        var clan = JoinClan(2);
        Match(clan[0], mode: 0, ("saveArmy", ""));
        // The match has recorded an army for the duel. Its list is replaced by a number, and the
        // belongings are deleted so that nothing derived before this change can hide it.
        Server.Db.Run("""update record set value = '{"army": 5}' where name = 'duelArmy'""");
        Server.Db.Run("delete from belongings");
        clan[0].Save(("extra", clan[0].Payload(new JObject())));
        PlayAs(clan[1], clan[0]);
    }

    [Fact]
    public void RepeatedRequestsStoreNoMoreAndMore()
    {
        var player = Join(10);
        var account = Account.Find(Server, player.Document.Long("userId"))!;
        // The enemy, the offer and the random number differ in each round, so no entry merely
        // repeats an earlier one. The clock stands still meanwhile, so old entries can't disappear
        // because of their age.
        for (var i = 1; i <= 50; i++)
        {
            Duels.Register(Server, account.Id, enemy: i, "duel", isLive: false);
            Payments.Arm(new Call(Server, new Form(), account, ""), "bundle_camp", offer: i, random: i, null, new());
        }
        Match(player, mode: 2);
        // Fifty duels and fifty products were added, but 21 and 20 are left. The duels are counted
        // after the match, so its own entry is included.
        Assert.Equal((21, 20), (Server.Db.Number("select count(*) from duel"), Server.Db.Number("select count(*) from armed_product")));
    }

    /// <summary>Whatever they store, and with however many accounts.</summary>
    [Fact]
    public void AHouseholdCanOnlyStoreSoMuchInADay()
    {
        TestPlayer[] players = [.. Enumerable.Range(0, 12).Select(_ => Join(10))];
        // The day on which the accounts were created is over before the size is measured, so the
        // growth below comes from the saves.
        Clock.Skip(TimeSpan.FromDays(2));
        var before = Server.Db.Size;
        foreach (var player in players)
            player.Document["filling"] = new string('W', 1_000_000);
        foreach (var player in players[..10])
            player.Save();
        // Ten saves of a million characters have used up the day for the whole household. The
        // eleventh player is refused although he has not saved himself.
        Assert.Equal("too_often", SaveOf(players[10]));
        // The lower bound proves that the saves really took up their space, about a million bytes
        // each. Without it, the test would also pass if hardly anything had been stored.
        Assert.InRange(Server.Db.Size - before, 9_000_000, StorageLimits.MaxBytesPerDay);
        // A save that takes the place of another one adds nothing, and other households notice nothing.
        players[0].Save();
        // The address decides about the household: with another one, the same player can store the
        // save that was refused before.
        players[10].Address = "10.0.0.1";
        players[10].Save();
        Clock.Skip(TimeSpan.FromDays(1));
        // This player still has the old address, so his save shows that the household may store
        // again after a day.
        players[11].Save();

        // TryAsk returns the code of a refusal, or null after a success, so the caller can compare
        // it.
        static string? SaveOf(TestPlayer player) => player.TryAsk("save", ("data", player.Payload(player.Document)), ("packed", "0"));
    }

    [Theory]
    [InlineData("listClans")]
    [InlineData("getClansLadder")]
    public void AListOfClansDoesNotUpdateThemEachTime(string action)
    {
        var player = JoinClan(2)[0];
        player.Ask(action, ("count", 6));
        // SQLite counts all rows that a connection has inserted, updated or deleted since it was
        // opened. The first request may still bring the clans up to date, but the second must
        // leave the number as it is.
        var changes = Server.Db.Number("select total_changes()");
        player.Ask(action, ("count", 6));
        Assert.Equal(changes, Server.Db.Number("select total_changes()"));
    }

    /// <summary>These are the types that some keys had in earlier versions of the game.</summary>
    [Fact]
    public void ASaveOfAnOldGameIsAccepted()
    {
        var clan = JoinClan(2);
        // The counterpart of the refused saves: these shapes, including null within a list, are
        // accepted, so the requests of the mate must be able to read them too.
        clan[0].Document["version"] = 9;
        clan[0].Document["itemResources"] = new JObject { ["iron"] = 5 };
        clan[0].Document["unitsPicked"] = new JArray { "Footman", null };
        clan[0].Document["factions"] = new JArray { new JObject { ["id"] = "Knights", ["spellsAvailable"] = new JArray() }, null };
        clan[0].Save();
        PlayAs(clan[1], clan[0]);
    }

    [Fact]
    public void AnImpossibleLevelCountsAsTheHighest()
    {
        var player = Join();
        player.Document["level"] = 50_000_000;
        // The counter covers the current thread, so it sees the work of the save as far as the
        // request runs on the thread that calls Save. Even one byte for each of the 50 million
        // levels would exceed the 20 million allowed.
        var before = GC.GetAllocatedBytesForCurrentThread();
        player.Save();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 20_000_000);
        Assert.Equal(60, player.Ask("getProfile").Int("level"));
    }

    [Fact]
    public void OnlyKnownNamesArePassedOnWithAnArmy()
    {
        var clan = JoinClan(2);
        var army = Army();
        var name = new string('W', 20_000);
        // One name alone is four times as long as the 5000 characters allowed below, so a single
        // copy of it in a message would be noticed.
        army["army"] = new JArray { new JObject { ["id"] = name, ["count"] = 5 }, new JObject { ["id"] = "Footman", ["count"] = int.MaxValue } };
        army["equippedItems"] = new JArray { new JObject { ["name"] = name } };
        var heard = Register(Match(clan[0], 0, ("army", clan[0].Payload(army)), ("clanDuelId", 0), ("isRaidbossDuel", "")));
        Wait(1);
        Assert.InRange(clan[1].Ask("getClanMessages", ("from", 0)).ToJson().Length, 1, 5000);
        Wait(190);
        // The session message tells the players about each other. The Footman is still the second
        // entry of the army, so the unknown unit before it hasn't shifted the list, and the
        // largest int has been cut to at most 100000.
        var record = heard.Find(message => message.String("c") == "session").Array("players")![0]!;
        Assert.InRange(record.ToJson().Length, 1, 5000);
        Assert.InRange(record.Array("army")![1].Int("count"), 1, 100_000);
    }

    [Fact]
    public void AMatchOrADeletionThatFailsTakesOnlyItselfAway()
    {
        TestPlayer[] players = [.. Enumerable.Range(0, 5).Select(_ => Join(10))];
        // The triggers make the database itself fail, for one account each: 201 can't get a duel,
        // and 202 can't be deleted. The ids are those of the first two players, which the
        // assertion below makes sure of.
        Server.Db.Run("create trigger match before insert on duel when new.account = 201 begin select raise(abort, 'broken match'); end");
        Server.Db.Run("create trigger deletion before delete on account when old.id = 202 begin select raise(abort, 'broken deletion'); end");
        Assert.Equal(201, players[0].Document.Int("userId"));
        // Both deletions have long been due. That of 202 fails, and 203 must be deleted
        // nevertheless.
        Server.Db.Run("update account set delete_on = 1 where id in (202, 203)");
        var alone = Register(Match(players[0], mode: 0, ("eventType", (int)EventType.OnlinePoints)));
        Wait(19);
        var (one, other) = (Register(Match(players[3], mode: 0)), Register(Match(players[4], mode: 0)));
        Wait(1);
        // The last message of each search counts. The player whose duel can't be stored is told
        // that his search is over, while the other two get their battle.
        Assert.Equal(["cancel", "session", "session"], new[] { alone, one, other }.Select(heard => heard[^1].String("c")));
        Assert.Equal("not_authenticated", players[2].Refused("getStatus"));
        var errors = TakeErrors();
        Assert.Contains("broken match", errors, StringComparison.Ordinal);
        Assert.Contains("broken deletion", errors, StringComparison.Ordinal);
    }

    /// <summary>Hashing takes so long that others would notice, if they had to wait for it.</summary>
    [Fact]
    public void OthersDoNotWaitWhileAPasswordIsHashed()
    {
        // Three million iterations keep one registration busy long enough to send many other
        // requests meanwhile.
        using var server = new GameServer(new Database(null), Clock, seed: new byte[16]) { PasswordIterations = 3_000_000 };
        var (player, other) = (new TestPlayer(server, 5), new TestPlayer(server, 5));
        JObject? registered = null;
        // The request runs on a thread of its own, so that this one is free to ask for the other
        // player.
        var hashing = new Thread(() =>
            registered = player.Ask("registerEmail", ("email", "aldwin@hexbanner.example"), ("password", "seven patches")));
        hashing.Start();
        var answered = 0;
        do
        {
            other.Ask("getStatus");
            answered++;
        }
        while (!hashing.Join(1));
        Assert.True(registered.Bool("success"));
        Assert.InRange(answered, 10, int.MaxValue);
    }

    /// <summary>Only two passwords are hashed at a time, so that processors are left for the players.</summary>
    [Fact]
    public async Task TheManyPasswordsOfAHouseholdDoNotHoldUpThatOfAnother()
    {
        using var server = new GameServer(new Database(null), Clock, seed: new byte[16]) { PasswordIterations = 500_000 };
        var handler = new RequestHandler(server);
        Task Register(int household, int number)
        {
            var player = new TestPlayer(server, 5);
            var form = $"session={player.Session}&email=p{household}.{number}@hexbanner.example&password=seven+patches";
            // The requests run on the thread pool, so they compete for the hashing instead of
            // coming one after another. The number of the household becomes the last part of the
            // address.
            return Task.Run(() => handler.Handle(new DefaultHttpContext
            {
                Connection = { RemoteIpAddress = IPAddress.Parse($"10.0.0.{household}") },
                Request =
                {
                    Method = "POST",
                    Path = "/registerEmail",
                    ContentType = "application/x-www-form-urlencoded",
                    Body = new MemoryStream(Encoding.UTF8.GetBytes(form)),
                },
            }));
        }
        Task[] many = [.. Enumerable.Range(0, 20).Select(number => Register(1, number))];
        // As soon as one password is done, the others of the household are at work or waiting.
        // Only then does the second household join them, which also explains the lower bound of 1
        // below.
        await Task.WhenAny(many);
        // The continuation counts on the thread that finishes the request. After a change of
        // threads, more of the others could be done, and the number would be too high.
        var before = await Register(2, 0).ContinueWith(
            _ => many.Count(task => task.IsCompleted), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        // If passwords were hashed simply in the order of their arrival, nearly all 20 would be
        // finished before this one. At most 14 means that it has overtaken some that came earlier.
        Assert.InRange(before, 1, 14);
        await Task.WhenAll(many);
        Assert.Equal(21, server.Db.Number("select count(*) from email_login"));
    }

    /// <summary>Otherwise 40 large saves of one player would keep all threads of the server busy, and the others would wait for each of them.</summary>
    [Fact]
    public async Task OnlyOneRequestOfAHouseholdWaitsForTheServer()
    {
        var (project, secret) = (Server.Secrets.PaysProject, Server.Secrets.PaysSecret);
        var signature = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(project + secret)));
        using var isBusy = new ManualResetEventSlim();
        using var isFree = new ManualResetEventSlim();
        // This thread occupies the server until isFree is set. Waiting for isBusy makes sure that
        // it does so before the first request arrives.
        var busy = new Thread(() => Server.Run("A long request", () =>
        {
            isBusy.Set();
            isFree.Wait();
        }));
        busy.Start();
        isBusy.Wait();
        var handler = new RequestHandler(Server);
        var requests = new Task[20];
        // The addresses differ only in their last group, yet they count as one household. A thread
        // ends when Handle returns its task, so a thread that stays alive is one that is blocked
        // by the busy server.
        Thread[] threads = [.. requests.Select((_, i) => new Thread(() => requests[i] = handler.Handle(new DefaultHttpContext
        {
            Connection = { RemoteIpAddress = IPAddress.Parse($"2001:db8::{i}") },
            Request =
            {
                Method = "POST",
                Path = i % 2 == 0 ? "/config" : $"/{PaymentService.Path}{project}",
                ContentType = "application/x-www-form-urlencoded",
                Body = new MemoryStream(Encoding.UTF8.GetBytes($"sig={signature}")),
            },
        })))];
        Array.ForEach(threads, thread => thread.Start());
        var isOneLeft = SpinWait.SpinUntil(() => threads.Count(thread => thread.IsAlive) == 1, TimeSpan.FromSeconds(30));
        // The server is released before the result is asserted, because a failure would otherwise
        // leave the threads blocked. They are joined first, since each of them puts its task into
        // the array.
        isFree.Set();
        Array.ForEach(threads, thread => thread.Join());
        await Task.WhenAll(requests);
        Assert.True(isOneLeft);
    }

    /// <summary>Hundreds of long forms that wait for their turn would fill the memory.</summary>
    [Fact]
    public async Task OnlyTenLongFormsOfAHouseholdWaitForTheServer()
    {
        var turns = new Turns();
        var handler = new RequestHandler(Server) { Limits = new(Clock), Turns = turns };
        async Task<(int Status, string? Error)> Send(string type = "application/x-www-form-urlencoded")
        {
            using var reply = new MemoryStream();
            // The body has three bytes, but 200000 are announced. The announced length is enough
            // to count as a long form.
            var context = new DefaultHttpContext
            {
                Request = { Method = "POST", Path = "/config", ContentType = type, ContentLength = 200_000, Body = new MemoryStream("a=b"u8.ToArray()) },
                Response = { Body = reply },
            };
            await handler.Handle(context);
            // The reply arrives in the memory stream only when the writer has been flushed.
            await context.Response.BodyWriter.FlushAsync();
            return (context.Response.StatusCode, JValue.FromJson(Encoding.UTF8.GetString(reply.ToArray())).Object("error").String("code"));
        }
        Task<(int Status, string? Error)>[] sent;
        // The turn is held until the end of the block, so all forms sent within it have to wait
        // together.
        using (await turns.Take(""))
        {
            // Eleven requests of a wrong type fail one after another. Each must give its place
            // back, or none of the ten would be left for the forms below.
            for (var i = 0; i < 11; i++)
                Assert.Equal((400, null), await Send("text/plain"));
            sent = [.. Enumerable.Range(0, 11).Select(_ => Send())];
        }
        var answers = await Task.WhenAll(sent);
        // Send runs up to its first wait before the next one starts, so the eleventh form is the
        // one too many. Its refusal has status 200 as well and shows only in the error code.
        Assert.Equal([.. Enumerable.Repeat<(int, string?)>((200, null), 10), (200, "too_often")], answers);
        Assert.Equal((200, null), await Send());
    }

    /// <summary>Two kilobytes can be packed so that the server would need half a second to read them.</summary>
    [Theory]
    [InlineData(40_000, null)]
    [InlineData(60_000, "invalid_input")]
    public void ASaveHasALimitedNumberOfValues(int values, string? refusal)
    {
        var player = Join(10);
        Clock.Skip(TimeSpan.FromDays(2));
        // The limit lies between the two cases and concerns the number of values: 60000 zeros with
        // their commas are about 120000 characters, far less than the million that a household
        // stores in each save above.
        player.Document["filling"] = Enumerable.Repeat<JValue?>(0, values).ToJArray();
        Assert.Equal(refusal, player.TryAsk("save", ("data", player.Payload(player.Document))));
    }

    [Fact]
    public void OnlyTheFieldsOfAnOrderAreStored()
    {
        var player = Join(10);
        var order = new JObject { ["type"] = 28, ["timestamp"] = 1, ["serverId"] = 0, ["filling"] = new string('W', 2000) };
        // An unknown key doesn't make the order invalid, it is just dropped. A known key with an
        // overlong text is refused, as the second half shows.
        Assert.False(player.Order(order).ContainsKey("filling"));
        order["timestamp"] = new string('W', 10_000);
        Assert.Equal("invalid_input", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(order))));
    }

    [Fact]
    public void ANewGameHasALimitedLength()
    {
        var player = Join();
        // A quarter of a million characters are too many for a new game, although a later save may
        // be longer.
        var document = new JObject { ["level"] = 1, ["variables"] = new JObject { ["filling"] = new string('W', 250_000) } };
        Assert.Equal("invalid_input", player.Refused("newGame", ("data", player.Encrypt(document, Server.Secrets.PayloadVector))));
    }
}
