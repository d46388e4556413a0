using System.Security.Cryptography;

namespace Hexbanner.Server;

/// <summary>Verifies tokens of social networks. Implementations must be fast, because all players wait meanwhile.</summary>
public interface ISignInCheck
{
    /// <summary>The user id of the token's owner; null for an invalid token.</summary>
    /// <param name="registration">The network: 2 VK, 3 Facebook, 6 Google.</param>
    /// <param name="identity">The signed identity token, for networks that have one.</param>
    string? FindOwner(int registration, string token, string identity);
}

/// <summary>Sign-ins with social networks. Only the network can confirm who the player is.</summary>
internal static class SocialAccounts
{
    private const int Vk = 2, Facebook = 3, Google = 6;
    private const int MaxTokenLength = 4000;

    [Action("registerVK")]
    private static JObject? RegisterVk(Call call)
    {
        Bind(call, Vk, FindOwner(call, Vk, call.Text("VKtoken", MaxTokenLength)), "vk_in_use");
        return null;
    }

    [Action("authenticateVK", Open = true)]
    private static JObject AuthenticateVk(Call call) =>
        Open(call, Vk, FindOwner(call, Vk, call.Text("VKtoken", MaxTokenLength)));

    [Action("registerFB")]
    private static JObject RegisterFacebook(Call call)
    {
        Bind(call, Facebook, FindFacebookOwner(call), "fb_in_use");
        return new() { ["loginToken"] = MakeLoginToken(call, call.Account) };
    }

    /// <summary>
    /// Signs in with a Facebook token, or with the login token of an earlier sign-in. The field "user" proves nothing and is
    /// ignored.
    /// </summary>
    [Action("authenticateFB", Open = true)]
    private static JObject AuthenticateFacebook(Call call)
    {
        var known = call.TextOrNull("loginToken", MaxTokenLength) is { } token
            ? call.Db.Number("select account from login_token where token = ?1", Sessions.Hash(token))
            : 0;
        var reply = known != 0
            ? Sessions.Open(call, Account.Find(call.Server, known)!)
            : Open(call, Facebook, FindFacebookOwner(call));
        reply["loginToken"] = MakeLoginToken(call, call.SignedIn!);
        return reply;
    }

    /// <summary>Registers with Google, and takes over the player's name there if it is valid and free.</summary>
    [Action("registerGoogle")]
    private static JObject? RegisterGoogle(Call call)
    {
        Bind(call, Google, FindOwner(call, Google, call.TextOrNull("googleToken", MaxTokenLength) ?? ""), "google_in_use");
        try
        {
            if (call.TextOrNull("googleName") is { Length: <= EmailAccounts.MaxNameLength } name)
                EmailAccounts.Rename(call.For(call.SignedIn!), name, "name_exists");
        }
        catch (Refusal)
        {
            // An invalid or used name: the player keeps his generated one.
        }
        call.SignedIn = Account.Find(call.Server, call.Account.Id);
        return null;
    }

    [Action("authenticatePlatformGoogle", Open = true)]
    private static JObject AuthenticateGoogle(Call call) =>
        Open(call, Google, FindOwner(call, Google, call.TextOrNull("googleToken", MaxTokenLength) ?? ""));

    private static string FindFacebookOwner(Call call) => FindOwner(
        call, Facebook, call.TextOrNull("FBtoken", MaxTokenLength) ?? "", call.TextOrNull("authToken", MaxTokenLength) ?? "");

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
        // The guest token is kept, to tell its owner that he has to sign in now.
        call.Db.Run("update account set registration = ?2 where id = ?1", account.Id, company);
        call.SignedIn = Account.Find(call.Server, account.Id);
    }

    private static JObject Open(Call call, int company, string owner) => Sessions.Open(
        call, Account.Find(call.Server, FindAccount(call, company, owner)) ?? throw new Refusal("invalid_credentials"));

    /// <summary>The account of a user id at a network; 0 if there is none.</summary>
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
