namespace Hexbanner.Server;

/// <summary>
/// The player's document. The server keeps it as it came, and trusts what it can't know: gold, army, level, and the outcome of
/// battles against the computer.
/// </summary>
internal static class SaveDocument
{
    public static bool IsTooNew(JObject document) => document.Int("version") > Player.CompatibilityVersion;

    public static void Check(JObject document)
    {
        if (document.Int("level") < 1)
            throw new Refusal(Refusal.InvalidInput, detail: "level");
    }

    /// <summary>Writes the account's number into it: the client has that from nowhere else.</summary>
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
