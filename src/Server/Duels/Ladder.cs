/*
 * Ranks people and AI players together by rating, army strength, and points of the hunt and the
 * arena. The database holds the values of people, while those of AI players are computed from
 * their place in `rival` whenever a list is read, so each list joins two sources and sorts them in
 * memory. Get answers the ladder screen: it first reads the players whom the caller may see, then
 * turns each ranking into rows through that dictionary, which serves as both filter and source of
 * names. DescribeNeighbours gives the duel screen a short extract of the rating list instead.
 */
namespace Hexbanner.Server;

/// <summary>The ladders of people and AI players.</summary>
internal static class Ladder
{
    /// <summary>
    /// The most rows shown above the player, and also below him, so an extract has at most seven.
    /// </summary>
    private const int LongestPart = 3;

    public sealed record Row(long Account, string Name, int Rating);

    /// <param name="Clan">0 without one.</param>
    private sealed record Listed(string Name, string Locale, long Clan, string? ClanName);

    /// <summary>All players by rating, the best first. Players without a rating are left out, except the one who asks.</summary>
    public static List<Row> Read(GameServer server, long asking)
    {
        var rows = server.Db.All(
            "select id, name, rating from account where rival is null and (rating > 0 or id = ?1)",
            row => new Row(row.GetInt64(0), row.GetString(1), row.GetInt32(2)), asking);
        // The rating of an AI player comes from his place, not from the account's rating column.
        rows.AddRange(server.Db.All(
            "select id, name, rival from account where rival is not null",
            row => new Row(row.GetInt64(0), row.GetString(1), AiPlayers.RatingOf(server, row.GetInt32(2)))));
        // Names decide between equal ratings, so that ranks don't change from one call to the
        // next.
        return [.. rows.OrderByDescending(row => row.Rating).ThenBy(row => row.Name, StringComparer.Ordinal)];
    }

    /// <summary>The player's place with his neighbours.</summary>
    public static JArray DescribeNeighbours(Call call)
    {
        var rows = Read(call.Server, call.Account.Id);
        var own = rows.FindIndex(row => row.Account == call.Account.Id);
        var first = Math.Max(0, own - LongestPart);
        // Near the top the part above is cut short and isn't made up for below: at index 1, first
        // is 0 and 1 + 3 + 1 - 0 = 5 rows are taken; at index 10, first is 7 and 7 rows are taken.
        return rows.Skip(first).Take(own + LongestPart + 1 - first).Select((row, i) => (JValue?)new JObject
        {
            ["rank"] = first + i + 1,
            ["rating"] = row.Rating,
            ["name"] = row.Name,
            ["isSelf"] = row.Account == call.Account.Id,
        }).ToJArray();
    }

