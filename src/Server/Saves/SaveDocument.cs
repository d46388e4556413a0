namespace Hexbanner.Server;

/// <summary>
/// Stores the player's document. The server trusts its gold, army and level, and the results of battles against the AI, because
/// it can't check them.
/// </summary>
internal static class SaveDocument
{
    public static bool IsTooNew(JObject document) => document.Int("version") > Player.CompatibilityVersion;

    public static void Check(JObject document)
    {
        if (document.Int("level") < 1)
            throw new Refusal(Refusal.InvalidInput, detail: "level");
    }

    /// <summary>Stores the document with the account's id added, which the client gets only from there.</summary>
    public static void Store(Call call, JObject document, JObject extra)
    {
        document["userId"] = call.Account.Id;
        call.Db.Run(
            "insert or replace into save (account, document, extra, saved) values (?1, ?2, ?3, ?4)",
            call.Account.Id, document, extra, call.Now);
        call.Db.Run(
            "update account set level = ?2, seen = ?3 where id = ?1", call.Account.Id, document.Int("level"), call.Now);
    }
}
