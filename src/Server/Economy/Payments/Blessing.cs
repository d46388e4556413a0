namespace Hexbanner.Server;

/// <summary>Blessing points, which raise the level of a player's blessing, and the blessings for sale.</summary>
public static class Blessing
{
    public static void AddPoints(Call call, Account account, int points) => call.Db.Run(
        "insert into bless_points (account, points) values (?1, ?2) on conflict do update set points = points + ?2", account.Id, points);

    public static int PointsOf(Call call, Account account) =>
        (int)call.Db.Number("select coalesce((select points from bless_points where account = ?1), 0)", account.Id);

    /// <summary>Returns the amount, raised by a bonus of the player's blessing.</summary>
    public static int ApplyBonus(Call call, BlessBonusType type, double amount) =>
        (int)Math.Round(amount * (1 + (FindValue(call, type) ?? 0)));

    /// <summary>The value of a bonus at the level of the player's blessing; null without an active blessing.</summary>
    public static double? FindValue(Call call, BlessBonusType type) =>
        Find(call, type) is var (bonus, level) && bonus.Array("levels") is { } levels ? levels[Math.Min(level, levels.Count - 1)].Double() : null;

    /// <summary>Whether the player's blessing is active and its level is high enough for a bonus.</summary>
    public static bool IsBonusActive(Call call, BlessBonusType type) => Find(call, type) is var (bonus, level) && level >= bonus.Int("level");

    /// <summary>
    /// Returns a bonus and the level of the player's blessing; null if the blessing wasn't active at his last save.
    /// </summary>
    private static (JValue Bonus, int Level)? Find(Call call, BlessBonusType type)
    {
        var vars = call.Server.Rules["vars"];
        var points = PointsOf(call, call.Account);
        return call.Account.Belongings.BlessingTime > 0
            && vars.Array("blessBonus")!.FirstOrDefault(row => row.Int("id") == (int)type && row.Bool("available")) is { } bonus
                ? (bonus, vars.Array("blessLevels")!.Count(threshold => points >= threshold.Int()))
                : null;
    }

    /// <summary>Adds points for the stars that the player has earned since the last save.</summary>
    [OnSave]
    private static void CountStars(Call call, JObject before, JObject after)
    {
        if (EarnedStars.Count(before, after) is > 0 and var stars)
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
