namespace Hexbanner.Server;

/// <summary>
/// AI players. They are accounts that nobody can sign in to, so ladders, profiles and clans treat them like players.
/// </summary>
internal static class AiPlayers
{
    /// <summary>The prefix of all names of AI players. The names of players can't begin with it.</summary>
    public const string NamePrefix = "[AI] ";

    /// <summary>The rating for a place on the ladder, with a small random change each day.</summary>
    public static int RatingOf(GameServer server, int place)
    {
        var ladder = server.Rules["rivals"].Object("ladder");
        var drift = ladder.Int("dailyDrift");
        var day = Calendar.Find(server.Now, everyDays: 1).Id;
        var random = new SeededRandom(server.Secrets.Seed, "rivalRating", place, day);
        return Math.Max(0, Interpolate(ladder.Array("ratingByRank")!, place) + random.Between(-drift, drift));
    }

    public static int LevelOf(GameServer server, int place)
    {
        var ladder = server.Rules["rivals"].Object("ladder");
        return Interpolate(ladder.Array("levelByRating")!, Interpolate(ladder.Array("ratingByRank")!, place));
    }

    /// <summary>Reads a table of pairs linearly between its points.</summary>
    private static int Interpolate(JArray points, int at)
    {
        var next = 0;
        while (next < points.Count && points[next].Array()![0].Int() < at)
            next++;
        var (low, high) = (points[Math.Max(0, next - 1)].Array()!, points[Math.Min(next, points.Count - 1)].Array()!);
        var (from, to) = (low[0].Int(), high[0].Int());
        var share = from == to ? 0 : (double)(at - from) / (to - from);
        return (int)Math.Round(low[1].Int() + share * (high[1].Int() - low[1].Int()));
    }

    /// <summary>Creates the AI players of a new database.</summary>
    public static void CreateAll(GameServer server)
    {
        if (server.Db.Exists("select 1 from account where rival is not null"))
            return;
        var rules = server.Rules["rivals"];
        var names = AiNames.Combine(server.Rules, AiNames.English).ConvertAll(name => NamePrefix + name);
        new SeededRandom(server.Secrets.Seed, "rivals").Shuffle(names);
        for (var place = 1; place <= rules.Object("ladder").Int("size"); place++)
            server.Db.Run(
                "insert into account (name, name_key, rival, created, seen) values (?1, ?2, ?3, ?4, ?4)",
                names[place - 1], Names.Key(names[place - 1]), place, server.Now);
    }
}
