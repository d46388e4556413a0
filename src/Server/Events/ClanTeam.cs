namespace Hexbanner.Server;

/// <summary>A patrol team of clan members in a main event. This is a snapshot: read it again after a change.</summary>
/// <param name="Started">Null while members can still join.</param>
/// <param name="Need">The points that they have to reach together.</param>
internal sealed record ClanTeam(
    long Id, long Clan, long Event, long Leader, DateTime Begun, DateTime? Started, int Need, int Price, long Message)
{
    private const string Columns = "select id, clan, event, leader, begun, started, need, price, message from clan_team ";

    public static JObject Rules(GameServer server) =>
        EventState.AllRules(server).Array("cycle")!.OfType<JObject>().First(entry => entry.Int("type") == (int)EventType.Patrol);

    public static int Capacity(GameServer server) => Rules(server).Array("stages").Object(0).Int("clanteamLimit");

    /// <summary>The team of a clan that still looks for members.</summary>
    public static ClanTeam? FindGathering(GameServer server, long clan, long period) =>
        server.Db.First(Columns + "where clan = ?1 and event = ?2 and started is null", Read, clan, period);

    /// <summary>The teams that are on their way.</summary>
    public static List<ClanTeam> FindStarted(GameServer server, long period) =>
        server.Db.All(Columns + "where event = ?1 and started is not null order by id", Read, period);

    public static List<ClanTeam> FindLate(GameServer server, DateTime begunBefore) =>
        server.Db.All(Columns + "where started is null and begun < ?1", Read, begunBefore);

    /// <summary>The team with which an account is on its way.</summary>
    public static ClanTeam? FindOwn(GameServer server, long account, long period) => server.Db.First(
        Columns + "where event = ?2 and started is not null and id in (select team from clan_team_member where account = ?1 and gone is null)",
        Read, account, period);

    private static ClanTeam Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new(
        row.GetInt64(0), row.GetInt64(1), row.GetInt64(2), row.GetInt64(3), row.GetTime(4), row.IsDBNull(5) ? null : row.GetTime(5),
        row.GetInt32(6), row.GetInt32(7), row.GetInt64(8));

    /// <summary>The leader first, then the members in the order in which they joined.</summary>
    public List<Mate> FindMates(GameServer server)
    {
        var mates = server.Db.All(
            """
            select account, name, rival, points from clan_team_member join account on id = account
            where team = ?1 and gone is null order by account <> ?2, joined, account
            """,
            row => new Mate(row.GetInt64(0), row.GetString(1), !row.IsDBNull(2), row.GetInt32(3)), Id, Leader);
        var aiPlayers = mates.FindAll(mate => mate.IsAi);
        if (Started is null || aiPlayers.Count == 0)
            return mates;
        var diligence = aiPlayers.ToDictionary(
            mate => mate.Account, mate => 0.5 + new SeededRandom(server.Secrets.Seed, "patrol", Id, mate.Account).Share());
        var together = Need * Rules(server).Object("team").Double("matesBringShare") * FindProgress(server) / diligence.Values.Sum();
        return mates.ConvertAll(mate => mate.IsAi ? mate with { Points = (int)Math.Ceiling(together * diligence[mate.Account]) } : mate);
    }

    /// <summary>The share of their points that the AI players have earned so far, from 0 to 1.</summary>
    public double FindProgress(GameServer server)
    {
        var end = EventState.FindPeriod(server, Event).End;
        var worked = (server.Now < end ? server.Now : end) - Started!.Value;
        return Math.Clamp(worked.TotalHours / Rules(server).Object("team").Double("matesNeedHours"), 0, 1);
    }

    internal sealed record Mate(long Account, string Name, bool IsAi, int Points);
}
