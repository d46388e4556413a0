/*
 * Runs battles on one device against a scripted peer and checks how the game reacts to bad, late
 * or missing messages, and what it sends itself. A test describes the players; Begin builds the
 * battle from that, loads a scene and returns once a remote player is to move, so that a decision
 * can follow at once. Say just hands a message over, so the tests run frames before they check its
 * effects. In the messages, p is a zero-based position in the players array, not an id: in a duel,
 * 1 is the opponent. The last two tests need no running battle.
 */
namespace Hexbanner.Tests;

/// <summary>A live battle in which the test sends the messages of the other players.</summary>
public class LiveBattleTests : GameTest
{
    private readonly Peer peer = new();
    private PvpBattleConfiguration battle = null!;

    private static Player player => Player.current;
    private static BattleScene scene => BattleScene.current;

    public LiveBattleTests()
    {
        SampleGame.Open(player);
        // Without the pauses that the server's rules add.
        player.cache.vars.raw = null;
        Run(2);
    }

    public override void Dispose()
    {
        // The peer's constructor has replaced the way in which sockets are made, for the whole
        // program. Null takes that back, or later tests would dial this peer.
        base.Dispose();
        WebSocketConnection.Use(null);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Builds the record of one player. "Archer:40,Footman:40" becomes two stacks of 40, in that
    /// order. The pairs in more are written last, so they replace defaults: ("level", 5) overrides
    /// the 10.
    /// </summary>
    private static JObject Describe(int id, string army, params (string Key, JValue? Value)[] more)
    {
        var record = new JObject
        {
            ["id"] = id,
            ["level"] = 10,
            ["faction"] = "Knights",
            ["army"] = army.Split(',').Select(unit => unit.Split(':'))
                .Select(unit => (JValue?)new JObject { ["id"] = unit[0], ["count"] = int.Parse(unit[1]) }).ToJArray(),
        };
        foreach (var (key, value) in more)
            record[key] = value;
        return record;
    }

    /// <param name="isPlayed">The test makes the player's decisions, instead of the AI.</param>
    private void Begin(JObject session, bool isPlayed = false)
    {
        session["random"] = 7;
        battle = PvpBattleConfiguration.CreateConfiguration(
            new NetworkConnection(peer.socket, false).Connect(), session, 1, EventType.Unknown);
        // With a substitute, the local side plays by itself, and a test has to send nothing but
        // the opponent's decisions.
        if (!isPlayed)
            battle.substitute = AILogicState.instance;
        BattleConfiguration.Await(battle);
        // Only arenas with a HUD have a turn clock.
        Scenes.Load(session.ContainsKey("turnTime") ? battle.scene : "simulation");
        Run(3);
        peer.Say("""{"c":"ready"}""");
        Assert.True(HeadlessHost.RunUntil(() => scene.currentPlayer is PvpRemoteBattlePlayer, 3000));
    }

    /// <summary>
    /// The opponent has two stacks, so after one of them has defended, the battle still needs
    /// another decision from him.
    /// </summary>
    private void BeginUsual(int? cooldown = null) => Begin(new JObject
    {
        ["players"] = new JArray { Describe(1, "Footman:5"), Describe(2, "Archer:40,Footman:40") },
        ["cooldown"] = cooldown,
    });

    [Theory]
    [InlineData("""{"c":"ad","p":1,"t":2,"tx":99,"ty":-5}""")]
    [InlineData("""{"c":"ad","p":1,"t":2,"tx":"left","ty":{}}""")]
    [InlineData("""{"c":"ad","p":1,"t":5,"tx":0,"ty":6}""")]
    [InlineData("""{"c":"ad","p":1,"t":6,"i":-7,"tx":1,"ty":1}""")]
    [InlineData("""{"c":"ad","p":1,"t":7,"s":"Fire.Arrow","tx":1,"ty":3}""")]
    [InlineData("""{"c":"ad","p":1,"t":11}""")]
    [InlineData("""{"c":"ad","p":1}""")]
    [InlineData("""{"c":"disconnected","p":1}""")]
    public void TheAITakesOverAfterAnInvalidDecision(string message)
    {
        // The first seven messages are decisions that can't be carried out, such as a target at
        // 99,-5 or coordinates that aren't numbers. The last one reports that the opponent has
        // left, which must have the same result.
        BeginUsual();
        peer.Say(message);
        Run(5);
        Assert.Equal(PvpBattleOfflineMode.RemoteDisconnect, battle.offlineModes);
        // Only the opponent counts as gone; the player's own connection is still up.
        Assert.False(battle.isDisconnected);
        EngineObject.FindObjectOfType<AlertPopup>()!.Close();
        // Now the AI decides for both sides, so the battle must reach its end without further
        // messages.
        Assert.True(HeadlessHost.RunUntil(() => scene.isOver, 20_000));
    }

    /// <summary>Otherwise the battle would depend on when they arrive, which differs between the devices.</summary>
    [Fact]
    public void DecisionsAfterAnInvalidOneAreIgnored()
    {
        BeginUsual();
        // Type 4 is Defend. This decision is valid, the next has a text as its type, and the
        // hundred after it would carry the battle past round 1 if they were executed.
        peer.Say("""{"c":"ad","p":1,"t":4}""");
        peer.Say("""{"c":"ad","p":1,"t":""}""");
        for (var i = 0; i < 100; i++)
            peer.Say("""{"c":"ad","p":1,"t":4}""");
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<AlertPopup>() != null, 3000));
        Assert.Equal(1, scene.currentRound);
    }

    /// <summary>With these numbers, the server detects devices that wait for each other.</summary>
    [Fact]
    public void AWaitingDeviceReportsHowManyCommandsItKnows()
    {
        // Commands named here are numbered and acknowledged. The constructor has cleared these
        // rules, so the test sets them again before it connects.
        player.cache.vars.raw = new JObject { ["commandsToDeliver"] = new JArray { "ad" } };
        BeginUsual();
        peer.Say("""{"c":"ad","p":1,"id":0,"t":4}""");
        // Batches of numbered commands have the ids as their keys and no "c" of their own, so
        // Heard(null) finds the batches.
        IEnumerable<JObject> Heard(string? command) =>
            peer.heard.Select(message => (JObject)JValue.FromJson(message)!).Where(message => message.String("c") == command);
        Assert.True(HeadlessHost.RunUntil(() => Heard("check").Any(), 20_000));
        // The opponent has sent one decision, hence 1 taken. The number sent must equal the size
        // of the largest batch.
        var check = Heard("check").Last();
        // Each batch repeats all commands, because the test doesn't acknowledge them.
        Assert.Equal((Heard(null).Max(batch => batch.Count), 1), (check.Int("sent"), check.Int("taken")));
    }

    [Theory]
    [InlineData(900, 300)]
    [InlineData(120, 120)]
    public void ALongBattleOnlyShortensTheCooldownOfTheNextDuel(int cooldown, int atMost)
    {
        // The duel begins with its full cooldown. By round 3, 900 seconds must have dropped to 300
        // at most, while 120 are already less and must not be raised. The range allows for up to
        // 60 seconds that pass meanwhile.
        player.chestDuels.ConsumeDuel(cooldown);
        BeginUsual(cooldown);
        for (var i = 0; i < 9; i++)
            peer.Say("""{"c":"ad","p":1,"t":4}""");
        Assert.True(HeadlessHost.RunUntil(() => scene.currentRound == 3, 3000));
        RunSeconds(1);
        Assert.InRange(player.chestDuels.secondsToDuel, atMost - 60, atMost);
    }

    /// <summary>
    /// Position 0 is the player, 1 his ally, and 2 and 3 are the enemies Corvin and Dagna. The ally
    /// gets no name here, and the alert is expected to call him "ally". The turnTime entry makes
    /// Begin load a scene with a turn clock.
    /// </summary>
    private static JObject MakeTeams(int turnSeconds) => new()
    {
        ["teamDuel"] = true,
        ["turnTime"] = new JObject { ["initial"] = turnSeconds },
        ["players"] = new JArray
        {
            Describe(1, "Footman:5"), Describe(2, "Wulf:5"), Describe(3, "Footman:5", ("name", "Corvin")), Describe(4, "Footman:5", ("name", "Dagna")),
        },
        ["allyIndex"] = 1,
        ["enemyIndex0"] = 2,
        ["enemyIndex1"] = 3,
    };

    [Fact]
    public void InATeamBattleThePlayerReadsWhoHasLeft()
    {
        Begin(MakeTeams(turnSeconds: 60));
        // All three messages arrive before a frame runs, so the alerts must queue up and keep this
        // order: position 3 is Dagna, 1 the ally, 2 Corvin.
        foreach (var gone in (int[])[3, 1, 2])
            peer.Say($$"""{"c":"disconnected","p":{{gone}}}""");
        var read = new List<string>();
        while (read.Count < 3)
        {
            Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<AlertPopup>() is { isAppeared: true }, 3000));
            var popup = EngineObject.FindObjectOfType<AlertPopup>()!;
            read.Add(popup.message);
            popup.Close();
            // A destroyed engine object equals null. Without this wait, the next pass could find
            // the closing popup again and read its message twice.
            Assert.True(HeadlessHost.RunUntil(() => popup == null, 3000));
        }
        foreach (var (text, who) in read.Zip(["Dagna", "ally", "Corvin"]))
            Assert.Contains(who, text, StringComparison.Ordinal);
    }

    /// <summary>The partner's time counts, whatever the enemies have left.</summary>
    [Fact]
    public void APartnerWhoseTimeIsOverIsReported()
    {
        Begin(MakeTeams(turnSeconds: 9));
        Assert.Equal(PlayerSide.Ally, scene.currentPlayer!.side);
        // If the enemies' clock counted, its 99 seconds would delay the report far beyond this
        // test. The partner's 9 seconds pass without a report, and it must have come after 18.
        scene.battleSceneTimer!.enemyTimer = 99;
        RunSeconds(9);
        Assert.DoesNotContain(peer.heard, IsCheck);
        RunSeconds(9);
        Assert.Contains(peer.heard, IsCheck);

        static bool IsCheck(string message) => message.Contains("\"check\"", StringComparison.Ordinal);
    }

    [Fact]
    public void InvalidMessagesOfAPeerAreIgnored()
    {
        BeginUsual();
        // Unlike an invalid decision of the opponent, none of these messages may hand his side to
        // the AI. The decision among them comes from position 7, which doesn't exist, and the
        // result must not change gold or rating.
        var (gold, rating) = (player.gold, player.cache.rating);
        foreach (var message in new[]
        {
            """{"c":"result","p":1,"delta":900,"status":{"rating":9000}}""", """{"c":"m","p":1,"i":{}}""", """{"c":"m","p":1,"msg":""}""",
            """{"c":"ha","p":1,"tx":-1,"ty":"x"}""", """{"c":"ac","p":1,"t":0,"i":-2000000000}""", """{"c":"ac","p":1,"t":9}""",
            """{"c":"ad","p":7,"t":4}""", """{"c":"end","p":1,"win":false}""", """{"c":5}""", "<b>", "[]",
        })
            peer.Say(message);
        RunSeconds(1);
        Assert.Equal((gold, rating), (player.gold, player.cache.rating));
        Assert.Equal(PvpBattleOfflineMode.None, battle.offlineModes);
        Assert.IsType<PvpRemoteBattlePlayer>(scene.currentPlayer);
        var stack = scene.currentStack;
        // A valid decision still works afterwards: the turn passes to another stack.
        peer.Say("""{"c":"ad","p":1,"t":4}""");
        RunSeconds(1);
        Assert.NotSame(stack, scene.currentStack);
    }

    /// <summary>Decisions are sent before they are executed.</summary>
    [Fact]
    public void NothingIsSentAfterASurrender()
    {
        Begin(new JObject { ["players"] = new JArray { Describe(1, "Footman:40"), Describe(2, "Footman:40") } }, isPlayed: true);
        peer.heard.Clear();
        var decision = BattleDecision.Defend;
        // The hook is called directly, so it doesn't matter that the opponent is to move. Without
        // delivery rules, the command goes out without an id.
        scene.userPlayer!.OnBeforeProcessDecision(scene, null, ref decision);
        Assert.Equal("""{"c":"ad","t":4}""", peer.heard.Last());
        decision = BattleDecision.Exit;
        scene.userPlayer.OnBeforeProcessDecision(scene, null, ref decision);
        // Surrendering closes the socket. After that, neither a decision nor a chat message may be
        // sent.
        Assert.Equal([4001], peer.closed);
        var said = peer.heard.Count;
        decision = BattleDecision.Defend;
        scene.userPlayer.OnBeforeProcessDecision(scene, null, ref decision);
        player.onCustomMessageSend.Fire("Wait!");
        Assert.Equal(said, peer.heard.Count);
        Assert.Equal(PvpBattleOfflineMode.LocalSurrender, battle.offlineModes);
    }

    [Fact]
    public void ChatMessagesAreLimited()
    {
        BeginUsual();
        peer.heard.Clear();
        for (var i = 0; i < 7; i++)
        {
            // The messages are fired at seconds 0, 2, 4, 6, 8, 10 and 71. Six of seven arrive,
            // which fits a limit of five a minute: the sixth is dropped, and the pause allows the
            // last.
            player.onCustomMessageSend.Fire("Hello");
            RunSeconds(i < 5 ? 2 : 61);
        }
        Assert.Equal(6, peer.heard.Count(message => message.Contains("Hello", StringComparison.Ordinal)));
    }

    /// <summary>Only armies of players who have enabled it are trimmed.</summary>
    [Theory]
    [InlineData(true, true, 25, 25)]
    [InlineData(true, false, 25, 90)]
    [InlineData(false, false, 90, 90)]
    public void ArmiesAreTrimmedToTheLeadershipOfTheWeakerHero(bool strong, bool weak, int strongCount, int weakCount)
    {
        JObject Hero(int level, bool isTrimmed) =>
            Describe(level, "Footman:90", ("level", level), ("extra", new JObject { ["trimLeadership"] = isTrimmed }));
        // The constructor itself trims the armies, so neither Connect nor a scene is needed. The
        // level 5 hero sets the limit of 25 Footmen for both, but each army is cut only if its own
        // player has enabled it.
        battle = new PvpBattleConfiguration(
            new NetworkConnection(peer.socket, false), new JObject { ["players"] = new JArray { Hero(40, strong), Hero(5, weak) } });
        Assert.Equal((strongCount, weakCount), (battle._players[0].army![0].count, battle._players[1].army![0].count));
    }

    [Theory]
    [InlineData("""{"type":0,"attr":0,"factor":0.15,"class":1,"minLevel":1,"maxLevel":1}""", 52, 1)]
    [InlineData("""{"type":0,"attr":0,"factor":0.15,"class":1,"minLevel":2,"maxLevel":4}""", 52, 1.15)]
    [InlineData("""{"type":1,"attr":1,"factor":0.1,"id":"Footman"}""", 57, 1)]
    [InlineData("""{"type":2,"attr":1,"factor":0.25,"faction":1,"minLevel":1,"maxLevel":5}""", 65, 1)]
    [InlineData("""{"type":3,"attr":1,"factor":0.25,"id":["Archer"]}""", 52, 1)]
    public void SeasonEffectsStrengthenMatchingCreatures(string rule, int hitPoints, double damage)
    {
        var footman = CreatureMetadata.Find("Footman")!;
        var effect = Tables.GetPvpEffects(new JArray { JValue.FromJson(rule) })![0];
        var attributes = new CreatureAttributes { maxHitPoints = 52 };
        // A rule that doesn't match leaves 52 and 1. Matching ones add their share: 52 * 1.1 =
        // 57.2 becomes 57, and 52 * 1.25 is 65.
        if (effect.CanAffectMetadata(footman))
            effect.Affect(attributes);
        // The factor isn't exact in binary, so it is rounded before it is compared with 1.15.
        Assert.Equal((hitPoints, damage), (attributes.maxHitPoints, Math.Round((double)attributes.damageFactor, 4)));
    }
}
