using Microsoft.Data.Sqlite;

namespace Hexbanner.Server;

/// <summary>A player's account, or that of an AI player (the column "rival" is set).</summary>
public sealed class Account
{
    private const string Columns = "select id, name, registration, rival, level, rating, language, created, installation, faction from account ";

    private readonly GameServer server;
    private JObject? document;
    private Belongings? belongings;

    private Account(GameServer server, SqliteDataReader row)
    {
        this.server = server;
        Id = row.GetInt64(0);
        Name = row.GetString(1);
        Registration = row.GetInt32(2);
        AiIndex = row.IsDBNull(3) ? null : row.GetInt32(3);
        Level = AiIndex is { } place ? AiPlayers.LevelOf(server, place) : Math.Min(row.GetInt32(4), Belongings.MaxLevel);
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

    /// <summary>What the player owned at his last save. It can be read for every account.</summary>
    internal Belongings Belongings => belongings ??= SaveDocument.ReadBelongings(server, Id);

    /// <summary>
    /// The caller's last save. Shared: don't modify it. It isn't available for other accounts, because its values can have any type and
    /// size.
    /// </summary>
    public JObject Document => document ??= Token == ""
        ? throw new InvalidOperationException("Only its owner can read a save. Use the belongings.")
        : server.Db.First("select document from save where account = ?1", row => row.GetJson(0), Id) ?? new JObject();

    public static Account? Find(GameServer server, long id) =>
        server.Db.First(Columns + "where id = ?1", row => new Account(server, row), id);

    internal static Account? FindBySession(GameServer server, byte[] session, string token) =>
        server.Db.First(Columns + "where session = ?1", row => new Account(server, row) { Token = token }, session);

    internal static Account? FindByToken(GameServer server, byte[] token) =>
        server.Db.First(Columns + "where token = ?1", row => new Account(server, row), token);
}
