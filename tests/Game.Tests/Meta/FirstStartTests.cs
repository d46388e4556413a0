/*
 * Plays new games from the first scene on, against a MemoryServer that a test can stop and start
 * again. PlayUntil lets the game continue until a condition holds, Restart opens it again from
 * what was saved, and Begin is the short way to the first adventure. The texts of the tutorials
 * gather in hints, so its count tells whether one was shown or repeated.
 */
using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Plays the first session of a new player by taps, with the real server.</summary>
public class FirstStartTests : LessonTest
{
    private readonly MemoryServer online;

    public FirstStartTests() => online = new MemoryServer();

    public override void Dispose()
    {
        // The base class goes first, so the server is still there while the game is being closed.
        base.Dispose();
        online.Dispose();
        GC.SuppressFinalize(this);
    }

    [Theory]
    [InlineData(CreatureFaction.Knights, LocalizationLanguage.English, 16 / 9f)]
    [InlineData(CreatureFaction.Northern, LocalizationLanguage.Russian, 4 / 3f)]
    [InlineData(CreatureFaction.Pirates, LocalizationLanguage.Russian, 21 / 9f)]
    public void TheTutorialsAreShownOnceAndAGameContinuesAfterARestart(CreatureFaction faction, LocalizationLanguage language, float shape)
    {
        // The hand, the shape and the language must be set before the first scene opens, as the
        // tutorial begins there.
        hand = new TapPlayer { faction = faction };
        aspect = shape;
        Localization.currentLocale = language;
        var scenes = new List<string>();
        Scenes.loaded += scenes.Add;
        Startup.OpenFirstScene();
        PlayUntil(() => Scenes.current == "adventure");
        Assert.Equal(["splash", "loader", "lobby", "battle_start", "new_game", "comics_start", "adventure"], scenes);
        // The way to the first adventure has 14 hints. The index below counts on from there.
        Assert.Equal((14, faction, 1), (hints.Count, player.faction, player.level));

        // The tutorial needs a ranged stack, which some factions get later, and an enemy within its range.
        PlayBattle();
        player.AddUnits(CreatureMetadata.Find("Archer"), 10);
        player.AddUnitToSquad(CreatureMetadata.Find("Archer")!);
        // Not every battle offers a suitable enemy, so up to five are played until the lesson has
        // been given.
        for (var battle = 1; battle < 6 && !IsGiven(SpecialTutorial.Variable); battle++)
            PlayBattle();
        // Index 16 is the third hint after the first 14, hence message 3 of this tutorial.
        Assert.StartsWith(BattleTutorialLogic.GetMessage("Tutorial.Special.3"), hints[14 + 2]);
        var before = hints.Count;
        // Setting the level makes the spell tutorial due without playing for the experience.
        player.level = Player.MinLevelOfSpells;
        PlayUntil(() => IsGiven(SpellTutorial.Variable));
        Assert.Equal(before + 6, hints.Count);
        // The sixth message depends on the faction, which is part of its key, as in
        // "Tutorial.Spells.6Knights".
        Assert.Equal(BattleTutorialLogic.GetMessage($"Tutorial.Spells.6{faction}"), hints[^1]);
        RunSeconds(1);

        Restart();
        PlayUntil(() => Scenes.current == "main");
        // The same count as before the restart means that no hint came again.
        Assert.Equal((before + 6, faction), (hints.Count, player.faction));
    }

    private void PlayBattle()
    {
        // A battle that is over can still be the current one, so this waits for a running battle
        // before it waits for the result.
        PlayUntil(() => BattleScene.current != null && !scene.isOver);
        PlayUntil(() => EngineObject.FindObjectOfType<BattleEndPopup>() != null);
    }

    [Fact]
    public void ANewGameStartsOnlyWithTheChoiceOfAFaction()
    {
        Startup.OpenFirstScene();
        // The game ends after five hints, before a faction was chosen. The next start must lead to
        // the lobby and not into a game.
        PlayHints(5);
        AppLifecycle.Shutdown();
        Restart();
        PlayUntil(() => Scenes.current == "lobby" && LobbyScreen.current.panel1.opacity == 1);

        Scenes.Load(NewGameScreen.SceneName);
        RunSeconds(2);
        var screen = NewGameScreen.current;
        Tap(screen.piratesButton);
        // A second choice right after the first must be ignored, so the player gets the Pirates.
        screen.knightsButton.DoTap();
        PlayUntil(() => Scenes.current == "adventure");
        Assert.Equal(CreatureFaction.Pirates, player.faction);
    }

