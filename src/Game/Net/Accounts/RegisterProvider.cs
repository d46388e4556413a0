namespace Hexbanner;

/// <summary>
/// A kind of account, and everything that depends on it: signing in, registering, friends and communities. Long operations
/// run as routines of a host component, which has to outlive them.
/// </summary>
public abstract partial class RegisterProvider
{
    public const int Guest = 0, Email = 1, Vk = 2, Fb = 3, Apple = 4, Yandex = 5, Google = 6;

    /// <summary>The server's error code for a kind of account that it refuses.</summary>
    public const string ProhibitedError = "prohibited_reg_type";

    private LoadingPopup? _processing;

    public bool isInitialized { get; protected set; }

    /// <summary>Shows a loading popup while it is true.</summary>
    public bool isProcessing
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                _processing = LoadingPopup.Create(Localization.GetMessage("RegisterProvider.Connection"), 0.5f, 1);
            else if (_processing != null)
                _processing.Close();
        }
    }

    /// <summary>The name of this kind of account in reports.</summary>
    public abstract string trackingCode { get; }

    /// <summary>Signs out on this device.</summary>
    public abstract void Disconnect();

    /// <summary>Called at each start; sets <see cref="isInitialized"/> when the provider is ready.</summary>
    public abstract void DoAwake();

    /// <summary>Binds a game that has just begun to an account of this kind.</summary>
    public abstract RegisterProviderOperation NewGame(Component host);

    /// <summary>Signs in without asking, with what is stored on this device.</summary>
    public abstract RegisterProviderOperation QuickLogin(Component host, string? oldSessionToken);

    /// <summary>Binds the current account to this provider.</summary>
    public abstract RegisterProviderOperation Register(Component host);

    /// <summary>Lets the player sign in to an account of this kind.</summary>
    public abstract RegisterProviderOperation Authenticate(Component host, RegType type);

    public abstract RegisterProviderOperation ContinueGame(Component host);

    /// <summary>Whether the player can sign in this way on this device; if not, he is told.</summary>
    public virtual bool CheckAvailable() => true;

    /// <summary>A check before the lobby offers to go on.</summary>
    public abstract RegisterProviderOperation BeforeContinueGame(Component host);

    public virtual RegisterProviderOperationFriends GetInvitees() => RegisterProviderOperationFriends.Strangers();
    public abstract void InviteFriends(CityMan spot);
    public virtual RegisterProviderOperationPhoto GetPhotoUser(Component host) => RegisterProviderOperationPhoto.Fail();

    /// <summary>Opens the community of the provider's network; the game's own where there is no network.</summary>
    public virtual RegisterProviderOperation? JoinPlatformGroup()
    {
        PlatformUtilities.OpenUrl(GameConfig.gameUrl);
        return null;
    }

    /// <summary>Opens the game's community on the provider's network.</summary>
    public abstract RegisterProviderOperation? JoinGameGroup();

    /// <summary>Whether the two communities have a page that could be opened.</summary>
    public virtual bool hasGameGroup => EmailRegisterProvider.gameGroupUrl != "";
    public virtual bool hasPlatformGroup => GameConfig.gameUrl != "" && GameConfig.gameUrl != EmailRegisterProvider.gameGroupUrl;

    /// <summary>Sets up the account button of the settings: a guest can register, others see through whom they sign in.</summary>
    public void ConfigureButton(
        QvButtonBase button, QvTextMesh registerLabel, QvTextMesh profileLabel, QvSprite icon, Popup owner)
    {
        var sign = GetIcon(id);
        registerLabel.opacity = sign == "" ? 1 : 0;
        profileLabel.opacity = icon.opacity = sign == "" ? 0 : 1;
        icon.Play(sign);
        button.Tap = _ =>
        {
            owner.Close();
            Loader.LoadLevel("lobby");
        };
    }

    /// <summary>The server reports another account, or another kind of it: drops what belonged to the old one.</summary>
    public virtual void RegistrationUpdated(int oldType, int newType, PlayerCache cache) { }
}
