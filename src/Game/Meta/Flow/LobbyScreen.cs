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

    /// <summary>Makes the next lobby register the guest with VK, so that he can join the game's community.</summary>
    public static bool sJoinGroup;

    public QvSpriteButton playAsGuest, playAsVK, play, register, logout, continuee, contLogout;

    /// <summary>An invisible button that receives the back key.</summary>
    public QvButtonBase fakeButton;

    public QvTextMesh nameText, legalLabel, versionLabel;
    public QvButtonBase legalButton;

    /// <summary>
    /// The buttons for players without an account, for guests who are signed in, and for accounts that have to sign in again.
    /// </summary>
    public QvOpacityController panel1, panel2, panel3;

    /// <summary>The icons of the available sign-in providers.</summary>
    public Transform center;

    public Func<Transform, string, float, QvSprite> iconPrototype;

    private bool _isProcessing;

    static LobbyScreen() => World.onReset += () =>
    {
        error = null;
        s_logout = RemoveMode.None;
        sOfferRegistration = false;
        sJoinGroup = false;
    };

    private static Player player => Player.current;

    private static bool isGuest => player.cache.registerType == RegisterProvider.Guest;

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
        legalLabel.text = Localization.GetMessage("Lobby.Legal1") + " & " + Localization.GetMessage("Lobby.Legal2");
        while (!player.isLoaded)
            yield return null;
        if (removed == RemoveMode.None && EndsSave(shownError))
            removed = RemoveMode.SaveDelete;
        if (removed != RemoveMode.None)
            yield return player.Logout(removed);
        if (shownError is not null)
            ShowError(shownError, null);
        ChoosePanel(isWaitingForAnswer: shownError == "prev_session");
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

    private void ChoosePanel(bool isWaitingForAnswer)
    {
        var hasAccount = !string.IsNullOrEmpty(player.cache.remoteToken) || !isGuest || player.isOnline;
        var shown = !hasAccount ? panel1 : isGuest && player.isOnline ? panel2 : panel3;
        foreach (var panel in (QvOpacityController[])[panel1, panel2, panel3])
            panel.opacity = panel == shown ? 1 : 0;
        if (shown == panel1)
            ShowProviders();
        if (shown != panel3)
            return;
        nameText.text = isGuest
            ? Utilities.Paint(CommonUI.current.negativeColor, Localization.GetMessage("LobbyScreen.Guest"))
            : Shorten(player.cache.name, ShownName);
        if (!isWaitingForAnswer && Remote.remoteSessionToken is null)
            StartCoroutine(WaitForOperation(provider.BeforeContinueGame(this)));
    }

    private void ShowProviders()
    {
        const float Distance = 40;
        var count = RegisterProvider.GetCountAvailableProvider();
        var x = -15f * (count - 1) - 10 * ((count - 1) / 2);
        for (var i = 0; i < count; i++, x += Distance)
        {
            var id = RegisterProvider.GetIdAvailableProvider(i);
            iconPrototype(center, id is RegisterProvider.Apple or RegisterProvider.Google ? "chat_icon2" : RegisterProvider.GetIcon(id), x);
        }
    }

    private void OfferAccount()
    {
        if (!player.isOnline || !isGuest || _isProcessing)
            return;
        if (sJoinGroup)
            // Signing in instead would replace the guest's game.
            StartCoroutine(WaitForOperation(RegisterProvider.GetRegisterProvider(RegisterProvider.Vk, false).Register(this)));
        else if (sOfferRegistration)
            SelectRegType(RegType.Register);
        sJoinGroup = false;
        sOfferRegistration = false;
    }

    public void SelectRegType(RegType type)
    {
        var popup = Popup.Spawn(Popup.Prototype<SelectRegTypePopup>());
        popup.type = type;
        popup.onResult = chosen =>
        {
            if (chosen.provider is { } picked)
                StartCoroutine(WaitForOperation(
                    type == RegType.Register ? picked.Register(this) : picked.Authenticate(this, RegType.NewGame)));
        };
    }

    /// <summary>Disables the buttons until the operation fails. A successful one loads another scene.</summary>
    private IEnumerator WaitForOperation(RegisterProviderOperation operation)
    {
        _isProcessing = true;
        yield return operation;
        if (!operation.IsSuccessful)
            _isProcessing = false;
    }

    private static string Shorten(string? name, int length) =>
        name is null ? "" : name.Length > length ? name[..length] + "..." : name;
}
