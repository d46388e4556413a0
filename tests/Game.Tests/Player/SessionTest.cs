using System.Collections;

namespace Hexbanner.Tests;

/// <summary>A player who is signed in, and a simulated server whose replies a test can set.</summary>
public abstract class SessionTest : GameTest
{
    private readonly FakeServer server = FakeServer.Start();

    protected SessionTest() => Begin();

    protected static Player player => Player.current;

    /// <summary>Handles the requests. At first there is no server.</summary>
    protected Action<string, JObject, PendingCall> answer { set => server.answer = value; }

    /// <summary>The forms of the saves that reached the server.</summary>
    protected List<JObject> received { get; } = [];

    /// <summary>Lets the server accept every save, with this addition to the reply.</summary>
    protected void Accept(string result = "{}") => answer = (_, form, request) =>
    {
        received.Add(form);
        request.Answer(new JObject { ["result"] = JValue.FromJson(result) });
    };

    protected static void Finish(IEnumerator steps)
    {
        var routine = player.hostBehaviour.StartCoroutine(steps);
        Assert.True(HeadlessHost.RunUntil(() => routine.isDone, 100));
        Assert.Null(routine.error);
    }

    protected static ISaveManagerSaveResult Save(bool isLocalSave = false)
    {
        var save = SaveManager.Save(player, isLocalSave);
        Assert.True(HeadlessHost.RunUntil(() => save.IsCompleted, 100));
        return save;
    }

    protected static void Begin()
    {
        Finish(player.StartNewGame(CreatureFaction.Knights));
        Remote.SetRemoteSession("session");
        GameConfig.isConfigured = true;
        player.isOnline = true;
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
    }

    /// <summary>Kills the game, and starts it again with its save.</summary>
    protected static PlayerLoginResult Restart()
    {
        Kill();
        GameConfig.isConfigured = true;
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
        var loaded = SaveManager.Load();
        if (!loaded.HasData)
            return PlayerLoginResult.Offline;
        var login = player.Login(loaded, null);
        Finish(login);
        return login.Result;
    }
}
