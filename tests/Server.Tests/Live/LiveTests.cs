/*
 * Plays live battles against Server.Live without sockets. A Line takes the place of a connection:
 * Say passes a message to the server, and the answers gather in the Line until Read empties it.
 * Connect admits an account and registers its line, then Fight or FightInTeams puts the waiting
 * lines into a battle and lets all of them report that they are ready. Time passes when a test
 * moves the clock and calls Tick, so all waiting is in simulated seconds. The outcome is read from
 * the messages, the code a line was closed with, and the ratings of the accounts.
 */
namespace Hexbanner.Server.Tests;

/// <summary>Rooms of live battles and their protocol.</summary>
public class LiveTests : ServerTest
{
    private sealed class Line : LiveConnection
    {
        /// <summary>
        /// Messages that have arrived since the last Read, in their order.
        /// </summary>
        private readonly List<JObject> heard = [];

        /// <summary>
        /// Null while the server has not closed the line. Closed, which a test calls for a broken
        /// or ended connection, doesn't set it.
        /// </summary>
        public int? ClosedWith { get; private set; }

        protected internal override void Send(string text) => heard.Add((JObject)JValue.FromJson(text)!);

        /// <summary>
        /// The first code is kept, so a later closing can't hide the reason for the first one.
        /// </summary>
        protected internal override void Close(int code, string reason) => ClosedWith ??= code;

        /// <summary>Messages since the last call, as "command player id".</summary>
        public string[] Read()
        {
            // Missing keys are left out: {"c":"ad","t":4,"id":2,"p":0} becomes "ad 0 2", and
            // {"c":"check"} becomes "check".
            string[] read = [.. heard.Select(message => string.Join(' ',
                new[] { "c", "p", "id" }.Select(key => message.Value(key)?.ToString()).OfType<string>()))];
            Last = heard.LastOrDefault() ?? Last;
            heard.Clear();
            return read;
        }

        /// <summary>
        /// The last message that Read has returned, so a test has to call Read before it looks
        /// here. It stays the same when nothing new has arrived.
        /// </summary>
        public JObject Last { get; private set; } = new();
    }

    /// <summary>
    /// Tests call it again after a battle to compare ratings, instead of keeping an account from
    /// before.
    /// </summary>
    private Account AccountOf(TestPlayer player) => Account.Find(Server, long.Parse(player.Status.String("userId")!))!;

    private Line Connect(TestPlayer player)
    {
        var account = AccountOf(player);
        // The ticket has to exist before the line can register with it. Reading the answer here
        // lets a test start with an empty line.
        var ticket = Server.Live.Admit(account, new JObject { ["id"] = account.Id, ["name"] = account.Name });
        var line = new Line();
        Server.Live.Open(line);
        Say(line, $$"""{"c":"register","token":"{{ticket}}"}""");
        Assert.Equal(["registered"], line.Read());
        return line;
    }

    private void Say(Line line, string message) => Server.Live.Receive(line, message);

    /// <summary>Starts a duel of two players.</summary>
    private (TestPlayer A, TestPlayer B, Line LineA, Line LineB) Fight()
    {
        var (a, b) = (Join(10), Join(10));
        var (lineA, lineB) = (Connect(a), Connect(b));
        // The battle begins directly with all who wait, without a search that takes time. They
        // wait in the order in which they connected, so A has index 0 and B has index 1.
        Server.Run("A match", () => Server.Live.Begin(Match.Duel(Server), [.. Server.Live.Waiting]));
        Assert.Equal([["session"], ["session"]], new[] { lineA.Read(), lineB.Read() });
        Assert.Equal(1, lineB.Last.Int("index"));
        Say(lineA, """{"c":"ready"}""");
        // One ready player isn't enough: the battle starts for both when the second one reports.
        // That "ready" message is then the Last of both lines, and Return needs its sid and
        // secretId.
        Assert.Empty(lineA.Read());
        Say(lineB, """{"c":"ready"}""");
        Assert.Equal([["ready"], ["ready"]], new[] { lineA.Read(), lineB.Read() });
        // Earlier results don't count.
        Wait(5);
        return (a, b, lineA, lineB);
    }

