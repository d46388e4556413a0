/*
 * Plays the real game from the adventure scene by taps alone, without calling into the battle. The
 * local Play alternates a step of the TapPlayer with one frame until its condition gives a battle:
 * the first one, its end, then the next one and its first round.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

public class PlayedBattleTests : GameTest
{
    /// <summary>Uses a real window if there is a screen.</summary>
    [Fact]
    public void ABattleCanBeWonByTapsAlone()
    {
        using var window = WindowHost.hasScreen ? new WindowHost() : null;
        var player = new TapPlayer();
        SampleGame.Open(Player.current);
        Scenes.Load("adventure");
        var first = Play(() => BattleScene.current != null ? BattleScene.current : null);
        Play(() => first.isOver ? first : null);
        Assert.True(BattleResult.win);
        Assert.True(Player.current.gold > 0);
        // The finished battle can still be the current one for a while, so it is excluded.
        var next = Play(() => BattleScene.current != null && BattleScene.current != first ? BattleScene.current : null);
        Play(() => next.currentRound > 0 ? next : null);

        BattleScene Play(Func<BattleScene?> find)
        {
            // Each phase may take 600 simulated seconds.
            for (var frame = 0; frame < 600 * Time.StepsPerSecond; frame++)
            {
                if (find() is { } found)
                    return found;
                player.Step();
                Run(1);
                if (window is not null && frame % 60 == 0)
                    WindowHost.Draw();
            }
            throw new TimeoutException("The battle doesn't go on.");
        }
    }
}
