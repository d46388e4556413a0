namespace Hexbanner.Server;

/// <summary>Assembling a patrol team from clan members. AI players of the clan fill free places.</summary>
internal static class ClanTeams
{
    private const int Outsider = 0, Member = 1, Leader = 2;

    private static readonly TimeSpan onlineWindow = TimeSpan.FromMinutes(5);

    private static JObject Rules(Call call) => ClanTeam.Rules(call.Server).Object("team")!;

    [Action("getClanTeam")]
    private static JObject Get(Call call)
    {
        var member = ClanMember.Playing(call);
        if (ClanTeam.FindGathering(call.Server, member.Clan, call.Long("id")) is not { } team)
            return new() { ["failed"] = true };
        Join(call, team);
        var mates = team.FindMates(call.Server);
        return new()
        {
            ["data"] = new JObject
            {
                ["secondsLeft"] = Math.Max(0, (team.Begun - call.Now).TotalSeconds + Rules(call).Double("assembleSeconds")),
                ["leaveTimer"] = FindWait(call, team),
                ["minLevel"] = ClanTeam.Rules(call.Server).Int("minLevel"),
                ["minAmount"] = Rules(call).Int("minAmount"),
                ["playerRole"] = RoleOf(call.Account.Id),
                ["team"] = mates.Select(mate => (JValue)new JArray
                {
                    mate.Account, mate.Name, FindStrength(call, mate.Account), RoleOf(mate.Account),
                }).ToJArray(),
            },
        };

        int RoleOf(long account) =>
            account == team.Leader ? Leader : mates.Exists(mate => mate.Account == account) ? Member : Outsider;
    }

    [Action("joinClanTeam")]
    private static JObject? Join(Call call)
    {
        var member = ClanMember.Playing(call);
        var team = ClanTeam.FindGathering(call.Server, member.Clan, call.Long("eventId")) ?? throw new Refusal("not_found");
        if (EventState.Current(call).Type != EventType.Patrol || FindWait(call, team) > 0
            || ClanTeam.FindOwn(call.Server, call.Account.Id, team.Event) is not null)
            throw new Refusal("not_allowed");
        var mates = team.FindMates(call.Server);
        if (mates.Count >= ClanTeam.Capacity(call.Server))
            Remove(call, team, (mates.FindLast(mate => mate.IsAi) ?? throw new Refusal("full_team")).Account);
        Add(call, team.Id, call.Account.Id);
        return null;
    }

    /// <summary>Members leave, and the leader can exclude them.</summary>
    [Action("leaveClanTeam")]
    private static JObject? Leave(Call call)
    {
        var team = ClanTeam.FindGathering(call.Server, ClanMember.Playing(call).Clan, call.Long("eventId")) ?? throw new Refusal("not_found");
        var leaving = call.Long("id");
        if (leaving == team.Leader || leaving != call.Account.Id && call.Account.Id != team.Leader)
            throw new Refusal("not_allowed");
        Remove(call, team, leaving);
        return null;
    }

    [Action("closeAssembleClanTeam")]
    private static JObject? Start(Call call)
    {
        var team = ClanTeam.FindGathering(call.Server, ClanMember.Playing(call).Clan, call.Long("eventId")) ?? throw new Refusal("not_found");
        if (team.Leader != call.Account.Id)
            throw new Refusal("not_allowed");
        var mates = team.FindMates(call.Server);
        foreach (var gone in mates.FindAll(mate => ClanMember.Find(call.Server, mate.Account)?.Clan != team.Clan))
        {
            Remove(call, team, gone.Account);
            mates.Remove(gone);
        }
        if (mates.Count < Rules(call).Int("minAmount"))
            throw new Refusal("not_available");
        call.Db.Run("update clan_team set started = ?2 where id = ?1", team.Id, call.Now);
        ShowOutcome(call.Server, team, mates.Count, failed: false);
        return null;
    }

    /// <summary>Deletes teams that weren't started in time, and returns what their leaders have paid.</summary>
    [OnTick]
    private static void GiveUp(GameServer server)
    {
        var limit = server.Now.AddSeconds(-ClanTeam.Rules(server).Object("team").Double("assembleSeconds"));
        foreach (var team in ClanTeam.FindLate(server, limit))
            server.RunPart("A late team", () => GiveUp(server, team));
    }

    private static void GiveUp(GameServer server, ClanTeam team)
    {
        ShowOutcome(server, team, ClanTeam.Capacity(server), failed: true);
        server.Db.Run("delete from clan_team where id = ?1", team.Id);
        if (team.Price > 0 && Account.Find(server, team.Leader) is { } leader)
            Parcels.Send(new Call(server, new Form(), leader, ""), leader,
                new JObject { ["type"] = (int)ParcelItemType.Diamonds, ["amount"] = team.Price }, ParcelReason.Patrol);
    }

    /// <summary>Teams of events that haven't begun are given up, so that their leaders get the price back.</summary>
    [OnClockRepair]
    private static void GiveUpLater(GameServer server) => server.Db.Run(
        "update clan_team set started = null, begun = 0 where event > ?1", EventState.CurrentPeriod(server).Id);

