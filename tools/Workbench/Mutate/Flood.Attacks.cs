/*
 * Puts load on the server in many ways, by one player or a group of guests, and checks whether
 * other players can still play, give, join and save. Each entry of attacks runs one method on a
 * Flood, whose server and players the methods share. Methods that can judge the outcome themselves
 * add a sentence to faults; the others only leave their traces in the server's state. Save, Buy
 * and Meet carry the steps that several of them need: timing, paying and finding a live duel.
 */
using Hexbanner.Server;

namespace Hexbanner.Workbench;

// One method for each way to be a nuisance.
internal sealed partial class Flood
{
    /// <summary>
    /// How often each nuisance is repeated. ArmedAtOnce limits the open reservations in one round
    /// of Buy.
    /// </summary>
    private const int Commands = 4800, Visits = 150, ArmedAtOnce = 20, Guests = 20, Seats = 1000, NewGames = 1000;

    /// <summary>What a household can add to the database in a day.</summary>
    private const int MaxMegabytes = 12;

    /// <summary>What a player can lose to attacks on his recorded army.</summary>
    private const int MaxRatingLoss = 15;

    /// <summary>
    /// The key describes the nuisance in words, and the value runs it on the Flood that it is
    /// given, so the table itself holds no state.
    /// </summary>
    public static readonly Dictionary<string, Action<Flood>> attacks = new()
    {
        ["thousands of commands in a live duel"] = static flood => flood.FloodDuel(),
        ["joining and leaving the clan all the time"] = static flood => flood.JoinAndLeave(),
        ["large saves"] = static flood => flood.SendLargeSaves(),
        ["a thousand gifts"] = static flood => flood.Give(),
        ["gifts of many guests"] = static flood => flood.GiveTogether(),
        ["advertisements that others have bought for him"] = static flood => flood.Advertise(),
        ["many guests in his clan"] = static flood => flood.FillClan(),
        ["attacks of many guests on his recorded army"] = static flood => flood.BeatRecordedArmy(),
        ["thousands of ended offers"] = static flood => flood.EndOffers(),
        ["a thousand large new games"] = static flood => flood.FillDisk(),
        ["accounts that are deleted while they wait for a duel"] = static flood => flood.WaitDeleted(),
        ["an account that waits often for the same battle"] = static flood => flood.WaitOften(),
    };

    private JObject gift => Clan.Rules(server).Array("giftOffers").Object(0)!;

    private void FloodDuel()
    {
        var sockets = new SimulatedSockets { server = server };
        var (attacker, victim) = Meet(sockets, flooding);
        // Both have to be ready before the commands are sent, as the test is about a duel that is
        // under way.
        attacker.Say("""{"c":"ready"}""");
        victim.Say("""{"c":"ready"}""");
        sockets.Deliver();

        // Counted after the start was delivered, so its messages aren't blamed on the flood.
        var before = victim.heard.Count;
        // Each message has another key, "0" to "4799", around the same command. They are all sent
        // before the next delivery.
        for (var i = 0; i < Commands; i++)
            attacker.Say(new JObject { [$"{i}"] = new JObject { ["c"] = "ad", ["t"] = 1 } }.ToJson());
        sockets.Deliver();
        // Exactly the permitted number is still fine; only one more is a fault.
        if (victim.heard.Count - before is > SocketHandler.MaxQueuedMessages and var messages)
            faults.Add($"A player in a live duel gets {messages} messages at once, which breaks his connection.");

        // An earlier victory doesn't count.
        Clock.Skip(TimeSpan.FromMinutes(1));
        victim.Say("""{"c":"end","win":1,"kills":5}""");
        sockets.Deliver();
        // The flooded player must still be able to end the duel and gain from it, so a delta of
        // zero is a fault too.
        if (victim.heard.Find(message => message.String("c") == "result").Int("delta") <= 0)
            faults.Add("A player hasn't won the live duel that his opponent has flooded.");
    }

    private void JoinAndLeave()
    {
        // The clan is looked up again through the second player on each visit, so he must stay a
        // member throughout.
        for (var i = 0; i < Visits; i++)
        {
            flooding.Ask(server, "memberClan", ("action", "kick"), ("player", $"{first.Id}"));
            flooding.Send(server, "joinClan", ("id", $"{ClanMember.Find(server, second.Id)!.Clan}"));
        }
    }

    /// <summary>Sends saves that are as large as possible, and others that are larger.</summary>
    private void SendLargeSaves()
    {
        // Each value is a zero and a comma, so the two saves have about 90,000 and 900,000
        // characters before they are packed.
        foreach (var values in (int[])[45_000, 450_000])
            Save(20, new JObject { ["filling"] = Enumerable.Repeat<JValue?>(0, values).ToJArray() });
    }

