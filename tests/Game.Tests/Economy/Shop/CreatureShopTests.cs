/*
 * Checks what the player pays and receives in the creature store, the skin shop and the item shop,
 * and how gold prices become diamond prices. The popup tests set up the inherited player, spawn a
 * popup from its prototype and let simulated time run before they read its slots. They then tap
 * buttons, answer prompts and compare the balance with the units or skin received. Bread is a
 * small shop item of their own, for the stock label and the tutorial.
 */
namespace Hexbanner.Tests;

public class CreatureShopTests : SessionTest
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so a camera object exists before any test
    /// body spawns a popup.
    /// </summary>
    public CreatureShopTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>The price is limited by the rareness, and at least 1 diamond.</summary>
    [Theory]
    [InlineData(4000, 100, 14)]
    [InlineData(12000, 100, 30)]
    [InlineData(0, 100, 1)]
    [InlineData(4000, -200, 30)]
    public void GoldPricesAreConvertedToDiamondsUpToALimit(int gold, int rateBase, int diamonds)
    {
        player.level = 20;
        // A diamond is worth base + step * level gold. At level 20 that is 100 + 10 * 20 = 300, so
        // 4000 gold is 13.3 and rounds up to 14, while 12000 gives 40 and is cut to 30. With a
        // base of -200 the rate is 0, and the limit itself becomes the price.
        player.cache.buyingGoldDirectlyBase = rateBase;
        player.cache.buyingGoldDirectlyStep = 10;
        var rare = CreatureMetadata.FindFilterSortAvailable(kind => kind.rareness == CreatureRareness.Rare)[0];
        Assert.Equal(diamonds, Shop2UnitRefillSlot.GetDiamonds(rare, gold));
    }

    [Fact]
    public void TheCreatureStoreSellsOnlyOwnedKinds()
    {
        player.cache.creatureDiamondsStore = new JObject { ["costFactor"] = 0.1f };
        player.level = 10;
        player.diamonds = 100;
        var store = Popup.Spawn(Popup.Prototype<StorePopup>());
        RunSeconds(1);
        var slots = store.GetComponentsInChildren<StoreUnitSlot>();
        var known = slots.First(slot => !TavernPopup.IsMissing(slot.creature));
        var unit = player.GetAvaliableUnit(known.creature.className)!;
        // A known starting amount lets the purchase be checked as exactly 2 afterwards.
        unit.amount = 1;
        known.slotButton.DoTap();
        Prompts.Answer(yes: true);
        // The balance started at 100, so a remainder of 0 means that the price is a multiple of 5.
        // An unchanged balance would pass this too, which is why the next line also demands that
        // something was paid.
        Assert.Equal((2, 0), (unit.amount, player.diamonds % 5));
        Assert.True(player.diamonds < 100);
        // Filling the kind up to its maximum makes the next tap end in the leadership popup
        // instead of a purchase.
        unit.amount = known.creature.GetMaxCreatures(0);
        known.slotButton.DoTap();
        RunSeconds(1);
        // Single throws unless exactly one such popup is open, so this closes the popup and checks
        // it at once.
        EngineObject.FindObjectsOfType<NotEnoughLeadershipPopup>().Single().Close();
        RunSeconds(1);
        var missing = slots.Where(slot => TavernPopup.IsMissing(slot.creature)).ToList();
        // Chests only contain creatures up to the player's level.
        Assert.Equal(
            missing.Select(slot => slot.creature.minLevel <= player.level),
            missing.Select(slot => slot.slotButton.text == Localization.GetMessage("StoreUnitSlot.InChests")));
        // Tapping a kind the player lacks closes the store and opens the chest shop in its place.
        // A destroyed engine object compares equal to null, hence the check on store.
        missing[0].slotButton.DoTap();
        RunSeconds(1);
        Assert.True(store == null && EngineObject.FindObjectsOfType<Shop2Popup>().Count == 1);
    }

    [Fact]
    public void ASkinIsPaidOnceAndWorn()
    {
        var tailor = Popup.Spawn(Popup.Prototype<ShopSkinPopup>());
        tailor.faction = CreatureFaction.Knights;
        RunSeconds(1);
        var slots = tailor.GetComponentsInChildren<ShopSkinSlot>();
        var worn = player.skinId;
        // Slot 0 holds the skin being worn, so its button is off while the other two can be
        // tapped.
        Assert.Equal([false, true, true], slots.Select(slot => slot.applyButton.IsEnabled));
        player.diamonds = 200;
        slots[2].applyButton.DoTap();
        Prompts.Answer(yes: true);
        // The skin costs 150, which leaves 50 of the 200 diamonds.
        Assert.Equal(("KnightsArmored", 50), (player.skinId, player.diamonds));
        // Both skins are owned by now, so these taps need no prompt and the balance stays at 50.
        // The last one puts the first skin back on.
        slots[0].applyButton.DoTap();
        slots[2].applyButton.DoTap();
        slots[0].applyButton.DoTap();
        Assert.Equal((worn, 50), (player.skinId, player.diamonds));
    }

    /// <summary>Slot 0 of the squad is in the middle. Taps during a purchase are ignored.</summary>
    [Fact]
    public void TheItemShopSellsCreaturesOfTheCurrentSquad()
    {
        player.AddUnits(CreatureMetadata.Find("Archer"), 1);
        player.SetSquad([CreatureMetadata.Find("Peasant"), CreatureMetadata.Find("Archer"), null, null, null], 0);
        var archers = player.GetAvaliableUnit("Archer")!;
        // Pins the count whatever AddUnits and the starting army add up to, so that one purchase
        // gives exactly 2.
        archers.amount = 1;
        var shop = Popup.Spawn(Popup.Prototype<ShopPopup>());
        RunSeconds(1);
        var slots = shop.GetComponentsInChildren<ShopPopupItemSlot>();
        // Squad slot 0 (Peasant) appears at index 2 and squad slot 1 (Archer) to its left at index
        // 1. Empty squad slots keep their place without an item.
        Assert.Equal([null, "Archer", "Peasant", null, null], slots.Select(slot => (slot.item as PlayerUnitShopItem)?.creature.className));
        var price = slots[1].item!.GetCost();
        player.gold = price + 1;
        // The gold was changed after the slots were built, so they have to be refreshed before a
        // tap can count on it.
        shop.Refresh();
        slots[1].buyButton.DoTap();
        // No time runs between the two taps, so this one falls into the purchase that the first
        // began. One unit of gold left and one archer more show that it had no effect.
        slots[1].buyButton.DoTap();
        RunSeconds(0.1f);
        Assert.Equal((1, 2, false), (player.gold, archers.amount, slots[1].buyButton.IsEnabled));
    }

    /// <summary>
    /// An item with a stock of two that gives the player nothing. Its price of 1 gold is stated
    /// only in Show, and Buy doesn't take it: the slot does the charging, as the player's gold
    /// falls from 10 to 8 over two purchases.
    /// </summary>
    private sealed class Bread : ShopItem
    {
        private int left = 2;

        public override int amount => left;
        public override bool hasAmountLabel => true;
        public override void DecreaseAmount(int count) => left -= count;
        public override void Show(ThingTile tile) => tile.Show(new GameCost(GameCurrency.Gold, 1));
        public override System.Collections.IEnumerator? Buy() => null;
        public override JValue GetLog() => "bread";
    }

    /// <summary>After the purchase that a tutorial asks for, only the close button takes input.</summary>
    [Fact]
    public void TheItemShopShowsItsStockAndEndsATutorialAfterThePurchase()
    {
        player.gold = 10;
        var shop = Popup.Spawn(Popup.Prototype<ShopPopup>());
        // Added before time runs, so that the slot is built from it.
        shop.items.Add(new Bread());
        RunSeconds(1);
        var slot = Assert.Single(shop.GetComponentsInChildren<ShopPopupItemSlot>());
        slot.buyButton.DoTap();
        RunSeconds(0.1f);
        Assert.Equal(("1 in stock", true), (slot.unitText.text, slot.buyButton.ShouldReceiveInput));
        // The arrow is attached after the first purchase, so only the second one counts as the
        // purchase of the tutorial.
        slot.ShowTutorialMessage(EngineObject.Instantiate(Templates.Load<BattleTutorialMessageArrow>("Tutorial/Arrow")!));
        slot.buyButton.DoTap();
        RunSeconds(1);
        // The stock went from 2 to 1 to 0, and at 0 the label is empty.
        Assert.Equal(("", false, 8), (slot.unitText.text, slot.buyButton.ShouldReceiveInput, player.gold));
        Assert.Empty(EngineObject.FindObjectsOfType<BattleTutorialMessageArrow>());
    }
}
