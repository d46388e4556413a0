/*
 * Wins live battles of the arena and the hunt, and follows the points to the chests they unlock.
 * BeginAt saves a player with an army, Open shows a popup, and WinAfter ends the battle with a
 * chosen number of kills. The popup is then opened again to show the points against the next goal
 * and to claim the chest.
 */
namespace Hexbanner.Tests;

/// <summary>Rewards of the arena and the hunt, for a player without human opponents.</summary>
public class ContestTests : LiveOnlineTest
{
    private void BeginAt(int level)
    {
        Begin();
        player.level = level;
        foreach (var kind in (string[])["Footman", "Archer", "Peasant", "Healer", "Monk"])
        {
            player.AddUnits(CreatureMetadata.Find(kind), 300);
            player.AddUnitToSquad(CreatureMetadata.Find(kind)!);
        }
        // Saved last, so that the save holds the level, the units and the squad.
        Save();
    }

    /// <summary>Wins a live battle with this number of killed stacks.</summary>
    private void WinAfter(int kills)
    {
        Until(() => BattleScene.current is { currentRound: > 0, isOver: false });
        var scene = BattleScene.current;
        ((PvpBattleConfiguration)scene.configuration!).script!.kills = kills;
        // The kills must be set before this, as the points are settled when the battle is won.
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        Shown<BattleEndPopup>();
    }

    private T Open<T>() where T : Popup
    {
        Popup.Spawn(Popup.Prototype<T>());
        return Shown<T>();
    }

    [Fact]
    public void KilledStacksUnlockTheChestsOfTheArena()
    {
        BeginAt(14);
        var arena = Open<OnlineArenaPopup>();
        // Without points the button for the reward is hidden and the way to the reward is shown
        // instead.
        Assert.Equal((0, 1), (arena.stage.rewardButtonOpacity.opacity, arena.stage.toRewardOpacity.opacity));
        arena.startButton.button.DoTap();
        WinAfter(kills: 5);
        Assert.Equal(50, BattleResult.prestigeDelta);

        arena = Open<OnlineArenaPopup>();
        Assert.Equal("50/30", arena.stage.points.text);
        arena.stage.rewardButton.DoTap();
        Assert.Equal(1, player.chestToCollect);
        Assert.Equal(1, player.GetItemResource("arena_sphere"));
        Shown<Shop2ChestResultPopup>();
        // A claim spends no points: the 50 remain, and the goal rises from 30 to 90.
        Assert.Equal("50/90", arena.stage.points.text);
    }

    [Fact]
    public void HuntPointsOfTheFactionOfTheDayUnlockChests()
    {
        BeginAt(26);
        var hunt = Open<OnlineHuntPopup>();
        Assert.Equal(CreatureFaction.Knights, hunt.squad.heroFaction);
        hunt.startButton.button.DoTap();
        WinAfter(kills: 5);
        Assert.Equal(20, BattleResult.huntPointsDelta);
        Assert.Equal(CreatureFaction.Knights, player.faction);

        hunt = Open<OnlineHuntPopup>();
        // Reaching the goal exactly is enough for the chest.
        Assert.Equal("20/20", hunt.stage.points.text);
        hunt.stage.rewardButton.DoTap();
        Shown<Shop2ChestResultPopup>();
        Until(() => hunt.stage.points.text == "20/55");

        // The next hunt begins while the popup is open.
        Clock.Skip(TimeSpan.FromDays(7));
        // The open popup must notice the new hunt by itself and return to no points and the first
        // goal.
        Until(() => hunt.stage.points.text == "0/20");
    }
}
