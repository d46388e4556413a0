using System.Collections;

namespace Hexbanner;

/// <summary>
/// The first screen for players without a session: here they start a new game, continue, or sign in. Other screens send the
/// player back here with an error key, and the parts of the local save to delete.
/// </summary>
public sealed partial class LobbyScreen : SingletonBehaviour<LobbyScreen>
{
    private const int ShownName = 20;

    /// <summary>The key of an error message that the next lobby shows.</summary>
    public static string? error;

    /// <summary>The parts of the local save that the next lobby deletes.</summary>
    public static RemoveMode s_logout = RemoveMode.None;

    /// <summary>Makes the next lobby offer the guest to register.</summary>
    public static bool sOfferRegistration;

    /// <summary>Makes the next lobby ask a registered player whether he wants to sign out.</summary>
    public static bool sOfferSignOut;

    /// <summary>Makes the next lobby register the guest with VK, so that he can join the game's community.</summary>
    public static bool sJoinGroup;

    public QvSpriteButton playAsGuest, playAsVK, play, register, logout, continuee, contLogout;

    /// <summary>An invisible button that receives the back key.</summary>
    public QvButtonBase fakeButton;

    public QvTextMesh nameText, legalLabel, versionLabel;
    public QvButtonBase legalButton, soundButton;

    /// <summary>
    /// The buttons for players without an account, for guests who are signed in, and for accounts that have to sign in again.
    /// </summary>
    public QvOpacityController panel1, panel2, panel3;

    /// <summary>The icons of the available sign-in providers.</summary>
    public Transform center;

    public Func<Transform, string, float, QvSprite> iconPrototype;

    private bool _isProcessing;

    /// <summary>The player only came to change his account. If he declines, he returns to where he was.</summary>
    private bool _isVisit;

    static LobbyScreen() => World.onReset += () =>
    {
        error = null;
        s_logout = RemoveMode.None;
        sOfferRegistration = false;
        sOfferSignOut = false;
        sJoinGroup = false;
    };

    private static Player player => Player.current;

    private static bool isGuest => player.cache.registerType == RegisterProvider.Guest;

    /// <summary>Whether the player has registered, but not begun his first game.</summary>
    private static bool isWaitingForGame =>
        EmailRegisterProvider.newAccountName is not null && !player.isOnline && string.IsNullOrEmpty(player.cache.remoteToken);

    private static EmailRegisterProvider emailProvider =>
        (EmailRegisterProvider)RegisterProvider.GetRegisterProvider(RegisterProvider.Email, false);

    private static RegisterProvider provider => RegisterProvider.GetRegisterProvider(player.cache.registerType, true);

    /// <summary>Loads the lobby and signs the player out.</summary>
    public static void Logout(RemoveMode full, string? errorCode)
    {
        s_logout = full;
        error = string.IsNullOrEmpty(errorCode) ? null : errorCode;
        Loader.LoadLevel("lobby");
    }

    /// <summary>
    /// Loads the lobby, where accounts are created and changed. During a battle the player is asked first, because leaving it counts
    /// as a defeat.
    /// </summary>
    public static void ManageAccount(Popup opener)
    {
        if (BattleScene.current == null)
            Leave();
        else
            PromptPopup.Ask(Localization.GetMessage("LobbyScreen.LeaveBattle"), Leave).AsWarning();

        void Leave()
        {
            opener.Close();
            sOfferRegistration = isGuest;
            sOfferSignOut = !isGuest;
            Loader.LoadLevel("lobby");
        }
    }

    public static void TryAgain() => Scenes.Load(Scenes.current);

    protected override void DoAwake()
    {
        if (!player.isLoaded)
            LoaderScreen.InitializeGame();
    }

    protected override void WhenStarted() => StartCoroutine(Show());

    private IEnumerator Show()
    {
        QvSoundManager.current.PlayMusic(Tables.CityMusic[GlobalRandom.Range(0, Tables.CityMusic.Length)], true);
        var (shownError, removed) = (error, s_logout);
        error = null;
        s_logout = RemoveMode.None;
        var overlay = Loader.FinishLoading();
        versionLabel.text = GameConfig.GetVersionString();
        legalLabel.text = Localization.GetMessage("Lobby.Legal1") + $" {Localization.GetMessage("Common.And")} " + Localization.GetMessage("Lobby.Legal2");
        while (!player.isLoaded)
            yield return null;
        if (removed == RemoveMode.None && EndsSave(shownError))
            removed = RemoveMode.SaveDelete;
        if (removed == RemoveMode.None && Remote.isLost)
        {
            LoaderScreen.Restart();
            yield break;
        }
        var isSignedOut = removed != RemoveMode.None || (player.isOnline && !Remote.isAuthenticated);
        if (isSignedOut)
            yield return Leave(removed);
        if (shownError is not null)
            ShowError(shownError, null);
        // Who has just been signed out is told why, or has said goodbye. He isn't asked for his password at once.
        ChoosePanel(asksForPassword: shownError != "prev_session" && !isSignedOut);
        do
            yield return null;
        while (QvTextureManager.current.isLoading);
        Wire();
        yield return overlay.Hide();
        PrepareCityAndMap();
        if (ChangeResolutionScreen.shouldConfirm)
            yield return ChangeResolutionScreen.AskToConfirm();
        OfferAccount();
    }

