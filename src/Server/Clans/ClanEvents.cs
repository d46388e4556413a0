/*
 * Works out which clan event runs at a given time, and keeps each member's contribution to it in
 * clan_score. The period from Current or Find selects the event's rules, whose type decides
 * whether stars or values make up the score. CountStars reports progress from saves and
 * CountBattle from duels, both through Add, and ScoreOf reads the clan's sum. After a clock
 * repair, Reopen moves people's stars from later events into the current one.
 */
namespace Hexbanner.Server;

/// <summary>
/// The weekly clan events. Members collect stars, wins or kills, and the clan's total decides the chest that each of them can
/// open afterwards.
/// </summary>
internal static class ClanEvents
{
    /// <summary>Players who join within this time before the end of an event get no chest for it.</summary>
    public static readonly TimeSpan LateTime = TimeSpan.FromHours(72);

    /// <param name="shift">-1 for the previous event, 1 for the next one.</param>
    public static Period Current(GameServer server, int shift = 0)
    {
        var days = Clan.Rules(server).Double("everyDays");
        return Calendar.Find(server.Now.AddDays(shift * days), days);
    }

    public static Period Find(GameServer server, long id)
    {
        // Aims at the middle of the period, away from its borders. Ids count from 1: with 7 days,
        // id 3 gives day 17.5, which lies between 14 and 21.
        var days = Clan.Rules(server).Double("everyDays");
        return Calendar.Find(Calendar.Epoch.AddDays((id - 0.5) * days), days);
    }

    public static JObject RulesOf(GameServer server, Period period) => period.EntryOf(Clan.Rules(server).Array("cycle")!);

    public static ChestClanType TypeOf(GameServer server, Period period) => Enum.Parse<ChestClanType>(RulesOf(server, period).String("type")!);

    /// <summary>
    /// StarsOnlineWin and StarsOnlineKills also depend on duels, but their score is in stars.
    /// </summary>
    public static bool CountsStars(ChestClanType type) => type is not (ChestClanType.OnlineWin or ChestClanType.OnlineKills);

    public static JObject ToJson(GameServer server, Period period)
    {
        var rules = RulesOf(server, period);
        var data = new JObject().AppendExtra(rules.Object("data"))!;
        foreach (var table in (string[])["weightSlots", "numSlots", "amountUnit"])
            data[table] = Clan.Rules(server).Object("chest").Value(table);
        return new JObject
        {
            ["id"] = period.Id,
            ["activeFrom"] = period.Start,
            ["activeTo"] = period.End,
            ["type"] = rules.String("type"),
            ["data"] = data,
        };
    }

    /// <summary>The clan's total score of an event.</summary>
    public static int ScoreOf(GameServer server, long clan, Period period) => CountsStars(TypeOf(server, period))
        ? (int)server.Db.Number("select sum(stars) from clan_score where clan = ?1 and event = ?2", clan, period.Id)
        : (int)server.Db.Number("select sum(value) from clan_score where clan = ?1 and event = ?2", clan, period.Id);

    public static void Add(GameServer server, long clan, Period period, long account, int stars, int value, DateTime time)
    {
        // A result of zero creates no row, and without a row a member gets no chest. The max keeps
        // the latest time even if results are added out of order.
        if (stars > 0 || value > 0)
            server.Db.Run(
                """
                insert into clan_score (clan, event, account, stars, value, last) values (?1, ?2, ?3, ?4, ?5, ?6)
                on conflict do update set stars = stars + ?4, value = value + ?5, last = max(last, ?6)
                """,
                clan, period.Id, account, stars, value, time);
    }

    /// <summary>Stars that people have earned in later events count for the current one.</summary>
    [OnClockRepair]
    private static void Reopen(GameServer server)
    {
        var current = Current(server).Id;
        // Must run before the delete, which removes the rows it reads. If event 5 is current, a
        // person's 2 stars in event 6 and 3 in event 7 add 5 to event 5. The later rows of AI
        // players are only deleted.
        server.Db.Run(
            """
            insert into clan_score (clan, event, account, stars, last)
            select clan, ?1, account, sum(stars), max(last) from clan_score join account on id = account
            where event > ?1 and rival is null group by clan, account
            on conflict do update set stars = stars + excluded.stars
            """, current);
        server.Db.Run("delete from clan_score where event > ?1", current);
        // Otherwise members who joined during a later event couldn't open a chest until that event
        // had come and gone.
        server.Db.Run("update clan_member set first_event = ?1 where first_event > ?1", current);
    }

    [OnSave]
    private static void CountStars(Call call, JObject before, JObject after)
    {
        if (EarnedStars.Count(before, after) is not (> 0 and var stars)
            || ClanMember.Find(call.Server, call.Account.Id) is not { IsFull: true } member)
            return;
        var period = Current(call.Server);
        if (CountsStars(TypeOf(call.Server, period)))
            Add(call.Server, member.Clan, period, member.Account, stars, 0, call.Now);
    }

    [OnDuel]
    private static void CountBattle(Call call, DuelResult duel)
    {
        // Friendly duels don't count, as friends could let each other win all day.
        var isRaid = duel.Mode == Raid.Mode;
        if (!duel.IsLive || (ClanBattle.IsAmongMates(duel.Mode) && !isRaid)
            || ClanMember.Find(call.Server, call.Account.Id) is not { IsFull: true } member)
            return;
        var period = Current(call.Server);
        var type = TypeOf(call.Server, period);
        var data = RulesOf(call.Server, period).Object("data");
        if (isRaid)
        {
            // A won raid gives stars whatever the event's type, but ScoreOf doesn't include them
            // where it sums values.
            Add(call.Server, member.Clan, period, member.Account, duel.Won ? data.Int("raidbossStars") : 0, 0, call.Now);
            return;
        }
        // The player's wins or kills before this duel, which the star limits below are measured
        // against.
        var known = (int)call.Db.Number(
            "select value from clan_score where clan = ?1 and event = ?2 and account = ?3", member.Clan, period.Id, member.Account);
        var value = type switch
        {
            ChestClanType.OnlineWin or ChestClanType.StarsOnlineWin => duel.Won ? 1 : 0,
            ChestClanType.OnlineKills or ChestClanType.StarsOnlineKills => duel.Kills,
            _ => 0,
        };
        // A win gives stars while the recorded wins are below the limit. Kills give one star each
        // up to the limit: with a limit of 50, 47 known and 6 new ones, that makes 3.
        var stars = type switch
        {
            ChestClanType.StarsOnlineWin when known < data.Int("maxAmountOnlineWin") => value * data.Int("starsForOnlineWin"),
            ChestClanType.StarsOnlineKills => Math.Clamp(data.Int("maxAmountOnlineKills") - known, 0, value),
            _ => 0,
        };
        // The value is stored in full even when the stars are capped, because the next duel reads
        // it as the known amount.
        Add(call.Server, member.Clan, period, member.Account, stars, value, call.Now);
    }
}
