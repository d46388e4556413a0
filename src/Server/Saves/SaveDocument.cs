namespace Hexbanner.Server;

/// <summary>
/// Stores the player's document. The server trusts its gold, army and level, and the results of battles against the AI, because
/// it can't check them.
/// </summary>
internal static class SaveDocument
{
    private const int ConvertedPerSecond = 20;

    /// <summary>
    /// A save that is refused once is refused for ever, so no game may reach this. After half a year it has 60,000, and then hardly grows, except
    /// by nine bytes for each parcel.
    /// </summary>
    private const int MostBytes = 1 << 20;

    /// <summary>The limit on the first day of an account, as anybody can create many. Games of the first years also fit.</summary>
    private const int MostBytesOfNewcomer = 200_000;

    /// <summary>The longest save that an account can store. After the server has lost accounts, old games come back with new ones.</summary>
    public static int MaxBytes(Call call, DateTime created) =>
        call.Now - created < TimeSpan.FromDays(1) && call.Server.RestoredAt is null ? MostBytesOfNewcomer : MostBytes;

    public static bool IsTooNew(JObject document) => document.Int("version") > Player.CompatibilityVersion;

    public static void Check(JObject document)
    {
        if (document.Int("level") < 1)
            throw new Refusal(Refusal.InvalidInput, detail: "level");
    }

    /// <summary>
    /// Stores the document with the account's id added, which the client gets only from there. It is refused if the belongings can't be
    /// read.
    /// </summary>
    /// <param name="extra">The data that the client sends with it; null to keep that of the last save.</param>
    public static void Store(Call call, JObject document, JObject? extra)
    {
        var id = call.Account.Id;
        // This also converts the recorded army of an earlier version. Once the new belongings are stored, nothing would do so.
        if (call.Server.HasOldSaves)
            ReadBelongings(call.Server, id);
        var belongings = new Belongings(call.Server.Catalogue, document, extra ?? call.Account.Belongings.ToJson());
        // A change would discard the JSON that was made in advance.
        if (document.Long("userId") != id)
            document["userId"] = id;
        call.Db.Run("insert or replace into save (account, document, saved) values (?1, ?2, ?3)", id, document, call.Now);
        call.Db.Run("update account set level = ?2, seen = ?3 where id = ?1", id, belongings.Level, call.Now);
        Store(call.Server, id, belongings);
    }

    /// <summary>The belongings of any account; those of AI players are empty.</summary>
    public static Belongings ReadBelongings(GameServer server, long account) =>
        server.Db.First("select body from belongings where account = ?1", row => row.GetJson(0), account) is { } body
            ? new(server.Catalogue, body, body)
            : Convert(server, account);

    /// <summary>
    /// Earlier versions have stored saves and armies without reading them. They are converted when they are needed, and for the ladder a few
    /// each second, so that the server starts at once.
    /// </summary>
    [OnTick]
    private static void ConvertSome(GameServer server)
    {
        if (!server.HasOldSaves)
            return;
        var old = server.Db.All(
            "select account from save where account not in (select account from belongings) limit ?1", row => row.GetInt64(0), ConvertedPerSecond);
        foreach (var account in old)
            if (!server.RunPart("A save of an earlier version", () => Convert(server, account)))
                Store(server, account, new(server.Catalogue, new(), new()));
        server.HasOldSaves = old.Count > 0;
    }

    private static Belongings Convert(GameServer server, long account)
    {
        var db = server.Db;
        var (save, extra) = db.First("select document, extra from save where account = ?1", row => (row.GetJson(0), row.GetJson(1)), account);
        // An unreadable save is replaced by the player's next one.
        var belongings = TryRead(() => new Belongings(server.Catalogue, save ?? new(), extra ?? new())) ?? new(server.Catalogue, new(), new());
        if (save is null)
            return belongings;
        Store(server, account, belongings);
        if (db.First("select value from record where account = ?1 and name = ?2", row => row.GetJson(0), account, Opponents.StoredArmy) is { } army)
            db.Run("update record set value = ?3 where account = ?1 and name = ?2",
                account, Opponents.StoredArmy, TryRead(() => Armies.Read(server.Catalogue, army)) ?? new());
        return belongings;
    }

    private static T? TryRead<T>(Func<T> read) where T : class
    {
        try
        {
            return read();
        }
        catch (InvalidCastException)
        {
            return null;
        }
    }

    private static void Store(GameServer server, long account, Belongings belongings) => server.Db.Run(
        """
        insert into belongings (account, body, strength) values (?1, ?2, ?3)
        on conflict do update set body = excluded.body, strength = excluded.strength where body <> excluded.body
        """,
        account, belongings.ToJson(), belongings.Strength);
}
