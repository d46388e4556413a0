using System.Collections;
using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>
/// Runs the game with the real server and an in-memory database. Both use the simulated clock, which a test can advance with <see
/// cref="Clock.Skip"/>.
/// </summary>
public abstract class OnlineTest : GameTest
{
    protected readonly MemoryServer online;

    protected OnlineTest() => online = new MemoryServer();

    protected static Player player => Player.current;

    protected SimulatedNetwork network => online.network;

    /// <summary>Null while the server is stopped.</summary>
    protected GameServer? server => online.server;

    /// <summary>Reads the player's last save from the server's database.</summary>
    protected JObject ReadStoredSave() =>
        server!.Db.First("select document from save where account = ?1", row => row.GetJson(0), player.userId)!;

    /// <summary>Stops the server. All requests fail until <see cref="RestartServer"/>.</summary>
    protected void StopServer() => online.Stop();

    /// <summary>Starts a new server with the same database.</summary>
    protected void RestartServer() => online.Start();

    /// <summary>Starts a new game with a new account.</summary>
    protected void Begin(CreatureFaction faction = CreatureFaction.Knights)
    {
        Finish(player.StartNewGame(faction));
        CreateAccount();
    }

    /// <summary>Creates an account with the game that has been started.</summary>
    protected static void CreateAccount()
    {
        var request = Remote.NewGame(player.faction);
        Finish(request);
        Assert.Equal(RemoteRequestStatus.OK, request.status);
        var token = request.result.String("token");
        SignIn(player.Login(request));
        player.cache.remoteToken = token;
        SaveManager.SaveCache(player);
    }

    /// <summary>Loads the server's configuration, without which the city restarts the game.</summary>
    protected static void Configure()
    {
        var config = Remote.GetConfig();
        Finish(config);
        GameConfig.Load(config.result);
    }

    /// <summary>Simulates a crash of the game and a restart with the files on disk.</summary>
    protected void Restart()
    {
        Kill();
        network.Clear();
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
        SignIn(player.Login(SaveManager.Load(), null));
    }

    /// <summary>Continues on another computer, which has no files of the player.</summary>
    protected static void MoveToOtherDevice()
    {
        Kill();
        foreach (var file in Directory.GetFiles(App.saveFolder))
            File.Delete(file);
        World.Reset();
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
    }

    /// <summary>Creates the host component for operations of an account provider.</summary>
    protected static Component MakeHost()
    {
        ExampleGround.Show();
        return new GameObject("Host").AddComponent<Camera>(camera => camera.enabled = false);
    }

    /// <summary>Waits until the title screen shows one of its three sets of buttons.</summary>
    protected static void WaitForLobby(Func<LobbyScreen, QvOpacityController> panel) => Assert.True(HeadlessHost.RunUntil(() =>
        Scenes.current == "lobby" && LobbyScreen.current is { } lobby && panel(lobby).opacity == 1 && EngineObject.FindObjectOfType<Loader>() == null));

    protected static ISaveManagerSaveResult Save()
    {
        var save = SaveManager.Save(player, false);
        Finish(save);
        return save;
    }

    protected static void Finish(IWaitable call) => Assert.True(HeadlessHost.RunUntil(() => call.isDone));

    protected static void Finish(IEnumerator steps)
    {
        var routine = player.hostBehaviour.StartCoroutine(steps);
        Assert.True(HeadlessHost.RunUntil(() => routine.isDone));
        Assert.Null(routine.error);
    }

    public override void Dispose()
    {
        base.Dispose();
        online.Dispose();
        GC.SuppressFinalize(this);
    }

    private static void SignIn(IPlayerLoginOperation login)
    {
        Finish((IEnumerator)login);
        Assert.Equal(PlayerLoginResult.OK, login.Result);
    }
}