    /// <summary>Starts a battle of two teams.</summary>
    private Line[] FightInTeams()
    {
        // The first two lines form one team and the last two the other.
        Line[] lines = [.. Enumerable.Range(0, 4).Select(_ => Connect(Join(10)))];
        Server.Run("A match", () => Server.Live.Begin(Match.Teams2x2(Server, "team"), [.. Server.Live.Waiting]));
        foreach (var line in lines)
            Say(line, """{"c":"ready"}""");
        Assert.All(lines, line => Assert.Equal(["session", "ready"], line.Read()));
        return lines;
    }

    private void Wait(int seconds)
    {
        // The server gets a Tick for each second, as a single long skip would give it just one
        // chance to act. No line answers meanwhile, so devices count as silent if the server asks
        // them something.
        for (var i = 0; i < seconds; i++)
        {
            Clock.Skip(TimeSpan.FromSeconds(1));
            Server.Tick();
        }
    }

    /// <summary>Waits while all devices answer questions.</summary>
    private void WaitTogether(int seconds, params Line[] lines)
    {
        for (var i = 0; i < seconds; i++)
        {
            // The answer is sent each second, whether or not there was a question. Lines that
            // aren't passed stay silent.
            foreach (var line in lines)
                Say(line, """{"c":"checked"}""");
            Wait(1);
        }
    }

    /// <summary>Reconnects a player over a new socket.</summary>
    private Line Return(JObject ready)
    {
        var line = new Line();
        Server.Live.Open(line);
        // The result isn't checked, because some tests expect that the server refuses the return.
        Say(line, new JObject { ["c"] = "reconnect", ["sid"] = ready["sid"], ["secretId"] = ready["secretId"] }.ToJson());
        return line;
    }

    [Fact]
    public void CommandsArriveOnceAndInOrderAcrossReconnects()
    {
        var (_, _, a, b) = Fight();
        var ready = b.Last;
        // A claims to be player 1, and then sends command 0 a second time together with command 1.
        // B gets each of them once, under the true number 0 of the sender.
        Say(a, """{"0":{"c":"ad","t":4,"p":1}}""");
        Say(a, """{"0":{"c":"ad","t":4},"1":{"c":"ac","t":0,"i":2}}""");
        Assert.Equal(["delivered 0 0", "delivered 0 1"], a.Read());
        Assert.Equal(["ad 0 0", "ac 0 1"], b.Read());
        // Only command 0 is acknowledged before the connection breaks. So the return brings
        // command 1 again, followed by command 2, which A sent in the meantime.
        Say(b, """{"c":"delivered","id":0,"p":0}""");
        Server.Live.Closed(b, 1006);
        Say(a, """{"2":{"c":"ad","t":3}}""");
        Wait(5);
        Assert.Equal(["delivered 0 2"], a.Read());
        var again = Return(ready);
        Assert.Equal(["reconnected", "ready", "ac 0 1", "ad 0 2"], again.Read());
        // Unacknowledged commands are repeated.
        Say(again, """{"c":"delivered","id":1,"p":0}""");
        Wait(4);
        Assert.Equal(["ad 0 2"], again.Read());
        Say(again, """{"c":"m","msg":"hello","p":0,"gold":5}""");
        // The p of a chat message is replaced by that of the sender, and unknown keys like gold
        // are dropped. The tuple calls Read first, since Last is stale before it.
        Assert.Equal("""{"c":"m","p":1,"msg":"hello"}""", (a.Read(), a.Last).Last.ToJson());
    }

    [Fact]
    public void AVictoryCountsEvenIfTheOpponentsDefeatCannotBeStored()
    {
        var (a, b, lineA, lineB) = Fight();
        var rating = AccountOf(b).Rating;
        // The trigger keeps A's duel from being settled, while B's can be. The reports agree,
        // written as 1 and 0 instead of true and false.
        Server.Db.Run("create trigger broken before update on duel when new.account = 201 begin select raise(abort, 'broken'); end");
        Assert.Equal(201, AccountOf(a).Id);
        Say(lineB, """{"c":"end","win":1}""");
        Say(lineA, """{"c":"end","win":0}""");
        Assert.Equal("result", (lineB.Read(), lineB.Last.String("c")).Item2);
        Assert.InRange(AccountOf(b).Rating, rating + 1, int.MaxValue);
        Assert.Contains("broken", TakeErrors(), StringComparison.Ordinal);
    }

