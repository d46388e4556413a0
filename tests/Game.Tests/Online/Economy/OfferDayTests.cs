/*
 * Lets days pass in the city and buys the offers that appear there, by clicks on the offer bar and
 * in the popups. EnterCity prepares the player and the server, loads the main scene and calls
 * Rest, which closes popups until the city stays quiet. Open then finds an offer in the bar and
 * returns its popup. After a change of day the tests save and call Rest again, so that the new
 * offers are there before they are looked up. Buy compares the player's money and belongings
 * before and after the purchase of a pedlar's good.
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
        // Levels count from 1 and the table from 0, so level 20 takes the XP of row 19.
        player.AddXP(Tables.Levels[level - 1].XP);
        player.gold = 200_000;
        player.diamonds = 2000;
        // The rating is written straight into the server's database, before the save and before
        // the city loads. The statement has no condition, so it applies to each account there.
        server!.Db.Run("update account set rating = ?1", rating);
        player.Save(true);
        Save();
        Scenes.Load("main");
        Rest();
    }

    /// <summary>Closes whatever opens by itself, until the city has looked for new offers.</summary>
    private static void Rest()
    {
        // Needs three seconds in a row without an open popup. After closing one, the counter is
        // set to -1, which the loop raises to 0, so the count starts afresh. A popup that is still
        // appearing isn't closed yet, and that second counts as quiet.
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
        // Searches again at each call, because turning a page changes the offers in the slots.
        OfferBarSlot? Find() => bar.GetComponentsInChildren<OfferBarSlot>().Find(slot => slot.offer == offer);
        for (var page = 0; page < 4 && Find() is null; page++)
        {
            Click(bar._scroller);
            RunSeconds(1);
        }
        // An offer that isn't found after four pages makes the test fail here.
        Click(Find()!._button);
        return WaitFor<T>();
    }

    [Fact]
    public void TheLeagueBundleIsBoughtInTheCity()
    {
        EnterCity(level: 20, rating: 1300);
        var offer = player.offers.activeOffers.OfType<BundleOffer>().Single(bundle => bundle.theme == BundleOfferTheme.League);
        var popup = Open<BundleOfferPopup>(offer);
        // The button isn't enabled at once, and a click before that would buy nothing.
        Assert.True(HeadlessHost.RunUntil(() => popup.buyButton.IsEnabled));
        // Read just before the click, so that gifts received on entering the city don't count.
        var gold = player.gold;
        var chests = player.unitsAvailable.Sum(unit => unit.amount);
        Click(popup.buyButton);
        Prompts.Answer(yes: true);
        Assert.True(HeadlessHost.RunUntil(() => player.gold > gold));
        // The first item of this bundle is its gold, and must arrive in full. The creatures come
        // from chests, so for them it is enough that the number has grown.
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
        // The number of draws is left to chance, with five at most. The Barbarian ends the loop.
        for (var bought = 0; bought < 5 && player.GetAvaliableUnit("Barbarian") is null; bought++)
        {
            var diamonds = player.diamonds;
            Click(shop.diamondBuyButton);
            Prompts.Answer(yes: true);
            // The result popup shows that the draw is complete, so the diamonds are compared only
            // now. It is closed below, or the next round would find the old one and not wait.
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
        // The forge isn't among the pedlar's goods each day, so up to a week is searched. If it
        // never comes, the lookup below fails the test.
        for (var day = 0; day < 7 && FindForge() is null; day++)
        {
            Clock.Skip(TimeSpan.FromDays(1));
            player.Save(true);
            Rest();
        }
        var forge = FindForge()!;
        // The forge is only a part of a bundle. The bar shows the bundle, which is found by the
        // parent's id.
        var stall = Open<ComplexBundleOfferPopup>(player.offers.activeOffers.Single(offer => offer.id == forge.parentId));
        // It is the fifth of his goods, and four are on a page.
        Click(stall.right);
        Click(stall.GetComponentsInChildren<ComplexBundleOfferPopupSlot>().Single(slot => slot.offer == forge).buyButton);
        var popup = WaitFor<HeavenForgePopup>();
        var diamonds = player.diamonds;
        var items = player._items.Sum(item => item.amount);
        Click(popup._applyButton);
        Prompts.Answer(yes: true);
        Assert.True(HeadlessHost.RunUntil(() => player._items.Sum(item => item.amount) > items));
        // The expected price comes from the forge's own calculation, with the discount of 25
        // passed in.
        Assert.Equal(HeavenForgePopup.GetPrice(0, discount: 25), diamonds - player.diamonds);
    }

    [Fact]
    public void APedlarComesEachDayAfterTheDateWasChangedAndSetRightAgain()
    {
        EnterCity(level: 10);
        for (var day = 0; day < 14; day++)
            Pass();
        // Goes back to the start, so the next three days are ones that the player has already
        // seen.
        Clock.Skip(TimeSpan.FromDays(-14));
        var met = new HashSet<int>();
        for (var day = 0; day < 3; day++)
        {
            Pass();
            // Single fails when there is no pedlar or more than one. The set drops ids that are
            // met twice, so three entries mean a different pedlar on each day.
            met.Add(player.offers.activeOffers.Single(offer => offer is ComplexBundleOffer { icon: "salesman_west" }).id);
        }
        Assert.Equal(3, met.Count);

        void Pass()
        {
            Clock.Skip(TimeSpan.FromDays(1));
            // Restarted after the clock has moved, so the save that follows reaches a server that
            // has started on the new day.
            RestartServer();
            player.Save(true);
            Save();
            Rest();
        }
    }

    /// <summary>A sum that grows with every good except gold and diamonds.</summary>
    private static long CountBelongings() =>
        player.unitsAvailable.Sum(unit => (long)unit.amount)
        + player._items.Sum(item => item.amount)
        + Tables.ItemResources.Sum(resource => player.GetItemResource(resource.Id))
        + player._factions.Sum(faction => faction.SkinsToJson().Count)
        + player.allCountSlice
        + (long)Math.Round(TimeSpan.FromSeconds(player.blessing.time).TotalDays);

    /// <summary>Buys a good at its stall, and checks what the player paid and got.</summary>
    private static void Buy(ComplexBundleOfferPopup stall, ComplexItemOffer part)
    {
        // Fixed sums make the purse large enough for each good, and let the change be computed
        // from constants below.
        player.gold = 1_000_000;
        player.diamonds = 10_000;
        var slot = stall.GetComponentsInChildren<ComplexBundleOfferPopupSlot>().Single(one => one.offer == part);
        // A slot on another page exists but isn't fully opaque, so the pages are turned until it
        // is.
        for (var page = 0; page < 4 && slot.node.opacity < 1; page++)
            Click(stall.right);
        // Price and belongings are read before the click, as the purchase may change both.
        var price = part.GetGameCost()!.Value;
        var belongings = CountBelongings();
        Click(slot.buyButton);
        RunSeconds(1);
        // Not each good asks for a confirmation.
        if (EngineObject.FindObjectOfType<PromptPopup>() != null)
            Prompts.Answer(yes: true);
        Assert.True(HeadlessHost.RunUntil(() => part.amountBuy > 0), part.type.title);
        RunSeconds(2);
        // Besides the price.
        var gold = player.gold - 1_000_000 + (price.currency == GameCurrency.Gold ? price.value : 0);
        // What remains after adding the price back is the gain. If a good costs 300 diamonds and
        // 9,700 are left, that is -300 + 300 = 0.
        var diamonds = player.diamonds - 10_000 + (price.currency == GameCurrency.Diamonds ? price.value : 0);
        var goods = CountBelongings() - belongings;
        // Amounts and chests may bring money, so for them a gain in gold, diamonds or goods will
        // do, as long as neither currency falls by more than the price. Other goods must cost
        // exactly the price and add to the belongings.
        Assert.True(
            part.type is AmountGood or ServerChestGood ? gold >= 0 && diamonds >= 0 && gold + diamonds + goods > 0 : (gold, diamonds) == (0, 0) && goods > 0,
            $"{part.type.title}: {gold} gold, {diamonds} diamonds, {goods} goods");
        // The stall stays open for the next good, and nothing may cover its buttons.
        foreach (var popup in EngineObject.FindObjectsOfType<Popup>().Where(popup => popup != stall))
            popup.Close();
        RunSeconds(1);
    }

    /// <summary>From level 33 on, the pedlar sells better equipment for diamonds and no common pieces any more.</summary>
    [Fact]
    public void AllKindsOfGoodsAreBoughtInTheCityWithinTwoWeeks()
    {
        EnterCity(level: 32);
        SampleGame.Open(player);
        player.RefreshFactions();
        player.SetEquippedItem(PlayerItemSlot.Amulet, player.AddItem(Item.Find("AmuletArcher"), ItemSource.Chest), player.mainEquipPreset);
        foreach (var unit in player.unitsAvailable)
            unit.amount = 1;
        var kinds = new SortedSet<string>();
        var bundles = new HashSet<int>();
        for (var day = 0; day < 14; day++)
        {
            // Half of the days are played below level 33 and half above, since neither range
            // offers all the kinds.
            if (day == 7)
                player.level = 40;
            // Yesterday's pedlar has gone.
            Assert.Single(player.offers.activeOffers, offer => offer is ComplexBundleOffer { icon: "salesman_west" });
            // The list is copied, because purchases and the waiting in between can change the
            // active offers.
            foreach (var bundle in player.offers.activeOffers.OfType<ComplexBundleOffer>().ToList())
            {
                bundles.Add(bundle.id);
                // Leaves out what can't be bought here: sold-out parts, those not for sale, those
                // with a hidden slot, and the forge, which opens a popup of its own.
                var parts = player.offers.activeOffers.OfType<ComplexItemOffer>()
                    .Where(part => part.parentId == bundle.id && !part.isSoldOut)
                    .Where(part => part.type is { isAvailableBuy: true, mustHideVisualSlot: false } and not ComplexBundleHeavenForge)
                    .ToList();
                if (parts.Count == 0)
                    continue;
                var stall = Open<ComplexBundleOfferPopup>(bundle);
                // Only one good can be chosen from some bundles.
                foreach (var part in bundle.isMultiple ? parts : parts.Take(1))
                {
                    Buy(stall, part);
                    // Cuts the common start of the type name, so ComplexBundleGold is noted as
                    // Gold.
                    kinds.Add(part.type.GetType().Name["ComplexBundle".Length..]);
                }
                // Closes the stall, so that the bar can be clicked for the next bundle.
                Rest();
            }
            Clock.Skip(TimeSpan.FromDays(1));
            player.Save(true);
            Rest();
        }
        // The set is sorted and holds each kind once, so the expected names must be in order too.
        // A kind that is missing or new fails the test.
        Assert.Equal(
            [
                "Blessing", "Chest", "ChestRandom", "ChestResources", "Creature", "CreaturePlayer", "Diamond", "Gold", "Item",
                "ItemAmulet", "ItemResource", "Scroll", "Skin", "Spell", "SuitableItem",
            ],
            kinds);
        // Bundles are counted by id, even those without a part to buy. More than 15 in 14 days
        // means that there was more than the daily pedlar.
        Assert.True(bundles.Count > 15, $"{bundles.Count}");
    }
}
