namespace Hexbanner.Server;

/// <summary>
/// AI players in clans. There is no background job for them: when somebody opens a clan, their actions since the last
/// time are calculated. These depend only on the time, not on how often that happens.
/// </summary>
internal static class ClanMates
{
    /// <summary>The AI members of a clan of which nobody has come for so long can go to others. There are few, and anybody can found clans.</summary>
    private static readonly TimeSpan abandonedAfter = TimeSpan.FromDays(7);

    /// <summary>Founds the clans of AI players in a new database.</summary>
    public static void CreateAiClans(GameServer server)
    {
        if (server.Db.Exists("select 1 from clan where rival is not null"))
            return;
        var rules = Clan.Rules(server).Array("clans")!;
        var free = FindFree(server);
        // The strongest clan chooses its members first.
        for (var place = rules.Count; place > 0; place--)
        {
            var rule = rules[place - 1];
            var clan = Clans.Insert(server, rule.Object("name").String(AiNames.English)!, Clan.AnyLanguage);
            var founded = server.Now.AddDays(-30 - 7 * rule.Int("size"));
            server.Db.Run("update clan set rival = ?2, min_rating = ?3, entry = ?4, created = ?5, settled = ?5 where id = ?1",
                clan, place, rule.Int("minRating"), rule.Int("type"), founded);
            for (var i = 0; i < rule.Int("size") && free.Count > 0; i++)
            {
                var role = i switch { 0 => ClanRole.Leader, 1 => ClanRole.ViceLeader, 2 or 3 => ClanRole.Elder, _ => ClanRole.Member };
                Clans.Add(server, free[0], clan, role, firstEvent: 1, founded.AddDays(7 * i));
                free.RemoveAt(0);
            }
        }
    }

    /// <summary>AI players also seem to have acted between the right time and the wrong one.</summary>
    [OnClockRepair]
    private static void CorrectTimes(GameServer server)
    {
        server.Db.Run("update clan_message set made = ?1 where made > ?1", server.Now);
        server.Db.Run("update clan_member set joined = ?1 where joined > ?1", server.Now);
    }

    /// <summary>Calculates the actions of AI players up to now, and returns the clan; null if it no longer exists.</summary>
    public static Clan? CatchUp(GameServer server, long id)
    {
        if (Clan.Find(server, id) is not { } clan)
            return null;
        if (clan.AiIndex is null)
        {
            if (!Clans.FindLeader(server, clan))
                return null;
            Apply(server, clan);
        }
        AdmitApplicants(server, clan);
        AddScores(server, clan);
        server.Db.Run("update clan set settled = ?2, rating = ?3 where id = ?1", id, server.Now, FindRating(server, id));
        return Clan.Find(server, id);
    }

    /// <summary>Lets AI players join a player's clan, more of them after an advertisement, until it has enough.</summary>
    private static void Apply(GameServer server, Clan clan)
    {
        var rule = Clan.Rules(server).Object("ownClan");
        var first = clan.Created.AddMinutes(rule.Double("firstMateAfterMinutes"));
        var every = TimeSpan.FromMinutes(rule.Double("mateAppliesEveryMinutes"));
        foreach (var number in Ticks(first, every, clan.Settled, server.Now))
            if (ClanMember.FindAll(server, clan.Id).Count(member => member.IsAi) >= rule.Int("matesWithoutAd")
                || !Send(server, clan, first + number * every))
                break;

        var ad = Clan.Rules(server).Object("ad");
        var views = clan.AdViews;
        var most = ad.Int("clanAdMaxViews");
        var length = TimeSpan.FromSeconds(ad.Int("seconds"));
        var end = server.Now < clan.AdUntil ? server.Now : clan.AdUntil;
        var start = clan.AdUntil - length;
        var perView = length / Math.Max(1, most);
        foreach (var number in Ticks(start, perView, clan.Settled, end))
            if (views > 0 && --views % ad.Int("viewsPerNewMate") == 0)
                Send(server, clan, start + number * perView);
        if (views != clan.AdViews)
            server.Db.Run("update clan set ad_views = ?2 where id = ?1", clan.Id, views);
    }

    /// <summary>Lets another AI player join, or apply if officers must admit new members.</summary>
    private static bool Send(GameServer server, Clan clan, DateTime time)
    {
        var members = ClanMember.FindAll(server, clan.Id);
        if (members.Count >= Clan.MaxSize(server) || members.TrueForAll(member => member.IsAi || member.Seen < FindAbandoned(server)))
            return false;
        var free = FindFree(server).FindAll(Fits);
        if (free.Count == 0)
            free = FindSpare(server).FindAll(Fits);
        if (free.Count == 0)
            return false;
        var aiPlayer = new SeededRandom(server.Secrets.Seed, "clanMate", clan.Id, time.ToUnixMilliseconds(), members.Count).Pick(free);
        var role = clan.Entry == ClanEntryType.Open ? ClanRole.Member : ClanRole.Candidate;
        server.Db.Run("delete from clan_member where account = ?1", aiPlayer);
        Clans.Add(server, aiPlayer, clan.Id, role, ClanEvents.Current(server).Id, time);
        if (role == ClanRole.Member)
            ClanNews.Post(server, clan.Id, time, Account.Find(server, aiPlayer)!.Name, "Join");
        return true;

        bool Fits(long id) => Account.Find(server, id)!.Rating >= clan.MinRating;
    }

