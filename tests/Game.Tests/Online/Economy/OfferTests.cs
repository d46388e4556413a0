/*
 * Tests how offers appear, are sold and end, mostly through the game's own objects and popups,
 * with the server's replies as their source. Most tests start with BeginAsOldHand, a player of
 * high level whose gifts are already cleared away, and call Look after each change of date or
 * restart to save and fetch the offers. Buy pays with gold or diamonds, while BuyForMoney goes
 * through the store. Network errors and altered replies show what happens when a message is lost
 * or malformed. FindShown and Recognise turn promised and received goods into the same strings, so
 * that they can be compared.
 */
using System.Text;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The offers of the calendar, from the real server.</summary>
public class OfferTests : OnlineTest
{
    /// <summary>
    /// Read from the player at each access, so after a restart it gives the offers of the player as
    /// he is then.
    /// </summary>
    private static Offers offers => player.offers;

    /// <summary>
    /// A new list at each access, which doesn't change while parts are being bought.
    /// </summary>
    private static List<ComplexItemOffer> parts => [.. offers.activeOffers.OfType<ComplexItemOffer>()];

    private void BeginAsOldHand()
    {
        Begin();
        player.level = 60;
        // The last row of the table, so the XP is that of the highest level.
        player.AddXP(Tables.Levels[^1].XP);
        SampleGame.Open(player);
        player.RefreshFactions();
        player.SetEquippedItem(PlayerItemSlot.Amulet, player.AddItem(Item.Find("AmuletArcher"), ItemSource.Chest), player.mainEquipPreset);
        Look();
        // The gifts for all these levels.
        player.CheckParcels(false);
        RunSeconds(2);
        ClosePopups();
    }

    /// <summary>Saves and looks for new offers, as the city does when it is idle.</summary>
    private static void Look()
    {
        // The level and date must be saved before the refresh, which then needs some time for the
        // server's replies.
        player.Save(true);
        Save();
        offers.RefreshOffers();
        RunSeconds(3);
        ClosePopups();
    }

    /// <summary>Closes all popups, also those that follow, such as gifts and received goods.</summary>
    private static void ClosePopups()
    {
        // Searches again after a second, since closing one popup can open the next. It ends when
        // none is left.
        while (EngineObject.FindObjectOfType<Popup>() is { } popup)
        {
            popup.Close();
            RunSeconds(1);
        }
    }

    /// <summary>Buys a part of a bundle for gold or diamonds, and returns the type of its good; null if it wasn't sold.</summary>
    private static string? Buy(ComplexItemOffer part)
    {
        player.gold = 100_000;
        player.diamonds = 10_000;
        var price = part.GetGameCost()!.Value;
        // Apply reports through this reference whether the sale took place. It stays false if the
        // part wasn't sold.
        var done = new ValueRef<bool>();
        Finish(part.Apply(done));
        ClosePopups();
        if (!done.Value)
            return null;
        // Chests, gold and diamonds also bring money.
        var paid = price.currency == GameCurrency.Gold ? 100_000 - player.gold : 10_000 - player.diamonds;
        // Usually the full price must be gone. A chest for 500 gold that contains 200 leaves paid
        // at 300, which is allowed for these kinds, but more than the price never is.
        Assert.True(paid <= price.value && (paid == price.value || part.type is AmountGood or ServerChestGood), $"{part.type.id}: {paid}");
        return part.type.GetType().Name;
    }

    [Fact]
    public void AGoodStaysSoldOutAfterARestart()
    {
        BeginAsOldHand();
        // With a maximum of 1, a single purchase sells it out.
        var part = parts.First(one => one is { typePrice: TypePriceItem.GoldPrice, maxAmount: 1 });
        Buy(part);
        Save();
        Restart();
        Look();
        // Compared by id, because the restart replaces the objects. The part must still be listed,
        // but as sold out.
        Assert.True(parts.Single(one => one.id == part.id).isSoldOut);
    }

    [Fact]
    public void ChoosingOnePartOfABundleEndsItForGood()
    {
        BeginAsOldHand();
        new GameObject("camera").AddComponent<Camera>();
        // Of the active bundles, just one lets the player choose a single part.
        var stall = offers.activeOffers.OfType<ComplexBundleOffer>().Single(offer => !offer.isMultiple);
        stall.Present();
        RunSeconds(2);
        var blessing = EngineObject.FindObjectsOfType<ComplexBundleOfferPopupSlot>().Single(slot => slot.offer.type is ComplexBundleBlessing);
        var before = player.blessing.time;
        blessing.buyButton.DoTap();
        Prompts.Answer(yes: true);
        // Taps again after the choice was confirmed. A second blessing would add six days instead
        // of three, far beyond the tolerance of 60 seconds.
        blessing.buyButton.DoTap();
        RunSeconds(1);
        Assert.Equal(3 * 86400, player.blessing.time - before, 60f);
        // The popup has to close by itself once the choice is made.
        Assert.Null(EngineObject.FindObjectOfType<ComplexBundleOfferPopup>());
        Save();
        Restart();
        Look();
        // Neither the bundle nor one of its parts may return with the offers that are loaded after
        // the restart.
        Assert.DoesNotContain(offers.activeOffers, offer => offer.id == stall.id || offer.parentId == stall.id);
    }

