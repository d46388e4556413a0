/*
 * Checks the refills of creatures: the price of a refresh, what is offered, how large an offer is,
 * how it is bought and how it is stored. The tests share the unitRefill of the current player, so
 * they first set the level and the army on which the offers depend. Some then refresh and look at
 * the slots; others fill a slot by Init, which fixes the creature, or set the underscored fields
 * to reach a state at once.
 */
namespace Hexbanner.Tests;

public class UnitRefillTests : PlayerTest
{
    private static UnitRefill refill => player.unitRefill;

    /// <summary>
    /// Gives the refresh a wide choice, as it offers creatures that the player owns; with too few
    /// kinds slots stay empty.
    /// </summary>
    private static void OwnEverything()
    {
        player.level = 60;
        foreach (var row in Tables.Factions.Skip(1))
            player.AddFaction(row.Id, true);
        foreach (var unit in CreatureMetadata.FindFilterSortAvailable())
            player.AddUnits(unit, 1);
    }

    [Fact]
    public void APaidRefreshCostsTheShownPrice()
    {
        OwnEverything();
        player.diamonds = 1000;
        refill._updateOnUtc = Clock.utcNow.AddHours(10);
        // Each price is the sum of the two before it. It starts at 50 with a previous cost of 30,
        // so the next ones are 50 + 30 = 80 and 80 + 50 = 130.
        foreach (var price in new[] { 50, 80, 130 })
        {
            var before = player.diamonds;
            // The price is paid before the refresh, because PaidRefresh raises costForUpdate for
            // the next time.
            Assert.True(player.SpendDiamonds(refill.costForUpdate, "UpdateUnitRefill", ""));
            refill.PaidRefresh();
            Assert.Equal(price, before - player.diamonds);
        }
        // With the next refill this near, a paid refresh puts the price back to 50 and moves the
        // time further away.
        refill._updateOnUtc = Clock.utcNow.AddHours(1);
        refill.PaidRefresh();
        Assert.Equal(50, refill.costForUpdate);
        Assert.True(refill._updateOnUtc > Clock.utcNow.AddHours(1));
    }

    [Fact]
    public void ARefreshThatCannotStartTakesNothing()
    {
        refill._isLocking = true;
        refill._freeAttempts = 1;
        player.diamonds = 50;
        // The caller has already paid when PaidRefresh finds the lock, so the 50 diamonds must
        // come back. The price doesn't rise, and the free attempt isn't used up.
        player.SpendDiamonds(refill.costForUpdate, "UpdateUnitRefill", "");
        refill.PaidRefresh();
        refill.FreeRefresh();
        Assert.Equal((50, 50, 1), (player.diamonds, refill.costForUpdate, refill.freeAttempts));
    }

    [Fact]
    public void OfflineRefillsOfferOwnedCreatures()
    {
        OwnEverything();
        var before = refill.GetCurrentSlots();
        for (var i = 0; i < 10; i++)
        {
            refill.OfflineRefresh();
            var now = refill.GetCurrentSlots();
            Assert.All(now, Assert.NotNull);
            // Two neighbouring slots share a rareness, so they could offer the same creature;
            // slots of different pairs can't.
            Assert.NotEqual(now[0], now[1]);
            Assert.NotEqual(now[2], now[3]);
            Assert.NotEqual(now[4], now[5]);
            Assert.Equal(
                [0, 0, 1, 1, 2, 2], refill.slots.Select(slot => (int)slot.creature!.rareness));
            // At least three of the six offers must change. The first round is exempt, since the
            // slots before it didn't come from a refresh in this loop.
            Assert.True(i == 0 || now.Where((name, slot) => name != before[slot]).Count() >= 3);
            before = now;
        }
    }

