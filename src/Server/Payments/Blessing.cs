namespace Hexbanner.Server;

/// <summary>The points that raise a player's blessing, and the blessings for sale.</summary>
public static class Blessing
{
    public static void AddPoints(Call call, Account account, int points) => call.Db.Run(
        "insert into bless_points (account, points) values (?1, ?2) on conflict do update set points = points + ?2", account.Id, points);

    public static int PointsOf(Call call, Account account) =>
        (int)call.Db.Number("select coalesce((select points from bless_points where account = ?1), 0)", account.Id);

    /// <summary>The amount with what the player's blessing adds to it.</summary>
    public static int Raise(Call call, BlessBonusType type, double amount)
    {
        if (Find(call, type) is var (bonus, level) && bonus.Array("levels") is { } levels)
            amount *= 1 + levels[Math.Min(level, levels.Count - 1)].Double();
        return (int)Math.Round(amount);
    }

    /// <summary>Whether the player is blessed highly enough for a bonus.</summary>
    public static bool Gives(Call call, BlessBonusType type) => Find(call, type) is var (bonus, level) && level >= bonus.Int("level");

    /// <summary>A bonus with the player's level; null unless he is blessed, which his last save tells.</summary>
    private static (JValue Bonus, int Level)? Find(Call call, BlessBonusType type)
    {
        var (vars, points) = (call.Server.Rules["vars"], PointsOf(call, call.Account));
        return call.Account.Document.Object("blessing").Double("time") > 0
            && vars.Array("blessBonus")!.FirstOrDefault(row => row.Int("id") == (int)type && row.Bool("available")) is { } bonus
                ? (bonus, vars.Array("blessLevels")!.Count(threshold => points >= threshold.Int()))
                : null;
    }

    /// <summary>Each star earned is worth something.</summary>
    [OnSave]
    private static void CountStars(Call call, JObject before, JObject after)
    {
        if (after.Int("starsEarned") - before.Int("starsEarned") is > 0 and var stars)
            AddPoints(call, call.Account, stars * call.Server.Rules["status"].Int("blessPointsPerStar"));
    }

    [Status]
    private static void Add(Call call, JObject status) => status["blessPoints"] = PointsOf(call, call.Account);

    [Action("getBlessingOffer")]
    private static JObject GetOffer(Call call) => new()
    {
        ["offerData"] = call.Server.Rules["blessing"].Array("offers"),
        ["blessPoints"] = PointsOf(call, call.Account),
    };
}
