/*
 * Lets AI members give to requests and post their own, catching up on what was due since the last
 * visit. HelpReader does both for somebody who opens the chat, first the gifts, then the requests,
 * while the public Help serves a single request. Progress is kept in the database, as next_help of
 * each request and as the time of the last AI request. Random choices are seeded with the request
 * or the time slot, so repeating a step with the same candidates gives the same result.
 */
namespace Hexbanner.Server;

/// <summary>
/// The requests and donations of AI members. They are calculated when somebody opens the chat and depend only on the time. AI
/// members write no texts.
/// </summary>
internal static class ClanHelpers
{
    private const double CreatureShare = 0.25;

    public static void HelpReader(Call call, ClanMember reader)
    {
        var mates = FindMates(call.Server, reader.Clan);
        if (mates.Count == 0)
            return;
        // AI members don't give to each other, which leaves their requests to the players.
        foreach (var request in ClanRequest.FindAll(call.Server, reader.Clan))
            if (mates.TrueForAll(mate => mate.Account != request.Account))
                Help(call.Server, request, mates);
        Ask(call, reader.Clan, mates);
    }

    /// <summary>Gives to the request of a person what is due by now.</summary>
    public static void Help(GameServer server, ClanRequest request)
    {
        if (request.NextHelp <= server.Now)
            Help(server, request, FindMates(server, request.Clan));
    }

    /// <summary>When an AI member gives the next piece to a request, of which some were already given.</summary>
    public static DateTime DrawNextHelp(GameServer server, long request, int given, DateTime after)
    {
        // The count is part of the seed, so each piece of a request gets its own delay, between
        // the two numbers of the rule.
        var seconds = Clan.Rules(server).Object("ask").Array("mateGivesEverySeconds")!;
        var random = new SeededRandom(server.Secrets.Seed, "clanHelp", request, given);
        return after.AddSeconds(random.Between(seconds[0].Int(), seconds[1].Int()));
    }

    private static List<ClanMember> FindMates(GameServer server, long clan) =>
        ClanMember.FindAll(server, clan).FindAll(member => member is { IsAi: true, IsFull: true });

    private static void Help(GameServer server, ClanRequest request, List<ClanMember> mates)
    {
        var next = request.NextHelp;
        var given = request.Given;
        // Makes up for all gifts that are due, each at its own time. With next at 10:00, delays of
        // 12 minutes and now 10:30, pieces are given for 10:00, 10:12 and 10:24, and 10:36 is
        // stored.
        while (next <= server.Now && next < request.Expires && given < request.Total)
        {
            var willing = mates.FindAll(mate => ClanGiving.CountGiven(server, mate.Account, request.Id) < ClanGiving.LimitOf(server));
            // When all mates have reached their limit, next stays in the past, so a later call
            // tries again.
            if (willing.Count == 0)
                break;
            var mate = new SeededRandom(server.Secrets.Seed, "clanHelper", request.Id, given).Pick(willing);
            ClanGiving.Give(server, request, mate.Account, 1, next);
            next = DrawNextHelp(server, request.Id, ++given, next);
        }
        server.Db.Run("update clan_request set next_help = ?2 where message = ?1", request.Id, next);
    }

    /// <summary>Keeps a few requests open, so that members have something to give to.</summary>
    private static void Ask(Call call, long clan, List<ClanMember> mates)
    {
        var server = call.Server;
        var rules = Clan.Rules(server).Object("give");
        var every = TimeSpan.FromMinutes(rules.Double("mateAsksEveryMinutes"));
        // Looks back no further than openRequests steps, however long nobody came. With 3 steps of
        // an hour at 12:00 and no earlier request, the slots are 10:00, 11:00 and 12:00.
        var oldest = call.Now - rules.Int("openRequests") * every;
        var last = server.Db.Number(
            """
            select max(made) from clan_message join account on account.id = author
            where clan = ?1 and kind in (?2, ?3) and rival is not null
            """,
            clan, (int)ClanMessageKind.ResourceRequest, (int)ClanMessageKind.CreatureRequest).ToTime();
        for (var time = (last > oldest ? last : oldest) + every; time <= call.Now; time += every)
        {
            // Read again for each slot, since the one before may have added a request.
            var open = ClanRequest.FindAll(server, clan).FindAll(request => request.IsOpen(call.Now));
            if (open.Count(request => mates.Exists(mate => mate.Account == request.Account)) >= rules.Int("openRequests"))
                return;
            // A mate must have joined by the time of the slot and have no open request. If nobody
            // qualifies, the slot passes unused.
            var free = mates.FindAll(mate => mate.Joined <= time && open.TrueForAll(request => request.Account != mate.Account));
            if (free.Count > 0)
                Ask(call, free, time);
        }
    }

    private static void Ask(Call call, List<ClanMember> mates, DateTime time)
    {
        var random = new SeededRandom(call.Server.Secrets.Seed, "clanAsk", mates[0].Clan, time.ToUnixMilliseconds());
        var mate = random.Pick(mates);
        // Request something that the reading player can give.
        var known = call.Account.Belongings.Units.Where(unit => unit.Value > 1)
            .Select(unit => call.Server.Catalogue.Creatures.GetValueOrDefault(unit.Key))
            .Where(creature => creature is { Rareness: CreatureRareness.Common or CreatureRareness.Rare }).ToList();
        if (known.Count > 0 && random.Chance(CreatureShare))
        {
            var creature = random.Pick(known)!;
            // The rules need an entry for both Common and Rare, as First throws without a match.
            var rule = Clan.Rules(call.Server).Array("askCreatures")!.First(entry => entry.String("rareness") == $"{creature.Rareness}");
            ClanRequests.Post(call.Server, mate, ClanMessageKind.CreatureRequest, creature.Name, rule.Int("totalAmount"), time);
            return;
        }
        // Resources missing from ItemResources are left out, because the donor's gold and points
        // are computed from their cost there.
        var items = Clan.Rules(call.Server).Object("ask").Array("items")!
            .Where(item => item.Int("rating") <= call.Account.Rating && Array.Exists(Tables.ItemResources, row => row.Id == item.String("resId"))).ToList();
        var wish = random.Pick(items);
        ClanRequests.Post(call.Server, mate, ClanMessageKind.ResourceRequest, wish.String("resId")!, wish.Int("amount"), time);
    }
}