    private void ChoosePanel(bool asksForPassword)
    {
        var hasAccount = !string.IsNullOrEmpty(player.cache.remoteToken) || !isGuest || player.isOnline || isWaitingForGame;
        var shown = !hasAccount ? panel1 : isGuest && player.isOnline ? panel2 : panel3;
        foreach (var panel in (QvOpacityController[])[panel1, panel2, panel3])
            panel.opacity = panel == shown ? 1 : 0;
        if (shown == panel1)
            ShowProviders();
        if (shown != panel3)
            return;
        nameText.text = isWaitingForGame ? Shorten(EmailRegisterProvider.newAccountName, ShownName) : isGuest
            ? Utilities.Paint(CommonUI.current.negativeColor, Localization.GetMessage("LobbyScreen.Guest"))
            : Shorten(player.cache.name, ShownName);
        if (asksForPassword && !isWaitingForGame && Remote.remoteSessionToken is null)
            StartCoroutine(WaitForOperation(provider.BeforeContinueGame(this)));
    }

    private void ShowProviders()
    {
        const float Distance = 40;
        var count = RegisterProvider.GetCountAvailableProvider();
        if (count == 1)
            return;
        var x = -15f * (count - 1) - 10 * ((count - 1) / 2);
        for (var i = 0; i < count; i++, x += Distance)
        {
            var id = RegisterProvider.GetIdAvailableProvider(i);
            iconPrototype(center, id is RegisterProvider.Apple or RegisterProvider.Google ? "chat_icon2" : RegisterProvider.GetIcon(id), x);
        }
    }

    private void OfferAccount()
    {
        _isVisit = sOfferRegistration || sOfferSignOut;
        if (sOfferSignOut && player.isOnline && !isGuest)
            AskToSignOut();
        sOfferSignOut = false;
        if (!player.isOnline || !isGuest || _isProcessing)
            return;
        if (EmailRegisterProvider.newAccountName is not null)
            StartCoroutine(FinishRegistration());
        else if (sJoinGroup)
            // Signing in instead would replace the guest's game.
            StartCoroutine(WaitForOperation(RegisterProvider.GetRegisterProvider(RegisterProvider.Vk, false).Register(this)));
        else if (sOfferRegistration)
            SelectRegType(RegType.Register);
        sJoinGroup = false;
        sOfferRegistration = false;
    }

    public void SelectRegType(RegType type)
    {
        // A choice of one needs no question.
        if (RegisterProvider.GetCountAvailableProvider() == 1)
        {
            Open(emailProvider);
            return;
        }
        var popup = Popup.Spawn(Popup.Prototype<SelectRegTypePopup>());
        popup.type = type;
        popup.onResult = chosen =>
        {
            if (chosen.provider is { } picked)
                Open(picked);
        };

        void Open(RegisterProvider picked) => StartCoroutine(WaitForOperation(
            type == RegType.Register ? picked.Register(this) : picked.Authenticate(this, RegType.NewGame)));
    }

    /// <summary>Disables the buttons until the operation fails. A successful one loads another scene.</summary>
    private IEnumerator WaitForOperation(RegisterProviderOperation operation)
    {
        _isProcessing = true;
        yield return operation;
        if (!operation.IsSuccessful)
            Stay();
    }

    /// <summary>Repeats a registration that was interrupted after the game had begun.</summary>
    private IEnumerator FinishRegistration()
    {
        var operation = emailProvider.NewGame(this);
        yield return WaitForOperation(operation);
        if (operation.IsSuccessful)
            Loader.LoadLevel("lobby");
    }

    /// <summary>Lets a guest who already has another game stay here, because only here he can leave this one for it.</summary>
    public void EndVisit() => _isVisit = false;

    private void Stay()
    {
        _isProcessing = false;
        if (_isVisit && player.isOnline)
            Loader.LoadLevel(MetagameScreen.lastScene);
        _isVisit = false;
    }

    private static string Shorten(string? name, int length) =>
        name is null ? "" : name.Length > length ? name[..length] + "..." : name;
}