    [Fact]
    public void RefillSlotsAreUnlockedByEnoughKindsOfCreatures()
    {
        player.level = 60;
        player.AddFaction(CreatureFaction.Knights, true);
        player.AddUnits(Creature("Footman"), 5);
        refill.OfflineRefresh();
        // Five Footmen are still one kind, which unlocks nothing. A second kind below opens the
        // first slot, but not the next.
        Assert.All(refill.slots, slot => Assert.Null(slot.creature));
        player.AddUnits(Creature("Peasant"), 5);
        refill.OfflineRefresh();
        Assert.NotNull(refill.slots[0].creature);
        Assert.Null(refill.slots[1].creature);
    }

    /// <summary>Pirates cost 11 leadership, the cook 15, the girl 20.</summary>
    [Theory]
    [InlineData("Pirate", 5, 57, 60)]
    [InlineData("Pirate", 13, 0, 30)]
    [InlineData("Pirate", 272, 57, 30)]
    [InlineData("PirateGirl", 1, 57, 30)]
    [InlineData("Captain", 1, 57, 4)]
    [InlineData("Captain", 1, 7, 1)]
    public void RefillOffersAreLargerForSmallerStacks(string name, int owned, int level, int stock)
    {
        player.AddUnits(Creature(name), owned);
        // A leadership of 3000 at level 57, of 150 at level 0.
        player.level = level;
        // Init sizes the offer by the leadership that the owned stack fills. 13 Pirates take 143
        // of 150 and 272 take 2992 of 3000, so both get 30, while 5 take 55 of 3000 and get 60.
        refill._slots[0].Init(name);
        Assert.Equal(stock, refill.slots[0].startAmount);
    }

    [Fact]
    public void CreaturesAreBoughtOneByOne()
    {
        player.AddUnits(Creature("Pirate"), 5);
        refill._slots[0].Init("Pirate");
        var (slot, price, stock) = (refill.slots[0], refill.slots[0].GetCurrentCost(), refill.slots[0].amount);
        // Without gold the purchase is refused, and the counts below show that it changed neither
        // stock nor army.
        Assert.False(slot.Consume());
        player.gold = price;
        Assert.True(slot.Consume());
        player.diamonds = 9;
        Assert.True(slot.ConsumeDiamonds(9));
        Assert.Equal((0, 0, stock - 2), (player.gold, player.diamonds, slot.amount));
        // The 5 owned and the 2 bought make 7, and the bought ones are also counted as refills.
        Assert.Equal((7, 2), (player.unitsAvailable[0].amount, player.unitsAvailable[0].amountRefill));
        slot.amount = 0;
        // An empty slot refuses even a price of zero, and so does a slot that was never filled.
        Assert.False(slot.ConsumeDiamonds(0) || refill.slots[1].Consume());
    }

    [Fact]
    public void OffersAreKeptAsTheyWere()
    {
        player.AddUnits(Creature("Pirate"), 5);
        refill.InitializeBy(["Pirate", null, "Nobody"]);
        refill._slots[0].amount = 3;
        // These values differ from the defaults of 50, 30 and 0, so a value lost in reading would
        // change the second text.
        refill.costForUpdate = 80;
        refill._previousCost = 50;
        refill._freeAttempts = 1;
        var record = new JObject();
        refill.WriteJson(record);
        var copy = new UnitRefill();
        copy.ReadJson(record);
        var written = new JObject();
        copy.WriteJson(written);
        Assert.Equal(record.ToJson(), written.ToJson());
        // Negative counts are read as zero, and so is the amount of an unknown creature. Keys that
        // are missing fall back to the defaults instead of keeping the 80, 50 and 1 read before.
        copy.ReadJson((JObject)JValue.FromJson("""{"slots":{"basic":{"creature":"Pirate","amount":-3,"startAmount":-7},"rare":{"creature":"X","amount":4}}}""")!);
        Assert.Equal((0, 0, 0), (copy.slots[0].amount, copy.slots[0].startAmount, copy.slots[2].amount));
        Assert.Equal((50, 30, 0), (copy.costForUpdate, copy._previousCost, copy.freeAttempts));
        Assert.InRange(copy.secondsToRefresh, 1, 86700);
    }
}