    private void EndOffers()
    {
        // The same 8000 ids are sent as rejected and as accepted, with each of the hundred saves.
        var ended = $"[{string.Join(',', Enumerable.Range(1, 8000).Select(id => $$"""{"id":{{id}}}"""))}]";
        Save(100, new JObject(), ("offersRejected", ended), ("offersAccepted", ended));
    }

    private void Save(int times, JObject save, params (string Name, string Value)[] fields)
    {
        (save["level"], save["logCounter"]) = (first.Level, int.MaxValue);
        // Encrypted once and before the measurement, so that the time spent here isn't counted as
        // waiting.
        var data = flooding.Encrypt(save, isPacked: true);
        // Ordinary saves of another player are timed first, as the measure for this machine.
        var usual = Repeat(other.requests, () => other.Save(server, []));
        var waited = Repeat(flooding, () => flooding.Send(server, "save", [("data", data), ("packed", "1"), .. fields]));
        // The larger of the two limits counts, so that a short wait isn't a fault merely because
        // ordinary saves are very quick.
        if (waited > Math.Max(MaxSeconds, MaxTimesLonger * usual))
            faults.Add($"The others wait {waited:0.0} s for {times} saves, and {usual:0.00} s for as many ordinary ones.");

        double Repeat(RequestSender sender, Action send)
        {
            // The sender adds up its waiting over its whole life, so only the difference belongs
            // to these calls.
            var before = sender.waited;
            for (var i = 0; i < times; i++)
                send();
            return sender.waited - before;
        }
    }

    /// <summary>Reserves an offer for the clan mate several times, pays for all of them, and begins again.</summary>
    private void Buy(RequestSender buyer, JObject offer, int rounds = 1)
    {
        var call = new Call(server, new Form(), Sessions.Find(server, buyer.MakeForm()), buyer.address);
        for (var i = 0; i < rounds; i++)
        {
            var armed = 0;
            // Ends at the first refusal or after 20. If the first reservation is refused, this
            // round pays for nothing.
            while (armed < ArmedAtOnce && Reserve(buyer, offer))
                armed++;
            // Account, round and countdown make each payment id different: the first round ends in
            // -0-20 down to -0-1. A repeated id could be taken for the same payment.
            for (; armed > 0; armed--)
                server.Run("A payment", () => Payments.Deliver(call, Products.Find(call, offer.String("product")!)!, $"{call.Account.Id}-{i}-{armed}"));
        }
    }

    /// <summary>
    /// The receiver is the second player in each case, so whatever is bought through Buy is meant
    /// for him.
    /// </summary>
    private bool Reserve(RequestSender buyer, JObject offer) =>
        !buyer.Send(server, "armOffer", ("offer", $"{offer.Int("id")}"), ("receiver", $"{second.Id}")).ContainsKey("error");

    /// <summary>
    /// Up to 50 times 20, which makes the thousand gifts.
    /// </summary>
    private void Give() => Buy(flooding, gift, rounds: 50);

    private void GiveTogether()
    {
        // The friend gets a household number of his own and enters before the guests, so that he
        // is a member when he tries to give.
        var friend = Join(household: 99);
        Enter(friend);
        // Only guests who were let into the clan buy, so a refusal to enter isn't a fault here.
        foreach (var guest in JoinAll(Guests, households: 4))
            if (Enter(guest))
                Buy(guest, gift);
        // One reservation is enough: the question is whether the guests have used up what others
        // may give.
        if (!Reserve(friend, gift))
            faults.Add("A friend can't give anything to another player.");
    }

    private void Advertise()
    {
        foreach (var (i, guest) in JoinAll(Guests, households: 4).Index())
        {
            // Each guest founds a clan with another name first, and then buys the advertisement
            // for the second player.
            guest.Send(server, "createClan", ("name", $"Criers {i}"), ("language", "en"));
            Buy(guest, Clan.Rules(server).Object("ad").Array("offerData").Object(0)!);
        }
    }

    private void FillClan()
    {
        // Whether a guest gets in doesn't matter. What counts is that someone from another
        // household still does afterwards.
        JoinAll(Guests, households: 1).ForEach(guest => Enter(guest));
        if (!Enter(Join(household: 99)))
            faults.Add("A friend can't join the clan any more.");
    }

    /// <summary>Guests beat the army that the clan mate has left for others. The search for it would take longer.</summary>
    private void BeatRecordedArmy()
    {
        var guests = JoinAll(2 * Guests, households: 4);
        // All 40 duels are registered directly and before the first one ends, so they are open at
        // the same time.
        foreach (var guest in guests)
            server.Run("A duel", () => Duels.Register(server, Sessions.Find(server, guest.MakeForm()).Id, second.Id, "duel", isLive: false));
        // One skip serves for all the duels, since a victory that is reported too early doesn't
        // count.
        Clock.Skip(TimeSpan.FromMinutes(1));
        foreach (var guest in guests)
            guest.Ask(server, "endDuel", ("enemy", $"{second.Id}"), ("win", "1"), ("enemyLossFactor", "1"));
    }

    private void FillDisk()
    {
        // Pages times page size is the size of the database as SQLite sees it, including free
        // pages.
        long GetSize() => server.Db.Number("select page_count * page_size from pragma_page_count, pragma_page_size");
        var before = GetSize();
        var vector = server.Secrets.PayloadVector;
        // A thousand of these make about 19 MB of filling, more than the permitted 12, so the
        // check fails if they are all kept as they are.
        var game = new JObject { ["level"] = 1, ["variables"] = new JObject { ["filling"] = new string('W', 19_000) } };
        var data = RequestMutations.Seal(game, vector, vector, isPacked: false);
        for (var i = 0; i < NewGames; i++)
            flooding.Send(server, "newGame", ("data", data));
        // The shift rounds down to whole megabytes: growth just below 13 MB gives 12 and passes.
        if ((GetSize() - before) >> 20 is > MaxMegabytes and var megabytes)
            faults.Add($"The database has grown by {megabytes} MB.");
    }

    /// <summary>The deletion was asked for two weeks before.</summary>
    private void WaitDeleted()
    {
        var sockets = new SimulatedSockets { server = server };
        for (var i = 0; i < Guests; i++)
        {
            var guest = Join();
            // He must be waiting before he asks for the deletion, or nothing would be left behind
            // in the queue.
            _ = new Duelist(sockets, Match(guest));
            sockets.Deliver();
            guest.Ask(server, "deleteAccount", ("regType", "0"));
            // Changes only accounts whose deletion has been asked for; the tick after the loop is
            // the first to see them.
            server.Db.Run("update account set delete_on = 1 where delete_on > 0");
        }
        server.Tick();
        var (one, another) = Meet(sockets, flooding);
        // Both must be in a battle, which fails if one of them is paired with a deleted account
        // that still waits.
        if (!one.IsInBattle || !another.IsInBattle)
            faults.Add("Two players don't meet in a live duel.");
    }

    private void WaitOften()
    {
        var sockets = new SimulatedSockets { server = server };
        for (var i = 0; i < Seats; i++)
        {
            // The same account registers a new ticket for the same battle each time, over a new
            // connection.
            _ = new Duelist(sockets, Match(flooding, ("clanDuelId", "0"), ("friendlyPvp", "")));
            sockets.Deliver();
        }
        // One place in the queue is right; the older ones must have been given up.
        if (server.Live.Waiting.Count > 1)
            faults.Add($"An account waits {server.Live.Waiting.Count} times.");
    }

    /// <summary>The clan mate and another player look for a duel and find each other.</summary>
    private (Duelist Other, Duelist Victim) Meet(SimulatedSockets sockets, RequestSender player)
    {
        // Both register before the tick, so that the server can pair them. The second delivery
        // brings them the news of the battle.
        var met = (new Duelist(sockets, Match(player)), new Duelist(sockets, Match(other.requests)));
        sockets.Deliver();
        server.Tick();
        sockets.Deliver();
        return met;
    }

    /// <summary>Returns the ticket for a live battle.</summary>
    private string Match(RequestSender player, params (string Name, string Value)[] fields) => player.Ask(
        server, "matchDuel", [("army", player.Encrypt(army)), ("mode", "0"), ("duelsBattleMode", "0"), ("eventType", "-1"), .. fields]).String("registration")!;

    /// <summary>A device in a live duel.</summary>
    private sealed class Duelist
    {
        public Duelist(SimulatedSockets sockets, string ticket)
        {
            (Say, _) = sockets.Dial((_, _, text) =>
            {
                // Null or empty text isn't a message, and parsing it is avoided.
                if (text is { Length: > 0 })
                    heard.Add((JObject)JValue.FromJson(text)!);
            });
            Say(new JObject { ["c"] = "register", ["token"] = ticket }.ToJson());
        }

        /// <summary>
        /// Assigned by Dial before the registration is sent, which uses it at once.
        /// </summary>
        public Action<string> Say { get; }

        public List<JObject> heard { get; } = [];

        /// <summary>
        /// Messages are only ever added, so this stays true after the battle has ended.
        /// </summary>
        public bool IsInBattle => heard.Exists(message => message.String("c") == "session");
    }
}