    /// <summary>
    /// AI leaders admit applicants after a short wait. In a clan that players have opened for everybody, nobody has to wait any more.
    /// </summary>
    private static void AdmitApplicants(GameServer server, Clan clan)
    {
        if (clan.AiIndex is null && clan.Entry != ClanEntryType.Open)
            return;
        var wait = clan.AiIndex is null ? 0 : Clan.Rules(server).Object("ownClan").Double("admitsAfterMinutes");
        var members = ClanMember.FindAll(server, clan.Id);
        var free = Clan.MaxSize(server) - members.Count(member => member.IsFull);
        foreach (var candidate in members.Where(member => !member.IsFull && member.Joined.AddMinutes(wait) <= server.Now).Take(free))
        {
            Clans.SetRole(server, candidate.Account, ClanRole.Member);
            ClanNews.Post(server, clan.Id, candidate.Name, "Join");
        }
    }

    /// <summary>Adds the AI members' hourly score for the current event.</summary>
    private static void AddScores(GameServer server, Clan clan)
    {
        var rules = Clan.Rules(server);
        var mates = ClanMember.FindAll(server, clan.Id).FindAll(member => member is { IsAi: true, IsFull: true });
        if (mates.Count == 0)
            return;
        var diligence = clan.AiIndex is { } place
            ? rules.Array("clans")![place - 1].Double("diligence")
            : Math.Min(1, (double)mates.Count / rules.Object("ownClan").Int("matesWithoutAd"));
        var before = ClanEvents.Current(server, shift: -1);
        // When nobody has opened the clan for weeks, only the events matter whose chests somebody can have earned.
        var lastSeen = Calendar.Find(clan.Settled, rules.Double("everyDays")).End;
        var from = lastSeen > before.Start ? lastSeen : before.Start;
        var hours = Ticks(Calendar.Epoch, TimeSpan.FromHours(1), clan.Settled, lastSeen < server.Now ? lastSeen : server.Now)
            .Concat(Ticks(Calendar.Epoch, TimeSpan.FromHours(1), from, server.Now));
        var done = new Dictionary<(long Account, Period Event), (int Amount, DateTime Last)>();
        foreach (var hour in hours)
        {
            var time = Calendar.Epoch.AddHours(hour);
            var period = Calendar.Find(time, rules.Double("everyDays"));
            var random = new SeededRandom(server.Secrets.Seed, "clanWork", clan.Id, hour);
            var perHour = diligence * ClanEvents.RulesOf(server, period).Double("matesPerDay") / 24;
            var amount = (int)(2 * random.Share() * perHour + random.Share());
            // The lower of two random numbers: some members do more than others.
            var mate = mates[Math.Min(random.Next(mates.Count), random.Next(mates.Count))].Account;
            if (amount > 0)
                done[(mate, period)] = (done.GetValueOrDefault((mate, period)).Amount + amount, time);
        }
        foreach (var ((mate, period), (amount, last)) in done)
        {
            var isStars = ClanEvents.CountsStars(ClanEvents.TypeOf(server, period));
            ClanEvents.Add(server, clan.Id, period, mate, isStars ? amount : 0, isStars ? 0 : amount, last);
        }
    }

    /// <summary>The indices of the regular points in time between two times, including the second one.</summary>
    private static IEnumerable<long> Ticks(DateTime first, TimeSpan every, DateTime after, DateTime until)
    {
        var next = after < first ? 0 : (after - first).Ticks / every.Ticks + 1;
        for (; first.AddTicks(next * every.Ticks) <= until; next++)
            yield return next;
    }

    private static List<long> FindFree(GameServer server) => server.Db.All(
        "select id from account where rival is not null and not exists (select 1 from clan_member where account = id) order by rival",
        row => row.GetInt64(0));

    /// <summary>
    /// AI players of the larger AI clans and of abandoned ones, who can move to another clan. The cross join lets SQLite begin with the members
    /// of each clan. Otherwise it would go through all players for each.
    /// </summary>
    private static List<long> FindSpare(GameServer server) => server.Db.All(
        """
        select account from clan_member join clan on clan.id = clan where clan.rival is not null and role = ?1
        and (select count(*) from clan_member other where other.clan = clan.id) > 6
        union all
        select account from clan_member join clan on clan.id = clan join account on account.id = account
        where clan.rival is null and account.rival is not null and not exists (
            select 1 from clan_member other cross join account person on person.id = other.account
            where other.clan = clan.id and person.rival is null and person.seen >= ?2)
        """,
        row => row.GetInt64(0), (int)ClanRole.Member, FindAbandoned(server));

    /// <summary>Since when nobody has come to an abandoned clan.</summary>
    private static DateTime FindAbandoned(GameServer server) => server.Now - abandonedAfter - server.Downtime;

    private static int FindRating(GameServer server, long clan) => ClanMember.FindAll(server, clan)
        .Where(member => member.IsFull).Sum(member => Account.Find(server, member.Account)!.Rating);
}
