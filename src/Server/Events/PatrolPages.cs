/*
 * Gathers what the client shows about patrols. Describe adds the clan's situation to the stage
 * that MainEvents sends, GetTeam lists the members of the player's own team, and GetTop ranks the
 * teams of an event. Simulated teams are worked out at each request from the time that has passed;
 * they are not stored. FindStatus and FindPrice both rest on CountTeams, so the limit and the
 * price follow the same number of teams.
 */
namespace Hexbanner.Server;

/// <summary>The data of the patrol popups: the player's own team, and the ladder of all teams.</summary>
internal static class PatrolPages
{
    /// <summary>
    /// The first test that fits decides, so the order matters. A player with a team gets Started
    /// even if he has left the clan, and a member without the permission gets CantStart even while
    /// a team is gathering.
    /// </summary>
    public static EventMainPopup.ClanteamStatus FindStatus(Call call, EventState state)
    {
        if (ClanTeam.FindOwn(call.Server, call.Account.Id, state.Period.Id) is not null)
            return EventMainPopup.ClanteamStatus.Started;
        if (ClanMember.Find(call.Server, call.Account.Id) is not { } member)
            return EventMainPopup.ClanteamStatus.NonClan;
        if (!member.Permissions.HasFlag(ClanPermissions.Gameplay))
            return EventMainPopup.ClanteamStatus.CantStart;
        if (ClanTeam.FindGathering(call.Server, member.Clan, state.Period.Id) is not null)
            return EventMainPopup.ClanteamStatus.Assemble;
        return CountTeams(call, member.Clan) < ClanTeam.Rules(call.Server).Object("team").Int("teamsPerEvent")
            ? EventMainPopup.ClanteamStatus.CanStart
            : EventMainPopup.ClanteamStatus.Finished;
    }

    /// <summary>In diamonds.</summary>
    public static int FindPrice(Call call, long clan)
    {
        // The clan's first team is free. With an extra price of 10, a step of 5 and two teams
        // already started, the next costs 20; from the second team on it is never less than 1.
        var (teams, rules) = (CountTeams(call, clan), ClanTeam.Rules(call.Server).Array("stages").Object(0));
        return teams == 0 ? 0 : Math.Max(1, rules.Int("patrolAssembleExtraDiamonds") + teams * rules.Int("patrolAssembleExtraDiamondsStep"));
    }

    /// <summary>Adds the fields of a patrol to the stage of "getMainEvent".</summary>
    public static void Describe(Call call, EventState state, JObject stage)
    {
        // Clan 0 stands for a player without a clan in the lookups below.
        var clan = ClanMember.Find(call.Server, call.Account.Id)?.Clan ?? 0;
        var leader = ClanTeam.FindGathering(call.Server, clan, state.Period.Id)?.Leader;
        stage["eventId"] = state.Period.Id;
        stage["clanteamStatus"] = (int)FindStatus(call, state);
        stage["clanteamTeams"] = CountTeams(call, clan);
        // Empty when no team is gathering or its leader's account isn't found.
        stage["clanteamLeader"] = leader is { } id ? Account.Find(call.Server, id)?.Name ?? "" : "";
    }

    [Action("getPatrolTeam")]
    private static JObject GetTeam(Call call)
    {
        var state = EventState.Current(call);
        var team = ClanTeam.FindOwn(call.Server, call.Account.Id, state.Period.Id) ?? throw new Refusal("not_found");
        var total = state.Stage.Int("totalFactions");
        // Only the factions used since the last reset, so this number falls back to 0 during the
        // event, while the points stay.
        var used = state.UsedFactions;
        return new()
        {
            ["data"] = new JObject
            {
                ["factions"] = used.Count,
                ["totalFactions"] = total,
                ["usedFactions"] = used.Select(faction => (JValue)faction).ToJArray(),
                ["team"] = team.FindMates(call.Server).Select(mate => (JValue)new JArray
                {
                    // The client gets these values by position: 2 marks the leader and 1 the
                    // others, and the final 1 marks a member who is no longer in the team's clan.
                    mate.Account, mate.Name, mate.Account == team.Leader ? 2 : 1, CountHeroes(mate), mate.Points,
                    ClanMember.Find(call.Server, mate.Account)?.Clan == team.Clan ? 0 : 1,
                }).ToJArray(),
            },
        };

        // AI players get an estimate from the team's progress: of 6 factions at a progress of 0.4,
        // 2.4 is rounded up to 3. For people, the number comes from their own state of the event,
        // read as if they had made the call.
        int CountHeroes(ClanTeam.Mate mate) => mate.IsAi
            ? (int)Math.Ceiling(total * team.FindProgress(call.Server))
            : EventState.Current(call.For(Account.Find(call.Server, mate.Account)!)).UsedFactions.Count;
    }

