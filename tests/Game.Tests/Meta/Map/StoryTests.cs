/*
 * Plays the campaign with StoryWalker, from start to end for three factions, and in a second test
 * with the game closed in the middle of a reward. Prepare puts the hero right before a gift, Count
 * tells how many of it the player owns, and the test compares the counts around a restart.
 */
namespace Hexbanner.Tests;

public class StoryTests : SessionTest
{
    [Theory]
    [InlineData(CreatureFaction.Knights)]
    [InlineData(CreatureFaction.Northern)]
    [InlineData(CreatureFaction.Pirates)]
    public void TheCampaignCanBeCompleted(CreatureFaction faction)
    {
        player.AddFaction(faction, true);
        player.ChangeFaction(faction);
        var walker = new StoryWalker();
        // Play returns the name of the first scene that isn't the adventure, and throws if the
        // walker gets stuck on the way.
        Assert.Equal("comics_final", walker.Play());
        Assert.True(player.variables.Bool("endStory"));
        Assert.Equal(81, player.GetItem(Item.Find("Ring"))?.amount);
        Assert.NotNull(player.GetItem(Item.Find("WeaponSwordRed")));
        Assert.DoesNotContain(walker.heard, text => text.Contains("<color=red>"));
    }

    // The reward, and the component on the screen when the game is closed.
    [Theory]
    [InlineData("ring", typeof(Chat))]
    [InlineData("ring", typeof(RewardPopup))]
    [InlineData("ring", typeof(PromptPopup))]
    [InlineData("sword", typeof(RewardPopup))]
    [InlineData("peasant", typeof(Chat))]
    [InlineData("peasant", typeof(RewardPopup))]
    public void InterruptedStoryRewardsAreGivenExactlyOnce(string gift, Type shown)
    {
        // Counted before anything is prepared: a lost gift would end at the same number, and one
        // given twice at two more.
        var before = Count(gift);
        Prepare(gift);
        Scenes.Load("adventure");
        new StoryWalker().Stay(() => EngineObject.FindObjectsOfType<Component>().Exists(shown.IsInstanceOfType));
        // Saved while the component is on the screen, so the restart resumes from the middle of
        // the reward.
        Save(isLocalSave: true);
        Restart();
        player.isOnline = true;
        Scenes.Load("adventure");
        new StoryWalker().Stay(() => WorldMap.current is { mapControlsEnabled: true, isMoving: false } && PopupBase.popupsCount == 0);
        Assert.Equal(before + 1, Count(gift));
    }

    private static int Count(string gift) => gift switch
    {
        "ring" => player.GetItem(Item.Find("Ring"))?.amount ?? 0,
        "sword" => player.GetItem(Item.Find("WeaponSwordRed"))?.amount ?? 0,
        _ => player.GetAvaliableUnit("Peasant")?.amount ?? 0,
    };

    private static void Prepare(string gift)
    {
        var nodes = player.worldMapData.EnsureObject("nodes")!;
        if (gift == "peasant")
        {
            nodes.EnsureObject("1_2_s1")!["enabled"] = true;
            player.worldMapData["heroNode"] = "1_2_s1";
            // This faction is known, but its hero hasn't been hired.
            player.AddFaction(CreatureFaction.Northern, false);
            return;
        }
        // The sword requires this level.
        player.level = 20;
        var (node, name) = gift == "ring" ? ("1_12", "Battle") : ("1_11_1", "Treasure");
        player.worldMapData["heroNode"] = node;
        nodes.EnsureObject(node)!["enabled"] = true;
        nodes.EnsureObject(node).EnsureObject("events").EnsureObject(name)!["numberBattle"] = 9;
        // The victory is recorded before the scene is loaded, so the map finds it waiting when it
        // opens.
        WorldMap.NotifyEvent(node, name, new JObject { ["win"] = true });
    }
}
