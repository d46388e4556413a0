namespace Hexbanner;

/// <summary>
/// The base of social network accounts. The network's plugin signs the player in and returns a token, which the game server
/// verifies with the network.
/// </summary>
public abstract partial class SocialRegisterProvider : RegisterProvider
{
    /// <summary>Whether the plugin has a token for the game server.</summary>
    protected abstract bool hasToken { get; }

    /// <summary>Whether this device has credentials for a silent sign-in.</summary>
    protected virtual bool hasStoredLogin => hasToken;

    /// <summary>Lets the player sign in to the network.</summary>
    /// <param name="answered">Called once, with whether the player has signed in.</param>
    protected abstract void SignIn(Action<bool> answered);

    /// <param name="isSilent">Also use the login token that is stored on this device.</param>
    protected abstract RemoteRequestAuth MakeSignIn(string? oldSession, bool isSilent);

    /// <summary>Creates the request that binds the current game to the player's account at the network.</summary>
    protected abstract RemoteRequestSecure MakeRegistration();

    /// <summary>Stores the data of a successful sign-in or registration reply.</summary>
    protected virtual void Keep(JObject? result) { }

    protected virtual void WhenRegistered() { }

    /// <summary>The question that is asked if the network's account already has another game.</summary>
    protected abstract string conflictQuestion { get; }

    protected abstract string cantConnectAccount { get; }

    /// <summary>Tells the player that the network or the game server has refused the token.</summary>
    protected abstract void AlertCantConnect();

    protected virtual void AlertNotSignedIn() => AlertCantConnect();

    protected virtual void AlertSignInRefused(RemoteError error) => AlertCantConnect();

    public override RegisterProviderOperation NewGame(Component host) => Run(host, new NewGameOperation(this));

    public override RegisterProviderOperation QuickLogin(Component host, string? oldSessionToken) =>
        Run(host, new LoginOperation(this, oldSessionToken));

    public override RegisterProviderOperation Register(Component host) => RunInteractive(host, new RegOperation(this));

    public override RegisterProviderOperation Authenticate(Component host, RegType type) =>
        RunInteractive(host, new AuthOperation(this));

    public override RegisterProviderOperation BeforeContinueGame(Component host) => RegisterProviderOperation.Fail();

    public override RegisterProviderOperation ContinueGame(Component host) => CheckAvailable()
        ? Run(host, new ContinueOperation(this))
        : RegisterProviderOperation.Fail();

    private RegisterProviderOperation RunInteractive(Component host, NetworkOperation operation)
    {
        if (!CheckAvailable())
            return RegisterProviderOperation.Fail();
        Player.current.SkipReservedLogin();
        return Run(host, operation);
    }

    private static NetworkOperation Run(Component host, NetworkOperation operation)
    {
        host.StartCoroutine(operation.Run());
        return operation;
    }

    public override bool CheckAvailable()
    {
        if (!isAvailable)
            AlertPopup.Create(Localization.GetMessageFormat("RegisterProvider.Unavailable", GetLabel(id)));
        return isAvailable;
    }

    /// <summary>Starts the tutorial of a new game, which is then bound to the network's account.</summary>
    private void StartNewGame()
    {
        NewGameScreen.s_idProvider = id;
        Loader.LoadLevel(NewGameScreen.firstScene);
    }
}
