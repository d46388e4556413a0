/*
 * Follows the chest from its button in the city to the paid diamonds. BeginWithStars prepares a
 * player with stars and creates the notificator in sign, Open taps that notificator's button and
 * waits for the popup, and CloseRewards clears the screen after a payout so that the chest can be
 * opened again. Open therefore works only after BeginWithStars.
 */
namespace Hexbanner.Tests;

/// <summary>The warrior's chest, from its button in the city to the received diamonds.</summary>
public class WarriorChestTests : OnlineTest
{
    private AccumulativeChestNotificator sign = null!;

    private void BeginWithStars(int stars)
    {
        Begin();
        new GameObject("camera").AddComponent<Camera>();
        player.level = 6;
        sign = AccumulativeChestNotificator.Add(new GameObject("screen").transform);
        RunSeconds(1);
        player.tasks.AddStars(stars);
        player.Save(true);
        Save();
        RunSeconds(1);
    }

    private AccumulativeChestOfferPopup Open()
    {
        sign._button.DoTap();
        var popup = EngineObject.FindObjectOfType<AccumulativeChestOfferPopup>()!;
        Assert.True(HeadlessHost.RunUntil(() => popup.isAppeared));
        return popup;
    }

    /// <summary>Closes all popups except that of the chest.</summary>
    private static void CloseRewards()
    {
        // The search starts again after each close, so a popup that appears only when another one
        // closes is found too.
        while (EngineObject.FindObjectsOfType<Popup>().FirstOrDefault(popup => popup is not AccumulativeChestOfferPopup) is { } shown)
        {
            if (shown is LoadingPopup loading)
                loading._finishButton.DoTap();
            shown.Close();
            RunSeconds(1);
        }
    }

    [Fact]
    public void TheWarriorChestOpensForFreeAfterSixDays()
    {
        BeginWithStars(10);
        var diamonds = player.diamonds;
        var popup = Open();
        // Ten stars have put 20 diamonds into the chest, which isn't for sale yet but will open
        // for free.
        Assert.Equal((20, true, false), (popup.chest.currentDiamonds, popup.chest.openFree, popup._buyButton.IsEnabled));
        popup.Close();
        Clock.Skip(TimeSpan.FromDays(6));
        sign.Refresh();
        RunSeconds(1);
        popup = Open();
        popup._buyButton.DoTap();
        RunSeconds(3);
        // The variable isn't reassigned, so it equals null only once the engine has destroyed the
        // popup.
        Assert.True(popup == null);
        Assert.Equal(20, player.diamonds - diamonds);
        CloseRewards();
        popup = Open();
        Assert.Equal((0, false), (popup.chest.currentDiamonds, popup._buyButton.IsEnabled));
    }

    [Fact]
    public void AWarriorChestThatNeverOpensForFreeStaysForSale()
    {
        Begin();
        new GameObject("camera").AddComponent<Camera>();
        var popup = Popup.Spawn(Popup.Prototype<AccumulativeChestOfferPopup>());
        // These terms say nothing about opening for free, so the chest can be bought at 40 of 150
        // diamonds.
        popup.chest = AccumulativeChest.Read((JObject)JValue.FromJson("""
            {"currentDiamonds": 40, "maxDiamonds": 150, "offerData": {"id": 901, "type": "warriorChest", "product": "warrior_chest"}}
            """)!);
        RunSeconds(3);
        Assert.Equal((true, true), (popup.isAppeared, popup._buyButton.IsEnabled));
    }

    [Fact]
    public void AFullWarriorChestIsForSale()
    {
        BeginWithStars(100);
        var diamonds = player.diamonds;
        var popup = Open();
        // At the rate of the first test 100 stars would give 200 diamonds, but the chest stops at
        // 150.
        Assert.Equal((150, false), (popup.chest.currentDiamonds, popup.chest.openFree));
        popup._buyButton.DoTap();
        RunSeconds(1);
        Prompts.Answer(yes: true);
        RunSeconds(20);
        Assert.Equal(150, player.diamonds - diamonds);
        CloseRewards();
        popup = Open();
        // The purchase leaves an empty chest that will open for free again.
        Assert.Equal((0, true), (popup.chest.currentDiamonds, popup.chest.openFree));
    }
}
