/*
 * Plays two purchases whose price rises with each attempt, and checks price, purse and prize on
 * the way. Both tests fill the purse, open a popup and loop over Buy, which taps, confirms, waits
 * for the result and closes the popups other than the one it buys from. The lottery loop runs
 * until its popup has gone, while the chest offer is bought a fixed four times.
 */
namespace Hexbanner.Tests;

/// <summary>Random draws of creatures, by clicks and with the real server.</summary>
public class CreatureDrawTests : OnlineTest
{
    private const int Purse = 10_000;

    public CreatureDrawTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>Also closes the popups that show the results.</summary>
    private static void Buy(Popup popup, QvButtonBase button)
    {
        button.DoTap();
        Prompts.Answer(yes: true);
        HeadlessHost.RunSeconds(4);
        foreach (var other in EngineObject.FindObjectsOfType<Popup>())
            if (other != popup)
                other.Close();
        HeadlessHost.RunSeconds(1);
    }

    [Fact]
    public void TheLotteryCostsMoreEachTimeUntilTheCreatureIsWon()
    {
        Begin();
        player.diamonds = Purse;
        var (wins, spent, attempts) = (0, 0, 0);
        var lottery = CreatureLotteryPopup.Open(CreatureMetadata.Find("Unicorn")!, 1, () => wins++);
        HeadlessHost.RunSeconds(1);
        // Buy leaves the lottery open, so the loop ends when the popup goes away by itself after
        // the win. The counter rises after the body: in the third round attempts is 2, and the
        // price is 50 + 20 = 70.
        for (; lottery != null; attempts++)
        {
            Assert.Equal((attempts, 0), (player.GetSpecialUnitAttempts("Unicorn"), wins));
            Buy(lottery, lottery.buyButton);
            spent += 50 + 10 * attempts;
            Assert.Equal(Purse - spent, player.diamonds);
        }
        Assert.InRange(attempts, 1, 6);
        Assert.Equal(1, wins);
        Assert.True(player.GetAvaliableUnit("Unicorn")!.amount > 0);
    }

    [Fact]
    public void TheChestsOfAnOfferCostMoreEachTimeUntilTheCreatureIsWon()
    {
        Begin();
        player.level = 10;
        player.diamonds = Purse;
        Save();
        player.offers.RefreshOffers();
        HeadlessHost.RunSeconds(1);
        var offer = player.offers.activeOffers.OfType<CreatureChestOffer>().First();
        offer.Present();
        HeadlessHost.RunSeconds(1);
        EngineObject.FindObjectOfType<CreatureChestOfferPopup>()!.applyButton.DoTap();
        HeadlessHost.RunSeconds(1);
        var shop = EngineObject.FindObjectOfType<BuyCreatureChestOfferPopup>()!;
        for (var bought = 0; bought < 4; bought++)
        {
            // Checked before the purchase: with 2 chests bought, the next must cost 90.
            Assert.Equal((bought, 50 + 20 * bought), (offer.amountBuy, offer.diamondCost));
            Buy(shop, shop.diamondBuyButton);
        }
        Assert.Equal(Purse - 50 - 70 - 90 - 110, player.diamonds);
        Assert.NotNull(player.GetAvaliableUnit("Barbarian"));
    }
}