    [Fact]
    public void ThePlayersNewestSearchReplacesTheOthers()
    {
        var player = Join(10);
        var (first, second) = (Connect(player), Connect(player));
        Assert.Equal(["cancel"], first.Read());
        // The replaced line closes late. This must not take the newer search of the same player
        // out of the list.
        Server.Live.Closed(first, 1000);
        Assert.Single(Server.Live.Waiting);
        Server.Live.Closed(second, 1000);
        Assert.Empty(Server.Live.Waiting);
    }

    /// <summary>The connection of the other player, to whom everything is relayed, only holds a thousand messages.</summary>
    [Fact]
    public void WhoFloodsABattleIsTheOneToGo()
    {
        var (_, _, a, b) = Fight();
        var ready = b.Last;
        for (var i = 0; i < 5000; i++)
            Say(b, """{"c":"check"}""");
        // Of 5000 questions, a single one is relayed as long as it is unanswered.
        Assert.Equal(["check"], a.Read());
        Server.Live.Closed(b, 1006);
        // B is away, so the commands of A have to be kept for him. Ninety are fine, but with the
        // next 910 A exceeds the limit and is closed himself, not B.
        Say(a, Decide(0, 90));
        Wait(10);
        Assert.Null(a.ClosedWith);
        Say(a, Decide(90, 1000));
        Assert.Equal(4005, a.ClosedWith);
        var again = Return(ready);
        // Missed commands are repeated in portions.
        var taken = 0;
        // Each round acknowledges what has arrived and waits four seconds for the next portion,
        // until nothing more comes.
        for (var heard = again.Read(); heard.Length > 0; Wait(4), heard = again.Read())
        {
            Assert.InRange(heard.Length, 1, 110);
            // The filter is evaluated lazily and sees each increase of taken, so it accepts the
            // commands in the order of their ids. A repeated or skipped one isn't counted.
            foreach (var next in heard.Where(message => message.EndsWith($" 0 {taken}", StringComparison.Ordinal)))
                Say(again, $$"""{"c":"delivered","id":{{taken++}},"p":0}""");
        }
        // More than the first ninety were kept, but by far not all thousand. After them comes the
        // news that A is gone.
        Assert.InRange(taken, 100, 300);
        Assert.StartsWith("disconnected", again.Last.String("c"), StringComparison.Ordinal);
        Assert.Null(again.ClosedWith);

        static string Decide(int from, int to)
        {
            // The upper end is excluded: from 0 to 90 gives the ids 0 to 89.
            var batch = new JObject();
            for (var id = from; id < to; id++)
                batch[$"{id}"] = new JObject { ["c"] = "ad", ["t"] = 4 };
            return batch.ToJson();
        }
    }

    [Theory]
    // Matching reports, contradictory reports, and a single report while the other device is silent.
    [InlineData("true", "false", 28, 0)]
    [InlineData("true", "true", 0, 0)]
    [InlineData("true", null, 28, 0)]
    public void AResultIsRatedOnceAndOnlyWithoutContradiction(string first, string? second, int winner, int loser)
    {
        var (a, b, lineA, lineB) = Fight();
        // The delta that the client claims must have no influence: the expected change is 28, not
        // 5000.
        Say(lineA, $$"""{"c":"end","win":{{first}},"delta":5000}""");
        if (second is not null)
            Say(lineB, $$"""{"c":"end","win":{{second}}}""");
        // Eleven seconds are enough to settle the battle on one report when the other device is
        // silent.
        Wait(11);
        Assert.Equal(("result", "result"), (lineA.Read()[^1], lineB.Read()[^1]));
        // The players start with a rating of 0, so the loser has nothing to lose and the winner's
        // rating equals his change.
        Assert.Equal((winner, loser), (lineA.Last.Int("delta"), lineB.Last.Int("delta")));
        Assert.Equal(winner, lineA.Last.Object("status").Int("rating"));
        // Neither a second report over the socket nor the request for the result may rate the
        // battle again.
        Say(lineA, """{"c":"end","win":true}""");
        Assert.Equal("invalid_duel", a.Refused("endDuel", ("enemy", b.Status.String("userId")!), ("win", ""), ("enemyLossFactor", 1)));
        Assert.Equal(winner, AccountOf(a).Rating);
    }

