/*
 * Registers guests with an e-mail address, signs them in, adds reserve logins to social network
 * accounts and replaces forgotten passwords. The table email_login holds the current password hash
 * and, for a limited time, a second one for a new password. SendNewPassword stores the second hash
 * and writes the message file; the first sign-in with the new password makes it the current one
 * and deletes the file. Addresses and names are compared by Names.Key, so case and outer spaces
 * don't count.
 */
using System.Net.Mail;
using System.Text;

namespace Hexbanner.Server;

/// <summary>Accounts with an e-mail address and a password. Addresses aren't verified and can be used at once.</summary>
internal static class EmailAccounts
{
    /// <summary>
    /// The value of account.registration for a primary e-mail login. 0 is a guest, and Reserve
    /// takes all other values for social networks.
    /// </summary>
    public const int Registration = 1;

    private const int MaxEmailLength = 100;
    internal const int MaxNameLength = 20;
    private const int MaxPasswordLength = 100;

    /// <summary>
    /// The message in SendNewPassword states this time in words, so both have to change together.
    /// </summary>
    private static readonly TimeSpan NewPasswordLasts = TimeSpan.FromDays(1);

    /// <summary>
    /// Password is null for a reserve login until its first new password is used. NewPassword is
    /// null if there is none or it has expired.
    /// </summary>
    private sealed record Login(long Account, string Email, bool IsReserve, string? Password, string? NewPassword);

    [Action("checkEmail", Open = true)]
    private static JObject? Check(Call call)
    {
        // Stores nothing and so reserves nothing: the address or name can be taken before the
        // registration, which therefore checks again.
        CheckNewLogin(call);
        return null;
    }

    [Action("registerEmail", PerHour = 60)]
    private static JObject Register(Call call)
    {
        // A repeated request skips RegisterGuest, which would refuse it as already registered, and
        // gets the same success as the first.
        if (!IsRepeated(call))
            RegisterGuest(call);
        call.SignedIn = Account.Find(call.Server, call.Account.Id);
        return new() { ["success"] = true };
    }

    private static void RegisterGuest(Call call)
    {
        if (call.Account.Registration != 0)
            throw new Refusal("already_registered");
        // All input is checked before the first write.
        CheckNewLogin(call);
        Store(call, call.Text("email", MaxEmailLength), isReserve: false, Passwords.Hash(call, call.Text("password", MaxPasswordLength)));
        if (call.TextOrNull("name", MaxNameLength) is { } name)
            Rename(call, name, "name_occupied");
        // The guest token is kept, to tell its owner that he has to sign in now.
        call.Db.Run("update account set registration = ?2 where id = ?1", call.Account.Id, Registration);
    }

    /// <summary>Whether the account has been registered with this address and password before, and the reply was lost.</summary>
    private static bool IsRepeated(Call call) =>
        call.Account.Registration == Registration && Find(call, call.Text("email", MaxEmailLength)) is { } login
            && login.Account == call.Account.Id && Passwords.Matches(call, call.Text("password", MaxPasswordLength), login.Password);

    [Action("authenticateEmail", Open = true, PerHour = 600)]
    private static JObject Authenticate(Call call)
    {
        var email = call.Text("email", MaxEmailLength);
        var login = Find(call, email) ?? throw Sessions.RefuseUnknown(call.Server, "not_found", Names.Key(email));
        var password = call.Text("password", MaxPasswordLength);
        // Comes before the password comparisons, so a caller over the limit causes no hashing.
        call.Server.PasswordRateLimiter.Check(call, login.Account);
        // The old password works until the new one is first used; from then on only the new one
        // does. Without a valid new password the hash is null, which matches nothing.
        if (Passwords.Matches(call, password, login.NewPassword))
            call.Db.Run(
                "update email_login set password = new_password, new_password = null where account = ?1", login.Account);
        else if (!Passwords.Matches(call, password, login.Password))
        {
            call.Server.PasswordRateLimiter.CountFailure(call, login.Account);
            // The first code is for a login with no usable password at all, such as a reserve
            // address whose only new password expired unused.
            throw new Refusal(login.Password is null && login.NewPassword is null ? "empty_reserve_password" : "invalid_password");
        }
        // Open can refuse the sign-in while another device is playing. The message is deleted only
        // after it has succeeded, so the player can still read his password.
        var reply = Sessions.Open(call, Account.Find(call.Server, login.Account)!);
        DeleteLetter(call.Server, login.Account);
        reply["reserveFlag"] = login.IsReserve;
        return reply;
    }

