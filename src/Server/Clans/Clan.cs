namespace Hexbanner.Server;

/// <summary>A clan's row in the database. Read it again after a change.</summary>
internal sealed record Clan(
    long Id, string Name, string Language, string Info, int MinRating, ClanEntryType Entry, int Rating, DateTime Created, int? AiIndex,
    DateTime Settled, DateTime AdUntil, int AdViews)
{
    /// <summary>The language code of clans for all languages.</summary>
    public const string AnyLanguage = "--";

    private const string Columns =
        "select id, name, language, info, min_rating, entry, rating, created, rival, settled, ad_until, ad_views from clan ";

    public static JObject Rules(GameServer server) => server.Rules["clans"];

    public static int MaxSize(GameServer server) => Rules(server).Int("maxSize");

    public bool IsAdvertised(DateTime now) => AdUntil > now && AdViews > 0;

    public static Clan? Find(GameServer server, long id) => server.Db.First(Columns + "where id = ?1", Read, id);

    public static List<Clan> FindAll(GameServer server) => server.Db.All(Columns + "order by id", Read);

    private static Clan Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new(
        row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetInt32(4), (ClanEntryType)row.GetInt32(5),
        row.GetInt32(6), row.GetTime(7), row.IsDBNull(8) ? null : row.GetInt32(8), row.GetTime(9), row.GetTime(10), row.GetInt32(11));
}

/// <summary>A player's membership in a clan.</summary>
/// <param name="FirstEvent">The id of the first clan event whose chest he can open.</param>
/// <param name="Given">The number of pieces that he has given to others.</param>
internal sealed record ClanMember(
    long Account, long Clan, ClanRole Role, DateTime Joined, long FirstEvent, int Given, string Name, int? AiIndex, DateTime Seen)
{
    private const string Columns =
        """
        select account, clan, role, joined, first_event, given, name, rival, seen
        from clan_member join account on account.id = account 
        """;

    public bool IsAi => AiIndex is not null;

    public bool IsFull => Role != ClanRole.Candidate;

    public ClanPermissions Permissions => ClanRights.Of(Role);

    /// <summary>The membership of an account; null without a clan.</summary>
    public static ClanMember? Find(GameServer server, long account) =>
        server.Db.First(Columns + "where account = ?1", Read, account);

    /// <summary>The calling player's membership. Refused unless he may take part in clan activities.</summary>
    public static ClanMember Playing(Call call) =>
        Find(call.Server, call.Account.Id) is { } member && member.Permissions.HasFlag(ClanPermissions.Gameplay)
            ? member
            : throw new Refusal("not_allowed");

    /// <summary>All members, longest membership first.</summary>
    public static List<ClanMember> FindAll(GameServer server, long clan) =>
        server.Db.All(Columns + "where clan = ?1 order by joined, account", Read, clan);

    private static ClanMember Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new(
        row.GetInt64(0), row.GetInt64(1), (ClanRole)row.GetInt32(2), row.GetTime(3), row.GetInt64(4), row.GetInt32(5), row.GetString(6),
        row.IsDBNull(7) ? null : row.GetInt32(7), row.GetTime(8));
}
