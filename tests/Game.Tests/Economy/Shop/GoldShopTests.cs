/*
 * Checks both ways to turn diamonds into gold: the direct offer for a missing sum, and the packs
 * of the gold shop. The constructor fixes level, rate and balances, and the tests compare these
 * balances after tapping and answering prompts. Miss opens the direct offer and passes a callback
 * that counts in successes how often the interrupted purchase went on.
 */
namespace Hexbanner.Tests;

public class GoldShopTests : SessionTest
{
    private int successes;

    public GoldShopTests()
    {
        new GameObject("camera").AddComponent<Camera>();
        player.level = 10;
        player.cache.buyingGoldDirectly = true;
        // At level 10 the rate is 200 + 30 * 10 = 500 gold for a diamond.
        player.cache.buyingGoldDirectlyBase = 200;
        player.cache.buyingGoldDirectlyStep = 30;
        player.gold = 0;
        player.diamonds = 100;
    }

    private GoldBuyDirectlyPopup Miss(int gold)
    {
        CurrencyShopPopup.ShowNotEnoughGold(gold, "Footman", () => successes++);
        RunSeconds(1);
        return EngineObject.FindObjectsOfType<GoldBuyDirectlyPopup>().Single();
    }

    /// <summary>A diamond buys 500 gold at level 10. Without an exchange rate nothing is sold.</summary>
    [Theory]
    [InlineData(1000, 200, 2)]
    [InlineData(1001, 200, 3)]
    [InlineData(1000, -300, 0)]
    public void MissingGoldIsPaidOnceAndThePurchaseContinues(int missing, int rateBase, int price)
    {
        // A missing sum of 1001 needs 1001 / 500, rounded up to 3 diamonds. A base of -300 brings
        // the rate to 0, so the offer stays open and the callback isn't called.
        player.cache.buyingGoldDirectlyBase = rateBase;
        var offer = Miss(missing);
        offer.buyButton.DoTap();
        offer.buyButton.DoTap();
        RunSeconds(1);
        var isBought = price > 0;
        // The player gets just the missing sum, not the full worth of the diamonds: 3 diamonds
        // give 1001 gold, not 1500.
        Assert.Equal((100 - price, isBought ? missing : 0, isBought ? 1 : 0), (player.diamonds, player.gold, successes));
        Assert.Equal(isBought, offer == null);
    }

    [Fact]
    public void DecliningOrLackingDiamondsChangesNothing()
    {
        Miss(1000).closeButton.DoTap();
        RunSeconds(1);
        // One diamond is less than the price of 2, so the tap raises a prompt, which is declined.
        player.diamonds = 1;
        var offer = Miss(1000);
        offer.buyButton.DoTap();
        Prompts.Answer(yes: false);
        Assert.Equal((1, 0, 0, true), (player.diamonds, player.gold, successes, offer != null));
    }

    [Fact]
    public void AGoldPackAddsItsAmountAndBonus()
    {
        var shop = CurrencyShopPopup.SpawnGoldShop();
        RunSeconds(1);
        var pack = shop.shopLots.Find(lot => lot.bonus > 0 && lot.price <= 100)!;
        var slot = shop.shopSlots.Find(one => one.currentPack == pack)!;
        Assert.Contains("+500", slot.goldLabel!.text);
        slot.buyButton!.DoTap();
        Prompts.Answer(yes: true);
        Assert.Equal((100 - pack.price, pack.amount + pack.bonus), (player.diamonds, player.gold));
        slot.buyButton.DoTap();
        Prompts.Answer(yes: true);
        // Two purchases use up the 100 diamonds, so the pack costs 50.
        Assert.Equal(0, player.diamonds);
        slot.buyButton.DoTap();
        Prompts.Answer(yes: true);
        // The third attempt finds no diamonds and adds nothing, so the gold is still that of two
        // packs.
        Assert.Equal(2 * pack.totalAmount, player.gold);
    }
}
