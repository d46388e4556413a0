using System.Collections;

namespace Hexbanner;

/// <summary>
/// Where the player arrives without a session: he begins a game, goes on with his own, or signs in. Whoever sends him back
/// here leaves an error to show, and says how much of the local save goes.
/// </summary>
public sealed partial class LobbyScreen : SingletonBehaviour<LobbyScreen>
{
    private const int ShownName = 20;

    /// <summary>To be shown by the next lobby.</summary>
    public static string? error;

    /// <summary>What the next lobby deletes before it opens.</summary>
    public static RemoveMode s_logout = RemoveMode.None;

    /// <summary>A guest wants to register: the next lobby asks him how.</summary>
    public static bool sOfferRegistration;

    /// <summary>A guest wants to join the game's community, for which he has to sign in to its network.</summary>
    public static bool sJoinGroup;

    public QvSpriteButton playAsGuest, playAsVK, play, register, logout, continuee, contLogout;

    /// <summary>Answers the back key.</summary>
    public QvButtonBase fakeButton;

    public QvTextMesh nameText, legalLabel, versionLabel;
    public QvButtonBase legalButton;

    /// <summary>For who has no account yet, for a guest with a session, and for an account that has to be opened again.</summary>
    public QvOpacityController panel1, panel2, panel3;

    /// <summary>Shows through whom the player can sign in.</summary>
    public Transform center;

    public Func<Transform, string, float, QvSprite> iconPrototype;

    private bool _isProcessing;

    static LobbyScreen() => World.forgotten += () =>
    {
        error = null;
        s_logout = RemoveMode.None;
        sOfferRegistration = false;
        sJoinGroup = false;
    };

    private static Player player => Player.current;

    private static bool isGuest => player.cache.registerType == RegisterProvider.Guest;

    private static RegisterProvider provider => RegisterProvider.GetRegisterProvider(player.cache.registerType, true);

    /// <summary>Sends the player back to the lobby.</summary>
    public static void Logout(RemoveMode full, string? errorCode)
    {
        s_logout = full;
        error = string.IsNullOrEmpty(errorCode) ? null : errorCode;
        Loader.LoadLevel("lobby");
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
            StartCoroutine(WaitForOperation(
                RegisterProvider.GetRegisterProvider(RegisterProvider.Vk, false).Authenticate(this, RegType.Register)));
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

    /// <summary>The buttons rest until an operation has failed. One that succeeds leads to another scene.</summary>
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
