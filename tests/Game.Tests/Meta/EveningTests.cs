/*
 * Checks that possessions survive sudden ends of the game and that textures of old battles are
 * released. The first test lets a RestlessPlayer act in every frame, kills the game and compares
 * gold, diamonds and experience after the next start. The second starts two battles in a row.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The workbench plays whole evenings (soak); this is a short one.</summary>
public sealed class EveningTests : GameTest
{
    private const int Runs = 6;
    private const int MinutesOfARun = 4;

    [Fact]
    public void WhoTapsOnEverythingAndEndsTheGameAtAnyMomentKeepsWhatHeOwns()
    {
        (int, int, int) owned = default;
        for (var run = 1; run <= Runs; run++)
        {
            Startup.OpenFirstScene();
            Run(1);
            if (run > 1)
                Assert.Equal(owned, Owned());
            var player = new RestlessPlayer(run);
            // Each run lasts 100 frames longer than the one before, so the game ends at a
            // different moment.
            for (var frame = 0; frame < MinutesOfARun * 60 * Time.StepsPerSecond + run * 100; frame++)
            {
                player.Step();
                Run(1);
            }
            owned = Owned();
            Kill();
        }
        Assert.True(owned.Item3 > 1000);
    }

    [Fact]
    public void PicturesOfAnEarlierBattleLeaveTheMemory()
    {
        const string Old = "SpriteBundles/BattleEffects/glory";
        StartBattle();
        QvTextureManager.current.EnsureTexture(Old, QvTextureStorage.Resource, QvTextureLoadingMode.Sync);
        StartBattle();
        Assert.False(QvTextureManager.current.IsRequested(Old));
    }

    private static void StartBattle()
    {
        var earlier = BattleScene.current;
        NextBattle.OpenAtOnce();
        // The earlier battle may still be current, so the wait wants another scene whose first
        // round has begun.
        Assert.True(HeadlessHost.RunUntil(() => BattleScene.current != earlier && BattleScene.current is { currentRound: > 0 }));
    }

    private static (int Gold, int Diamonds, int Experience) Owned() =>
        (Player.current.gold, Player.current.diamonds, Player.current.xp);
}
