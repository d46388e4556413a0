namespace Hexbanner.Server;

/// <summary>
/// Seasons of duels. At the end of one, each player's rating is stored for his reward, and high ratings are lowered.
/// </summary>
internal static class Seasons
{
    /// <summary>Closes the seasons that are over, several of them as one. It may be called at any time.</summary>
    [OnTick]
    public static void CloseLast(GameServer server)
    {
        var (last, closed) = (Calendar.Season(server).Id - 1, server.Db.Number("select max(id) from season"));
        if (last <= closed)
            return;
        server.Db.Run("insert into season values (?1)", last);
        var (kept, begun) = (Rules(server).Int("ratingKeptUpTo"), Calendar.Epoch.AddDays(closed * Rules(server).Double("everyDays")));
        // High ratings are also stored without a duel, for Reopen.
        server.Db.Run("""
            insert into season_result (account, season, rating, duels)
            select account.id, ?1, account.rating, count(duel.id) from account
            left join duel on duel.account = account.id and duel.settled >= ?2
            where rival is null group by account.id having count(duel.id) > 0 or account.rating > ?3
            """, last, begun, kept);
        server.Db.Run(
            "update account set rating = ?1 + cast((rating - ?1) * ?2 as integer) where rating > ?1 and rival is null",
            kept, Rules(server).Double("ratingKeptAbove"));
    }

    /// <summary>Gives back the ratings of seasons that aren't over.</summary>
    [OnClockRepair]
    private static void Reopen(GameServer server)
    {
        var current = Calendar.Season(server).Id;
        server.Db.Run("""
            update account set rating = rating + result.lost from (
                select account, sum(rating - ?2 - cast((rating - ?2) * ?3 as integer)) lost
                from season_result where season >= ?1 and rating > ?2 group by account) result
            where id = result.account
            """, current, Rules(server).Int("ratingKeptUpTo"), Rules(server).Double("ratingKeptAbove"));
        server.Db.Run("delete from season_result where season >= ?1", current);
        server.Db.Run("delete from season where id >= ?1", current);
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
