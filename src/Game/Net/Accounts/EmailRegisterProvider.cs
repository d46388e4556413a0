/*
 * Connects the account forms and the silent sign-in to operations that a caller can wait for. Each
 * entry point creates an operation, starts its coroutine or hooks it to a form's callbacks, and
 * returns it at once; the callbacks complete it later. An existing game is registered through
 * Register, while Authenticate also lets a new player enter his data, which is kept in the cache
 * until NewGame sends it. The name, email and password fields carry that data between the two
 * steps.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The provider of accounts with an e-mail address and a password.</summary>
public sealed partial class EmailRegisterProvider : RegisterProvider
{
    /// <summary>Entered before a new game starts, which is then registered with them.</summary>
    public string? name;
    public string? email;
    /// <summary>
    /// Null tells NewGame to read all three fields back from the cache, as after a restart between
    /// the registration and the first game.
    /// </summary>
    public string? password;

    public override string trackingCode => "email";

    /// <summary>
    /// There is nothing to load, so the provider is ready at once.
    /// </summary>
    public override void DoAwake() => isInitialized = true;

    /// <summary>Deletes the salt, so that the stored password can no longer be decrypted.</summary>
    public override void Disconnect() => PlatformExtrasManager.DeleteSalt();

    public override RegisterProviderOperation QuickLogin(Component host, string? oldSessionToken)
    {
        var operation = new LoginOperation();
        host.StartCoroutine(operation.Login(oldSessionToken));
        return operation;
    }

    public override RegisterProviderOperation Register(Component host)
    {
        var operation = new RegOperation();
        var form = Popup.Spawn(Templates.Load<RegisterEmailPopup>("Popups/RegisterUserProfilePopup")!);
        // Cancelling has to complete the operation too, or its caller would go on waiting.
        form.onCancel = _ => operation.Complete(false);
        // Finish reports the success and then returns to the last metagame scene.
        form.onRegister = (_, _) => operation.Finish();
        return operation;
    }

    /// <summary>
    /// The form can end in three ways: cancelled, signed in to an existing account, or filled in
    /// for a new one. OpenSignIn handles the first two, and the callback below the third.
    /// </summary>
    public override RegisterProviderOperation Authenticate(Component host, RegType type)
    {
        var operation = new SignInOperation();
        var form = OpenSignIn(host, operation);
        form.checkMode = type == RegType.NewGame;
        form.onRegister = (registered, _) =>
        {
            // Has to come first: it sets the name that the message shows, and it saves the data
            // that BeginNewAccount reads back. The entry thus survives if the game is closed while
            // the message is open.
            Remember(registered);
            AlertPopup.Create(Localization.GetMessageFormat("EmailRegisterProvider.BeginsWithGame", name)).onClose = _ =>
            {
                registered.Close();
                // Completed before BeginNewAccount loads another scene.
                operation.Complete(true);
                BeginNewAccount();
            };
        };
        return operation;
    }

    /// <summary>Asks for the password of the stored address, once no other popup is open.</summary>
    public override RegisterProviderOperation BeforeContinueGame(Component host)
    {
        var operation = new SignInOperation();
        host.StartCoroutine(AskPassword(host, operation));
        return operation;
    }

    /// <summary>
    /// Continuing takes the same path, so the player is asked for his password here as well.
    /// </summary>
    public override RegisterProviderOperation ContinueGame(Component host) => BeforeContinueGame(host);

    private static IEnumerator AskPassword(Component host, SignInOperation operation)
    {
        yield return PopupBase.WaitUntilAllClosed();
        OpenSignIn(host, operation).Configure(Player.current.cache.remoteEmail);
    }

    private static AuthenticateEmailPopup OpenSignIn(Component host, SignInOperation operation)
    {
        var form = Popup.Spawn(Popup.Prototype<AuthenticateEmailPopup>());
        form.onCancel = _ => operation.Complete(false);
        // The form passes on its authentication request, so the operation only has to load the
        // account and then store the password.
        form.onLogin = (signedIn, request) =>
            host.StartCoroutine(operation.Login((RemoteRequestAuth)request, signedIn.passwordInput));
        return form;
    }

    /// <summary>
    /// Clears this provider's stored sign-in when the account changes to another type. For a change
    /// to e-mail it is kept, as it belongs to the new registration.
    /// </summary>
    public override void RegistrationUpdated(int oldType, int newType, PlayerCache cache)
    {
        base.RegistrationUpdated(oldType, newType, cache);
        if (newType == Email)
            return;
        cache.remoteEmail = null;
        cache.encryptedPassword = null;
    }

    /// <summary>
    /// The link in an invitation: the page where a friend installs the game, with a referrer parameter that names the inviting
    /// player.
    /// </summary>
    public static string invitationUrl
    {
        get
        {
            // The game's own page stands in where the platform has no store page. If that is empty
            // too, the result is an empty string.
            var page = PlatformUtilities.storePageUrl is { Length: > 0 } store ? store : GameConfig.gameUrl;
            // A page that already has a query, such as "?id=5", is continued with "&referrer=",
            // any other with "?referrer=". In the value, %3d and %26 are an encoded "=" and "&",
            // which keeps medium and source inside the one referrer parameter.
            return page == ""
                ? ""
                : $"{page}{(page.Contains('?') ? '&' : '?')}referrer=utm_medium%3demail_share%26utm_source%3d{Player.current.userId}";
        }
    }

    public override void InviteFriends(CityMan spot) =>
        PromptPopup.Ask(Localization.GetMessage("EmailRegisterProvider.InviteFriends"), () => PlatformUtilities.Share(
            invitationUrl, Localization.GetMessage("EmailRegisterProvider.FriendsMessage")));

    public override RegisterProviderOperation JoinGameGroup()
    {
        OpenGameGroup();
        var operation = new RegOperation();
        // Completes as soon as the page has been requested; success doesn't mean that the player
        // has joined.
        operation.Complete(true);
        return operation;
    }

    /// <summary>The game's community page in the player's language.</summary>
    public static string gameGroupUrl =>
        (Localization.currentLocale == LocalizationLanguage.Russian ? GameConfig.vkPlatformGameGroupUrl : GameConfig.server.fbPageUrl)
            is { Length: > 0 } page ? page : GameConfig.gameUrl;

    public static void OpenGameGroup() => PlatformUtilities.OpenUrl(gameGroupUrl);
}