    /// <summary>The connection breaks after the first choice, so the chest is on its way, and the offer still open.</summary>
    [Fact]
    public void NoSecondPartCanBeChosenWhileTheFirstIsOnItsWay()
    {
        BeginAsOldHand();
        new GameObject("camera").AddComponent<Camera>();
        offers.activeOffers.OfType<ComplexBundleOffer>().Single(offer => !offer.isMultiple).Present();
        RunSeconds(2);
        var slots = EngineObject.FindObjectsOfType<ComplexBundleOfferPopupSlot>();
        // Shows that the buttons are enabled before the choice, so that the count below is due to
        // the purchase.
        Assert.All(slots, slot => Assert.True(slot.buyButton.IsEnabled));
        // Planned before the tap, so it hits the save that the purchase causes.
        network.Next("save", NetworkError.LoseRequest);
        slots.Single(slot => slot.offer.type is ComplexBundleChest).buyButton.DoTap();
        Prompts.Answer(yes: true);
        RunSeconds(3);
        // The popup is still open, with its slots. Three of them must be locked, though the server
        // hasn't confirmed anything.
        Assert.Equal(3, slots.Count(slot => slot != null && !slot.buyButton.IsEnabled));
    }

    [Fact]
    public void ACreatureOfferIsBoughtForDiamondsOnce()
    {
        BeginAsOldHand();
        new GameObject("camera").AddComponent<Camera>();
        // Look runs after each skipped day and before the next check, so the condition sees the
        // offers of the new day.
        for (var day = 0; day < 7 && !offers.activeOffers.Any(offer => offer is CreatureOffer); day++, Look())
            Clock.Skip(TimeSpan.FromDays(1));
        var recruit = offers.activeOffers.OfType<CreatureOffer>().Single();
        player.diamonds = 1000;
        // Kept to restore the real price after the attempt with a price of zero.
        var prices = (recruit.costBase, recruit.costPerUnit);
        void Buy()
        {
            recruit.Present();
            RunSeconds(1);
            EngineObject.FindObjectOfType<CreatureOfferPopup>()!.buyButton.DoTap();
            Prompts.Answer(yes: true);
        }

        // An offer without a price isn't a gift.
        (recruit.costBase, recruit.costPerUnit) = (0, 0);
        Buy();
        Assert.Null(player.GetAvaliableUnit(recruit.creature.className));
        // The popup stays open after the refused purchase, and would otherwise be in the way of
        // the next one.
        EngineObject.FindObjectOfType<CreatureOfferPopup>()!.Close();
        RunSeconds(1);

        (recruit.costBase, recruit.costPerUnit) = prices;
        Buy();
        var hired = player.GetAvaliableUnit(recruit.creature.className)!.amount;
        // The offer holds 90% of the most creatures that the player can have, rounded down: with
        // 55 it is 49.
        Assert.Equal((int)(0.9f * recruit.creature.GetMaxCreatures(player.mainEquipPreset)), hired);
        // The price is 30 plus one diamond per creature, so 49 creatures leave 921.
        Assert.Equal(1000 - 30 - hired, player.diamonds);
        Look();
        Assert.DoesNotContain(offers.activeOffers, offer => offer.id == recruit.id);
    }

    /// <summary>
    /// Buys a product of the store for an offer, and returns the completed purchase with its
    /// result. An offer id of 0 is used for a plain purchase of diamonds. The product must be shown
    /// exactly once, or Single fails.
    /// </summary>
    private static IapPurchase BuyForMoney(string? product, int offerId)
    {
        var showcase = IapManager.GetShowcase();
        Assert.True(HeadlessHost.RunUntil(() => showcase.IsLoaded));
        var purchase = IapManager.Purchase(showcase, showcase.Products.Single(shown => shown.Id == product).Product.Id, offerId);
        // The store's question needs a moment to open before it can be answered.
        RunSeconds(1);
        Prompts.Answer(yes: true);
        Assert.True(HeadlessHost.RunUntil(() => purchase.IsCompleted));
        return purchase;
    }

