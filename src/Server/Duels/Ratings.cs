namespace Hexbanner.Server;

/// <summary>Updates the player's rating after a duel. Stronger opponents give more for a victory, and cost less for a defeat.</summary>
internal static class Ratings
{
    private static readonly string[] ranked = ["duel", "points", "patrol"];

    /// <summary>Reads the rating from the database, because the request may just have changed it.</summary>
    [Status]
    private static void Add(Call call, JObject status) =>
        status["rating"] = call.Db.Number("select rating from account where id = ?1", call.Account.Id);

    [OnDuel]
    private static void Count(Call call, DuelResult duel)
    {
        if (!duel.IsRated || !ranked.Contains(duel.Mode) || duel.Enemy is not { } enemy)
            return;
        var rules = call.Server.Rules["rivals"].Object("rating");
        var own = call.Account.Rating;
        var most = rules.Int("mostByDifference");
        var difference = Math.Clamp((enemy.Rating - own) / 100 * rules.Int("perHundredDifference"), -most, most);
        var loss = rules.Array("lossByLeague")![Leagues.IndexOf(call.Server, own)].Int();
        var delta = duel.Won ? rules.Int("win") + difference : duel.IsAbandoned || loss == 0 ? 0 : Math.Min(0, difference - loss);
        duel.Rating = Math.Max(delta, -own);
        call.Db.Run("update account set rating = rating + ?2 where id = ?1", call.Account.Id, duel.Rating);
    }
}
