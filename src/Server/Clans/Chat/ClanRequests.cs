namespace Hexbanner.Server;

/// <summary>A member's request to his clan for a resource or a creature.</summary>
/// <param name="IsTaken">The author has collected what was there at that time. What is given later reaches him as a parcel.</param>
/// <param name="Collected">What he has received so far.</param>
internal sealed record ClanRequest(
    long Id, long Clan, bool IsCreature, long Account, string Thing, int Total, int Given, DateTime Expires, DateTime NextHelp, bool IsTaken,
    int Collected)
{
    private const string Columns =
        """
        select message, clan, kind, account, thing, total, given, expires, next_help, taken, collected
        from clan_request join clan_message on clan_message.id = message 
        """;

    public int Left => Total - Given;

    public bool IsOpen(DateTime now) => Left > 0 && Expires > now;

    public static ClanRequest? Find(GameServer server, long id) => server.Db.First(Columns + "where message = ?1", Read, id);

    /// <summary>The requests of a clan that lack something, including those whose time is over.</summary>
    public static List<ClanRequest> FindAll(GameServer server, long clan) =>
        server.Db.All(Columns + "where clan = ?1 and given < total order by message", Read, clan);

    /// <summary>An account's requests that are open, or of which it hasn't received everything.</summary>
    public static List<ClanRequest> FindOf(GameServer server, long account) => server.Db.All(
        Columns + "where account = ?1 and (collected < given or given < total and expires > ?2) order by message", Read, account, server.Now);

    /// <summary>The same, of all players who have already collected a part.</summary>
    public static List<ClanRequest> FindTaken(GameServer server) => server.Db.All(
        Columns + "where taken is not null and (collected < given or given < total and expires > ?1)", Read, server.Now);

    private static ClanRequest Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new(
        row.GetInt64(0), row.GetInt64(1), row.GetInt32(2) == (int)ClanMessageKind.CreatureRequest, row.GetInt64(3), row.GetString(4),
        row.GetInt32(5), row.GetInt32(6), row.GetTime(7), row.GetTime(8), !row.IsDBNull(9), row.GetInt32(10));
}

/// <summary>Requests for resources, and for creatures, which cost points that members earn by giving.</summary>
internal static class ClanRequests
{
    /// <summary>The record with a member's points.</summary>
    private const string Points = "clanPoints";

    private const string CreatureEntry = "creature_request";

    private static JObject RulesOf(GameServer server) => Clan.Rules(server).Object("ask")!;

    public static long PointsOf(Call call) => call.Read(Points).Long("points");

    public static void AddPoints(Call call, long points) =>
        call.Write(Points, new JObject { ["points"] = PointsOf(call) + points });

    /// <summary>When the player may send the next request.</summary>
    public static DateTime FindNextTime(Call call)
    {
        var last = call.Db.Number("select max(made) from clan_message where author = ?1 and kind in (?2, ?3)",
            call.Account.Id, (int)ClanMessageKind.ResourceRequest, (int)ClanMessageKind.CreatureRequest);
        return last.ToTime().AddMinutes(RulesOf(call.Server).Double("everyMinutes"));
    }

    /// <summary>The state of a request for the chat, with the amount that this player may still give.</summary>
    public static JObject? Describe(Call call, long id)
    {
        if (ClanRequest.Find(call.Server, id) is not { } request)
            return new JObject { ["isVisible"] = false };
        var isOwn = request.Account == call.Account.Id;
        var donated = ClanGiving.CountGiven(call, request);
        var limit = ClanGiving.LimitOf(call.Server);
        return new JObject
        {
            ["resourceId"] = request.Thing,
            ["totalAmount"] = request.Total,
            ["currentAmount"] = request.Given,
            ["expireTime"] = request.Expires,
            ["limit"] = limit,
            ["donated"] = donated,
            ["maxDonated"] = donated >= limit,
            ["isTaken"] = request.IsTaken,
            ["isVisible"] = request.IsOpen(call.Now) || (isOwn && !request.IsTaken && request.Given > 0),
        };
    }

    [Action("getAskResources")]
    private static JObject ListResources(Call call)
    {
        ClanMember.Playing(call);
        // The client expects the entries in reverse order.
        return new JObject { ["items"] = RulesOf(call.Server).Array("items")!.Reverse().ToJArray(), ["donation"] = PointsOf(call) };
    }

