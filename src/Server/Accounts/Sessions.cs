using System.Security.Cryptography;
using System.Text;

namespace Hexbanner.Server;

/// <summary>
/// Sessions. The token is a secret that only the client knows; the database stores its hash. An account has one session, which
/// survives server restarts and ends when another one starts.
/// </summary>
internal static class Sessions
{
    /// <summary>The length of session tokens. Clients encrypt payloads only with tokens of this length.</summary>
    public const int TokenLength = 56;

    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    /// <summary>Finds the calling account by the field "session".</summary>
    public static Account Find(GameServer server, Form form) =>
        form.Texts.TryGetValue("session", out var token) && token.Length == TokenLength
        && Account.FindBySession(server, Hash(token), token) is { } account
            ? account
            : throw RefuseUnknown(server, "not_authenticated");

    /// <summary>
    /// Opens a session and returns the common reply of all sign-ins. If another device is still playing, the player is asked
    /// first, provided that his client has sent its previous session.
    /// </summary>
    public static JObject Open(Call call, Account account)
    {
        var installation = call.TextOrNull("i", 100) ?? "";
        if (call.TextOrNull("oldSession", 100) is { } old && account.Installation is not "" && account.Installation != installation
            && !call.Db.Exists("select 1 from account where id = ?1 and session = ?2", account.Id, Hash(old)))
            throw new Refusal("prev_session");
        var token = RandomNumberGenerator.GetHexString(TokenLength, lowercase: true);
        var isOutdated = call.Server.RestoredAt is { } restored
            && call.Db.Exists("select 1 from account where id = ?1 and seen < ?2", account.Id, restored);
        call.Db.Run(
            "update account set session = ?2, installation = ?3, seen = ?4 where id = ?1",
            account.Id, Hash(token), installation, call.Now);
        Duels.LeaveAll(call.For(account));
        call.SignedIn = Account.FindBySession(call.Server, Hash(token), token)!;
        var saved = call.Db.Number("select saved from save where account = ?1", account.Id).ToTime();
        var reply = new JObject
        {
            ["session"] = token,
            ["data"] = call.SignedIn.Document,
            ["timeElapsed"] = Math.Max(0, (call.Now - saved).TotalSeconds),
        };
        // The client tells the player, unless it has a newer save.
        if (isOutdated)
            reply["isOutdated"] = true;
        return reply;
    }

    /// <summary>
    /// The refusal for an account or session that doesn't exist. If the server may have lost it, the client signs in again, and can create the
    /// account again with its own save.
    /// </summary>
    public static Refusal RefuseUnknown(GameServer server, string code) =>
        new(code, server.RestoredAt is null ? null : new JObject { ["isLost"] = true });

    /// <summary>Derives the payload key from a session token.</summary>
    public static byte[] PayloadKey(string token, Secrets secrets) =>
        [.. secrets.SessionKeyPositions.Select(at => Convert.FromHexString(token.AsSpan(at, 2))[0])];
}
