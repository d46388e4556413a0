using System.Security.Cryptography;

namespace Hexbanner.Server;

/// <summary>Creates new games, and signs in guests.</summary>
internal static class SignIn
{
    private const int MaxNameAttempts = 100;

    /// <summary>Creates an account with a new game, or with the player's old one if the server has lost his account.</summary>
    [Action("newGame", Open = true, PerHour = 100)]
    private static JObject NewGame(Call call)
    {
        var vector = call.Server.Secrets.PayloadVector;
        var document = call.PayloadOrNull("data", vector, SaveDocument.MaxBytes(call, call.Now)) ?? throw new Refusal(Refusal.InvalidInput, detail: "data");
        if (SaveDocument.IsTooNew(document))
            throw new Refusal("version_conflict");
        SaveDocument.Check(document);
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(32)).ToLowerInvariant();
        var name = MakeName(call);
        call.Db.Run(
            "insert into account (id, name, name_key, token, language, faction, created, seen) values (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?7)",
            FindFormerId(call, document), name, Names.Key(name), Sessions.Hash(token), call.Language,
            call.TextOrNull("faction", 20) ?? "Knights", call.Now);
        // Fill the tavern at once; otherwise it would stay empty until the next day.
        if (document.Object("unitRefill") is { } tavern)
            tavern["updateOn"] = call.Now.AddDays(-1);
        var account = Account.Find(call.Server, call.Db.LastId)!;
        SaveDocument.Store(call.For(account), document, new JObject());
        var reply = Sessions.Open(call, account);
        reply["token"] = token;
        return reply;
    }

    /// <summary>
    /// The id of an account that the server has lost; null for a new one. With it, the save on the client's device still belongs to the account, also
    /// if a newer copy of the database turns up.
    /// </summary>
    private static long? FindFormerId(Call call, JObject document) =>
        document.Long("userId") is > 0 and var id && id <= call.Db.Number("select seq from sqlite_sequence where name = 'account'")
        && Account.Find(call.Server, id) is null ? id : null;

    [Action("authenticate", Open = true)]
    private static JObject Authenticate(Call call)
    {
        var token = call.Text("token", 100);
        var account = Account.FindByToken(call.Server, Sessions.Hash(token))
            ?? throw Sessions.RefuseUnknown(call.Server, "invalid_credentials", token);
        if (account.Registration != 0)
            throw new Refusal("invalid_registration");
        return Sessions.Open(call, account);
    }

    /// <summary>Clients send this when they start. The reply tells whether the server has a later save than they.</summary>
    [Action("continueGame")]
    private static JObject ContinueGame(Call call)
    {
        Duels.LeaveAll(call);
        call.Db.Run("update account set seen = ?2 where id = ?1", call.Account.Id, call.Now);
        return new() { ["serverCopy"] = SaveStamp.Of(call.Account.Document).ToJson() };
    }

    [Action("getStatus")]
    private static JObject? GetStatus(Call call) => null;

    [Action("checkPing")]
    private static JObject? CheckPing(Call call) => null;

    [Status]
    private static void AddAccount(Call call, JObject status)
    {
        var account = call.Account;
        status["userId"] = account.Id.ToString();
        status["registration"] = account.Registration;
        status["isRegistered"] = account.Registration != 0;
        status["name"] = account.Name;
        status["registrationTime"] = account.Created;
        status["newGameTime"] = account.Created;
    }

    /// <summary>Generates a random name for a guest, which he can change later.</summary>
    private static string MakeName(Call call)
    {
        var names = AiNames.Combine(call.Server.Rules, call.Language);
        for (var i = 0; i < MaxNameAttempts; i++)
        {
            var name = Draw(RandomNumberGenerator.GetInt32(10, 1000));
            if (!call.Db.Exists("select 1 from account where name_key = ?1", Names.Key(name)))
                return name;
        }
        return Draw(RandomNumberGenerator.GetInt32(1_000_000, int.MaxValue));

        string Draw(int number) => $"{names[RandomNumberGenerator.GetInt32(names.Count)]} {number}";
    }
}
