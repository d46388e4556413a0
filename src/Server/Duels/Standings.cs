namespace Hexbanner.Server;

/// <summary>Points that players gain in a period, such as the days of an arena, and their ladder.</summary>
internal static class Standings
{
    public const string Prestige = "prestige";
    public const string Hunt = "hunt";

    public static int Get(Call call, string kind, long period) => (int)call.Db.Number(
        "select coalesce(sum(points), 0) from standing where account = ?1 and kind = ?2 and period = ?3", call.Account.Id, kind, period);

    public static void Add(Call call, string kind, long period, int points) => call.Db.Run(
        "insert into standing (account, kind, period, points) values (?1, ?2, ?3, ?4) on conflict do update set points = points + ?4",
        call.Account.Id, kind, period, points);

    /// <summary>The period that the clock shows. Its length stands in the rules of the mode.</summary>
    public static Period PeriodOf(GameServer server, string kind) =>
        Calendar.Find(server.Now, server.Rules[kind == Hunt ? "hunt" : "arena"].Double("everyDays"));

    /// <summary>People and rivals with their points, the best first.</summary>
    public static List<(long Account, int Points)> GetTop(GameServer server, string kind, Period period, int count)
    {
        var rows = server.Db.All(
            "select account, points from standing where kind = ?1 and period = ?2 and points > 0 order by points desc limit ?3",
            row => (row.GetInt64(0), row.GetInt32(1)), kind, period.Id, count);
        rows.AddRange(server.Db.All("select id, rival from account where rival is not null", row => (row.GetInt64(0), row.GetInt32(1)))
            .Select(rival => (rival.Item1, PointsOfRival(server, kind, period, rival.Item2))).Where(rival => rival.Item2 > 0));
        return [.. rows.OrderByDescending(row => row.Item2).ThenBy(row => row.Item1).Take(count)];
    }

    /// <summary>Grows over the period, at each rival's own pace.</summary>
    private static int PointsOfRival(GameServer server, string kind, Period period, int place)
    {
        var rules = server.Rules["rivals"].Object("ladder");
        var random = new SeededRandom(server.Secrets.Seed, kind, period.Id, place);
        var passed = Math.Clamp((server.Now - period.Start) / (period.End - period.Start), 0, 1);
        var best = rules.Int(kind == Hunt ? "topHuntPoints" : "topPrestige");
        // Few are very busy.
        return (int)(best * Math.Pow(random.Share(), 1.5) * Math.Pow(passed, 0.5 + random.Share()));
    }
}