    /// <summary>Adds a reserve e-mail login to a social network account.</summary>
    [Action("reserveEmail", PerHour = 20)]
    private static JObject? Reserve(Call call)
    {
        // Guests have to register instead, and e-mail accounts already have a login of this kind.
        if (call.Account.Registration is 0 or Registration)
            throw new Refusal("already_registered");
        var email = call.Text("email", MaxEmailLength);
        CheckEmail(call, email);
        Store(call, email, isReserve: true, password: null);
        // Reads back the row that Store has just written under the same key, so it can't be
        // missing.
        SendNewPassword(call, Find(call, email)!);
        return null;
    }

    [Action("resetEmailPassword", Open = true, PerHour = 20)]
    private static JObject? ResetPassword(Call call)
    {
        SendNewPassword(call, Find(call, call.Text("email", MaxEmailLength)) ?? throw new Refusal("invalid_credentials"));
        return null;
    }

    [Action("changeNickname")]
    private static JObject? ChangeNickname(Call call)
    {
        Rename(call, call.Text("nickname", MaxNameLength), "name_exists");
        // Loads the account again, because call.Account was read before the change and still has
        // the old name.
        call.SignedIn = Account.Find(call.Server, call.Account.Id);
        return null;
    }

    /// <summary>Fails if the account has no e-mail address, neither as primary nor as reserve login.</summary>
    [Action("checkEmailStatus")]
    private static JObject? CheckStatus(Call call) =>
        call.Account.Registration == call.Int("regType")
        && call.Db.Exists("select 1 from email_login where account = ?1", call.Account.Id)
            ? null
            : throw new Refusal("not_found_social");

    [Status]
    private static void AddAddress(Call call, JObject status)
    {
        // Without a row the tuple has its default value, whose Email is null, so the pattern fails
        // and the status gets neither field.
        if (call.Db.First("select email, is_reserve from email_login where account = ?1",
                row => (Email: row.GetString(0), IsReserve: row.GetInt32(1) != 0), call.Account.Id) is { Email: { } email } login)
        {
            status["userEmail"] = email;
            status["reserveEmail"] = login.IsReserve;
        }
    }

    /// <summary>
    /// The case expression has no else branch, so an expired new password is read as null and
    /// callers needn't check the time.
    /// </summary>
    private static Login? Find(Call call, string email) => call.Db.First(
        "select account, email, is_reserve, password, case when new_password_until > ?2 then new_password end from email_login where email_key = ?1",
        row => new Login(row.GetInt64(0), row.GetString(1), row.GetInt32(2) != 0, row.GetTextOrNull(3), row.GetTextOrNull(4)),
        Names.Key(email), call.Now);

    /// <summary>Validates the input with the same rules as the client's form.</summary>
    private static void CheckNewLogin(Call call)
    {
        var rules = call.Server.Rules["config"];
        // First, because the name of a player who has forgotten his account is taken too.
        CheckEmail(call, call.Text("email", MaxEmailLength));
        if (call.TextOrNull("name", MaxNameLength) is { } name)
            CheckName(call, name, "name_occupied");
        var password = call.Text("password", MaxPasswordLength);
        // Allows only printable ASCII characters, from the space to the tilde. The refusal carries
        // the least length for the client.
        if (password.Length < rules.Int("minPasswordLength") || password.Any(letter => letter is < ' ' or > '~'))
            throw new Refusal("invalid_password", new JObject { ["minPasswordLength"] = rules.Int("minPasswordLength") });
    }

    private static void CheckEmail(Call call, string email)
    {
        // TryCreate also accepts an address with a display name; comparing the parsed address with
        // the input rejects that form. Control characters are sought in the untrimmed text, so a
        // line break at the end is refused too.
        if (!MailAddress.TryCreate(email.Trim(), out var address) || address.Address != email.Trim() || email.Any(char.IsControl))
            throw new Refusal("invalid_email");
        if (call.Db.Exists("select 1 from email_login where email_key = ?1", Names.Key(email)))
            throw new Refusal("email_in_use");
    }

