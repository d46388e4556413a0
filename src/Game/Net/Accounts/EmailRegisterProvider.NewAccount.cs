using System.Collections;

namespace Hexbanner;

// Registering before the first game. The server creates accounts only together with a game, so until then this device keeps what the
// player has entered: he may close the game in the tutorial.
public sealed partial class EmailRegisterProvider
{
    private static PlayerCache cache => Player.current.cache;

    /// <summary>The name in a registration whose game hasn't begun yet; null if there is none.</summary>
    public static string? newAccountName => cache.newAccount is { } account ? account.String("name") ?? "" : null;

    /// <summary>Begins the game of a registration that was made in this run or an earlier one.</summary>
    public void BeginNewAccount()
    {
        Recall();
        NewGameScreen.s_idProvider = Email;
        Loader.LoadLevel(NewGameScreen.firstScene);
    }

    public override RegisterProviderOperation NewGame(Component host)
    {
        if (password is null)
            Recall();
        var operation = new NewGameOperation();
        host.StartCoroutine(operation.StartNewGame(name, email ?? "", password ?? ""));
        return operation;
    }

    /// <summary>Registers the game with its former address and password, after the server has lost the account.</summary>
    public static IEnumerator RegisterAgain(string? name, string? email, string? encryptedPassword)
    {
        if (email is null || Reveal(encryptedPassword) is not { } password)
            yield break;
        using var request = Remote.RegisterEmail(name, email, password);
        yield return request;
        if (request.status == RemoteRequestStatus.OK)
            Save(password);
    }

    /// <summary>
    /// What a game that waits on this device has to know of its owner, in case the server loses his account. He has signed out, so his
    /// password can only be checked, not read.
    /// </summary>
    public static JObject? DescribeOwner(PlayerCache cache) =>
        cache.registerType == Email && cache.userEmail != "" && Reveal(cache.encryptedPassword) is { } password
            ? new JObject { ["name"] = cache.name, ["email"] = cache.userEmail, ["password"] = PasswordHash.Make(password) }
            : null;

    public static bool IsOwner(JObject? owner, string email, string password) =>
        AccountRules.IsSameEmail(owner.String("email"), email) && PasswordHash.Matches(password, owner.String("password"));

    /// <summary>Stores the account of the owner on this device again, as it was before he signed out.</summary>
    public static void Recall(JObject owner, string password)
    {
        cache.registerType = Email;
        cache.name = owner.String("name");
        cache.remoteEmail = cache.userEmail = owner.String("email")!;
        Save(password);
    }

    private void Remember(RegisterEmailPopup form)
    {
        (name, email, password) = (form.nameInput, form.emailInput, form.passwordInput);
        cache.newAccount = new JObject { ["name"] = name, ["email"] = email, ["password"] = Protect(password!) };
        SaveManager.SaveCache(Player.current);
    }

    private void Recall()
    {
        name = cache.newAccount.String("name");
        email = cache.newAccount.String("email");
        password = Reveal(cache.newAccount.String("password"));
    }

    /// <summary>Registers a new game with the address and password that the player entered before it started.</summary>
    private sealed class NewGameOperation : RegisterProviderOperation
    {
        public IEnumerator StartNewGame(string? name, string email, string password)
        {
            using var request = Remote.RegisterEmail(name, email, password);
            yield return request;
            var isRegistered = request.status == RemoteRequestStatus.OK;
            // Without a reply, the lobby tries it again.
            if (request.error?.CheckOffline() != true)
                cache.newAccount = null;
            if (isRegistered)
                Save(password);
            else
                SaveManager.SaveCache(Player.current);
            yield return Utilities.WaitForPopup(AlertPopup.Create(Localization.GetMessage(
                isRegistered ? "EmailRegisterProvider.RegistrationComplete" : "EmailRegisterProvider.CantRegister")));
            Complete(isRegistered);
        }
    }
}
