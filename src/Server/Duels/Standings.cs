namespace Hexbanner.Server;

/// <summary>Points of players in a period of the arena or the hunt, and their ladder.</summary>
internal static class Standings
{
    public const string Prestige = "prestige";
    public const string Hunt = "hunt";

    public static int Get(Call call, string kind, long period) => (int)call.Db.Number(
        "select coalesce(sum(points), 0) from standing where account = ?1 and kind = ?2 and period = ?3", call.Account.Id, kind, period);

    public static void Add(Call call, string kind, long period, int points) => call.Db.Run(
        "insert into standing (account, kind, period, points) values (?1, ?2, ?3, ?4) on conflict do update set points = points + ?4",
        call.Account.Id, kind, period, points);

    /// <summary>
    /// The periods but the current one in which the player has got points, and whose chests he hasn't been sent yet. Call <see cref="Settle"/> for each.
    /// </summary>
    public static List<long> FindUnsettled(Call call, string kind) => call.Db.All(
        """
        select period from standing where account = ?1 and kind = ?2 and period <> ?3 and points > 0 and not exists (
            select 1 from record where record.account = ?1 and name = ?2 and record.period = standing.period
                and json_extract(value, '$.settled') is not null)
        order by period
        """, row => row.GetInt64(0), call.Account.Id, kind, PeriodOf(call.Server, kind).Id);

    public static void Settle(Call call, string kind, long period)
    {
        var record = call.Read(kind, period) ?? new();
        record["settled"] = true;
        call.Write(kind, record, period);
    }

    /// <summary>For <see cref="OnClockRepairAttribute"/>.</summary>
    public static void Reopen(GameServer server, string kind)
    {
        var current = PeriodOf(server, kind).Id;
        server.Db.Run("delete from standing where kind = ?1 and period > ?2", kind, current);
        ClockRepair.Reopen(server, kind, current);
    }

    /// <summary>The current period of a mode.</summary>
    public static Period PeriodOf(GameServer server, string kind) =>
        Calendar.Find(server.Now, server.Rules[kind == Hunt ? "hunt" : "arena"].Double("everyDays"));

    /// <summary>Players and AI players with the most points, in order.</summary>
    public static List<(long Account, int Points)> GetTop(GameServer server, string kind, Period period, int count)
    {
        var rows = server.Db.All(
            "select account, points from standing where kind = ?1 and period = ?2 and points > 0 order by points desc limit ?3",
            row => (Account: row.GetInt64(0), Points: row.GetInt32(1)), kind, period.Id, count);
        var aiPlayers = server.Db.All(
            "select id, rival from account where rival is not null",
            row => (Account: row.GetInt64(0), Points: PointsOfAi(server, kind, period, row.GetInt32(1))));
        return [.. rows.Concat(aiPlayers.Where(aiPlayer => aiPlayer.Points > 0))
            .OrderByDescending(row => row.Points).ThenBy(row => row.Account).Take(count)];
    }

    /// <summary>Points that grow during the period, at a different pace for each AI player.</summary>
    private static int PointsOfAi(GameServer server, string kind, Period period, int place)
    {
        var rules = server.Rules["rivals"].Object("ladder");
        var random = new SeededRandom(server.Secrets.Seed, kind, period.Id, place);
        var passed = Math.Clamp((server.Now - period.Start) / (period.End - period.Start), 0, 1);
        var best = rules.Int(kind == Hunt ? "topHuntPoints" : "topPrestige");
        // Few AI players get many points.
        return (int)(best * Math.Pow(random.Share(), 1.5) * Math.Pow(passed, 0.5 + random.Share()));
    }
}
