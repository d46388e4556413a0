/*
 * Builds the replies that show clans: one clan with its members, the searchable list, the ladder
 * and the short status of the player's own clan. AI players act only when their clan is looked at,
 * so Get and FindAll let ClanMates.CatchUp bring clans up to date before anything is read. Get
 * does this for one clan, then sends the member's old chests and leaves the reply to Make. List
 * and GetLadder start from FindAll, which updates a limited number of clans per request, and then
 * filter, sort and cut the result.
 */
using System.Globalization;

namespace Hexbanner.Server;

/// <summary>Replies with clan data: a clan with its members, lists of clans, and the status of the player's own clan.</summary>
internal static class ClanPages
{
    /// <summary>
    /// The first limits the count that a client can ask for in List. The second cuts the ladder,
    /// and the client is told its value.
    /// </summary>
    private const int MaxListed = 50, MaxOnLadder = 500;

    /// <summary>AI players among the candidates that officers see at once. More of them would hide the people.</summary>
    private const int MaxAiCandidates = 2;

    /// <summary>
    /// MakeMember and IsOnline share this limit, so that they agree. SimulatePresence depends on it
    /// too: its shortest absence is 300 seconds, which is just long enough to count as offline.
    /// </summary>
    private static readonly TimeSpan onlineTime = TimeSpan.FromMinutes(5);

    /// <summary>Lists show clans as they were at most so long ago. Updating all of them for each request would hold up the other players.</summary>
    private static readonly TimeSpan listedFor = TimeSpan.FromMinutes(5);

    /// <summary>How many clans are updated for one list, because anybody can found hundreds. The next list updates the others.</summary>
    private const int MaxUpdated = 50;

    [Action("getClan")]
    private static JObject Get(Call call)
    {
        var me = ClanMember.Find(call.Server, call.Account.Id);
        // Without an id in the request, the player's own clan is meant. A player without a clan
        // must name one.
        var id = call.LongOrNull("id") ?? me?.Clan ?? throw new Refusal("not_found");
        // Recorded before CatchUp, which sends no AI players to a clan whose people have all
        // stayed away too long.
        if (me is not null)
            call.Db.Run("update account set seen = ?2 where id = ?1", call.Account.Id, call.Now);
        // Comes before the chests and the totals, because the scores that AI members gain here can
        // raise both.
        var clan = ClanMates.CatchUp(call.Server, id) ?? throw new Refusal("not_found");
        // The chest of the previous event is left for the player to open himself: if event 10 is
        // current, those up to event 8 are sent.
        if (me is { IsFull: true } && me.Clan == id)
            ClanChestOrder.SendUnopened(call, me, before: ClanEvents.Current(call.Server, shift: -1).Id);
        // The member is passed on only for his own clan. In other clans he sees no permissions and
        // no unread messages.
        return Make(call, clan, me?.Clan == id ? me : null);
    }

    private static JObject Make(Call call, Clan clan, ClanMember? me)
    {
        var server = call.Server;
        var rules = Clan.Rules(call.Server);
        var current = ClanEvents.Current(server);
        var previous = ClanEvents.Current(server, shift: -1);
        var scores = ReadScores(server, clan, current);
        var oldScores = ReadScores(server, clan, previous);
        var members = ClanMember.FindAll(server, clan.Id);
        // Only the reply leaves these candidates out, not the database. Of 5 AI candidates, 3 are
        // hidden.
        var surplus = members.Where(member => member is { IsAi: true, IsFull: false }).Skip(MaxAiCandidates);
        // Null if no member leads the clan. In that case, and under an AI leader, the absence is
        // given as 0 days.
        var leader = members.Find(member => member.Role == ClanRole.Leader);
        // Without a running advertisement, the reply has 0 views, and the full length of an
        // advertisement in place of the time left.
        var isAdActive = clan.IsAdvertised(call.Now);
        var ad = rules.Object("ad");
        return new JObject
        {
            ["id"] = clan.Id,
            ["name"] = clan.Name,
            ["rating"] = clan.Rating,
            ["info"] = clan.Info == "" ? DescribeAiClan(call, clan) : clan.Info,
            ["language"] = clan.Language,
            ["minRating"] = clan.MinRating,
            ["entry"] = (int)clan.Entry,
            ["permissions"] = (int)(me?.Permissions ?? ClanPermissions.None),
            ["participants"] = members.Except(surplus).Select(member => (JValue)MakeMember(call, member, scores, oldScores)).ToJArray(),
            ["prevExtraData"] = oldScores.Values.Select(score => (JValue)new JObject { ["n"] = score.Name, ["s"] = score.Amount }).ToJArray(),
            ["stars"] = scores.Values.Sum(score => score.Stars),
            ["eventValue"] = scores.Values.Sum(score => score.Value),
            ["prevStars"] = oldScores.Values.Sum(score => score.Stars),
            ["prevEventValue"] = oldScores.Values.Sum(score => score.Value),
            ["topPlayersCount"] = rules.Int("topPlayersCount"),
            ["rewardedPlayersCount"] = rules.Int("rewardedPlayersCount"),
            ["lowRewardedPlayersCount"] = rules.Int("lowRewardedPlayersCount"),
            ["currentEvent"] = ClanEvents.ToJson(server, current),
            ["previousEvent"] = ClanEvents.ToJson(server, previous),
            ["upcomingEvent"] = ClanEvents.ToJson(server, ClanEvents.Current(server, shift: 1)),
            ["timeNow"] = call.Now,
            ["countUnreadMessages"] = me is { IsFull: true } && call.LongOrNull("clanChatMaxId") is { } read
                ? ClanMessages.CountSince(server, clan.Id, read)
                : 0,
            ["leaderAbsenceInDays"] = leader is { IsAi: false } ? Math.Max(0, (int)(call.Now - leader.Seen).TotalDays) : 0,
            ["createdOn"] = FormatDate(call, clan.Created),
            ["clanAdActive"] = isAdActive,
            ["clanAdViews"] = isAdActive ? clan.AdViews : 0,
            ["clanAdMaxViews"] = ad.Int("clanAdMaxViews"),
            ["clanAdOutdate"] = isAdActive ? (int)(clan.AdUntil - call.Now).TotalSeconds : ad.Int("seconds"),
        };
    }

