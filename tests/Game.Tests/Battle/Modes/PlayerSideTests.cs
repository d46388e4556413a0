/*
 * Starts a real practice battle from a sample game and checks that the user's side of the battle
 * takes over the army, faction, skin, runes and spells of the current player, and that skin and
 * weapon reach the stacks as effects.
 */
namespace Hexbanner.Tests;

public class PlayerSideTests : GameTest
{
    private static Player player => Player.current;

    [Fact]
    public void ThePlayersSideUsesHisArmyHeroAndSpells()
    {
        SampleGame.Open(player);
        var skin = SkinMetadata.Find("KnightsArmored")!;
        player.AddSkin(skin);
        player.ChangeCurrentSkin(skin);
        player.SetEquippedItem(PlayerItemSlot.Weapon, player.AddItem(Item.Find("WeaponDagger"), ItemSource.Craft), 0);
        PracticeBattle.Open();
        // Set after the battle was opened but before its first round has come, and the side still
        // has to show the 4.
        player.runes = 4;
        Assert.True(HeadlessHost.RunUntil(() => BattleScene.current is { currentRound: > 0 }, 2000));
        var side = BattleScene.current.userPlayer!;
        Assert.Equal(
            player.GetPickedList().Select(unit => (unit.name, unit.GetAmount(0, 0))),
            side.totalArmy.Select(stack => (stack.creature.metadata.className, stack.startCount)));
        Assert.Equal((player.faction, skin.className, 4), (side.player!.faction, side.skinId, side.runes));
        // Sorted on both sides, as only the set of spells matters; the army above must match in
        // order as well.
        Assert.Equal(
            player.spells.Select(spell => spell.name).Order(),
            side.GetAvailableSpells().Select(spell => spell.className).Order());
        Assert.All(side.totalArmy, stack => Assert.Contains(stack.effects, effect => effect is SkinEffectAttack.Effect));
        Assert.Contains(side.totalArmy, stack => stack.effects.Exists(effect => effect is ItemEffect.Effect));
    }
}