    [Fact]
    public void WhoFindsNoServerAfterTheTutorialDoesNotRepeatIt()
    {
        Scenes.Load(NewGameScreen.SceneName);
        RunSeconds(2);
        // The server stops only when the choice is on the screen, so the choice itself meets the
        // failure.
        online.Stop();
        Tap(NewGameScreen.current.knightsButton);
        WaitFor<AlertPopup>().Close();
        PlayUntil(() => Scenes.current == "lobby" && LobbyScreen.current.panel1.opacity == 1);
        online.Start();
        RunSeconds(1);
        Tap(LobbyScreen.current.playAsGuest);
        // The guest comes straight to the choice of a faction, past the tutorial battle.
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == NewGameScreen.SceneName));
    }

    /// <summary>Small changes aren't sent to the server, so its save is older than the local one.</summary>
    [Fact]
    public void UnsentChangesOfTheSquadSurviveARestart()
    {
        Begin();
        SaveManager.Save(player, false);
        RunSeconds(1);
        var squad = player.GetPickedList().Select(unit => CreatureMetadata.Find(unit.name)).ToArray();
        // The first two stacks change their order, and one moves to place 4, so the new squad
        // can't be confused with the saved one.
        player.SetSquad([squad[1], null, null, null, squad[0]], 0);
        player.Save(false);
        // Waits until the change has been written, as a restart before that would test nothing.
        PlayUntil(() => !player.shouldSave);
        Restart();
        PlayUntil(() => Scenes.current == "main");
        Assert.Equal((squad[1]!.className, squad[0]!.className), (player.GetPickedUnit(0, out _)!.name, player.GetPickedUnit(4, out _)!.name));
    }

    [Fact]
    public void ASessionOnAnotherDeviceLeadsToAQuestion()
    {
        Begin();
        SaveManager.Save(player, false);
        RunSeconds(1);
        // Signs in at the server directly with the player's token but another device, which ends
        // the session of the game.
        var other = new Form { Texts = { ["token"] = player.cache.remoteToken!, ["i"] = "another device" } };
        Assert.Null(online.server!.Answer("authenticate", other, "127.0.0.1").Object("error"));
        Restart();
        PlayUntil(() => Scenes.current == "lobby");
        Tap(WaitFor<PromptPopup>().yesButton);
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "main" && player.isOnline));
    }

    /// <summary>The server stops, and starts again while the player is in the city.</summary>
    [Fact]
    public void TheGameContinuesOfflineAndReconnects()
    {
        Begin();
        // A new game has 1000 gold, so 1005 identifies this save in both checks below.
        player.AddGold(5);
        player.Save(true);
        // The restart finds no server, so the gold must also be in the local save.
        SaveManager.Save(player, isLocalSave: true);
        online.Stop();
        Restart();
        PlayUntil(() => Scenes.current == "main");
        Assert.Equal(1005, player.gold);
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<OfflineIndicator>() is { node.opacity: 1 }));

        online.Start();
        Assert.True(HeadlessHost.RunUntil(() => GameConfig.isConfigured && CityScreen.current is { controlsLocked: false }));
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<OfflineIndicator>() is { node.opacity: 0 }));
        // Asks the server for its own copy, since the player in memory would show 1005 in any
        // case.
        var request = Remote.Authenticate(null);
        Assert.True(HeadlessHost.RunUntil(() => request.status != RemoteRequestStatus.Working));
        Assert.Equal(1005, request.result.Object("data").Int("gold"));
    }

    [Fact]
    public void ASaveOfANewerVersionIsKept()
    {
        // The name has to be built as the game builds it, or the save would not be found.
        var name = $"Data{GameServerConfig.GetServerSuffix(GameConfig.serverId, GameConfig.server)}-Full";
        new FileStorage(App.saveFolder).Write(name, (text, json) => JValue.WriteJson(text, json), new JObject
        {
            ["session"] = "session",
            ["isImportant"] = true,
            ["save"] = new JObject { ["version"] = Player.CompatibilityVersion + 1, ["level"] = 7 },
        });
        var file = Path.Combine(App.saveFolder, name + ".dat");
        var kept = File.ReadAllBytes(file);
        online.Stop();
        Startup.OpenFirstScene();
        WaitFor<AlertPopup>();
        Assert.Equal("lobby", Scenes.current);
        // Closing the game is another chance to write a save, so the bytes are compared only
        // afterwards.
        AppLifecycle.Shutdown();
        Assert.Equal(kept, File.ReadAllBytes(file));
    }

    /// <summary>
    /// Opens the choice of a faction directly and so leaves out the tutorial battle.
    /// </summary>
    private void Begin()
    {
        Scenes.Load(NewGameScreen.SceneName);
        PlayUntil(() => Scenes.current == "adventure");
    }
}
