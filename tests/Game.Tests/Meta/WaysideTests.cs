/*
 * Plays the local game from the wayside scene, battle after battle, and checks how places,
 * enemies, squad, level and spells develop. Begin starts a game for a faction. Each Fight then
 * taps on to the next battle, decides it and returns what it met there. The progress lives in
 * Player.current, so the fights of a test build on each other and must run in order.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

public class WaysideTests : GameTest
{
    private static Player player => Player.current;

    /// <summary>Taps through all that comes before the next battle, and ends it at once.</summary>
    private static (string Arena, int Enemies, string[] Squad) Fight(bool win)
    {
        var hand = new TapPlayer();
        Assert.True(HeadlessHost.RunUntil(() =>
        {
            hand.Step();
            // The battle that the previous Fight has ended may still be the current one, and
            // isOver excludes it.
            return BattleScene.current != null && BattleScene.current is { isOver: false, currentRound: > 0 };
        }));
        var scene = BattleScene.current;
        var (own, enemies) = (scene.userPlayer!.totalArmy, scene.cpuPlayer!.totalArmy);
        // Losses aren't carried over: the own stacks start every battle in full strength, also
        // after a defeat.
        Assert.All(own, stack => Assert.Equal(stack.creature.metadata.GetMaxCreatures(0), stack.startCount));
        foreach (var stack in win ? enemies : own)
            stack.count = 0;
        scene.StartCoroutine(scene.Win(win ? scene.userPlayer : scene.cpuPlayer, BattleWinMode.Surrender));
        // The leadership is calculated after the loser's stacks were emptied. After a defeat those
        // of the enemies are untouched, and only such fights are compared by it.
        return (Scenes.current, (int)BattleConfiguration.CalcFullLeadership(enemies),
            [.. own.Select(stack => stack.creature.metadata.className)]);
    }

    private static void Begin(CreatureFaction faction)
    {
        LocalGame.Begin(player, faction);
        Scenes.Load("wayside");
    }

    [Theory]
    [InlineData(CreatureFaction.Knights)]
    [InlineData(CreatureFaction.Northern)]
    [InlineData(CreatureFaction.Pirates)]
    public void ThirtyVictoriesShowAllLandsAndBringCreaturesAndSpells(CreatureFaction faction)
    {
        Begin(faction);
        var battles = Enumerable.Range(0, 30).Select(_ => Fight(win: true)).ToList();
        Assert.Equal(10, battles.DistinctBy(battle => battle.Arena).Count());
        Assert.Equal((2, 5), (battles[0].Squad.Length, battles[^1].Squad.Length));
        Assert.True(battles.SelectMany(battle => battle.Squad).Distinct().Count() >= 11);
        Assert.InRange(player.level, 15, 18);
        Assert.InRange(player.GetLearnedSpellCount(), 12, 15);
    }

    [Fact]
    public void WhoLosesMeetsFewerInTheSamePlace()
    {
        Begin(CreatureFaction.Knights);
        var battles = Enumerable.Range(0, 4).Select(_ => Fight(win: false)).ToList();
        Assert.Single(battles.DistinctBy(battle => battle.Arena));
        // After three defeats the fourth enemy army must have lost more than a quarter: if the
        // first had 1000, fewer than 750.
        Assert.True(battles[^1].Enemies < 0.75f * battles[0].Enemies);
    }
}