    private sealed record Score(string Name, int Stars, int Value, DateTime Last, bool CountsStars)
    {
        /// <summary>
        /// Both columns are kept, but only the one that the event's type counts is the member's
        /// result.
        /// </summary>
        public int Amount => CountsStars ? Stars : Value;
    }

    /// <summary>
    /// The rows come from clan_score and not from the list of members, so a contributor needn't be
    /// a member any more to count in the totals.
    /// </summary>
    private static Dictionary<long, Score> ReadScores(GameServer server, Clan clan, Period period)
    {
        var countsStars = ClanEvents.CountsStars(ClanEvents.TypeOf(server, period));
        return server.Db.All(
            """
            select account, name, stars, value, last from clan_score join account on account.id = account
            where clan = ?1 and event = ?2 order by stars desc, value desc, account
            """,
            row => (row.GetInt64(0), new Score(row.GetString(1), row.GetInt32(2), row.GetInt32(3), row.GetTime(4), countsStars)),
            clan.Id, period.Id).ToDictionary();
    }

    private static JObject MakeMember(Call call, ClanMember member, Dictionary<long, Score> scores, Dictionary<long, Score> oldScores)
    {
        // Null for a member without a row for the event, who is then shown with zeros.
        var score = scores.GetValueOrDefault(member.Account);
        var old = oldScores.GetValueOrDefault(member.Account);
        var account = Account.Find(call.Server, member.Account)!;
        // A person's absence runs from his last visit, and he is never shown in a battle. For AI
        // players both are simulated.
        var (lapse, inBattle) = member.IsAi ? SimulatePresence(call, member) : ((int)(call.Now - member.Seen).TotalSeconds, false);
        return new JObject
        {
            ["id"] = member.Account,
            ["name"] = member.Name,
            ["isBot"] = member.IsAi,
            ["skin"] = SkinOf(call, account),
            ["join"] = FormatDate(call, member.Joined),
            ["rating"] = account.Rating,
            ["role"] = (int)member.Role,
            ["stars"] = score?.Stars ?? 0,
            ["eventValue"] = score?.Value ?? 0,
            ["prevEventStarsValue"] = old?.Amount ?? 0,
            ["lastContribution"] = old is null ? 0 : (int)(call.Now - old.Last).TotalSeconds,
            ["resources"] = member.Given,
            ["isOnline"] = lapse < onlineTime.TotalSeconds,
            ["inBattle"] = inBattle,
            ["timeLapse"] = lapse,
        };
    }

    /// <summary>The skin of the player's hero, for his portrait.</summary>
    public static string SkinOf(Call call, Account account) =>
        account.AiIndex is not null ? AiArmy.Make(call, account).String("faction") + "Common"
        : account.Belongings.CurrentSkin ?? account.Belongings.CurrentFaction + "Common";

    /// <summary>
    /// Uses the same absence and the same limit as the member list, so that a member isn't online
    /// in one place and offline in another.
    /// </summary>
    public static bool IsOnline(Call call, ClanMember member) =>
        (member.IsAi ? SimulatePresence(call, member).Lapse : (call.Now - member.Seen).TotalSeconds) < onlineTime.TotalSeconds;

