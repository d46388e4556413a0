using System.Collections;
using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>
/// The game against the real server, which keeps its world in memory. Both follow the clock of the frames, which a test may
/// move with <see cref="Clock.Skip"/>.
/// </summary>
public abstract class OnlineTest : GameTest
{
    private readonly MemoryServer online;

    protected OnlineTest() => online = new MemoryServer();

    protected static Player player => Player.current;

    protected Wire wire => online.wire;

    /// <summary>Null while it is down.</summary>
    protected GameServer? server => online.server;

    /// <summary>Until <see cref="RestartServer"/> every request fails.</summary>
    protected void StopServer() => online.Stop();

    /// <summary>Only the database is left of the old one.</summary>
    protected void RestartServer() => online.Start();

    /// <summary>A new player with a new account.</summary>
    protected void Begin(CreatureFaction faction = CreatureFaction.Knights)
    {
        Finish(player.StartNewGame(faction));
        var request = Remote.NewGame(faction);
        Finish(request);
        Assert.Equal(RemoteRequestStatus.OK, request.status);
        var token = request.result.String("token");
        SignIn(player.Login(request));
        player.cache.remoteToken = token;
        SaveManager.SaveCache(player);
    }

    /// <summary>Gets the server's configuration, without which the city starts the game again.</summary>
    protected static void Configure()
    {
        var config = Remote.GetConfig();
        Finish(config);
        GameConfig.Load(config.result);
    }

    /// <summary>The game ends without a word, starts again, and goes on with the files of this device.</summary>
    protected void Restart()
    {
        Kill();
        wire.Clear();
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
        SignIn(player.Login(SaveManager.Load(), null));
    }

    /// <summary>Another computer: it has no files of this player.</summary>
    protected static void MoveToOtherComputer()
    {
        Kill();
        foreach (var file in Directory.GetFiles(App.saveFolder))
            File.Delete(file);
        World.Reset();
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
    }

    /// <summary>A component for the routines of an account provider.</summary>
    protected static Component MakeHost()
    {
        ExampleGround.Show();
        return new GameObject("Host").AddComponent<Camera>(camera => camera.enabled = false);
    }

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