    [Theory]
    [InlineData("surrender")]
    [InlineData("disconnect")]
    [InlineData("silent")]
    [InlineData("report")]
    public void LeavingABattleIsADefeat(string how)
    {
        var (a, b, lineA, lineB) = Fight();
        // Kept now, because Last changes with later messages and the return below needs the keys
        // of this one.
        var ready = lineA.Last;
        if (how == "surrender")
            Server.Live.Closed(lineA, 4001);
        else if (how == "silent")
            Say(lineB, """{"c":"check"}""");
        else
            Server.Live.Closed(lineA, 1006);
        if (how == "report")
        {
            Assert.Equal(0, a.Ask("endDuel", ("enemy", b.Status.String("userId")!), ("win", ""), ("enemyLossFactor", 1)).Int("delta"));
            // His device shows him the defeat, so it isn't announced as well.
            Assert.Equal(-1, a.Status.Object("informing").Int("message"));
        }
        else
            Wait(21);
        // The news is a command like others and is repeated until B acknowledges it, hence
        // Distinct. A has sent none before, so it has the id 0.
        Assert.Equal(["disconnected 0 0"], lineB.Read().Distinct());
        var late = Return(ready);
        // The battle is over for A, so he can't come back to it.
        Assert.Equal(4004, late.ClosedWith);
        Say(lineB, """{"c":"delivered","id":0,"p":0}""");
        Say(lineB, """{"c":"end","win":true}""");
        Assert.Equal(["result"], lineB.Read());
        Assert.Equal((0, 28), (AccountOf(a).Rating, AccountOf(b).Rating));
    }

    [Theory]
    [InlineData("stays away")]
    [InlineData("starts again")]
    [InlineData("has closed its own server")]
    public void APlayerWhoseGameBrokeOffIsToldOnceThatHeHasLost(string game)
    {
        var (a, b, lineA, lineB) = Fight();
        // The reported round matters for the rating: a player whose connection breaks without such
        // a report keeps his 1000 in WhoStaysLosesNoRating.
        Say(lineA, """{"c":"stats","d":{"currentRound":6}}""");
        Server.Db.Run("update account set rating = 1000");
        Server.Live.Closed(lineA, 1006);
        // A could still return, so there is nothing to tell him yet. The branches below are three
        // ways to end this: a new start at once, the end of the waiting time, or the server
        // closing the games.
        Assert.Equal(-1, FindMessage());
        if (game == "starts again")
            a.Authenticate();
        else if (game == "stays away")
            Wait(21);
        else
            Server.Live.CloseAll(areGamesClosed: true);
        Assert.Contains("disconnected 0 0", lineB.Read());
        Assert.InRange(AccountOf(a).Rating, 950, 999);
        var missed = FindMessage();
        // B asks for the message of A first and gets nothing. That A can read it afterwards shows
        // that the foreign request hasn't used it up.
        Assert.Equal("", Describe(b, shows: 0));
        Assert.Contains(b.Status.String("name")!, Describe(a, shows: 0), StringComparison.Ordinal);
        Assert.Equal("", Describe(a, shows: 1));
        Assert.Equal(-1, FindMessage());

        int FindMessage()
        {
            // The status has to be requested anew, as the message is announced in it.
            a.Ask("getStatus");
            return a.Status.Object("informing").Int("message");
        }

        string Describe(TestPlayer player, int shows) =>
            player.Ask("describeRemoteMessage", ("id", missed), ("shows", shows)).Object("data").String("text") ?? "";
    }