    private static void CheckName(Call call, string name, string whenTaken)
    {
        var least = call.Server.Rules["config"].Int("minNameLength");
        name = name.Trim();
        // The length counts without outer spaces: with a minimum of 3, " ab " has 2 characters and
        // is refused. Letters of all scripts are allowed.
        if (name.Length < least || !name.All(letter => char.IsLetterOrDigit(letter) || letter is ' ' or '_'))
            throw new Refusal("invalid_name", new JObject { ["minNameLength"] = least });
        if (call.Db.Exists("select 1 from account where name_key = ?1", Names.Key(name)))
            throw new Refusal(whenTaken);
    }

    internal static void Rename(Call call, string name, string whenTaken)
    {
        // If only case or outer spaces change, as from "bob" to "Bob", the check is skipped, since
        // it would find the player's own row and report the name as taken.
        if (Names.Key(name) != Names.Key(call.Account.Name))
            CheckName(call, name, whenTaken);
        call.Db.Run("update account set name = ?2, name_key = ?3 where id = ?1", call.Account.Id, name.Trim(), Names.Key(name));
        // call.Account still holds the old name here, although the row has been updated.
        ClanNames.Rename(call.Server, call.Account.Name, name.Trim());
    }

    private static void Store(Call call, string email, bool isReserve, string? password)
    {
        call.Db.Run(
            "insert or replace into email_login (account, email, email_key, is_reserve, password) values (?1, ?2, ?3, ?4, ?5)",
            call.Account.Id, email.Trim(), Names.Key(email), isReserve ? 1 : 0, password);
        // Lifts the mark that EndLogin sets. Both hash the normalized key, which has to stay so
        // for the row to be found.
        call.Db.Run("delete from ended_login where hash = ?1", Sessions.Hash(Names.Key(email)));
    }

    /// <summary>Remembers that nobody may create the account with this address again, except by a new registration.</summary>
    public static void EndLogin(GameServer server, long account)
    {
        if (server.Db.Text("select email_key from email_login where account = ?1", account) is { } email)
            server.Db.Run("insert or ignore into ended_login (hash) values (?1)", Sessions.Hash(email));
    }

    /// <summary>
    /// Without a mail service, the message is written to a file in the server's folder that only its owner can read. It is
    /// deleted once the player has signed in. Until then its password stays valid, as anybody can ask for another one.
    /// </summary>
    private static void SendNewPassword(Call call, Login login)
    {
        var file = FindLetter(call.Server, login.Account);
        // While a new password is valid and its message still exists, the hash is kept and only
        // its time is extended: asked at 10:00 and again at 20:00, it lasts until 20:00 the next
        // day. The plain text is null then, so the file isn't rewritten. Otherwise a new password
        // replaces the earlier one.
        var (password, hash) = login.NewPassword is { } known && File.Exists(file) ? (null, known) : Passwords.Make(call);
        call.Db.Run(
            "update email_login set new_password = ?2, new_password_until = ?3 where account = ?1",
            login.Account, hash, call.Now + NewPasswordLasts);
        if (password is not null && file is not null)
            AtomicFile.Write(
                file, Encoding.UTF8.GetBytes($"To: {login.Email}\nA new password, good for one day: {password}\n"), isSecret: true);
    }

    /// <summary>Another program may hold the file, for example because the player has it open. Then it is only logged.</summary>
    public static void DeleteLetter(GameServer server, long account)
    {
        if (FindLetter(server, account) is not { } letter || AtomicFile.Find(letter) is null)
            return;
        try
        {
            AtomicFile.Delete(letter);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            server.Log($"The message with a new password can't be deleted: {error.Message}");
        }
    }

    /// <summary>
    /// Null if the server has no folder. The name depends only on the account, so a later message
    /// overwrites the earlier one.
    /// </summary>
    private static string? FindLetter(GameServer server, long account) =>
        server.Folder is { } folder ? Path.Combine(folder, ServerHost.LetterFolder, $"{account}.txt") : null;
}
