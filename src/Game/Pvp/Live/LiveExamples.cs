/*
 * Runs live battles without a server. Each example builds a session, gives it to a configuration
 * together with a LiveExamples socket, and loads the battle's scene. The socket stays silent until
 * the battle sends a text with "ready"; SendText then queues the prepared lines, each with the
 * time at which it falls due. From then on keepWaiting and GetEvent release them one at a time
 * against the same clock, Time.unscaled.
 */
namespace Hexbanner;

/// <summary>Examples of live battles, with a socket that plays back prepared messages.</summary>
internal sealed class LiveExamples : WebSocketConnection
{
    /// <summary>
    /// Kept in the order of the prepared lines, not sorted by Due. Only the front is looked at, so
    /// a line with a short delay waits behind an earlier one with a longer delay; list the lines
    /// with rising delays.
    /// </summary>
    private readonly Queue<(double Due, WebSocketEvent Happened)> events = new();
    private (float After, string Text)[] lines = [];

    public override string url => "example";
    /// <summary>
    /// An empty queue counts as waiting too, which is the state before "ready" is sent.
    /// </summary>
    public override bool keepWaiting => !events.TryPeek(out var next) || next.Due > Time.unscaled;

    [Example("live")]
    private static void Chat() => Open(
        (0, """{"c":"ready"}"""),
        (1, """{"c":"m","p":1,"i":1}"""),
        (8, """{"c":"m","p":1,"i":5}"""),
        (12, """{"c":"m","p":1,"msg":"<b>Nice</b> hat!"}"""));

    [Example("live-rival")]
    private static void Rival() => Open((0, """{"c":"ready"}"""), (0.1f, """{"c":"disconnected","p":1,"id":0}"""));

    [Example("live-lost")]
    private static void Lose() => Open((0, """{"c":"ready"}"""), (8, "close"));

    [Example("live-team")]
    private static void Team() => Open(
        (connection, session) => new TeamFightPvpBattleConfiguration(connection, session, 1),
        (0, """{"c":"ready"}"""), (4, """{"c":"m","p":1,"i":3}"""));

    [Example("live-raid")]
    private static void Raid() => OpenBeside(
        RaidbossBattleConfiguration.CreateConfiguration, "Orcs", "Ogre", "Goblin", "GoblinSling", "Orc", "GoblinBeer", "Minotaur", "GoblinYoung");

    /// <summary>A clan member helps in a battle of the campaign.</summary>
    [Example("live-help")]
    private static void Help() =>
        OpenBeside(HelpCampaignBattleConfiguration.CreateConfiguration, null, "Bandit", "ArcherBandit", "Wulf");

    /// <summary>Two players against an army that the AI leads.</summary>
    private static void OpenBeside(
        Func<NetworkConnection, JValue, PvpBattleConfiguration> configure, string? faction, params string[] army) => Open((connection, session) =>
    {
        // Each name becomes one stack of 12 creatures, so the raid's seven names make an army of
        // 84.
        var enemy = new JObject { ["army"] = army.Select(name => (JValue?)new JObject { ["id"] = name, ["count"] = 12 }).ToJArray() };
        if (faction is not null)
            enemy["faction"] = faction;
        var match = (JObject)session;
        // Index 2 is where the raid configuration looks for its boss, so the army takes the place
        // of the third described player.
        match.Array("players")![2] = enemy;
        // The constructor of the help battle looks up this campaign and battle and throws if the
        // campaign data lacks them.
        match["campaignParams"] = JValue.FromJson("""{"campaign": "c1", "battle": "1_4", "sc": "arena_4", "furyFactor": 0}""");
        return configure(connection, match);
    }, (0, """{"c":"ready"}"""));

    private static void Open(params (float After, string Text)[] lines) =>
        Open((connection, session) => new PvpBattleConfiguration(connection, session), lines);

    private static void Open(
        Func<NetworkConnection, JValue, PvpBattleConfiguration> configure, params (float After, string Text)[] lines)
    {
        SampleGame.Open(Player.current);
        Player.current.cache.vars.raw = new JObject { ["showEnemyRunes"] = true, ["showEnemyRating"] = true };
        // The indexes 1, 2 and 3 leave 0 for the local player. A team battle accepts the session
        // only if these four cover 0 to 3 exactly once.
        var session = new JObject
        {
            ["players"] = new JArray
            {
                Describe(1, "Alda", "Knights"), Describe(2, "Brunhilda", "Northern"), Describe(3, "Corvin", "Pirates"),
                Describe(4, "Dagna", "Elves"),
            },
            ["random"] = 7,
            ["arenaObstacles"] = 7,
            ["cooldown"] = 120,
            ["turnTime"] = JValue.FromJson("""{"initial": 20, "earlyMin": 15, "earlyMax": 30, "earlyIncrement": 10, "lateRound": 9}"""),
            ["allyIndex"] = 1,
            ["enemyIndex0"] = 2,
            ["enemyIndex1"] = 3,
        };
        var battle = configure(new NetworkConnection(new LiveExamples { lines = lines }, true), session);
        BattleConfiguration.Await(battle);
        Scenes.Load(battle.scene);
    }

    /// <summary>Another player with the same army as the local one.</summary>
    private static JObject Describe(int id, string name, string faction)
    {
        var player = Player.current;
        // All four players get the army of the current preset; only the fields set below tell them
        // apart. Id 2, for example, gets the rating 1182.
        var record = (JObject)DuelsConfiguration.MakePlayerArmyJson(player.currentEquipPreset, -1, forPvp: true, friendlyPvp: false)!;
        (record["id"], record["name"], record["level"], record["rating"]) = (id, name, player.level, 1180 + id);
        (record["faction"], record["currentSkin"]) = (faction, faction + "Common");
        return record;
    }

    protected override void SendText(string text, int queue)
    {
        // The delays count from this message and not from connecting, so the time the scene takes
        // to load doesn't use them up.
        if (!text.Contains("\"ready\"", StringComparison.Ordinal))
            return;
        // The text "close" stands for a lost connection and becomes a close event with 1006, the
        // WebSocket code for a connection that ended without a closing handshake. Other texts are
        // delivered as messages.
        foreach (var (after, line) in lines)
            events.Enqueue((Time.unscaled + after, line == "close"
                ? new(WebSocketEventType.Close, null, 1006, "")
                : WebSocketEvent.Message(line)));
    }

    /// <summary>
    /// Hands out at most one event per call, so a caller that wants everything that is due has to
    /// repeat the call until it returns false.
    /// </summary>
    public override bool GetEvent(out WebSocketEvent happened)
    {
        happened = default;
        if (keepWaiting)
            return false;
        happened = events.Dequeue().Happened;
        return true;
    }

    public override WebSocketConnection Connect() => this;
    public override WebSocketConnection Ping() => this;
    public override void Disconnect(ushort closeCode, string? reason) { }
    public override void Dispose() { }
}
