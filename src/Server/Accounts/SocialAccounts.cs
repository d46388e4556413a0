using System.Security.Cryptography;

namespace Hexbanner.Server;

/// <summary>
/// Asks other companies to whom a token belongs. It must answer quickly, as all players wait meanwhile.
/// </summary>
public interface ISignInCheck
{
    /// <summary>The number of the token's owner at the company; null for a token that it doesn't know.</summary>
    /// <param name="registration">The company: 2 VK, 3 Facebook, 6 Google.</param>
    /// <param name="identity">What the company has signed about the owner, where it does that.</param>
    string? FindOwner(int registration, string token, string identity);
}

/// <summary>Sign-ins through other companies. Who somebody is there is only believed if the company says so.</summary>
internal static class SocialAccounts
{
    private const int Vk = 2, Facebook = 3, Google = 6;
    private const int LongestToken = 4000;

    [Action("registerVK")]
    private static JObject? RegisterVk(Call call)
    {
        Bind(call, Vk, FindOwner(call, Vk, call.Text("VKtoken", LongestToken)), "vk_in_use");
        return null;
    }

    [Action("authenticateVK", Open = true)]
    private static JObject AuthenticateVk(Call call) =>
        Open(call, Vk, FindOwner(call, Vk, call.Text("VKtoken", LongestToken)));

    [Action("registerFB")]
    private static JObject RegisterFacebook(Call call)
    {
        Bind(call, Facebook, FindFacebookOwner(call), "fb_in_use");
        return new() { ["loginToken"] = MakeLoginToken(call, call.Account) };
    }

    /// <summary>A device that has signed in before shows its login token; the "user" that it names proves nothing.</summary>
    [Action("authenticateFB", Open = true)]
    private static JObject AuthenticateFacebook(Call call)
    {
        var known = call.TextOrNull("loginToken", LongestToken) is { } token
            ? call.Db.Number("select account from login_token where token = ?1", Sessions.Hash(token))
            : 0;
        var reply = known != 0
            ? Sessions.Open(call, Account.Find(call.Server, known)!)
            : Open(call, Facebook, FindFacebookOwner(call));
        reply["loginToken"] = MakeLoginToken(call, call.SignedIn!);
        return reply;
    }

    /// <summary>His name there becomes his name here, if it will do.</summary>
    [Action("registerGoogle")]
    private static JObject? RegisterGoogle(Call call)
    {
        Bind(call, Google, FindOwner(call, Google, call.TextOrNull("googleToken", LongestToken) ?? ""), "google_in_use");
        try
        {
            if (call.TextOrNull("googleName") is { Length: <= EmailAccounts.LongestName } name)
                EmailAccounts.Rename(call.For(call.SignedIn!), name, "name_exists");
        }
        catch (Refusal)
        {
            // He keeps the name that the game has made up.
        }
        call.SignedIn = Account.Find(call.Server, call.Account.Id);
        return null;
    }

    [Action("authenticatePlatformGoogle", Open = true)]
    private static JObject AuthenticateGoogle(Call call) =>
        Open(call, Google, FindOwner(call, Google, call.TextOrNull("googleToken", LongestToken) ?? ""));

    private static string FindFacebookOwner(Call call) => FindOwner(
        call, Facebook, call.TextOrNull("FBtoken", LongestToken) ?? "", call.TextOrNull("authToken", LongestToken) ?? "");

    private static string FindOwner(Call call, int company, string token, string identity = "")
    {
        if (call.Server.SignInCheck is not { } check)
            throw new Refusal("prohibited_reg_type");
        return (token, identity) == ("", "") ? throw new Refusal("invalid_token")
            : check.FindOwner(company, token, identity) ?? throw new Refusal("invalid_token");
    }

    private static void Bind(Call call, int company, string owner, string inUse)
    {
        var account = call.Account;
        if (FindAccount(call, company, owner) is not 0 and var other && other != account.Id)
            throw new Refusal(inUse);
        if (account.Registration != 0 && FindAccount(call, company, owner) != account.Id)
            throw new Refusal("already_registered");
        call.Db.Run("insert or ignore into social_login (account, company, owner) values (?1, ?2, ?3)", account.Id, company, owner);
        // The guest's token must no longer open the account.
        call.Db.Run("update account set registration = ?2, token = null where id = ?1", account.Id, company);
        call.SignedIn = Account.Find(call.Server, account.Id);
    }

    private static JObject Open(Call call, int company, string owner) => Sessions.Open(
        call, Account.Find(call.Server, FindAccount(call, company, owner)) ?? throw new Refusal("invalid_credentials"));

    /// <summary>0 when there is none.</summary>
    private static long FindAccount(Call call, int company, string owner) =>
        call.Db.Number("select account from social_login where company = ?1 and owner = ?2", company, owner);

    private static string MakeLoginToken(Call call, Account account)
    {
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        call.Db.Run(
            "insert or replace into login_token (account, installation, token) values (?1, ?2, ?3)",
            account.Id, call.TextOrNull("i", 100) ?? "", Sessions.Hash(token));
        return token;
    }
}
