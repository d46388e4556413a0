/*
 * Wins a battle in the real scene and checks that its rewards survive a restart of the local game.
 * The restart is played by World.Reset and ClearRemoteSession, after which LocalGame.Open has to
 * bring back gold, experience, level and squad.
 */
namespace Hexbanner.Tests;

public sealed class LocalGameTests : GameTest
{
    private static Player player => Player.current;

    /// <summary>Goes to the next battle, whose enemies give up.</summary>
    private static void WinBattle()
    {
        Scenes.Load("main");
        Assert.True(HeadlessHost.RunUntil(() => BattleScene.current is { currentRound: > 0 }, 2000));
        var scene = BattleScene.current;
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        // The scene being over is not enough: the result must be configured too before the
        // player's values are read.
        Assert.True(HeadlessHost.RunUntil(() => scene.isOver && BattleResult.isConfigured, 2000));
        RunSeconds(1);
    }

    [Fact]
    public void What_a_battle_brings_is_there_after_a_restart()
    {
        WinBattle();
        var (gold, xp, level, squad) = (player.gold, player.xp, player.level, player.GetPickedList().Select(unit => unit.name).ToArray());
        Assert.True(gold > 1000 && xp > 0 && squad.Length == 5, $"{gold} gold, {xp} experience, {squad.Length} stacks");
        World.Reset();
        Remote.ClearRemoteSession();
        // Proves that the reset emptied the player, so the values compared below can only come
        // from LocalGame.Open.
        Assert.Equal(0, player.gold);
        LocalGame.Open(player);
        Assert.Equal((gold, xp, level), (player.gold, player.xp, player.level));
        Assert.Equal(squad, player.GetPickedList().Select(unit => unit.name));
    }

    public override void Dispose()
    {
        Remote.ClearRemoteSession();
        base.Dispose();
    }
}
