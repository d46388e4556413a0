/*
 * Drives the level-up popup and the chest behind it in a headless session, and measures each
 * reward as the difference in the player's gold. Reach puts the player one level short and adds
 * XP, Open waits until the popup has appeared, and Take taps its button and waits until it is
 * gone, so they work only in that order. The remaining tests consume a level chest directly while
 * the server fails, or open a result popup slot by slot.
 */
namespace Hexbanner.Tests;

public class LevelUpTests : SessionTest
{
    private static LevelUpPopup Reach(int level)
    {
        // Starting one level lower makes the XP cross a single threshold: for level 8 the player
        // starts at 7 and gets the XP of entry 7.
        player.level = level - 1;
        player.AddXP(Tables.Levels[level - 1].XP);
        return Open();
    }

    private static LevelUpPopup Open()
    {
        TestSprites.Camera();
        var popup = CommonUI.current.MakeLevelUpPopup();
        Assert.True(HeadlessHost.RunUntil(() => popup.isAppeared));
        return popup;
    }

    private static void Take(LevelUpPopup popup)
    {
        popup.button.DoTap();
        popup.button.DoTap();
        // The variable is never reassigned, so this turns true only when the engine object itself
        // compares equal to null.
        Assert.True(HeadlessHost.RunUntil(() => popup == null));
    }

    [Theory]
    [InlineData(2, 0, 0, "")]
    [InlineData(5, 0, 0, "main")]
    [InlineData(8, 0, 1000, "")]
    [InlineData(10, 100, 500, "")]
    public void ALevelIsReachedAndRewardedOnce(int level, int goldStep, int gold, string scene)
    {
        player.cache.goldLevelUpStep = goldStep;
        var before = player.gold;
        var popup = Reach(level);
        Assert.Equal((level, $"{level}"), (player.level, popup.level.text));
        Take(popup);
        Assert.Equal((gold, scene == "main", false), (player.gold - before, Scenes.current == "main", LevelUpPopup.isDue));
        // Without gold no result popup is expected, so the missing count is compared with null.
        Assert.Equal(gold > 0 ? 4 : null, EngineObject.FindObjectOfType<Shop2ChestResultPopup>()?.results.Count);
    }

    [Fact]
    public void TheChestOfALevelSurvivesARestartBeforeItIsOpened()
    {
        Reach(8);
        Save(isLocalSave: true);
        Restart();
        // Read after the restart, so the 1000 gold below can only come from opening the chest now.
        var before = player.gold;
        Assert.True(LevelUpPopup.isDue);
        var popup = Open();
        Assert.Equal("8", popup.level.text);
        Take(popup);
        Assert.Equal((8, 1000, false), (player.level, player.gold - before, LevelUpPopup.isDue));
    }

    [Theory]
    [InlineData("no_host", true)]
    [InlineData("exchange_failed", false)]
    public void ALevelChestWithARareCreatureNeedsTheServerUnlessOffline(string failure, bool isGiven)
    {
        player.level = 25;
        var asked = false;
        answer = (_, _, request) =>
        {
            asked = true;
            request.Fail(new RemoteError(failure));
        };
        var chest = new ChestLevelUp();
        var before = 0;
        // A chest may open without asking the server, so chests are consumed until one does. The
        // gold is read anew each time, so only the last chest counts.
        for (var tries = 0; tries < 1000 && !asked; tries++)
        {
            before = player.gold;
            var opening = chest.Consume();
            Assert.True(HeadlessHost.RunUntil(() => opening.isDone));
        }
        Assert.True(asked);
        Assert.Equal((isGiven, isGiven), (player.gold > before, chest.result is not null));
        Assert.Equal(isGiven, EngineObject.FindObjectOfType<AlertPopup>() == null);
    }

    [Fact]
    public void RewardSlotsOpenInAnyOrderAndTheLastOneShowsTheButton()
    {
        TestSprites.Camera();
        player.level = 5;
        var known = Spell.Find("Courage.Cannon")!;
        player.GetAvailableSpellNew(known.name)!.UpdateSlice(2, SpellSource.Local);
        var popup = CommonUI.current.MakeChestResultPopup(
            [new ChestResultGold(7), new ChestResultXP(3), new ChestResultScroll(known, 2), new ChestResultXP(4)], default);
        Assert.True(HeadlessHost.RunUntil(() => popup.isAppeared));
        var locked = popup.slots.gameObject.GetComponentsInChildren<QvButtonBase>();
        // The XP results 3 and 4 are summed in the label and take no slot, which leaves the gold
        // and the scroll to tap.
        Assert.Equal((2, "+7 experience"), (locked.Count, popup.expLabel!.text));
        locked[1].DoTap();
        // A second tap on an open slot must not count as opening the other one.
        locked[1].DoTap();
        RunSeconds(2);
        Assert.Equal(0, popup.buttonOpacity.opacity);
        Assert.EndsWith(">3</color>/5", popup.GetComponentInChildren<Shop2ChestResultSlot>()!.spellCount.text);
        locked[0].DoTap();
        RunSeconds(2);
        Assert.Equal(1, popup.buttonOpacity.opacity);
    }
}
