/*
 * Checks what the server offers from day to day by reading the player's list and applying parts
 * directly, without the city and its clicks. BeginAsOldHand prepares an advanced player and ends
 * with Look, which saves, refreshes the offers and gives the replies three seconds to arrive. Look
 * must therefore follow each jump of the clock before the list is read again. Buy applies one part
 * and names its kind, or returns null if nothing was bought.
 */
namespace Hexbanner.Tests;

/// <summary>The offers of the calendar, from the real server.</summary>
public class OfferTests : OnlineTest
{
    private static Offers offers => player.offers;

    private static List<ComplexItemOffer> parts => [.. offers.activeOffers.OfType<ComplexItemOffer>()];

    private void BeginAsOldHand()
    {
        Begin();
        player.level = 60;
        player.AddXP(Tables.Levels[^1].XP);
        SampleGame.Open(player);
        player.RefreshFactions();
        player.SetEquippedItem(PlayerItemSlot.Amulet, player.AddItem(Item.Find("AmuletArcher"), ItemSource.Chest), player.mainEquipPreset);
        Look();
    }

    /// <summary>As the city does when it is idle.</summary>
    private static void Look()
    {
        Save();
        offers.RefreshOffers();
        RunSeconds(3);
    }

    /// <summary>Buys what is paid in the game's money, and returns the kind of good that came.</summary>
    private static string? Buy(ComplexItemOffer part)
    {
        (player.gold, player.diamonds) = (100_000, 10_000);
        // The price is read before the part is applied. A part without a price in the game's money
        // would throw here, so callers filter by the type of price first.
        var (price, done) = (part.GetGameCost()!.Value, new ValueRef<bool>());
        Finish(part.Apply(done));
        foreach (var popup in EngineObject.FindObjectsOfType<Popup>())
            popup.Close();
        if (!done.Value)
            return null;
        // Chests, gold and diamonds also bring money.
        var paid = price.currency == GameCurrency.Gold ? 100_000 - player.gold : 10_000 - player.diamonds;
        // The balance was set to a known sum, so the difference is what was paid. If a chest for
        // 500 gold contains 200, the difference is 300, which is allowed; for an item it must be
        // exactly 500.
        Assert.True(paid <= price.value && (paid == price.value || part.type is AmountGood or ServerChestGood), $"{part.type.id}: {paid}");
        return part.type.GetType().Name;
    }

    [Fact]
    public void TwoWeeksHaveGoodsOfAllKindsAndTheyArrive()
    {
        BeginAsOldHand();
        var (kinds, bundles) = (new SortedSet<string>(), new HashSet<int>());
        for (var day = 0; day < 14; day++, Clock.Skip(TimeSpan.FromDays(1)), Look())
        {
            // Yesterday's pedlar has gone.
            Assert.InRange(offers.activeOffers.Count(offer => offer is ComplexBundleOffer { icon: "salesman_west" }), 1, 1);
            bundles.UnionWith(offers.activeOffers.Where(offer => offer is not ComplexItemOffer).Select(offer => offer.id));
            // The list is a copy, so a purchase may change the active offers during the loop. The
            // conditions are tested just before each purchase, not for all parts in advance.
            foreach (var part in parts.Where(part => part is { typePrice: not TypePriceItem.Purchase, isSoldOut: false, type.isAvailableBuy: true }))
                if (Buy(part) is { } kind)
                    kinds.Add(kind["ComplexBundle".Length..]);
        }
        Assert.Equal(
            [
                "Blessing", "Chest", "ChestRandom", "ChestResources", "Creature", "CreaturePlayer", "Diamond", "Gold", "Item",
                "ItemAmulet", "ItemResource", "Scroll", "Skin", "Spell", "SuitableItem",
            ],
            kinds);
        Assert.True(bundles.Count > 18, $"{bundles.Count}");
    }

    [Fact]
    public void APurchaseStaysAPurchaseWhereverTheGameEnds()
    {
        BeginAsOldHand();
        // With a maximum of one, a single purchase is enough to sell the part out.
        var part = parts.First(one => one is { typePrice: TypePriceItem.GoldPrice, maxAmount: 1 });
        Buy(part);
        Save();
        Restart();
        Look();
        Assert.True(parts.Single(one => one.id == part.id).isSoldOut);
    }
}
