/*
 * Gives the ladder popup a prepared reply and checks the order of its rows and its label.
 */
namespace Hexbanner.Tests;

public class LadderTests : GameTest
{
    [Fact]
    public void AServerWithoutRegionsShowsTheLadderOfTheWorld()
    {
        ExampleGround.Show();
        // The reply doesn't contain the player, so the popup has to insert him: below Odo's 500,
        // but above Zoltan, who has the same 400.
        var player = Player.current;
        (player.isGlobalTop, player.cache.name, player.cache.rating) = (false, "Vesna", 400);
        var popup = Popup.Spawn(Popup.Prototype<DuelsTopPopup>());
        SampleReplies.Give(popup, "getLadder", (JObject)JValue.FromJson("""
            {"isCluster": true, "ladder": [{"id": 3, "name": "Odo", "rating": 500}, {"id": 4, "name": "Zoltan", "rating": 400}]}
            """)!);
        Assert.True(HeadlessHost.RunUntil(() => popup.controller.opacity == 1));
        Assert.Equal(["1. Odo", "2. Vesna", "3. Zoltan"], popup.rows.Take(3).Select(row => row.playerName.text));
        Assert.Equal(Localization.GetMessage("DuelsTopPopup.ShowsWorld"), popup.regionLabel.text);
    }
}
