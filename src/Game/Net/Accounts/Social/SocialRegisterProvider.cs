namespace Hexbanner;

/// <summary>
/// Signs in through the player's account at a social network. The network's plugin lets him sign in there and gives the game a
/// token; the game's server asks the network whose it is.
/// </summary>
public abstract partial class SocialRegisterProvider : RegisterProvider
{
    /// <summary>The device has the network's plugin.</summary>
    protected abstract bool isAvailable { get; }

    /// <summary>There is something by which the server can tell who the player is.</summary>
    protected abstract bool hasToken { get; }

    /// <summary>Something that opens the account again without asking the player.</summary>
    protected virtual bool hasStoredLogin => hasToken;

    /// <summary>Lets the player sign in to the network.</summary>
    /// <param name="answered">Called once: whether he has.</param>
    protected abstract void SignIn(Action<bool> answered);

    /// <param name="isSilent">With what this device has stored as well.</param>
    protected abstract RemoteRequestAuth MakeSignIn(string? oldSession, bool isSilent);

    /// <summary>Binds the current game to the player's account at the network.</summary>
    protected abstract RemoteRequestSecure MakeRegistration();

    /// <summary>Takes what the server has answered to a sign-in or a registration.</summary>
    protected virtual void Keep(JObject? result) { }

    protected virtual void WhenRegistered() { }

    /// <summary>The network's account has another game, which the player can open instead of his current one.</summary>
    protected abstract string conflictQuestion { get; }

    protected abstract string cantConnectAccount { get; }

    /// <summary>The network, or the server, won't have the player's token.</summary>
    protected abstract void TellCantConnect();

    protected virtual void TellNotSignedIn() => TellCantConnect();

    protected virtual void TellSignInRefused(RemoteError error) => TellCantConnect();

    public override RegisterProviderOperation NewGame(Component host) => Run(host, new NewGameOperation(this));

    public override RegisterProviderOperation QuickLogin(Component host, string? oldSessionToken) =>
        Run(host, new LoginOperation(this, oldSessionToken));

    public override RegisterProviderOperation Register(Component host) => RunInteractive(host, new RegOperation(this));

    public override RegisterProviderOperation Authenticate(Component host, RegType type) =>
        RunInteractive(host, new AuthOperation(this));

    /// <summary>There is nothing to check.</summary>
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

    /// <summary>The first lesson leads to a new game, which then gets bound to the network's account.</summary>
    private void StartNewGame()
    {
        NewGameScreen.s_idProvider = id;
        Loader.LoadLevel(StartTutorial.SceneName);
    }
}
