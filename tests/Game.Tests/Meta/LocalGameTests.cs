/*
 * Plays practice battles and restarts to check what a locally kept game brings into a battle and
 * what it keeps afterwards. The tests share the static current player: they change it, let the
 * headless host run until a scene is in the state they need, and then compare. Kill clears what is
 * in memory, so values read after it and after reopening the game come from the save.
 */
namespace Hexbanner.Tests;

public class LocalGameTests : GameTest
{
    private static Player player => Player.current;

    /// <summary>Goes to the next battle, whose enemies give up.</summary>
    private static void WinBattle()
    {
        // The win is started only when a round above zero is running. Its coroutine then plays out
        // on the scene, and the second wait ends when the battle is over and its result is set up.
        PracticeBattle.Open();
        Assert.True(HeadlessHost.RunUntil(() => BattleScene.current is { currentRound: > 0 }, 2000));
        var scene = BattleScene.current;
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        Assert.True(HeadlessHost.RunUntil(() => scene.isOver && BattleResult.isConfigured, 2000));
        RunSeconds(1);
    }

    [Fact]
    public void ThePlayerFightsWithWhatIsHis()
    {
        SampleGame.Open(player);
        var skin = SkinMetadata.Find("KnightsArmored")!;
        player.AddSkin(skin);
        player.ChangeCurrentSkin(skin);
        player.SetEquippedItem(PlayerItemSlot.Weapon, player.AddItem(Item.Find("WeaponDagger"), ItemSource.Craft), 0);
        PracticeBattle.Open();
        // The runes are set after the battle is opened but before its first round, and the side
        // below must still hold these 4.
        player.runes = 4;
        Assert.True(HeadlessHost.RunUntil(() => BattleScene.current is { currentRound: > 0 }, 2000));
        var side = BattleScene.current.userPlayer!;
        Assert.Equal(
            player.GetPickedList().Select(unit => (unit.name, unit.GetAmount(0, 0))),
            side.totalArmy.Select(stack => (stack.creature.metadata.className, stack.startCount)));
        Assert.Equal((player.faction, skin.className, 4), (side.player!.faction, side.skinId, side.runes));
        Assert.Equal(
            player.spells.Select(spell => spell.name).Order(),
            side.GetAvailableSpells().Select(spell => spell.className).Order());
        Assert.All(side.totalArmy, stack => Assert.Contains(stack.effects, effect => effect is SkinEffectAttack.Effect));
        Assert.Contains(side.totalArmy, stack => stack.effects.Exists(effect => effect is ItemEffect.Effect));
    }

    [Fact]
    public void WhatABattleBringsIsThereAfterARestart()
    {
        WinBattle();
        var (gold, xp, level, squad) = (
            player.gold, player.xp, player.level, player.GetPickedList().Select(unit => unit.name).ToArray());
        Assert.True(gold > 1000 && xp > 0 && squad.Length == 5, $"{gold} gold, {xp} experience, {squad.Length} stacks");
        Kill();
        // Zero gold shows that the memory was cleared, so the equal values below can't be
        // leftovers.
        Assert.Equal(0, player.gold);
        SampleGame.Open(player);
        Assert.Equal((gold, xp, level), (player.gold, player.xp, player.level));
        Assert.Equal(squad, player.GetPickedList().Select(unit => unit.name));
    }

    /// <summary>First it stays open, as on a laptop that is only ever shut; then it is opened again.</summary>
    [Fact]
    public void AGameThatNoServerHasSeenForAWeekIsStillSavedWithItsTrueDate()
    {
        LocalGame.Begin(player, CreatureFaction.Knights);
        var begun = player.lastTimeSaveUtc = Clock.utcNow.Date.AddDays(-7);
        // The second pass starts from the game that the first one loaded, so the date has to
        // survive two saves.
        foreach (var gold in (int[])[7777, 8888])
        {
            player.gold = gold;
            GameEnd.Run();
            Kill();
            Assert.True(LocalGame.Continue(player));
            Assert.Equal((gold, begun), (player.gold, player.lastTimeSaveUtc));
        }
    }

    [Fact]
    public void TheLogThatNobodyTakesDoesNotPileUp()
    {
        WinBattle();
        player.LogAction("mana.refill", null);
        Startup.OpenFirstScene();
        Run(2);
        Assert.Equal("", player.LogDump(out _));
    }
}
