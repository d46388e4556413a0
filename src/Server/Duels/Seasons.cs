namespace Hexbanner.Server;

/// <summary>
/// Seasons of duels. At the end of one, each player's rating is stored for his reward, and high ratings are lowered.
/// </summary>
internal static class Seasons
{
    /// <summary>Closes the seasons that are over. It may be called at any time, and does each once.</summary>
    [OnTick]
    public static void CloseLast(GameServer server)
    {
        var last = Calendar.Season(server).Id - 1;
        if (server.Db.Exists("select 1 from season where id = ?1", last))
            return;
        server.Db.Run("insert into season values (?1)", last);
        var begun = Calendar.Season(server).Start.AddDays(-Rules(server).Double("everyDays"));
        server.Db.Run("""
            insert into season_result (account, season, rating, duels)
            select account.id, ?1, account.rating, count(*) from account join duel on duel.account = account.id
            where duel.settled >= ?2 group by account.id
            """, last, begun);
        var kept = Rules(server).Int("ratingKeptUpTo");
        server.Db.Run(
            "update account set rating = ?1 + cast((rating - ?1) * ?2 as integer) where rating > ?1 and rival is null",
            kept, Rules(server).Double("ratingKeptAbove"));
    }

    private static JObject Rules(GameServer server) => server.Rules["status"].Object("seasons")!;

    /// <summary>Lets the client ask for a reward when the season's number has changed.</summary>
    [Status]
    private static void Add(Call call, JObject status) => status["seasonInit"] = true;

    [Action("getPvpSeasonReward")]
    private static JObject Get(Call call) => FindReward(call) is { } reward
        ? new() { ["gold"] = reward.Gold, ["rating"] = reward.Rating }
        : throw new Refusal("already_rewarded");

    /// <summary>The gold for all unrewarded seasons of the player, and his rating at the end of the last one; null for none.</summary>
    public static (int Gold, int Rating)? FindReward(Call call)
    {
        CloseLast(call.Server);
        var gold = Rules(call.Server).Array("goldByLeague")!;
        var owed = call.Db.All(
            "select rating from season_result where account = ?1 and rewarded = 0 and duels >= ?2 order by season", row => row.GetInt32(0),
            call.Account.Id, Rules(call.Server).Int("minDuels"));
        return owed.Count == 0
            ? null
            : (owed.Sum(rating => Growth.Resolve(call, gold[Math.Min(Leagues.IndexOf(call.Server, rating), gold.Count - 1)]).Int()), owed[^1]);
    }
}

/// <summary>The player takes the gold of finished seasons.</summary>
[Operation(18)]
internal sealed class SeasonReward : Operation
{
    public override void Check(Call call, JObject order)
    {
        if (Seasons.FindReward(call) is null)
            throw new Refusal("already_rewarded");
    }

    public override JObject Confirm(Call call, JObject order)
    {
        var gold = Seasons.FindReward(call)!.Value.Gold;
        call.Db.Run("update season_result set rewarded = 1 where account = ?1", call.Account.Id);
        return new() { ["chestResult"] = new JArray { new JObject { ["gold"] = gold } } };
    }
}
