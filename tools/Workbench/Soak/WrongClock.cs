/*
 * Checks that a patrol, a clan request and a clan chest outlast a period in which the server runs
 * with its clock shifted by months. Begin creates them under the right time, restarts the server
 * with an offset and lets both members visit. End lets them visit once more, restarts without the
 * offset, logs what FindLost names and deletes the clan and both accounts. The later steps look
 * things up by the ids and the request that Prepare keeps in fields, so End needs a Begin before
 * it.
 */
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>
/// Starts the server with a clock that is wrong by months. Two clan mates have a patrol, an open request and an unopened clan chest under way,
/// and look after them meanwhile. After the next start with the right time, nothing of that may be lost.
/// </summary>
internal sealed class WrongClock(InProcessServer world, Random chance)
{
    private const int LeastMonths = 3, MaxMonths = 12, DaysOfMonth = 30;
    private const int PatrolPoints = 40, Asked = 10, Given = 2;

    private static readonly string[] visits =
        ["getMainEvent", "getClan", "getClanMessages", "getBattlepassAvailable", "getOnlineHunt", "getOnlineArena", "getDuelStatus"];

    private long asking, giving, clan, patrol, chest;
    private ClanRequest? request;

    public bool isOn { get; private set; }

    public void Begin(bool isKilled)
    {
        world.Run(Prepare);
        var isAhead = chance.Next(2) == 0;
        // The upper bound of Next is exclusive, hence the + 1: 3 to 12 months of 30 days give a
        // shift of 90 to 360 days.
        var days = chance.Next(LeastMonths, MaxMonths + 1) * DaysOfMonth;
        world.Restart(isKilled, TimeSpan.FromDays(isAhead ? days : -days));
        SoakCoverage.Report("outages", isAhead ? "server started with a clock ahead" : "server started with a clock behind");
        world.Run(Visit);
        isOn = true;
    }

    public void End(bool isKilled)
    {
        world.Run(Visit);
        world.Restart(isKilled);
        var lost = new List<string>();
        // FindLost is a lazy iterator. AddRange runs it to its end here, so its queries happen
        // while world.Run provides the server.
        world.Run(server => lost.AddRange(FindLost(server)));
        foreach (var thing in lost)
            Log.Error($"When the clock of the server was wrong, a clan mate has lost his {thing}.");
        world.Run(Remove);
        isOn = false;
    }

    private void Prepare(GameServer server)
    {
        (asking, giving) = (Join(server), Join(server));
        clan = Clans.Insert(server, $"Timekeepers {asking}", Clan.AnyLanguage);
        // AI players only become candidates, who give nothing.
        server.Db.Run("update clan set entry = ?2 where id = ?1", clan, (int)ClanEntryType.Premoderated);
        Clans.Add(server, asking, clan, ClanRole.Leader, firstEvent: 1);
        Clans.Add(server, giving, clan, ClanRole.Member, firstEvent: 1);
        // Shift -1 picks the event before the current one. The stars go to that event, and its id
        // is what CanOpenChest later sends as serverId.
        var (member, last) = (ClanMember.Find(server, asking)!, ClanEvents.Current(server, shift: -1));
        chest = last.Id;
        ClanEvents.Add(server, clan, last, asking, stars: 10_000, value: 10_000, server.Now);
        patrol = EventState.CurrentPeriod(server).Id;
        // Post is evaluated as an argument, before the insert runs, so LastId below is the team's
        // row and not the message's.
        server.Db.Run("insert into clan_team (clan, event, leader, begun, started, need, price, message) values (?1, ?2, ?3, ?4, ?4, 100, 0, ?5)",
            clan, patrol, asking, server.Now, ClanMessages.Post(server, clan, ClanMessageKind.Gathering, member, ""));
        server.Db.Run("insert into clan_team_member (team, account, joined, points) values (?1, ?2, ?3, ?4)",
            server.Db.LastId, asking, server.Now, PatrolPoints);
        Server.ClanRequests.Post(server, member, ClanMessageKind.ResourceRequest, "iron", Asked, server.Now);
        ClanGiving.Give(server, ClanRequest.FindOf(server, asking)[0], giving, Given, server.Now);
        // Read again after the gift, so that FindLost compares with a request that has already
        // received 2 of the 10 asked.
        request = ClanRequest.FindOf(server, asking)[0];
    }

    private static long Join(GameServer server)
    {
        // The Guid keeps the names of both accounts, and of repeated rounds, distinct; the same
        // text also fills name_key.
        var name = $"Keeper {Guid.NewGuid():N}";
        server.Db.Run("insert into account (name, name_key, created, seen) values (?1, ?1, ?2, ?2)", name, server.Now);
        var id = server.Db.LastId;
        SaveDocument.Store(CallOf(server, id), new JObject { ["level"] = 30 }, new JObject());
        return id;
    }

    private static Call CallOf(GameServer server, long account, string from = "0") =>
        new(server, new Form { Texts = { ["from"] = from } }, Account.Find(server, account), "");

    private void Visit(GameServer server)
    {
        foreach (var account in (long[])[asking, giving])
        {
            foreach (var action in visits)
                Features.All.Actions[action].Answer(CallOf(server, account));
            SaveDocument.Store(CallOf(server, account), new JObject { ["level"] = 30 }, new JObject());
        }
    }

    private IEnumerable<string> FindLost(GameServer server)
    {
        var call = CallOf(server, asking);
        // A missing team yields null, which also differs from 40 and so counts as lost. Being
        // settled counts as a loss only while the patrol's own period is still the current one.
        if (ClanTeam.FindOwn(server, asking, patrol)?.FindMates(server)[0].Points != PatrolPoints
            || (EventState.CurrentPeriod(server).Id == patrol && EventState.Of(call, patrol).IsSettled))
            yield return "patrol";
        if (ClanRequest.Find(server, request!.Id) != request)
            yield return "request";
        // The chest is lost only if the order is refused and the account has no parcel either; one
        // of the two is enough.
        if (!CanOpenChest(call) && !server.Db.Exists("select 1 from parcel where account = ?1", asking))
            yield return "clan chest";
    }

    /// <summary>
    /// Only a Refusal means no. Any other exception reaches the caller, so an unexpected failure
    /// isn't reported as a lost chest.
    /// </summary>
    private bool CanOpenChest(Call call)
    {
        try
        {
            new ClanChestOrder().Check(call, new JObject { ["serverId"] = chest });
            return true;
        }
        catch (Server.Refusal)
        {
            return false;
        }
    }

    private void Remove(GameServer server)
    {
        server.Db.Run("delete from clan where id = ?1", clan);
        server.Db.Run("delete from account where id in (?1, ?2)", asking, giving);
    }
}
