/*
 * Plays one person's side of live battles without real connections, driven from outside by calls
 * and frames. Open comes first and ties logs, requests and sockets to delegates of the caller. For
 * each battle, Begin resets the world and signs a new player in, Play starts a coroutine that
 * registers the ticket and loads the battle scene, and repeated calls of Step let that coroutine
 * and the battle go on. The results gather in static fields, from which Step and ReadDecisions
 * answer.
 */
using System.Collections;

namespace Hexbanner.Workbench;

/// <summary>Game code that runs inside a <see cref="Device"/>, in that device's own copy of the assemblies.</summary>
internal static class LiveGame
{
    private const string UnseenArena = "live_arena";

    /// <summary>Connects this device with the server.</summary>
    public static readonly SimulatedNetwork network = new();

    private static readonly List<string> errors = [];
    private static BattleRecord record = new();
    /// <summary>
    /// Empty until the battle scene has got its record, then "fights", and "won" or "lost" once the
    /// battle has ended.
    /// </summary>
    private static string state = "";

    /// <summary>Initializes the game of a device. Called once.</summary>
    public static void Open(
        string folder, string settings, Func<string, string, byte[], (int, string?, byte[])> answer,
        Func<Action<int, int, string?>, (Action<string>, Action<int>)> dial)
    {
        App.saveFolder = folder;
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                errors.Add(text);
        };
        Startup.Register();
        Scenes.Add(UnseenArena, () =>
        {
            var arena = BattleArena.Build(Templates.Of(BattleArena.MakePlainScene));
            BattleArena.AddTeamPlaces(arena);
            BattleArenas.AddObstacles(arena.gameObject, ["rock1"]);
        });
        network.answer = answer;
        HttpTransport.Use(network);
        GameServerConfig.Use((JObject)JValue.FromJson(settings)!);
        WebSocketConnection.Use(url => new MemorySocket(url, dial));
    }

    /// <summary>Creates a new player with an account. Returns the account's id.</summary>
    public static int Begin(int seed)
    {
        World.Reset();
        errors.Clear();
        record = new BattleRecord();
        state = "";
        // Seeded after the reset and before the sign-in, so that whatever the sign-in draws from
        // the global generator starts from this seed.
        GlobalRandom.Seed(seed);
        var routine = Player.current.hostBehaviour.StartCoroutine(SignIn());
        // RunUntil steps the frames itself, so Begin returns only with a finished sign-in. A
        // routine that doesn't finish and one that fails end in the same exception, with the
        // logged errors as a hint.
        if (!HeadlessHost.RunUntil(() => routine.isDone) || routine.error is not null)
            throw new InvalidOperationException($"The game doesn't begin. {routine.error} {string.Join(' ', errors)}");
        return Player.current.userId;
    }

    private static IEnumerator SignIn()
    {
        var player = Player.current;
        yield return player.StartNewGame(CreatureFaction.Knights);
        var request = Remote.NewGame(CreatureFaction.Knights);
        // Login gets this request and needs its answer, so the request has to be finished first.
        yield return request;
        yield return (IEnumerator)player.Login(request);
    }

    /// <summary>Connects to the server, waits for the match and plays it.</summary>
    /// <param name="arena">True for the match's own arena with all visuals.</param>
    public static void Play(string ticket, int seed, int lastRound, string mode, bool withVisuals) =>
        Player.current.hostBehaviour.StartCoroutine(PlayMatch(ticket, new RandomAi(seed) { lastRound = lastRound }, mode, withVisuals));

    private static IEnumerator PlayMatch(string ticket, BattleStateBase mind, string mode, bool withVisuals)
    {
        var connection = new NetworkConnection(WebSocketConnection.Make("ws://memory/live"), reconnectionAvailable: true);
        yield return connection.Connect();
        connection.GetEvent(out _);
        connection.Send(new JObject { ["c"] = "register", ["token"] = ticket }, NetworkConnection.MainQueue);
        var message = default(NetworkEvent);
        // The default event has no command, so at least one event is read. Events before "session"
        // are dropped, and until it comes the coroutine keeps waiting and the state stays empty.
        while (message.command != "session")
        {
            yield return connection;
            connection.GetEvent(out message);
        }
        var configuration = LiveModes.Configure(mode, connection, message.jsonValue!);
        configuration.substitute = mind;
        // Both flags are written in every mode: a "duel" sets both to false, a "hunt" only the
        // second to true.
        Player.current.onlineArenaBattle = mode == "arena";
        Player.current.onlineHuntBattle = mode == "hunt";
        BattleConfiguration.Await(configuration);
        Player.current.onBattleEnd.AddListener(_ => state = BattleResult.win ? "won" : "lost");
        yield return Scenes.Load(withVisuals ? configuration.scene : UnseenArena);
        // The scene is created in the next frame.
        while (BattleScene.current == null)
            yield return null;
        BattleScene.current.record = record;
        state = "fights";
    }

    /// <summary>Runs some frames of this device, and closes all alerts.</summary>
    public static string Step(int frames, float seconds)
    {
        for (var i = 0; i < frames; i++)
            World.StepFrame(seconds);
        // Alerts are closed once per call, after the last frame: with 10 frames, an alert that
        // opens in the third stays open during the other seven.
        foreach (var popup in EngineObject.FindObjectsOfType<AlertPopup>())
            popup.Close();
        return state;
    }

    /// <summary>State hashes after each decision since <paramref name="from"/>, with a description of the decision.</summary>
    public static (ulong Hash, string What)[] ReadDecisions(int from) =>
        [.. record.entries.Skip(from).Select(entry => (entry.stateHash, entry.ToString()))];

    /// <summary>
    /// Also false as long as there is no battle scene, so false doesn't by itself mean a broken
    /// connection.
    /// </summary>
    public static bool IsConnected() =>
        BattleScene.current is { configuration: PvpBattleConfiguration { isDisconnected: false } };

    public static string[] TakeErrors()
    {
        // Copied before the list is cleared, so each error is handed out once.
        string[] taken = [.. errors];
        errors.Clear();
        return taken;
    }

    public static string Describe() => BattleScene.current is { } scene && scene != null
        ? $"round {scene.currentRound}, {scene.currentStack?.creature.name} of {scene.currentPlayer?.GetType().Name}, "
            + $"over: {scene.isOver}"
        : $"no battle, \"{state}\"";
}