    [Fact]
    public void ADiamondsOfferIsBoughtInItsPopupAndEnds()
    {
        BeginAsOldHand();
        new GameObject("camera").AddComponent<Camera>();
        Clock.Skip(TimeSpan.FromDays(3));
        Look();
        var sale = offers.activeOffers.OfType<DiamondsOffer>().Single();
        var diamonds = player.diamonds;
        sale.Present();
        var popup = EngineObject.FindObjectOfType<DiamondsOfferPopup>()!;
        // The button may be enabled while the popup is still appearing, so both are awaited before
        // the tap.
        Assert.True(HeadlessHost.RunUntil(() => popup.buyButton.IsEnabled && popup.isAppeared));
        popup.buyButton.DoTap();
        RunSeconds(1);
        Prompts.Answer(yes: true);
        RunSeconds(10);
        Assert.Equal(sale.amount, player.diamonds - diamonds);
        // The server has ended the offer, but the player is still being told of his purchase.
        Assert.True(popup != null && EngineObject.FindObjectOfType<AlertPopup>() == null);
        // The purchase is complete, but its message waits for this button. Afterwards no popup of
        // the offer may remain.
        EngineObject.FindObjectOfType<LoadingPopup>()!._finishButton.DoTap();
        RunSeconds(2);
        Assert.Null(EngineObject.FindObjectOfType<PopupBase>());
        Save();
        Run(5);
        Assert.DoesNotContain(sale, offers.activeOffers);
    }

    [Fact]
    public void ThePremiumPassIsSoldOnceForASeason()
    {
        const int Pass = 904;
        Begin();
        new GameObject("camera").AddComponent<Camera>();
        Assert.Equal(IapPurchaseResult.Completed, BuyForMoney("pass_premium", Pass).Result);
        // Neither the showcase nor the product is a real one. The purchase must still be refused
        // because this offer was already accepted.
        var again = IapManager.Purchase(null, "any", Pass);
        Assert.True(HeadlessHost.RunUntil(() => again.IsCompleted));
        Assert.Equal(IapPurchase.ProblemOfferAlreadyAccepted, again.ProblemCode);
    }

    /// <summary>Changes each reply of the server on its way to the game.</summary>
    private void ChangeReplies(Action<JObject> change)
    {
        // The earlier handler is kept in a local variable. If the new one read the field instead,
        // it would call itself without end.
        var answer = network.answer!;
        network.answer = (path, type, form) =>
        {
            // Status and type are passed on as they are. The body must be a JSON object, as it is
            // parsed, changed and written again.
            var (status, replyType, body) = answer(path, type, form);
            var reply = (JObject)JValue.FromJson(Encoding.UTF8.GetString(body))!;
            change(reply);
            return (status, replyType, Encoding.UTF8.GetBytes(reply.ToJson()));
        };
    }

