using System.Collections;

namespace Hexbanner;

/// <summary>The choice of the first faction, after the start tutorial.</summary>
public sealed partial class NewGameScreen : SingletonBehaviour<NewGameScreen>
{
    public const string SceneName = "new_game";

    /// <summary>The sign-in provider with which the new game is registered.</summary>
    public static int s_idProvider;

    public Backdrop background;
    public QvButtonBase knightsButton, piratesButton;

    /// <summary>Starts with the Northern faction, despite its name.</summary>
    public QvButtonBase academyButton;

    static NewGameScreen() => World.onReset += () =>
    {
        s_idProvider = RegisterProvider.Guest;
        firstScene = StartTutorial.SceneName;
    };

    /// <summary>Where a new game begins: with the tutorial, unless only the server was missing after it.</summary>
    public static string firstScene { get; private set; } = StartTutorial.SceneName;

    private static Player player => Player.current;

    protected override void DoAwake()
    {
        if (!player.isLoaded)
            LoaderScreen.InitializeGame();
    }

    protected override void WhenStarted() => StartCoroutine(Show());

    private IEnumerator Show()
    {
        QvSoundManager.current.PlayMusic(Tables.CityMusic[GlobalRandom.Range(0, Tables.CityMusic.Length)], true);
        PlatformExtrasManager.LogSuccessfulTutorial(StartTutorial.EventName);
        var overlay = Loader.FinishLoading();
        do
            yield return null;
        while (!player.isLoaded || QvTextureManager.current.isLoading);
        overlay.Hide();
        knightsButton.Tap = _ => StartCoroutine(StartNewGame(CreatureFaction.Knights));
        academyButton.Tap = _ => StartCoroutine(StartNewGame(CreatureFaction.Northern));
        piratesButton.Tap = _ => StartCoroutine(StartNewGame(CreatureFaction.Pirates));
    }

    /// <summary>Creates an account on the server. After any error the player returns to the lobby.</summary>
    public IEnumerator StartNewGame(CreatureFaction faction)
    {
        knightsButton.IsEnabled = false;
        academyButton.IsEnabled = false;
        piratesButton.IsEnabled = false;
        var loading = LoadingPopup.Create(Localization.GetMessage("NewGameScreen.Connection"), waitTime: 0.5f, minimumShowTime: 1);
        yield return player.StartNewGame(faction);
        using (var request = Remote.NewGame(faction))
        {
            yield return request;
            if (request.error is { } refusal)
            {
                loading.Close();
                firstScene = SceneName;
                AlertPopup.Create(Localization.GetMessage(
                        refusal.code == "version_conflict" ? "NewGameScreen.ForceUpdate" : "NewGameScreen.CantStartNewGame"))
                    .onClose = _ => LoadLobby();
                yield break;
            }
            var login = player.Login(request);
            yield return login;
            if (login.Result != PlayerLoginResult.OK)
            {
                loading.Close();
                yield return player.Logout(RemoveMode.None);
                LobbyScreen.ShowError(LobbyScreen.GetLoginError(login.Result), LoadLobby);
                yield break;
            }
            firstScene = StartTutorial.SceneName;
            player.cache.remoteToken = request.result.String("token");
            // Written at once: the server sends the token only here, and registering can take long.
            SaveManager.SaveCache(player);
        }
        PlatformExtrasManager.TrackNewGame();
        var binding = RegisterProvider.GetRegisterProvider(s_idProvider, false).NewGame(this);
        s_idProvider = RegisterProvider.Guest;
        yield return binding;
        if (!binding.IsSuccessful)
            loading.Close();
        yield return SaveManager.Save(player, isLocalSave: true);
        Loader.LoadLevel("comics_start");
    }

    private static void LoadLobby() => Loader.LoadLevel("lobby");
}