    [Action("getAskCreaturesConfiguration")]
    private static JObject ListCreatures(Call call)
    {
        ClanMember.Playing(call);
        return new JObject
        {
            ["extra"] = new JObject { ["donation"] = PointsOf(call) },
            ["data"] = Clan.Rules(call.Server).Array("askCreatures"),
        };
    }

    [Action("clanSendResourceRequest")]
    private static JObject? AskResource(Call call)
    {
        var member = ClanMember.Playing(call);
        var item = FindItem(call, call.Text("itemId", 100));
        if (item.String("resId") == CreatureEntry)
            throw new Refusal("not_found");
        CheckTime(call);
        Post(call.Server, member, ClanMessageKind.ResourceRequest, item.String("resId")!, item.Int("amount"), call.Now);
        return null;
    }

    [Action("clanSendCreatureRequest")]
    private static JObject? AskCreature(Call call)
    {
        var member = ClanMember.Playing(call);
        FindItem(call, CreatureEntry);
        var creature = call.Server.Catalogue.Creatures.GetValueOrDefault(call.Text("itemId", 100)) ?? throw new Refusal("not_found");
        var rule = Clan.Rules(call.Server).Array("askCreatures")!.FirstOrDefault(entry => entry.String("rareness") == $"{creature.Rareness}")
            ?? throw new Refusal("disabled");
        CheckTime(call);
        // The cost depends on the client's price of the creature.
        var cost = Math.Max(rule.Int("minimalPoints"), call.Int("cost"));
        if (PointsOf(call) < cost)
            throw new Refusal("not_enough");
        AddPoints(call, -cost);
        Post(call.Server, member, ClanMessageKind.CreatureRequest, creature.Name, rule.Int("totalAmount", 1), call.Now);
        return null;
    }

    private static JObject FindItem(Call call, string id)
    {
        var item = RulesOf(call.Server).Array("items")!.OfType<JObject>().FirstOrDefault(entry => entry.String("id") == id)
            ?? throw new Refusal("not_found");
        return call.Account.Rating >= item.Int("rating") ? item : throw new Refusal("rating");
    }

    private static void CheckTime(Call call)
    {
        if (FindNextTime(call) is var next && next > call.Now)
            throw Refusal.TooOften(call.Now, next - call.Now);
    }

    public static void Post(GameServer server, ClanMember member, ClanMessageKind kind, string thing, int total, DateTime time)
    {
        var id = ClanMessages.Post(server, member.Clan, kind, member, "", time: time);
        server.Db.Run(
            "insert into clan_request (message, account, thing, total, expires, next_help) values (?1, ?2, ?3, ?4, ?5, ?6)",
            id, member.Account, thing, total, time.AddMinutes(RulesOf(server).Double("lastsMinutes")), ClanHelpers.DrawNextHelp(server, id, 0, time));
    }

    /// <summary>Ends the requests of a leaving member, and sends him what was given so far.</summary>
    public static void Settle(GameServer server, ClanMember member)
    {
        foreach (var request in ClanRequest.FindOf(server, member.Account))
        {
            server.Db.Run("update clan_request set taken = ?2, expires = ?2 where message = ?1", request.Id, server.Now);
            SendRest(server, request);
        }
    }

    /// <summary>Once a request that was collected early is full or its time is over, the rest is sent.</summary>
    [OnTick]
    private static void SendRests(GameServer server)
    {
        foreach (var request in ClanRequest.FindTaken(server))
            server.RunPart("A request to a clan", () =>
            {
                if (!request.IsOpen(server.Now))
                    SendRest(server, request);
                else
                    ClanHelpers.Help(server, request);
            });
    }

    private static void SendRest(GameServer server, ClanRequest request)
    {
        server.Db.Run("update clan_request set collected = given where message = ?1", request.Id);
        var author = Account.Find(server, request.Account)!;
        if (author.AiIndex is null)
            Send(new Call(server, new Form(), author, ""), request, request.Given - request.Collected);
    }

    public static void Send(Call call, ClanRequest request, int amount)
    {
        if (amount > 0)
            Parcels.Send(call, call.Account, new JObject
            {
                ["type"] = (int)(request.IsCreature ? ParcelItemType.Creature : ParcelItemType.ItemResources),
                ["itemId"] = request.Thing,
                ["amount"] = amount,
            }, ParcelReason.ClanRequest);
    }
}
