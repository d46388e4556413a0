namespace Hexbanner.Server;

/// <summary>The points that raise a player's blessing, and the blessings for sale.</summary>
public static class Blessing
{
    public static void AddPoints(Call call, Account account, int points) => call.Db.Run(
        "insert into bless_points (account, points) values (?1, ?2) on conflict do update set points = points + ?2", account.Id, points);

    public static int PointsOf(Call call, Account account) =>
        (int)call.Db.Number("select coalesce((select points from bless_points where account = ?1), 0)", account.Id);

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
