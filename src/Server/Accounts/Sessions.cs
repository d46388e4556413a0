using System.Security.Cryptography;
using System.Text;

namespace Hexbanner.Server;

/// <summary>
/// A session is a secret text that only its client knows; the database has its hash. An account has one session, which
/// outlives restarts and ends when another begins.
/// </summary>
internal static class Sessions
{
    /// <summary>Clients encipher their payloads only in sessions of this length.</summary>
    public const int TokenLength = 56;

    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    /// <summary>Who asks, by the field "session".</summary>
    public static Account Find(GameServer server, Form form) =>
        form.Texts.TryGetValue("session", out var token) && token.Length == TokenLength
        && Account.FindBySession(server, Hash(token), token) is { } account
            ? account
            : throw new Refusal("not_authenticated");

    /// <summary>
    /// Opens a session and returns what every sign-in answers. Who still plays on another device is asked first, if his
    /// client says which session it had.
    /// </summary>
    public static JObject Open(Call call, Account account)
    {
        var installation = call.TextOrNull("i", 100) ?? "";
        if (call.TextOrNull("oldSession", 100) is { } old && account.Installation is not "" && account.Installation != installation
            && !call.Db.Exists("select 1 from account where id = ?1 and session = ?2", account.Id, Hash(old)))
            throw new Refusal("prev_session");
        var token = MakeToken(call.Server.Secrets);
        call.Db.Run(
            "update account set session = ?2, installation = ?3, seen = ?4 where id = ?1",
            account.Id, Hash(token), installation, call.Now);
        call.SignedIn = Account.Find(call.Server, account.Id);
        var saved = call.Db.Number("select saved from save where account = ?1", account.Id).ToTime();
        return new JObject
        {
            ["session"] = token,
            ["data"] = call.SignedIn!.Document,
            ["timeElapsed"] = Math.Max(0, (call.Now - saved).TotalSeconds),
        };
    }

    private static string MakeToken(Secrets secrets)
    {
        while (true)
        {
            var token = RandomNumberGenerator.GetHexString(TokenLength, lowercase: true);
            // The cipher refuses a few keys.
            if (!DES.IsWeakKey(PayloadKey(token, secrets)))
                return token;
        }
    }

    /// <summary>The key that a token hides.</summary>
    public static byte[] PayloadKey(string token, Secrets secrets) =>
        [.. secrets.SessionKeyPositions.Select(at => Convert.FromHexString(token.AsSpan(at, 2))[0])];
}