    /// <summary>Simulates when an AI player was last online and whether he is in a battle. Changes hourly.</summary>
    private static (int Lapse, bool InBattle) SimulatePresence(Call call, ClanMember member)
    {
        // The hour's id is part of the random key below. An hour therefore keeps its outcome when
        // it is looked at again later as a past one.
        var hour = Calendar.Find(call.Now, everyDays: 1.0 / 24);
        // Goes back to the latest hour in which the player was online. Each hour has a chance of 1
        // in 5.
        for (var back = 0; back < 48; back++)
        {
            var random = call.Random("rivalOnline", member.Account, hour.Id - back);
            if (!random.Chance(0.2))
                continue;
            // For a past hour, adds up the time since the current hour began, the whole hours
            // between and a part of the hour found. At 10:20, with back at 2 and a draw of 1000,
            // this is 1200 + 3600 + 1000 = 5800 seconds, so he was last seen at 8:43. The draw
            // starts at 300 so that he doesn't still count as online just after the hour changes.
            return back == 0
                ? (0, random.Chance(0.3))
                : ((int)(call.Now - hour.Start).TotalSeconds + (back - 1) * 3600 + random.Between(300, 3599), false);
        }
        // Reached only if all 48 draws fail, about twice in 100,000 cases. The player then seems
        // to have been away for two days.
        return (48 * 3600, false);
    }

    /// <summary>Lists clans that the player can join, advertised ones first.</summary>
    [Action("listClans")]
    private static JObject List(Call call)
    {
        var count = call.Int("count", 1, MaxListed);
        // Names are compared by their keys. An empty key means that there is no search, and it
        // matches each name.
        var name = call.TextOrNull("name", 100) is { } wished ? Names.Key(wished) : "";
        // Without a rating in the request, -1 turns off the filter by requirements.
        var rating = call.IntOrNull("rating", least: -1) ?? -1;
        var language = call.TextOrNull("language", 10);
        var showsAds = call.TextOrNull("ad", 10) == "1";
        var aiNames = call.Server.AiNames;
        // The order decides which clans are left after the cut: advertised ones, then those with
        // room. Dividing by 400 forms bands, so that requirements of 1200 and 1599 rank equally
        // and the player's daily shuffle decides between them. ToList fixes the result before
        // views are counted.
        var found = FindAll(call)
            // Friends who play in another language see other names of AI clans.
            .Where(clan => aiNames.FindAll(clan.Name).Any(known => Names.Key(known).Contains(name, StringComparison.Ordinal)))
            // A search by name also finds clans of other languages, and those whose requirements the player doesn't meet.
            .Where(clan => name is not "" || language is null || clan.Language == language || clan.AiIndex is not null)
            .Where(clan => name is not "" || rating < 0 || clan.MinRating <= rating)
            .Select(clan => (Clan: clan, Size: SizeOf(call.Server, clan), IsAd: showsAds && clan.IsAdvertised(call.Now)))
            .OrderByDescending(entry => entry.IsAd)
            .ThenBy(entry => entry.Size >= Clan.MaxSize(call.Server))
            // Players' clans first, then the best matches, shuffled daily.
            .ThenBy(entry => entry.Clan.AiIndex is not null)
            .ThenByDescending(entry => entry.Clan.MinRating / 400)
            .ThenBy(entry => call.Random("clanList", entry.Clan.Id, call.Account.Id, Calendar.Find(call.Now, 1).Id).Share())
            .Take(count).ToList();
        // Counts a view only for advertised clans that made it into the reply. If the client
        // didn't ask for advertisements, IsAd is false for all of them.
        foreach (var (clan, _, isAd) in found)
            if (isAd)
                ClanAds.CountView(call, clan.Id);
        var period = ClanEvents.Current(call.Server);
        return new JObject
        {
            ["clans"] = found.Select(entry => (JValue)new JObject
            {
                ["id"] = entry.Clan.Id,
                ["name"] = entry.Clan.Name,
                ["stars"] = ClanEvents.ScoreOf(call.Server, entry.Clan.Id, period),
                ["size"] = entry.Size,
                ["minRating"] = entry.Clan.MinRating,
                ["type"] = (int)entry.Clan.Entry,
            }).ToJArray(),
        };
    }

