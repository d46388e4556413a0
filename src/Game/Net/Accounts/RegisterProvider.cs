namespace Hexbanner;

/// <summary>
/// An account type (guest, e-mail or a social network) with all that depends on it: signing in, registering, friends and
/// communities. Operations run as coroutines of a host component, which must outlive them.
/// </summary>
public abstract partial class RegisterProvider
{
    public const int Guest = 0, Email = 1, Vk = 2, Fb = 3, Apple = 4, Yandex = 5, Google = 6;

    /// <summary>The server's error code for an account type that it doesn't allow.</summary>
    public const string ProhibitedError = "prohibited_reg_type";

    private LoadingPopup? _processing;

    public bool isInitialized { get; protected set; }

    /// <summary>While true, a loading popup is shown.</summary>
    public bool isProcessing
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                _processing = LoadingPopup.Create(Localization.GetMessage("RegisterProvider.Connection"), waitTime: 0.5f, minimumShowTime: 1);
            else if (_processing != null)
                _processing.Close();
        }
    }

    /// <summary>The name of this account type in tracking reports.</summary>
    public abstract string trackingCode { get; }

    /// <summary>Signs out on this device.</summary>
    public abstract void Disconnect();

    /// <summary>Called at each start; sets <see cref="isInitialized"/> when the provider is ready.</summary>
    public abstract void DoAwake();

    /// <summary>Binds a game that has just been started to an account of this type.</summary>
    public abstract RegisterProviderOperation NewGame(Component host);

    /// <summary>Signs in silently, with the credentials that are stored on this device.</summary>
    public abstract RegisterProviderOperation QuickLogin(Component host, string? oldSessionToken);

    /// <summary>Binds the current account to this provider.</summary>
    public abstract RegisterProviderOperation Register(Component host);

    /// <summary>Lets the player sign in to an account of this type.</summary>
    public abstract RegisterProviderOperation Authenticate(Component host, RegType type);

    public abstract RegisterProviderOperation ContinueGame(Component host);

    /// <summary>Whether this device has what the provider needs. Others aren't offered.</summary>
    public virtual bool isAvailable => true;

    /// <summary>Whether the player can sign in this way on this device; if not, an alert tells him.</summary>
    public virtual bool CheckAvailable() => true;

    /// <summary>Runs before the lobby offers to continue the game.</summary>
    public abstract RegisterProviderOperation BeforeContinueGame(Component host);

    public virtual RegisterProviderOperationFriends GetInvitees() => RegisterProviderOperationFriends.Placeholders();
    public abstract void InviteFriends(CityMan spot);
    public virtual RegisterProviderOperationPhoto GetPhotoUser(Component host) => RegisterProviderOperationPhoto.Fail();

    /// <summary>Opens the provider's community about games, or the game's own one without a network.</summary>
    public virtual RegisterProviderOperation? JoinPlatformGroup()
    {
        PlatformUtilities.OpenUrl(GameConfig.gameUrl);
        return null;
    }

    /// <summary>Opens the game's community on the provider's network.</summary>
    public abstract RegisterProviderOperation? JoinGameGroup();

    /// <summary>Whether the community pages have a URL.</summary>
    public virtual bool hasGameGroup => EmailRegisterProvider.gameGroupUrl != "";
    public virtual bool hasPlatformGroup => GameConfig.gameUrl != "" && GameConfig.gameUrl != EmailRegisterProvider.gameGroupUrl;

    /// <summary>
    /// Sets up the account button of the settings: guests can register, others see the provider that they sign in with.
    /// </summary>
    public void ConfigureButton(
        QvButtonBase button, QvTextMesh registerLabel, QvTextMesh profileLabel, QvSprite icon, Popup owner)
    {
        var sign = GetIcon(id);
        registerLabel.opacity = sign == "" ? 1 : 0;
        profileLabel.opacity = icon.opacity = sign == "" ? 0 : 1;
        icon.Play(sign);
        button.Tap = _ => LobbyScreen.ManageAccount(owner);
    }

    /// <summary>Called when the server reports another account or account type. Deletes the stored data of the old one.</summary>
    public virtual void RegistrationUpdated(int oldType, int newType, PlayerCache cache) { }
}
