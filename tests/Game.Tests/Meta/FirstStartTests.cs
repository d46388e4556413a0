using Hexbanner.Workbench;

namespace Hexbanner.Tests;

public class FirstStartTests : LessonTest
{
    [Theory]
    [InlineData(CreatureFaction.Knights, LocalizationLanguage.English, 16 / 9f)]
    [InlineData(CreatureFaction.Northern, LocalizationLanguage.Russian, 4 / 3f)]
    [InlineData(CreatureFaction.Pirates, LocalizationLanguage.Russian, 21 / 9f)]
    public void ANewPlayerIsTaughtEverythingOnce(CreatureFaction faction, LocalizationLanguage language, float shape)
    {
        (hand, aspect, Localization.currentLocale) = (new TapPlayer { faction = faction }, shape, language);
        Startup.OpenFirstScene();
        PlayUntil(() => Scenes.current == NewGameScreen.SceneName);
        Assert.Equal((15, true, false), (hints.Count, BattleResult.win, player.hasContent));

        // The lesson needs a shooter, who joins some peoples later, and an enemy whom he can reach.
        PlayBattle();
        player.AddUnits(CreatureMetadata.Find("Archer"), 10);
        player.AddUnitToSquad(CreatureMetadata.Find("Archer")!);
        for (var battle = 1; battle < 6 && !IsGiven(SpecialTutorial.Variable); battle++)
            PlayBattle();
        Assert.Equal((faction, true), (player.faction, IsGiven(SpecialTutorial.Variable)));
        Assert.Equal(BattleTutorialLogic.GetMessage("Tutorial.Special.3"), hints[15 + 2]);

        var before = hints.Count;
        player.level = Player.MinLevelOfSpells;
        PlayUntil(() => IsGiven(SpellTutorial.Variable));
        Assert.Equal((Player.MinLevelOfSpells, before + 6), (player.level, hints.Count));
        Assert.Equal(BattleTutorialLogic.GetMessage($"Tutorial.Spells.6{faction}"), hints[^1]);
        RunSeconds(1);

        Restart();
        Assert.Equal((Startup.FirstScene, faction), (Scenes.current, player.faction));
        PlayUntil(() => BattleScene.current != null && scene.currentRound > 0);
        Assert.Null(scene.tutorial);
    }

    private void PlayBattle()
    {
        PlayUntil(() => BattleScene.current != null && !scene.isOver);
        PlayUntil(() => EngineObject.FindObjectOfType<BattleEndPopup>() != null);
    }

    [Fact]
    public void AGameBeginsWithTheFirstChoiceAndNotBefore()
    {
        Startup.OpenFirstScene();
        PlayHints(5);
        GameEnd.Run();
        Restart();
        Assert.Equal(StartTutorial.SceneName, Scenes.current);

        Scenes.Load(NewGameScreen.SceneName);
        RunSeconds(2);
        var screen = NewGameScreen.current;
        Tap(screen.piratesButton);
        screen.knightsButton.DoTap();
        Restart();
        Assert.Equal((Startup.FirstScene, CreatureFaction.Pirates), (Scenes.current, player.faction));
    }

    [Fact]
    public void ASaveOfANewerVersionLeadsToNoChoiceThatWouldReplaceIt()
    {
        var name = $"Data{GameServerConfig.GetServerSuffix(GameConfig.serverId)}-Full";
        new FileStorage(App.saveFolder).Write(name, (text, json) => JValue.WriteJson(text, json), new JObject
        {
            ["session"] = "local",
            ["save"] = new JObject { ["version"] = Player.CompatibilityVersion + 1, ["level"] = 7 },
        });
        var file = Path.Combine(App.saveFolder, name + ".dat");
        var kept = File.ReadAllBytes(file);
        Restart();
        RunSeconds(5);
        GameEnd.Run();
        Assert.Equal(kept, File.ReadAllBytes(file));
    }
}