    /// <summary>The ladder of the best clans, for the player's language or for all.</summary>
    [Action("getClansLadder")]
    private static JObject GetLadder(Call call)
    {
        // If set, clans of all languages compete. Otherwise those of other languages drop out,
        // while AI clans and clans for any language stay.
        var isCluster = call.Flag("cluster");
        var period = ClanEvents.Current(call.Server);
        var type = ClanEvents.TypeOf(call.Server, period);
        // Clans with equal scores are ranked by rating and then by id, so that their order is the
        // same in each request. The query runs only when the reply below is built.
        var ladder = FindAll(call)
            .Where(clan => isCluster || clan.AiIndex is not null || clan.Language == Clan.AnyLanguage || clan.Language == call.Account.Language)
            .Select(clan => (Clan: clan, Score: ClanEvents.ScoreOf(call.Server, clan.Id, period)))
            .OrderByDescending(entry => entry.Score).ThenByDescending(entry => entry.Clan.Rating).ThenBy(entry => entry.Clan.Id)
            .Take(MaxOnLadder);
        return new JObject
        {
            ["isCluster"] = isCluster,
            ["maxCount"] = MaxOnLadder,
            ["eventType"] = type.ToString(),
            ["locale"] = call.Account.Language,
            ["ladder"] = ladder.Select(entry => (JValue)new JObject
            {
                ["id"] = entry.Clan.Id,
                ["name"] = entry.Clan.Name,
                ["rating"] = entry.Clan.Rating,
                ["size"] = SizeOf(call.Server, entry.Clan),
                ["stars"] = ClanEvents.CountsStars(type) ? entry.Score : 0,
                ["eventValue"] = ClanEvents.CountsStars(type) ? 0 : entry.Score,
                ["locale"] = entry.Clan.Language,
            }).ToJArray(),
        };
    }

    /// <summary>
    /// Reads the clan as it was last settled, without CatchUp, so the AI members' score can lag
    /// behind until somebody opens or lists the clan. A player without a clan gets the same fields
    /// with zeros and empty texts. His role is then given as Candidate, so only the id of 0 tells
    /// him from a real applicant.
    /// </summary>
    [Status]
    private static void Add(Call call, JObject status)
    {
        var member = ClanMember.Find(call.Server, call.Account.Id);
        var clan = member is null ? null : Clan.Find(call.Server, member.Clan);
        status["clans"] = new JObject
        {
            ["id"] = clan?.Id ?? 0,
            ["name"] = clan?.Name ?? "",
            ["locale"] = clan?.Language ?? "",
            ["rating"] = clan?.Rating ?? 0,
            ["stars"] = clan is null ? 0 : ClanEvents.ScoreOf(call.Server, clan.Id, ClanEvents.Current(call.Server)),
            ["role"] = (int)(member?.Role ?? ClanRole.Candidate),
            ["permissions"] = (int)(member?.Permissions ?? ClanPermissions.None),
            ["maxSize"] = Clan.MaxSize(call.Server),
            ["chatTimeouts"] = Clan.Rules(call.Server).Value("chatTimeouts"),
            ["maxIdMessages"] = member is { IsFull: true } ? ClanMessages.FindNewest(call.Server, member.Clan) : 0,
        };
    }

    private static List<Clan> FindAll(Call call)
    {
        var clans = Clan.FindAll(call.Server);
        // Duration drops the sign, so that a clan settled in the future, as after a clock change,
        // also counts as old. The longest unsettled come first: of 120 old clans, 50 are updated
        // now, and their new time lets the next request reach others.
        var old = clans.Where(clan => (call.Now - clan.Settled).Duration() >= listedFor).OrderBy(clan => clan.Settled).Take(MaxUpdated).ToList();
        old.ForEach(clan => ClanMates.CatchUp(call.Server, clan.Id));
        // Read again after updates, because CatchUp changes the database and not the clans loaded
        // above.
        return old.Count == 0 ? clans : Clan.FindAll(call.Server);
    }

    /// <summary>
    /// Candidates aren't counted, so that a clan with many applicants isn't listed as full.
    /// </summary>
    private static int SizeOf(GameServer server, Clan clan) =>
        (int)server.Db.Number("select count(*) from clan_member where clan = ?1 and role <> ?2", clan.Id, (int)ClanRole.Candidate);

    /// <summary>The description of an AI clan in the player's language.</summary>
    private static string DescribeAiClan(Call call, Clan clan) => clan.AiIndex is { } place
        ? Clan.Rules(call.Server).Array("clans")![place - 1].Object("info").String(call.Account.Language == "ru" ? "ru" : "en") ?? ""
        : "";

    /// <summary>
    /// The invariant culture gives English month names, whatever the settings of the server's
    /// system.
    /// </summary>
    private static string FormatDate(Call call, DateTime date) =>
        date.ToString(call.Account.Language == "ru" ? "dd.MM.yyyy" : "d MMM yyyy", CultureInfo.InvariantCulture);
}
