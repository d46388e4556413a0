using System.Collections;

namespace Hexbanner;

/// <summary>
/// The start-up behind the loading overlay: gets the configuration from the server, opens the session and loads the first screen.
/// Other screens return here to sign in again.
/// </summary>
public sealed partial class LoaderScreen : GameScreen
{
    private const string SceneName = "loader", Lobby = "lobby", City = "main";

    private static string? s_sceneToReturn;
    private static bool s_initializeOnly, s_restart;

    private string? _returnScene;

    /// <summary>Returns to the previous scene even if signing in fails.</summary>
    private bool _initializeOnly;

    static LoaderScreen() => World.onReset += () => SetParameters(null, false, false);

    private static Player player => Player.current;

    [Scene(SceneName)]
    private static void Build()
    {
        var root = new GameObject("LoaderScreen");
        ScreenPicture.AddTitle(root.transform);
        root.AddComponent<LoaderScreen>();
    }

    /// <summary>Signs in, then returns to the current scene.</summary>
    public static void TryLogin()
    {
        SetParameters(Scenes.current, false, false);
        Scenes.Load(SceneName);
    }

    /// <summary>Loads the player and the configuration, then returns to the current scene.</summary>
    public static void InitializeGame()
    {
        SetParameters(Scenes.current, true, false);
        Scenes.Load(SceneName);
    }

    /// <summary>Restarts the game without closing it.</summary>
    /// <param name="sceneToReturn">The scene to load afterwards; null for the first screen.</param>
    public static void Restart(string? sceneToReturn = null)
    {
        SetParameters(sceneToReturn, false, true);
        Loader.LoadLevel(SceneName);
    }

    public static void LoadErrorScreen(UpdateGameScreenStatus status, string errorCode = "", string detail = "")
    {
        UpdateGameScreen.status = status;
        UpdateGameScreen.errorCode = errorCode;
        UpdateGameScreen.detailErrorCode = detail;
        Scenes.Load("update_game");
    }

    private static void SetParameters(string? sceneToReturn, bool initializeOnly, bool restart)
    {
        s_sceneToReturn = sceneToReturn;
        s_initializeOnly = initializeOnly;
        s_restart = restart;
    }

    protected override void WhenStarted() => StartCoroutine(Start());

    private IEnumerator Start()
    {
        _returnScene = s_sceneToReturn;
        _initializeOnly = s_initializeOnly && _returnScene is not null;
        var isRestart = s_restart;
        SetParameters(null, false, false);
        Loader.FinishLoading();
        LobbyScreen.error = null;
        if (isRestart)
            yield return ForgetLastStart();
        while (!player.isLoaded)
            yield return null;
        player.autobattleFree.InitParams();
        RegisterProvider.Initialize();
        PlatformExtrasManager.LogLaunchGame();
        var save = SaveManager.Load();
        yield return save;
        GoogleAnalytics.Initialize();
        PlatformExtrasManager.InstallReferrerInit();
        PlatformExtrasManager.SignInSilently();
        yield return OpenSession(IsUsable(save) ? save : null);
    }

    /// <summary>An account or a save that can't be read at the moment must not be replaced by a new game.</summary>
    protected override bool WhenRoutineFailed(Exception error)
    {
        if (error is not (IOException or UnauthorizedAccessException))
            return false;
        StartTroubleScreen.Open(
            StartTroubleScreen.Describe(StorageTrouble.Unknown, error.Message),
            () => System.Threading.Tasks.Task.CompletedTask,
            () =>
            {
                SetParameters(null, false, restart: true);
                Scenes.Load(SceneName);
            });
        return true;
    }

    private static IEnumerator ForgetLastStart()
    {
        yield return player.Restart();
        GameConfig.Restart();
    }

    private static bool IsUsable(ISaveManagerLoadResult save) =>
        save is { IsSuccessful: true, HasData: true } && !string.IsNullOrWhiteSpace(save.SessionToken);
}