    public static void Gather(Call call, int price)
    {
        var (member, state) = (ClanMember.Playing(call), EventState.Current(call));
        var message = ClanMessages.Post(call.Server, member.Clan, ClanMessageKind.Gathering, member, "", new JObject
        {
            ["eventId"] = state.Period.Id,
            ["capacity"] = ClanTeam.Capacity(call.Server),
        });
        call.Db.Run("insert into clan_team (clan, event, leader, begun, need, price, message) values (?1, ?2, ?3, ?4, ?5, ?6, ?7)",
            member.Clan, state.Period.Id, member.Account, call.Now, state.Needed, price, message);
        Add(call, call.Db.LastId, member.Account);
    }

    public static void AddPoints(Call call, ClanTeam team, int points) => call.Db.Run(
        "update clan_team_member set points = points + ?3 where team = ?1 and account = ?2", team.Id, call.Account.Id, points);

    /// <summary>Lets AI players join one after the other, while keeping places for clan members who are online.</summary>
    private static void Join(Call call, ClanTeam team)
    {
        var members = ClanMember.FindAll(call.Server, team.Clan).FindAll(member => member.IsFull);
        var mates = team.FindMates(call.Server);
        var people = members.Count(member => !member.IsAi && member.Seen > call.Now - onlineWindow
            && !mates.Exists(mate => mate.Account == member.Account)
            && ClanTeam.FindOwn(call.Server, member.Account, team.Event) is null);
        var due = (int)((call.Now - team.Begun).TotalSeconds / Rules(call).Double("mateJoinsEverySeconds")) - mates.Count(mate => mate.IsAi);
        var ready = members.FindAll(member => member.IsAi && ClanTeam.FindOwn(call.Server, member.Account, team.Event) is null
            && !call.Db.Exists("select 1 from clan_team_member where team = ?1 and account = ?2", team.Id, member.Account));
        call.Random("patrolMates", team.Id).Shuffle(ready);
        foreach (var aiPlayer in ready.Take(Math.Min(due, ClanTeam.Capacity(call.Server) - people - mates.Count)))
            Add(call, team.Id, aiPlayer.Account);
    }

    private static void Add(Call call, long team, long account) => call.Db.Run(
        "insert into clan_team_member (team, account, joined) values (?1, ?2, ?3) on conflict do update set joined = ?3, gone = null",
        team, account, call.Now);

    private static void Remove(Call call, ClanTeam team, long account) =>
        call.Db.Run("update clan_team_member set gone = ?3 where team = ?1 and account = ?2 and gone is null", team.Id, account, call.Now);

    /// <summary>The seconds until somebody who has left may come back.</summary>
    private static int FindWait(Call call, ClanTeam team)
    {
        var gone = call.Db.Number("select gone from clan_team_member where team = ?1 and account = ?2", team.Id, call.Account.Id);
        return gone == 0 ? 0 : Math.Max(0, (int)Math.Ceiling((gone.ToTime() - call.Now).TotalSeconds + Rules(call).Double("leaveSeconds")));
    }

    /// <summary>The leadership of a player's squad.</summary>
    private static int FindStrength(Call call, long id)
    {
        var account = Account.Find(call.Server, id)!;
        var creatures = call.Server.Catalogue.Creatures;
        if (account.AiIndex is not null)
            return AiArmy.Make(call, account).Array("army")!.Sum(unit => unit.Int("count") * creatures[unit.String("id")!].Leadership);
        var player = account.Belongings;
        return player.CurrentSquad.Select(name => creatures.GetValueOrDefault(name)).OfType<CreatureEntry>()
            .Sum(creature => Math.Min(player.Units.GetValueOrDefault(creature.Name), player.FullStack(creature)) * creature.Leadership);
    }

    private static void ShowOutcome(GameServer server, ClanTeam team, int size, bool failed) => ClanMessages.Change(server, team.Message, new JObject
    {
        ["eventId"] = team.Event,
        ["capacity"] = size,
        ["isOver"] = true,
        ["failed"] = failed,
    }, server.Now);
}

/// <summary>Gathers a team. The clan's first one for an event is free.</summary>
[Operation(25)]
internal sealed class GatherTeam : Operation
{
    public override void Check(Call call, JObject order)
    {
        var state = EventState.Current(call);
        if (state.Type != EventType.Patrol || state.Period.Id != order.Long("eventId")
            || PatrolPages.FindStatus(call, state) != EventMainPopup.ClanteamStatus.CanStart)
            throw new Refusal("not_available");
    }

    public override void Fill(Call call, JObject order)
    {
        var price = PatrolPages.FindPrice(call, ClanMember.Playing(call).Clan);
        order["initial"] = price == 0;
        order["cost"] = new GameCost(price == 0 ? GameCurrency.Gold : GameCurrency.Diamonds, price).ToJson();
    }

    public override JObject Confirm(Call call, JObject order)
    {
        ClanTeams.Gather(call, ReadCost(order.Value("cost")).value);
        return new() { ["success"] = true };
    }
}