    [Action("getPatrolTop")]
    private static JObject GetTop(Call call)
    {
        // Past events can be asked for too, but none after the current one.
        var period = EventState.FindPeriod(call.Server, call.Long("id", 1, EventState.CurrentPeriod(call.Server).Id));
        // Teams without members are dropped first, because the row is named after the first
        // member.
        var teams = ClanTeam.FindStarted(call.Server, period.Id)
            .Select(team => (Started: team.Started!.Value, Mates: team.FindMates(call.Server))).Where(team => team.Mates.Count > 0)
            .Select(team => Row(team.Mates[0].Name, team.Started, [.. team.Mates.Select(mate => (mate.Name, mate.Points))]));
        // Real and simulated teams have rows of the same form, so they can be ranked together by
        // their second value, the sum of points.
        return new()
        {
            ["data"] = new JObject
            {
                ["hasTeam"] = ClanTeam.FindOwn(call.Server, call.Account.Id, period.Id) is not null,
                ["top"] = teams.Concat(ImagineTeams(call, period)).OrderByDescending(row => row[1].Int()).ToJArray(),
            },
        };

        JArray Row(string name, DateTime started, List<(string Name, int Points)> mates) => new()
        {
            name, mates.Sum(mate => mate.Points), ((long)(call.Now - started).TotalSeconds).ToString(),
            mates.Select(mate => (JValue)new JArray { mate.Name, mate.Points }).ToJArray(),
        };

        // Simulated teams from the clans of AI players, which set out on the first day.
        IEnumerable<JArray> ImagineTeams(Call call, Period period)
        {
            // Only full parties are used: with a capacity of 3, seven accounts make two parties
            // and the seventh is left out. Sorting by clan first keeps clan mates together as far
            // as possible.
            var capacity = ClanTeam.Capacity(call.Server);
            var parties = call.Db.All(
                "select account from clan_member join clan on clan.id = clan where clan.rival is not null order by clan.rival, account", row => row.GetInt64(0))
                .Chunk(capacity).Where(party => party.Length == capacity).ToList();
            // The key names the event but not the caller, so all players ask for the same order of
            // parties.
            call.Random("patrolParties", period.Id).Shuffle(parties);
            foreach (var (number, party) in parties.Take(ClanTeam.Rules(call.Server).Object("team").Int("ladderTeams")).Index())
            {
                var random = call.Random("patrolParty", period.Id, number);
                // Between 1 and 24 hours after the start of the event: a share of 0.5 gives 12.5
                // hours.
                var started = period.Start.AddHours(1 + 23 * random.Share());
                // A party that hasn't set out yet isn't shown. This also keeps the passed share
                // below from being negative, which the root couldn't take.
                if (started > call.Now)
                    continue;
                // After the end of the event the time stands still, so the ladder of a past event
                // no longer grows.
                var until = call.Now < period.End ? call.Now : period.End;
                var passed = (until - started) / (period.End - started);
                yield return Row(Account.Find(call.Server, party[0])!.Name, started, [.. party.Select(id =>
                {
                    var aiPlayer = Account.Find(call.Server, id)!;
                    // About what the members of a people's team need for their chest, and up to twice as much.
                    var most = 2 * EventState.FindNeed(ClanTeam.Rules(call.Server).Array("stages").Object(0)!, aiPlayer.Level) / capacity;
                    // The root lets points rise quickly at first and more slowly later. With a
                    // most of 200, a share of 0.5 and a quarter of the time passed, it is 200 *
                    // 0.5 * 0.5 = 50. Each member takes the next share from the party's random
                    // source, after the one for the start, so another draw in between would change
                    // all points.
                    return (aiPlayer.Name, (int)(most * random.Share() * Math.Pow(passed, 0.5)));
                })]);
            }
        }
    }

    /// <summary>
    /// The teams that count for the limit. Those of people who have left the clan don't, so that strangers can't take a clan's teams away.
    /// </summary>
    private static int CountTeams(Call call, long clan) => (int)call.Db.Number(
        """
        select count(*) from clan_team join clan_member on account = leader and clan_member.clan = clan_team.clan
        where clan_team.clan = ?1 and event = ?2 and started is not null
        """,
        clan, EventState.CurrentPeriod(call.Server).Id);
}
