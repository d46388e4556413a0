/*
 * Plays the game with simulated taps and checks what has to survive: progress over restarts,
 * level-up rewards over interruptions, and nothing of an earlier battle's textures. Kill ends the
 * game between runs, so the next run sees only what was stored before. RunUntil evaluates its
 * condition repeatedly, and some conditions here also tap, which is what moves the game on.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Plays a short session with random taps. The "soak" command of the workbench plays long ones.</summary>
public sealed class RandomPlayTests : GameTest
{
    private const int Runs = 6;
    private const int MinutesOfARun = 4;

    private readonly MemoryServer online;

    public RandomPlayTests() => online = new MemoryServer();

    public override void Dispose()
    {
        base.Dispose();
        online.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void RandomTapsAndRestartsLoseNoProgress()
    {
        (int, int, int) owned = default;
        for (var run = 1; run <= Runs; run++)
        {
            Startup.OpenFirstScene();
            if (run > 1)
            {
                Assert.True(HeadlessHost.RunUntil(() => Player.current.hasContent));
                Assert.Equal(owned, Owned());
            }
            var player = new RestlessPlayer(run);
            // Each run is 100 frames longer than the last, so that the game is killed at different
            // moments. It also goes on until the player has content, because Owned would otherwise
            // describe an empty player.
            for (var frame = 0; frame < MinutesOfARun * 60 * Time.StepsPerSecond + run * 100 || !Player.current.hasContent; frame++)
            {
                player.Step();
                Run(1);
            }
            // This is read right before Kill without saving first, so the game must have stored
            // its progress by itself.
            owned = Owned();
            Kill();
            online.network.Clear();
        }
        // Without any experience earned, the comparisons above would prove nothing.
        Assert.True(owned.Item3 > 0);
    }

    /// <summary>Three level-up popups are pending in the city. The game is closed repeatedly, a little later each time.</summary>
    [Theory]
    [InlineData(100_000)]
    [InlineData(7)]
    public void InterruptedLevelUpsGiveTheirRewardsExactlyOnce(int framesMore)
    {
        online.Stop();
        SampleGame.Begin(Player.current, CreatureFaction.Knights);
        Player.current.level = 9;
        // This experience lifts the player from level 9 to 12. The three rewards add 1400 + 1610 +
        // 1820 = 4830 gold, and a lost or repeated one would change the sum.
        Player.current.AddXP(Tables.Levels[11].XP);
        SaveManager.Save(Player.current, isLocalSave: true);
        var gold = Player.current.gold;
        var isSeen = false;
        for (var run = 1; run <= 300 && !isSeen; run++)
        {
            Kill();
            Scenes.Load("main");
            var hand = new TapPlayer();
            // With 7, the game is closed after 7, 14, 21 frames and so on, so that the
            // interruption moves through all steps of the popups.
            isSeen = HeadlessHost.RunUntil(() => HaveLevelsBeenSeen(hand), run * framesMore);
        }
        Assert.True(isSeen);
        Assert.Equal((12, gold + 1400 + 1610 + 1820), (Player.current.level, Player.current.gold));
    }

    private static bool HaveLevelsBeenSeen(TapPlayer hand)
    {
        hand.Step();
        return Player.current.level == 12 && !LevelUpPopup.isDue && PopupBase.popupsCount == 0 && GameScreen.current is CityScreen;
    }

    [Fact]
    public void TexturesOfAPreviousBattleAreUnloaded()
    {
        const string Old = "SpriteBundles/BattleEffects/glory";
        StartBattle();
        QvTextureManager.current.EnsureTexture(Old, QvTextureStorage.Resource, QvTextureLoadingMode.Sync);
        StartBattle();
        Assert.False(QvTextureManager.current.IsRequested(Old));
    }

    private static void StartBattle()
    {
        // The earlier battle may already satisfy the condition on the round, so a different scene
        // object is required as well.
        var earlier = BattleScene.current;
        PracticeBattle.Open();
        Assert.True(HeadlessHost.RunUntil(() => BattleScene.current != earlier && BattleScene.current is { currentRound: > 0 }));
    }

    private static (int Gold, int Diamonds, int Experience) Owned() =>
        (Player.current.gold, Player.current.diamonds, Player.current.xp);
}