    [Action("getLadder")]
    private static JObject Get(Call call)
    {
        var isCluster = call.Flag("cluster");
        // Without the cluster flag, this leaves out players of the other region, but never the
        // caller himself.
        var players = ReadPlayers(call, isCluster);
        var seasonLeft = Calendar.Season(call).End - call.Now;
        var most = call.Server.Rules["vars"].Int("ladderMaxItems", 500);
        var reply = new JObject
        {
            ["isCluster"] = isCluster,
            ["days"] = Math.Max(1, (int)Math.Ceiling(seasonLeft.TotalDays)),
            ["secondsLeft"] = seasonLeft.TotalSeconds,
            ["ladder"] = Describe(Read(call.Server, call.Account.Id).Select(row => (row.Account, row.Rating)), "rating"),
            ["army"] = Describe(ReadArmies(call.Server), "totalArmyStrength"),
        };
        AddStandings(Standings.Hunt, "hunt", "points", "huntChampion", "huntChampionPoints");
        AddStandings(Standings.Prestige, "prestige", "prestige", "lastArenaChampionName", "lastArenaChampionPrestige");
        return reply;

        // The filter must come before the lookups by account, which would throw for a player who
        // isn't in the dictionary. It also precedes the limit, so hidden players use up no places
        // in the rating and army lists, which arrive whole.
        JArray Describe(IEnumerable<(long Account, int Value)> rows, string value) =>
            rows.Where(row => players.ContainsKey(row.Account)).Take(most).Select(row => (JValue)new JObject
            {
                ["id"] = row.Account,
                ["name"] = players[row.Account].Name,
                ["locale"] = players[row.Account].Locale,
                ["isSelf"] = row.Account == call.Account.Id,
                ["clanId"] = players[row.Account].Clan,
                ["clanName"] = players[row.Account].ClanName,
                [value] = row.Value,
            }).ToJArray();

        void AddStandings(string kind, string list, string value, string champion, string championPoints)
        {
            var period = Standings.PeriodOf(call.Server, kind);
            reply[list] = Describe(Standings.GetTop(call.Server, kind, period, most), value);
            // The period just before, of the same length: if number 5 runs from day 35 to 42, this
            // is number 4 from day 28 to 35. As it is over, AI players count with their final
            // points.
            var last = new Period(period.Id - 1, period.Start - (period.End - period.Start), period.Start);
            // When nobody got points in it, the reply has no champion keys at all.
            if (Standings.GetTop(call.Server, kind, last, 1) is not [var (best, points)])
                return;
            // Read from the database rather than from the dictionary, because the champion may
            // belong to the other region.
            reply[champion] = call.Db.Text("select name from account where id = ?1", best);
            reply[championPoints] = points;
        }
    }

    /// <summary>What the lists tell of each player. All are read at once, as a query for each row would take longer.</summary>
    /// <param name="isCluster">Whether players of the other region are included.</param>
    private static Dictionary<long, Listed> ReadPlayers(Call call, bool isCluster) => call.Db.All(
        """
        select account.id, account.name, account.language, account.rival, clan.id, clan.name
        from account left join clan_member on clan_member.account = account.id left join clan on clan.id = clan_member.clan
        """,
        row => (Id: row.GetInt64(0), Player: new Listed(
            row.GetString(1), row.IsDBNull(3) ? row.GetString(2) : LocaleOfAi(row.GetInt32(3)), row.IsDBNull(4) ? 0 : row.GetInt64(4), row.GetTextOrNull(5))))
        .Where(row => isCluster || row.Id == call.Account.Id || (row.Player.Locale == "ru") == (call.Account.Language == "ru"))
        .ToDictionary(row => row.Id, row => row.Player);

    /// <summary>The AI players are spread evenly over the two regions.</summary>
    private static string LocaleOfAi(int place) => place % 2 == 0 ? "en" : "ru";

    private static IEnumerable<(long Account, int Value)> ReadArmies(GameServer server)
    {
        var people = server.Db.All(
            "select account, strength from belongings where strength > 0", row => (row.GetInt64(0), row.GetInt64(1)));
        var aiPlayers = server.Db
            .All("select id, rival from account where rival is not null", row => (row.GetInt64(0), row.GetInt32(1)))
            .Select(aiPlayer => (aiPlayer.Item1, StrengthOfAi(server, aiPlayer.Item2)));
        // Sorts by the full number and only then caps it to the int range, so strengths beyond
        // that keep their order.
        return people.Concat(aiPlayers).Where(row => row.Item2 > 0).OrderByDescending(row => row.Item2)
            .Select(row => (row.Item1, (int)Math.Min(int.MaxValue, row.Item2)));
    }

    /// <summary>Assumes about two more kinds of creatures with each level, and rarer ones.</summary>
    private static long StrengthOfAi(GameServer server, int place)
    {
        var level = AiPlayers.LevelOf(server, place);
        // Seeded with the place alone besides the secret, so an AI player's strength changes only
        // with his level and needn't be stored.
        var random = new SeededRandom(server.Secrets.Seed, "rivalStrength", place);
        // At level 10 this is 2 * 10 * (12 + 5) = 340, times a factor from 0.8 to 1.2, so about
        // 272 to 408.
        return (long)(2 * level * (12 + level / 2) * (0.8 + 0.4 * random.Share()));
    }
}
