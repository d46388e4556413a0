using Microsoft.Data.Sqlite;

namespace Hexbanner.Server;

/// <summary>A player's account, or that of an AI player (the column "rival" is set).</summary>
public sealed class Account
{
    private const string Columns = "select id, name, registration, rival, level, rating, language, created, installation, faction from account ";

    private readonly GameServer server;
    private JObject? document;
    private JObject? extra;

    private Account(GameServer server, SqliteDataReader row)
    {
        this.server = server;
        Id = row.GetInt64(0);
        Name = row.GetString(1);
        Registration = row.GetInt32(2);
        AiIndex = row.IsDBNull(3) ? null : row.GetInt32(3);
        Level = AiIndex is { } place ? AiPlayers.LevelOf(server, place) : row.GetInt32(4);
        Rating = AiIndex is { } rank ? AiPlayers.RatingOf(server, rank) : row.GetInt32(5);
        Language = row.GetString(6);
        Created = row.GetTime(7);
        Installation = row.GetString(8);
        FirstFaction = row.GetString(9);
    }

    public long Id { get; }
    public string Name { get; }

    /// <summary>The account type, which the client signs in with: 0 for a guest.</summary>
    public int Registration { get; }

    /// <summary>The AI player's position on the ladder; null for real players.</summary>
    public int? AiIndex { get; }

    public int Level { get; }
    public int Rating { get; }
    public string Language { get; }
    public DateTime Created { get; }
    public string Installation { get; }

    /// <summary>The faction that the player started with.</summary>
    public string FirstFaction { get; }

    /// <summary>The token of the calling session; empty if the account isn't the caller's.</summary>
    internal string Token { get; init; } = "";

    /// <summary>The encryption key of this session's payloads, which is derived from the token.</summary>
    internal byte[] PayloadKey => Sessions.PayloadKey(Token, server.Secrets);

    /// <summary>The player's last save. Shared: don't modify it.</summary>
    public JObject Document => document ??= ReadSave("select document from save where account = ?1");

    /// <summary>Additional data of the last save: "leadership" and "defenseArmy".</summary>
    public JObject Extra => extra ??= ReadSave("select extra from save where account = ?1");

    public static Account? Find(GameServer server, long id) =>
        server.Db.First(Columns + "where id = ?1", row => new Account(server, row), id);

    internal static Account? FindBySession(GameServer server, byte[] session, string token) =>
        server.Db.First(Columns + "where session = ?1", row => new Account(server, row) { Token = token }, session);

    internal static Account? FindByToken(GameServer server, byte[] token) =>
        server.Db.First(Columns + "where token = ?1", row => new Account(server, row), token);

    private JObject ReadSave(string sql) => server.Db.First(sql, row => row.GetJson(0), Id) ?? new JObject();
}
