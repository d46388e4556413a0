/*
 * Checks the popups of the islands: what a first visit unlocks, what the player sees without a
 * connection, and how rewards and cycles survive an interruption. Open spawns an island's popup
 * over the example ground and waits until it has appeared. The reward tests run the coroutine of
 * AdditionalContentMapScript themselves or write progress straight into the server's database, so
 * no island has to be played through.
 */
namespace Hexbanner.Tests;

/// <summary>Tests the islands with the real server.</summary>
public sealed class IslandPopupTests : OnlineTest
{
    private static AdditionalContentPopup Open(AdditionalContentType island)
    {
        ExampleGround.Show();
        var popup = Popup.Spawn(AdditionalContentPopup.Of(island));
        Assert.True(HeadlessHost.RunUntil(() => popup.isAppeared));
        return popup;
    }

    [Theory]
    [InlineData(AdditionalContentType.Volcano0, "1")]
    [InlineData(AdditionalContentType.Sand1, "1_1")]
    public void TheFirstVisitShowsAnIntroductionAndUnlocksTheFirstBattle(AdditionalContentType island, string first)
    {
        Begin();
        player.level = 45;
        var popup = Open(island);
        CustomIslandEvent[] open = [.. popup._nodes.gameObject.GetComponentsInChildren<CustomIslandEvent>().Where(node => node._button.IsEnabled)];
        // Comparing the whole list also proves that no other battle is unlocked.
        Assert.Equal([first], open.Select(node => node.name));
        RunSeconds(1);
        Assert.True(EngineObject.FindObjectOfType<Chat>() != null);
        Assert.True(open[0].GetNodeDifficulty() >= 1);
    }

    [Fact]
    public void WithoutAConnectionThePlayerIsToldWhyAPopupDoesNotOpen()
    {
        Begin();
        player.level = 45;
        ExampleGround.Show();
        // The server stops only after Begin, so the player exists and just the requests of the
        // popups fail.
        StopServer();
        Popup[] popups =
        [
            AdditionalContentPopup.Of(AdditionalContentType.Volcano0), Popup.Prototype<AdditionalContentTopPopup>(),
            Popup.Prototype<BattlepassPopup>(), Popup.Prototype<EventMainRewardPopup>(), Popup.Prototype<EventPatrolTeamPopup>(),
        ];
        foreach (var prototype in popups)
        {
            player.Save(important: true);
            var popup = Popup.Spawn(prototype);
            if (popup is BattlepassPopup pass)
                pass.secondsLeft = 1000;
            var alert = WaitFor<AlertPopup>();
            // The popup's type is on both sides only so that a failure names the popup concerned.
            Assert.Equal((popup.GetType(), Localization.GetMessage("UnitRefill.NoConnection")), (popup.GetType(), alert.message));
            alert.Close();
            // Both must be gone before the next round, or WaitFor could return the old alert.
            Assert.True(HeadlessHost.RunUntil(() => popup == null && alert == null));
        }
    }

    [Fact]
    public void AnInterruptedIslandRewardIsPaidExactlyOnce()
    {
        Begin();
        AdditionalContentMapScript.SetReward(AdditionalContentType.Sand1);
        var stones = CountStones();
        player.hostBehaviour.StartCoroutine(AdditionalContentMapScript.CheckReward(AdditionalContentType.Sand1));
        Run(2);
        var paid = CountStones() - stones;
        // Without this check the test would also pass if the first run had paid nothing before the
        // restart.
        Assert.True(paid > 0);
        SaveManager.Save(player, true);
        Run(2);
        Restart();
        // The second check must find the reward settled: with 5 stones before and 3 paid, the
        // count stays at 8.
        Finish(AdditionalContentMapScript.CheckReward(AdditionalContentType.Sand1));
        Assert.Equal(stones + paid, CountStones());
    }

    [Fact]
    public void TheNextCycleBeginsEvenIfTheGameWasClosedAtTheLastReward()
    {
        Begin();
        player.level = 45;
        // Selecting from account gives the row the right player without the test knowing the id.
        server!.Db.Run("""insert into record select id, 'island0', 0, '{"node": 65, "cycle": 0}' from account""");
        Chat.skipChats = true;
        Open(AdditionalContentType.Volcano0);
        Assert.True(HeadlessHost.RunUntil(() => player.additionalContentCycle == 1));
    }

    /// <summary>
    /// Adds up the four kinds, so the result doesn't depend on which of them a reward contains.
    /// </summary>
    private static int CountStones() => ((string[])["warrior_stone", "defender_stone", "archer_stone", "mage_stone"])
        .Sum(stone => player.GetItemResource(stone));
}