    /// <summary>The offer of the pedlar is malformed, the one of the faction week isn't.</summary>
    [Theory]
    // In the list of all offers.
    [InlineData("id", """ "seven" """)]
    [InlineData("priority", """ "first" """)]
    [InlineData("when", """ "always" """)]
    [InlineData("when", """ {"levelFrom": "one"} """)]
    [InlineData("embargo", """ "soon" """)]
    // In what the server tells of this one.
    [InlineData("data", "5")]
    [InlineData("duration", """ "long" """)]
    [InlineData("children", """ [["all"]] """)]
    public void AMalformedOfferIsSkippedWithAWarningAndTheOthersAreShown(string key, string value)
    {
        Begin();
        player.level = 20;
        // Installed after Begin, so the start of the game gets its replies unchanged.
        ChangeReplies(reply =>
        {
            var isDetail = key is "data" or "duration" or "children";
            // The details of an offer come as the result of a reply of their own, while the other
            // keys are in the list within the status, where the pedlar is the first entry.
            var pedlar = isDetail
                ? reply.Object("result")
                : (JObject?)reply.Object("status").Object("offers").Array("available")?[0];
            // Replies with details arrive for several offers, so the pedlar is recognised by his
            // icon, and the king's pass unchanged. The value is parsed as JSON, so "5" becomes a
            // number where an object is expected. Replies without the offer are left alone.
            if (!isDetail || pedlar?.ContainsKey("children") == true && pedlar.Object("data").String("icon") == "salesman_west")
                pedlar?[key] = JValue.FromJson(value);
        });
        Look();
        var stalls = offers.activeOffers.OfType<ComplexBundleOffer>().Select(stall => stall.icon);
        Assert.Contains("king", stalls);
        Assert.DoesNotContain("salesman_west", stalls);
        // The skipped offer must leave a line in the log.
        Assert.Contains(log, line => line.Contains("offer", StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>The goods of an offer that can be recognised in the received parcel.</summary>
    private static IEnumerable<string> FindShown(Offer offer)
    {
        // An offer that isn't a bundle has no items, and the loop is skipped. Kinds without a
        // case, such as gold, aren't compared.
        foreach (var good in ((offer as BundleOffer)?.items ?? []).OfType<JObject>())
            switch (good.String("type"))
            {
                // If no suitable item is found for this player, none is expected.
                case BundleOffer.BundleTypeSuitableItem when BundleOffer.GetSuitableItem(offer.id, good, out var recipe, out _):
                    yield return recipe!.item!.className;
                    break;
                case BundleOffer.BundleTypeCreaturePlayer:
                    // The pick depends on the offer's id and the good, so the test can repeat it.
                    // The amount is appended to the name, as in Footman12, so a wrong number fails
                    // too.
                    yield return ComplexBundleCreaturePlayer.Pick(offer.id, good, out var amount)!.className + amount;
                    break;
                case BundleOffer.BundleTypeSpell or BundleOffer.BundleTypeSkin:
                case BundleOffer.BundleTypeItem or BundleOffer.BundleTypeItemAmulet:
                    yield return good.String("itemId")!;
                    break;
            }
        if (offer is CreatureOffer { creature: var creature })
            yield return creature.className + (int)(creature.GetMaxCreatures(player.mainEquipPreset) * 0.9f);
    }

    /// <summary>
    /// Must build the same strings as FindShown. Null stands for results that aren't compared, such
    /// as money.
    /// </summary>
    private static string? Recognise(ParcelConsumedResult result) => result switch
    {
        ParcelConsumedItem { item: var item } => item.className,
        ParcelConsumedItemAmulet { amulet: var amulet } => amulet.className,
        ParcelConsumedSpell { spell: var spell } => spell.name,
        ParcelConsumedSkin { skin: var skin } => skin.className,
        ParcelConsumedCreature { creature: var creature, amount: var amount } => creature.className + amount,
        _ => null,
    };

    /// <summary>Each week has another offer for money. One of them is a present for purchases of diamonds.</summary>
    [Fact]
    public void OffersForMoneyDeliverTheGoodsThatTheyShow()
    {
        BeginAsOldHand();
        new GameObject("camera").AddComponent<Camera>();
        var sold = new List<string>();
        Clock.Skip(TimeSpan.FromDays(3));
        for (var week = 0; week < 7; week++, Clock.Skip(TimeSpan.FromDays(7)))
        {
            Look();
            // Read before the purchase, which must add at least 20 points.
            var points = player.cache.blessPoints;
            if (offers.activeOffers.OfType<PresentBundleOffer>().SingleOrDefault() is { } present)
            {
                // The present isn't bought itself: a purchase of diamonds without an offer brings
                // it, and ends it.
                BuyForMoney("diamonds_3", 0);
                Look();
                Assert.True(player.cache.blessPoints >= points + 20);
                Assert.DoesNotContain(present, offers.activeOffers);
                sold.Add("present");
            }
            // Copied, because each purchase ends an offer while the loop is running.
            foreach (var offer in offers.activeOffers.Where(offer => !string.IsNullOrEmpty(offer.product)).ToList())
            {
                // Computed before the purchase, since suitable items and amounts depend on what
                // the player has at that time.
                var shown = FindShown(offer).ToList();
                var purchase = BuyForMoney(offer.product, offer.id);
                Assert.Equal(IapPurchaseResult.Completed, purchase.Result);
                // What was shown must be among what was received. The parcel may contain more,
                // such as the nulls of goods that aren't recognised.
                Assert.Subset(purchase.ParcelResults!.Select(Recognise).ToHashSet(), shown.ToHashSet<string?>());
                // A second purchase for the same offer must fail. The pattern names the purchase
                // within the expression, so that it can be awaited before its result is read.
                Assert.Equal(IapPurchaseResult.OfferError, IapManager.Purchase(null, "any", offer.id) is var again
                    && HeadlessHost.RunUntil(() => again.IsCompleted) ? again.Result : default);
                sold.Add(offer.product!);
            }
        }
        // Seven weeks give seven entries. The sorted list keeps duplicates, so each must have been
        // sold exactly once.
        Assert.Equal(
            ["bless_points", "bundle_camp", "bundle_court", "bundle_smith", "creature_squad", "present", "sale_diamonds"], sold.Order());
    }
}