    /// <summary>A modified client can claim a victory at any time. The other player goes on, later against the AI.</summary>
    [Theory]
    [InlineData("stays")]
    [InlineData("disconnects")]
    [InlineData("asks for his result")]
    public void NobodyWinsWhileTheOtherStillPlays(string liar)
    {
        var (a, b, lineA, lineB) = Fight();
        Server.Db.Run("update account set rating = 1000");
        Say(lineA, """{"c":"end","win":true}""");
        if (liar == "disconnects")
            Server.Live.Closed(lineA, 1006);
        else if (liar != "stays")
            Assert.False(a.Ask("endDuel", ("enemy", b.Status.String("userId")!), ("win", ""), ("enemyLossFactor", 1)).ContainsKey("delta"));
        // For 190 seconds, A merely answers while B makes decisions and asks. A is given up as a
        // player, but his claim doesn't end the battle for B.
        for (var i = 0; i < 95; i++)
        {
            Say(lineA, """{"c":"checked"}""");
            Say(lineB, """{"c":"checked"}""");
            Say(lineB, $$$"""{"{{{i}}}":{"c":"ad","t":4}}""");
            Say(lineB, $$"""{"c":"check","sent":{{i + 1}},"taken":0}""");
            Wait(2);
        }
        var heard = lineB.Read();
        Assert.Contains("disconnected 0 0", heard);
        Assert.DoesNotContain("result", heard);
        Say(lineB, """{"c":"end","win":false}""");
        Assert.Equal("result", lineB.Read()[^1]);
        // B reports his own defeat at last. Nobody gains or loses, since the claimed victory of A
        // has lapsed.
        Assert.Equal((1000, 1000), (AccountOf(a).Rating, AccountOf(b).Rating));
    }

    /// <summary>
    /// A modified client can send either message at the beginning of its turn, and then only answer. The question can also be an honest one
    /// that has crossed the last decision.
    /// </summary>
    [Theory]
    [InlineData("""{"c":"check","sent":0,"taken":0}""")]
    [InlineData("""{"c":"end","win":true}""")]
    public void WhoWaitsForAWholeTurnStays(string message)
    {
        var (_, _, a, b) = Fight();
        // After this decision it is B's turn, and B only sends the one message of the case and
        // answers from then on.
        Say(a, """{"0":{"c":"ad","t":4}}""");
        Say(b, message);
        // The longest turn takes two minutes, and the first question comes five seconds later.
        WaitTogether(126, a, b);
        // A asks for another 200 seconds with correct numbers: one command sent, none received.
        // The server must then close B, who holds up the battle, and not A, who waits.
        for (var i = 0; i < 10; i++)
        {
            Say(a, """{"c":"check","sent":1,"taken":0}""");
            WaitTogether(20, a, b);
        }
        Assert.Equal((null, 4005), (a.ClosedWith, b.ClosedWith));
    }

    /// <summary>Nobody asks while the others think for long, so those who only wait can't say that they do.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALateQuestionCountsOnlyUntilTheBattleGoesOn(bool isLeft)
    {
        var lines = FightInTeams();
        // The decision passes the turn on. The question of another player comes early in a long
        // turn and must not be held against anyone later.
        Say(lines[0], """{"0":{"c":"ad","t":4}}""");
        Say(lines[1], """{"c":"check","sent":0,"taken":0}""");
        WaitTogether(100, lines);
        // Both cases let the battle go on after 100 seconds. Together with the next 100 that is
        // more than the longest turn, so a question that still counted would close somebody.
        if (isLeft)
            Server.Live.Closed(lines[2], 4001);
        else
            Say(lines[2], """{"0":{"c":"ad","t":4}}""");
        WaitTogether(100, lines);
        Assert.All(lines, line => Assert.Null(line.ClosedWith));
    }

    /// <summary>A modified client can send them during its turn without ever ending it.</summary>
    [Fact]
    public void ImmediateCommandsDontExtendATurn()
    {
        var (_, _, a, b) = Fight();
        for (var i = 0; i < 10; i++)
        {
            // These commands are "ac" instead of the "ad" of a decision. A confirms each in his
            // question, 1 after the first and 10 after the last, so none is on its way and B can't
            // be excused by a delay.
            Say(b, $$$"""{"{{{i}}}":{"c":"ac","t":9}}""");
            Say(a, $$"""{"c":"check","sent":0,"taken":{{i + 1}}}""");
            WaitTogether(20, a, b);
        }
        Assert.Equal((null, 4005), (a.ClosedWith, b.ClosedWith));
    }

    /// <summary>His device answers, but doesn't report that he has lost.</summary>
    [Fact]
    public void ALoserCantHoldUpTheResult()
    {
        var (a, _, lineA, lineB) = Fight();
        Say(lineA, """{"c":"end","win":true}""");
        // In contrast to NobodyWinsWhileTheOtherStillPlays, B makes no decision and asks nothing.
        // After 190 seconds, the report of A is enough.
        for (var i = 0; i < 95; i++)
        {
            Say(lineB, """{"c":"checked"}""");
            Wait(2);
        }
        Assert.Equal(28, AccountOf(a).Rating);
    }

