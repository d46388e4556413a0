/*
 * Buys offers as a player would: a test enters the city at a chosen level, picks its offer from
 * the player's active ones, clicks through the offer bar and the popups, and compares money and
 * goods before and after. EnterCity comes first, since it creates the account, stores the level
 * and loads the city. It ends with Rest, which closes popups that open by themselves; a test calls
 * Rest again when the city needs time to look for changed offers. Open leads from an offer to its
 * popup.
 */
namespace Hexbanner.Tests;

/// <summary>Offers that appear in the city on their day, opened and bought by clicks.</summary>
public class OfferDayTests : OnlineTest
{
    private void EnterCity(int level, int rating = 0)
    {
        Configure();
        Begin();
        player.level = level;
        player.AddXP(Tables.Levels[level - 1].XP);
        (player.gold, player.diamonds) = (200_000, 2000);
        // There is no condition, so this sets the rating of all accounts in the test's own
        // database, the new player's among them.
        server!.Db.Run("update account set rating = ?1", rating);
        player.Save(true);
        Save();
        Scenes.Load("main");
        Rest();
    }

    /// <summary>Closes whatever opens by itself, until the city has looked for new offers.</summary>
    private static void Rest()
    {
        // Three seconds in a row must pass without a popup. Closing one sets the counter to -1,
        // which the loop raises to 0, so a popup after two quiet seconds makes the wait start
        // over.
        for (var quietSeconds = 0; quietSeconds < 3; quietSeconds++)
        {
            RunSeconds(1);
            if (EngineObject.FindObjectsOfType<Popup>().FirstOrDefault(open => open.isAppeared) is not { } popup)
                continue;
            if (popup is LoadingPopup loading)
                loading._finishButton.DoTap();
            popup.Close();
            quietSeconds = -1;
        }
    }

    /// <summary>Turns the pages of the offer bar until the offer is there, and clicks on it.</summary>
    private static T Open<T>(Offer offer) where T : Popup
    {
        var bar = EngineObject.FindObjectOfType<OfferBar>()!;
        OfferBarSlot? Find() => bar.GetComponentsInChildren<OfferBarSlot>().Find(slot => slot.offer == offer);
        // The slots are searched anew after each click. If the offer hasn't turned up after four
        // clicks, Find still returns null and the test fails at the last click.
        for (var page = 0; page < 4 && Find() is null; page++)
        {
            Click(bar._scroller);
            RunSeconds(1);
        }
        Click(Find()!._button);
        return WaitFor<T>();
    }

    [Fact]
    public void TheLeagueBundleIsBoughtInTheCity()
    {
        EnterCity(level: 20, rating: 1300);
        var offer = player.offers.activeOffers.OfType<BundleOffer>().Single(bundle => bundle.theme == BundleOfferTheme.League);
        var popup = Open<BundleOfferPopup>(offer);
        Assert.True(HeadlessHost.RunUntil(() => popup.buyButton.IsEnabled));
        var (gold, chests) = (player.gold, player.unitsAvailable.Sum(unit => unit.amount));
        Click(popup.buyButton);
        Prompts.Answer(yes: true);
        Assert.True(HeadlessHost.RunUntil(() => player.gold > gold));
        Assert.Equal(offer.items!.Object(0).Int("amount"), player.gold - gold);
        Assert.True(player.unitsAvailable.Sum(unit => unit.amount) > chests);
        Rest();
        Assert.DoesNotContain(player.offers.activeOffers, active => active.id == offer.id);
    }

    /// <summary>The chests are only for the levels from 9 to 12.</summary>
    [Theory]
    [InlineData(8, false)]
    [InlineData(9, true)]
    [InlineData(12, true)]
    [InlineData(13, false)]
    public void TheCreatureChestForLevels9To12IsBoughtInTheCity(int level, bool isOffered)
    {
        EnterCity(level);
        var offer = player.offers.activeOffers.OfType<CreatureChestOffer>().SingleOrDefault();
        Assert.Equal(isOffered, offer is not null);
        if (offer is null)
            return;
        Click(Open<CreatureChestOfferPopup>(offer).applyButton);
        var shop = WaitFor<BuyCreatureChestOfferPopup>();
        // The first chest needn't contain a Barbarian, so up to five are bought. Each costs 20
        // diamonds more than the one before: 50, 70, 90, 110 and 130, together 450 of the 2000
        // that EnterCity gave.
        for (var bought = 0; bought < 5 && player.GetAvaliableUnit("Barbarian") is null; bought++)
        {
            var diamonds = player.diamonds;
            Click(shop.diamondBuyButton);
            Prompts.Answer(yes: true);
            Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<Shop2ChestResultPopup>() != null));
            Assert.Equal(50 + 20 * bought, diamonds - player.diamonds);
            EngineObject.FindObjectOfType<Shop2ChestResultPopup>()!.Close();
            RunSeconds(1);
        }
        Assert.True(player.GetAvaliableUnit("Barbarian")!.amount > 1);
    }

    [Fact]
    public void ThePedlarsDiscountAppliesInTheHeavenForge()
    {
        EnterCity(level: 45);
        ComplexItemOffer? FindForge() =>
            player.offers.activeOffers.OfType<ComplexItemOffer>().SingleOrDefault(part => part.type is ComplexBundleHeavenForge);
        // The forge may be missing from today's goods, so the clock moves on by up to seven days
        // until it is there.
        for (var day = 0; day < 7 && FindForge() is null; day++)
        {
            Clock.Skip(TimeSpan.FromDays(1));
            player.Save(true);
            Rest();
        }
        var forge = FindForge()!;
        var stall = Open<ComplexBundleOfferPopup>(player.offers.activeOffers.Single(offer => offer.id == forge.parentId));
        // It is the fifth of his goods, and four are on a page.
        Click(stall.right);
        Click(stall.GetComponentsInChildren<ComplexBundleOfferPopupSlot>().Single(slot => slot.offer == forge).buyButton);
        var popup = WaitFor<HeavenForgePopup>();
        var (diamonds, items) = (player.diamonds, player._items.Sum(item => item.amount));
        Click(popup._applyButton);
        Prompts.Answer(yes: true);
        Assert.True(HeadlessHost.RunUntil(() => player._items.Sum(item => item.amount) > items));
        // The expected sum comes from the popup's own price function, so this checks that the
        // discount of 25 was applied, whatever the full price is.
        Assert.Equal(HeavenForgePopup.GetPrice(0, discount: 25), diamonds - player.diamonds);
    }
}
