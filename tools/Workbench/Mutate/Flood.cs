using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>
/// One player does far too much of everything that reaches others. Meanwhile a clan mate has a live duel against him, a text in the chat, and a
/// request for resources. He must notice nothing.
/// </summary>
internal sealed class Flood(GameServer server, RequestSender flooding, SecondPlayer other, JObject army)
{
    private const int Commands = 4800, Visits = 150, Gifts = 1000, Saves = 20;

    /// <summary>Nobody wants to open more parcels.</summary>
    private const int MaxParcels = 150;

    /// <summary>The processor time of all large saves during which the other players wait.</summary>
    private const double MaxSeconds = 1;

    private const string Text = "The raid starts at eight.";

    private readonly Account first = Sessions.Find(server, flooding.MakeForm()), second = Sessions.Find(server, other.requests.MakeForm());

    /// <returns>What the clan mate notices.</returns>
    public IEnumerable<string> Play()
    {
        // New accounts can't send large saves.
        server.Db.Run("update account set created = ?1", server.Now.AddDays(-2));
        other.Remember(server);
        other.requests.Ask(server, "postClanMessage", ("body", Text), ("from", "0"));
        other.requests.Ask(server, "clanSendResourceRequest", ("itemId", "iron"), ("from", "0"));
        foreach (var fault in FloodDuel())
            yield return fault;
        for (var i = 0; i < Visits; i++)
        {
            flooding.Ask(server, "memberClan", ("action", "kick"), ("player", $"{first.Id}"));
            flooding.Ask(server, "joinClan", ("id", $"{ClanMember.Find(server, second.Id)!.Clan}"));
        }
        Give();
        if (SendLargeSaves() is > MaxSeconds and var waited)
            yield return $"The others wait {waited:0.0} s for large saves.";

        foreach (var fault in other.Visit(server))
            yield return $"After a flood, {fault}.";
        var chat = other.requests.Ask(server, "getClanMessages", ("from", "0")).Array("messages")!;
        if (!chat.Any(message => message.String("body") == Text))
            yield return "A flood has removed a text from the chat.";
        if (!chat.Any(message => message.Int("type") == (int)ClanMessageKind.ResourceRequest))
            yield return "A flood has removed a request from the chat.";
        if (other.requests.Ask(server, "getParcels").Array("items")!.Count is > MaxParcels and var parcels)
            yield return $"A player has got {parcels} parcels from another one.";
    }

    private IEnumerable<string> FloodDuel()
    {
        var sockets = new SimulatedSockets { server = server };
        var (attacker, victim) = (new Duelist(sockets, Match(flooding)), new Duelist(sockets, Match(other.requests)));
        sockets.Deliver();
        server.Tick();
        sockets.Deliver();
        attacker.Say("""{"c":"ready"}""");
        victim.Say("""{"c":"ready"}""");
        sockets.Deliver();

        var before = victim.heard.Count;
        for (var i = 0; i < Commands; i++)
            attacker.Say(new JObject { [$"{i}"] = new JObject { ["c"] = "ad", ["t"] = 1 } }.ToJson());
        sockets.Deliver();
        if (victim.heard.Count - before is > SocketHandler.MaxQueuedMessages and var messages)
            yield return $"A player in a live duel gets {messages} messages at once, which breaks his connection.";

        // An earlier victory doesn't count.
        Clock.Skip(TimeSpan.FromMinutes(1));
        victim.Say("""{"c":"end","win":1,"kills":5}""");
        sockets.Deliver();
        if (victim.heard.Find(message => message.String("c") == "result").Int("delta") <= 0)
            yield return "A player hasn't won the live duel that his opponent has flooded.";
    }

    /// <summary>Returns the ticket for a live duel.</summary>
    private string Match(RequestSender player) => player.Ask(
        server, "matchDuel", ("army", player.Encrypt(army)), ("mode", "0"), ("duelsBattleMode", "0"), ("eventType", "-1")).String("registration")!;

    private void Give()
    {
        var gift = Clan.Rules(server).Array("giftOffers").Object(0)!;
        var giver = new Call(server, new Form(), first, "");
        for (var i = 0; i < Gifts; i++)
        {
            if (flooding.Send(server, "armOffer", ("offer", $"{gift.Int("id")}"), ("receiver", $"{second.Id}")).ContainsKey("error"))
                return;
            server.Run("A payment", () => Payments.Deliver(giver, Products.Find(giver, gift.String("product")!)!, $"flood-{i}"));
        }
    }

    /// <summary>Sends saves that are as large as possible, and others that are larger. Returns the time that the other players wait.</summary>
    private double SendLargeSaves()
    {
        var waited = 0.0;
        foreach (var values in (int[])[45_000, 450_000])
        {
            var save = new JObject { ["level"] = first.Level, ["logCounter"] = int.MaxValue, ["filling"] = Enumerable.Repeat<JValue?>(0, values).ToJArray() };
            var form = flooding.MakeForm(("data", flooding.Encrypt(save, isPacked: true)), ("packed", "1"));
            for (var i = 0; i < Saves; i++)
                RequestMutations.Ask(server, "save", form, ref waited);
        }
        return waited;
    }

    /// <summary>A device in a live duel.</summary>
    private sealed class Duelist
    {
        public Duelist(SimulatedSockets sockets, string ticket)
        {
            (Say, _) = sockets.Dial((_, _, text) =>
            {
                if (text is { Length: > 0 })
                    heard.Add((JObject)JValue.FromJson(text)!);
            });
            Say(new JObject { ["c"] = "register", ["token"] = ticket }.ToJson());
        }

        public Action<string> Say { get; }

        public List<JObject> heard { get; } = [];
    }
}