    /// <summary>The loser's device has reported the end, but the winner's doesn't.</summary>
    [Theory]
    [InlineData("doesn't answer", 1028, 984)]
    [InlineData("disconnects", 1028, 984)]
    [InlineData("surrenders", 984, 1000)]
    public void AWinnerNeedntReportHisVictory(string winner, int rating, int ratingOfLoser)
    {
        var (a, b, lineA, lineB) = Fight();
        Server.Db.Run("update account set rating = 1000");
        Say(lineA, """{"c":"stats","d":{"currentRound":6}}""");
        if (winner == "disconnects")
            Server.Live.Closed(lineA, 1006);
        Say(lineB, """{"c":"end","win":false}""");
        if (winner == "surrenders")
            Server.Live.Closed(lineA, 4001);
        // Only the loser's device answers. The silence of the other one must not cost him the
        // victory, unless he has surrendered: then he loses 16, and the loser gains nothing
        // because he has reported his own defeat.
        WaitTogether(11, lineB);
        Assert.Equal((rating, ratingOfLoser), (AccountOf(a).Rating, AccountOf(b).Rating));
        // His device asks for the result when it's back.
        var report = a.Ask("endDuel", ("enemy", b.Status.String("userId")!), ("win", ""), ("enemyLossFactor", 1));
        // The request returns the change that is already rated, 28 or -16. As it shows him the
        // result, no message is left to announce it.
        Assert.Equal((rating - 1000, -1), (report.Int("delta"), a.Status.Object("informing").Int("message")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AMissingPlayerWinsOnlyIfAllOthersSaySo(bool isAgreed)
    {
        var lines = FightInTeams();
        // The second player can't report. His team mate claims the victory, and with the last line
        // both opponents confirm it. Without that line, one opponent hasn't spoken.
        Server.Live.Closed(lines[1], 1006);
        Say(lines[0], """{"c":"end","win":true}""");
        Say(lines[2], """{"c":"end","win":false}""");
        if (isAgreed)
            Say(lines[3], """{"c":"end","win":false}""");
        WaitTogether(11, lines);
        // The duel with the id 2 is that of the missing player. It is settled in both cases, but
        // won only if all agree.
        Assert.True(Server.Db.Exists("select 1 from duel where id = 2 and settled is not null and won = ?1", isAgreed));
    }

    /// <summary>Then his battle against the AI has no influence on the rating, unless he wins.</summary>
    [Theory]
    [InlineData("false", 1000)]
    [InlineData("true", 1028)]
    public void WhoStaysLosesNoRating(string won, int rating)
    {
        var (a, b, lineA, lineB) = Fight();
        Server.Db.Run("update account set rating = 1000");
        Server.Live.Closed(lineA, 1006);
        // After 21 seconds A can't return, and B plays on alone. His victory brings 28, though A
        // loses nothing.
        Wait(21);
        Say(lineB, $$"""{"c":"end","win":{{won}}}""");
        Assert.Equal((1000, rating), (AccountOf(a).Rating, AccountOf(b).Rating));
    }

    /// <summary>Devices whose battles differ can wait for each other. Devices whose messages are late only seem to.</summary>
    [Fact]
    public void ADeadlockEndsOnlyWhenNoCommandIsOnItsWay()
    {
        var (_, _, a, b) = Fight();
        Say(a, """{"0":{"c":"ad","t":4}}""");
        // A has sent one command and received none. A deadlock needs a question of B with the
        // mirrored numbers.
        Say(a, """{"c":"check","sent":1,"taken":0}""");
        // In turn: the command of A hasn't arrived yet, B has sent one that A is missing, the
        // numbers are absent, or one isn't a number. None of these proves that both wait for each
        // other.
        foreach (var late in new[]
        {
            """{"c":"check","sent":0,"taken":0}""", """{"c":"check","sent":1,"taken":1}""", """{"c":"check"}""", """{"c":"check","sent":{}}""",
        })
            Say(b, late);
        Assert.DoesNotContain("disconnected 0 1", b.Read());
        Say(b, """{"c":"check","sent":0,"taken":1}""");
        // Now 0 sent and 1 taken fit the question of A. Each player is told that the other is
        // gone, with the next free id of the other: 0 for B, who has sent nothing, and 1 for A.
        Assert.Equal(("disconnected 1 0", "disconnected 0 1"), (a.Read().Last(), b.Read().Last()));
        Say(b, """{"0":{"c":"ad","t":4}}""");
        Assert.Empty(a.Read());
    }

    /// <summary>The client requests the result. Its request may arrive before the socket has closed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASurrenderReturnsItsRatingChangeOnce(bool isClosed)
    {
        var (a, b, lineA, _) = Fight();
        var report = (Name: "enemy", Value: (object)b.Status.String("userId")!);
        // With a rating of 0 there would be nothing to lose, and the change couldn't be checked.
        Server.Db.Run("update account set rating = 1000 where id = ?1", AccountOf(a).Id);
        if (isClosed)
            Server.Live.Closed(lineA, 4001);
        var cost = a.Ask("endDuel", report, ("online", ""), ("givenUp", "")).Int("delta");
        Assert.True(cost < 0);
        // The cost is taken off once, whether the closing of the socket or the request comes
        // first.
        Assert.Equal(1000 + cost, AccountOf(a).Rating);
        Assert.Equal("invalid_duel", a.Refused("endDuel", report, ("online", "")));
    }

    /// <summary>The server can no longer check who has won.</summary>
    [Fact]
    public void ABattleFromBeforeARestartIsUnrated()
    {
        var (a, b, _, _) = Fight();
        // The new server has the duel in the database, but not the battle that ran in the memory
        // of the other.
        using var restarted = new GameServer(Server.Db, Clock, seed: new byte[16]);
        a.MoveTo(restarted);
        var report = (Name: "enemy", Value: (object)b.Status.String("userId")!);
        Assert.Equal(0, a.Ask("endDuel", report, ("win", ""), ("enemyLossFactor", 1)).Int("delta"));
        // The first request has settled the duel without a change, so it can't be reported again.
        Assert.Equal("invalid_duel", a.Refused("endDuel", report, ("win", ""), ("enemyLossFactor", 1)));
    }

    [Theory]
    [InlineData("no JSON")]
    [InlineData("[]")]
    [InlineData("""{"c":7}""")]
    [InlineData("""{"c":"register","token":["x"]}""")]
    [InlineData("""{"c":"reconnect","sid":{},"secretId":1}""")]
    public void InvalidMessagesCloseTheConnection(string message)
    {
        var (_, _, a, b) = Fight();
        var stranger = new Line();
        Server.Live.Open(stranger);
        Say(stranger, message);
        // A line that belongs to no battle is closed after one such message.
        Assert.NotNull(stranger.ClosedWith);
        // During a battle, unknown commands of newer clients are ignored.
        Say(a, message);
        // A client can't pass a result of its own to the others: the command closes its line, and
        // the opponent neither hears of it nor is closed.
        Say(a, """{"0":{"c":"result","delta":5000}}""");
        Say(a, """{"0":[]}""");
        Assert.Equal(4003, a.ClosedWith);
        Assert.Empty(b.Read());
        Assert.Null(b.ClosedWith);
    }

    [Fact]
    public void OnlyTheKnownValuesOfADecisionReachTheOthers()
    {
        var (_, _, a, b) = Fight();
        Say(a, """{"0":{"c":"ad","t":7,"s":"Fire.Arrow","tx":1,"ty":2,"x":[[["more"]]]}}""");
        b.Read();
        // The nested x is gone, and the server has added the id and the player.
        Assert.Equal("""{"c":"ad","t":7,"tx":1,"ty":2,"s":"Fire.Arrow","id":0,"p":0}""", b.Last.ToJson());
        // A known key isn't enough either: with a text of 20000 characters, the command is not
        // relayed and its sender is closed.
        Say(a, """{"1":{"c":"ad","t":7,"s":"NAME"}}""".Replace("NAME", new string('W', 20_000), StringComparison.Ordinal));
        Assert.Equal(4003, a.ClosedWith);
        Assert.Empty(b.Read());
    }
}
