namespace Hexbanner.Server;

/// <summary>The results of duels. Each counts once, whoever reports it and however often.</summary>
internal static class Duels
{
    public const int MaxKills = 20;

    /// <summary>Recorded armies that were offered to a player, and for which his device can still report a result.</summary>
    private const int MaxOffered = 20;

    /// <summary>The enemy's account id in battles against a boss.</summary>
    public const long Boss = 0;

    /// <summary>
    /// The server can't check who has won, but no device can beat anyone in less time. Loading the arena and showing the league takes
    /// more than four seconds, and killing a single stack another 0.7, at the highest speed of all battles.
    /// </summary>
    private static readonly TimeSpan leastDuration = TimeSpan.FromSeconds(5);

    /// <summary>Devices report all duels but friendly ones.</summary>
    private const string IsReported = $"mode not in ('{ClanDuel.Mode}', '{ClanTeamDuel.Mode}')";

    private const string Columns =
        $"""
        select id, account, enemy, mode, live,
            max(begun, coalesce((select max(settled) from duel earlier where earlier.account = duel.account and earlier.{IsReported}), 0))
        from duel
        """;

    /// <param name="Begun">When it was offered to the player, or his last reported duel ended: nobody plays two at a time.</param>
    private sealed record Row(long Id, long Account, long Enemy, string Mode, bool IsLive, DateTime Begun);

    /// <summary>
    /// Stores a duel that has begun. Returns its id. A live one replaces the open offers of the same enemy's recorded army: a repeated
    /// report would count for them. Friendly ones are never reported.
    /// </summary>
    public static long Register(GameServer server, long account, long enemy, string mode, bool isLive)
    {
        if (isLive && mode is not (ClanDuel.Mode or ClanTeamDuel.Mode))
            server.Db.Run("delete from duel where account = ?1 and enemy = ?2 and live = 0 and settled is null", account, enemy);
        server.Db.Run(
            "insert into duel (account, enemy, mode, live, begun) values (?1, ?2, ?3, ?4, ?5)",
            account, enemy, mode, isLive, server.Now);
        return server.Db.LastId;
    }

    /// <summary>
    /// Removes earlier offers of this enemy's recorded army, which must not be reported any more, and all but the latest of other enemies.
    /// </summary>
    public static void RemoveOffered(Call call, long enemy) => call.Db.Run(
        """
        delete from duel where account = ?1 and live = 0 and settled is null and (enemy = ?2 or id not in
            (select id from duel where account = ?1 and live = 0 and settled is null order by id desc limit ?3))
        """,
        call.Account.Id, enemy, MaxOffered);

    /// <summary>The player has just started his game, so it can't return to its live battles. The others needn't wait for it.</summary>
    public static void LeaveAll(Call call)
    {
        call.Server.Live.LeaveAll(call.Account.Id);
        CloseUnreportedRaids(call);
    }

    /// <summary>
    /// Settles raids that the player had to finish alone, and whose results his device has never reported, as lost, and tells him.
    /// </summary>
    public static void CloseUnreportedRaids(Call call)
    {
        foreach (var open in call.Db.All(
            "select id from duel where account = ?1 and enemy = ?2 and settled is null", row => row.GetInt64(0), call.Account.Id, Boss))
            if (call.Server.Live.FindPlace(open) is null)
            {
                Settle(call.Server, open, won: false, isRated: false, kills: 0, new());
                MissedDuels.Add(call.Server, open);
            }
    }

    /// <summary>Settles a duel. Returns the result for the player's device, or null when it was settled before.</summary>
    /// <param name="isAbandoned">See <see cref="DuelResult.IsAbandoned"/>.</param>
    /// <param name="remaining">See <see cref="DuelResult.Remaining"/>.</param>
    public static JObject? Settle(
        GameServer server, long id, bool won, bool isRated, int kills, JObject stats, bool isAbandoned = false,
        (long Account, bool IsMate)? remaining = null)
    {
        if (Find(server, "where id = ?1 and settled is null", id) is not { } duel
            || Account.Find(server, duel.Account) is not { } account)
            return null;
        if ((server.Now - duel.Begun).Duration() < leastDuration)
            (won, isRated, kills, stats) = (false, isRated && !won, 0, new());
        var call = new Call(server, new Form(), account, "");
        var reply = new JObject { ["delta"] = 0, ["prestigeDelta"] = 0, ["huntPointsDelta"] = 0 };
        var enemy = Account.Find(server, duel.Enemy);
        if (enemy is not null || duel.Enemy == Boss)
        {
            var result = new DuelResult(duel.Mode, enemy, won, duel.IsLive, isRated, kills, stats)
            {
                IsAbandoned = isAbandoned,
                Remaining = remaining,
            };
            result.Report(call);
            (reply["delta"], reply["prestigeDelta"], reply["huntPointsDelta"]) = (result.Rating, result.Prestige, result.HuntPoints);
        }
        server.Db.Run("update duel set settled = ?2, won = ?3, delta = ?4 where id = ?1", id, server.Now, won, reply.Int("delta"));
        reply["status"] = GameServer.MakeStatus(call.For(Account.Find(server, duel.Account)!));
        return reply;
    }

    /// <summary>
    /// A device reports the result of a duel against a recorded army, or of a live battle that it had to finish alone. The latter isn't
    /// rated.
    /// </summary>
    [Action("endDuel")]
    private static JObject End(Call call)
    {
        var duel = Find(call.Server,
            $"where account = ?1 and enemy = ?2 and {IsReported} and (settled is null or answer is not null) order by id desc",
            call.Account.Id, call.Long("enemy")) ?? throw new Refusal("invalid_duel");
        if (call.Server.Live.FindPlace(duel.Id) is { } place)
        {
            // This can arrive before the socket has closed, which would tell the same.
            place.Room.Leave(place.Seat, hasGivenUp: call.Flag("givenUp"));
            // The others still play. What he has reported to them counts as soon as they have finished.
            if (place.Seat is { Claim: not null, IsSettled: false })
                return new();
        }
        if (TakeStoredResult(call.Server, duel.Id) is { } answer)
            return answer;
        var stats = new JObject { ["enemyLossFactor"] = Math.Clamp(call.Double("enemyLossFactor"), 0, 1) };
        var result = Settle(call.Server, duel.Id, call.Flag("win"), isRated: !duel.IsLive && !call.Flag("noRating"),
            call.IntOrNull("kills", most: MaxKills) ?? 0, stats)!;
        result.Remove("status");
        return result;
    }

    /// <summary>Stores the result of a player who has left his live battle, until his device asks for it.</summary>
    public static void StoreResult(GameServer server, long id, JObject result)
    {
        var answer = new JObject();
        foreach (var key in (string[])["delta", "prestigeDelta", "huntPointsDelta"])
            answer[key] = result.Int(key);
        server.Db.Run("update duel set answer = ?2 where id = ?1", id, answer.ToJson());
    }

    /// <summary>The player has then seen his result, so a defeat isn't announced as well.</summary>
    private static JObject? TakeStoredResult(GameServer server, long id)
    {
        var answer = server.Db.First("select answer from duel where id = ?1 and answer is not null", row => row.GetString(0), id);
        server.Db.Run("update duel set answer = null, missed = 0 where id = ?1", id);
        return answer is null ? null : JValue.FromJson(answer) as JObject;
    }

    private static Row? Find(GameServer server, string where, params ReadOnlySpan<object?> values) => server.Db.First(
        $"{Columns} {where}",
        row => new Row(
            row.GetInt64(0), row.GetInt64(1), row.GetInt64(2), row.GetString(3), row.GetInt64(4) != 0, row.GetTime(5)),
        values);
}
