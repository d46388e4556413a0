/*
 * Checks that purchases in the market are charged once and at the price that the player agreed to.
 * The tests set up a purse, open the market with Open, which also sets the player's level, then
 * click and answer the question, and compare money with goods. Double clicks, lost or repeated
 * messages and a restart are put between the click and the result. The test of the daily refresh
 * works on the player's refill slots without opening the market.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Purchases in the market, with the real server.</summary>
public class MarketTests : OnlineTest
{
    public MarketTests() => new GameObject("camera").AddComponent<Camera>();

    private static Shop2Popup Open(int level)
    {
        player.level = level;
        var market = Popup.Spawn(Popup.Prototype<Shop2Popup>());
        Assert.True(HeadlessHost.RunUntil(() => market.isAppeared, 200));
        return market;
    }

    private static void Tap<T>(Shop2Popup market) where T : Shop2Chest => Click(market.GetComponentInChildren<T>()!.card.button);

    /// <summary>Number of owned creatures of all kinds.</summary>
    private static int CountUnits() => player.unitsAvailable.Sum(unit => unit.amount);

    /// <summary>The game is killed some seconds after the player has confirmed the purchase and closed the market.</summary>
    [Theory]
    [InlineData(0, null)]
    [InlineData(0.05f, null)]
    [InlineData(0.5f, null)]
    [InlineData(3, null)]
    [InlineData(3, NetworkError.LoseReply)]
    [InlineData(3, NetworkError.Twice)]
    public void AChestIsPaidAndOpenedOnceEvenIfTheGameIsKilled(float seconds, NetworkError? networkError)
    {
        Begin();
        // Adds the difference, which may be negative, so that the purse holds exactly 100. The
        // chest costs 70, which leaves 30.
        player.AddDiamonds(100 - player.diamonds, "", "");
        player.Save(true);
        Save();
        var units = CountUnits();
        var market = Open(level: 1);
        Tap<Shop2ChestPremiumSmall>(market);
        // The second tap comes before the question is answered, and must not lead to a second
        // chest.
        Tap<Shop2ChestPremiumSmall>(market);
        if (networkError is { } planned)
            network.Next("reserveExchangeOperation", planned);
        Prompts.Answer(yes: true);
        market.Close();
        // The delay decides how far the purchase gets before the restart: with 0 it has had no
        // time after the confirmation, with 3 it has had three seconds.
        RunSeconds(seconds);
        Restart();
        // Gives a purchase that was interrupted the chance to be completed after the restart. The
        // second round would show a chest that is delivered again.
        for (var i = 0; i < 2; i++)
        {
            player.Save(true);
            Save();
            RunSeconds(1);
        }
        // Both outcomes are allowed, but the three values must agree: 30 diamonds, more creatures
        // and one opened chest, or 100 diamonds, no more creatures and none.
        var isPaid = player.diamonds < 100;
        Assert.Equal(isPaid ? 30 : 100, player.diamonds);
        Assert.Equal((isPaid, isPaid ? 1 : 0), (CountUnits() > units, player.chestPremiumSmall._chestsOpened));
    }

    /// <summary>Without a refresh at that level, the market would only have the two kinds of a new game until the next day.</summary>
    [Fact]
    public void TheMarketGetsCreaturesWhenItUnlocksAndOthersEveryDay()
    {
        Begin();
        foreach (var name in new[] { "Footman", "Monk", "Healer" })
            player.AddUnits(CreatureMetadata.Find(name)!, 10);
        player.Save(true);
        Save();
        RunSeconds(2);
        Assert.DoesNotContain(player.unitRefill.slots, slot => slot.creature is not null);

        player.level = UnitRefill.MinLevel;
        RunSeconds(2);
        Assert.Equal(5, player.unitRefill.slots.Count(slot => slot.creature is not null));

        // One day without frames, such as in standby, causes one refresh.
        var refreshes = 0;
        // Added after the slots were first filled, so that refresh isn't counted.
        player.unitRefill.onRefresh.AddListener(_ => refreshes++);
        Clock.Skip(TimeSpan.FromDays(1));
        RunSeconds(2);
        Assert.Equal(1, refreshes);
    }

    /// <summary>Most creatures cost gold, and every n-th one diamonds.</summary>
    [Fact]
    public void CreaturesCostWhatTheirButtonShows()
    {
        Begin();
        var market = Open(level: 12);
        var slot = market.GetComponentsInChildren<Shop2UnitRefillSlot>().First(one => one.buttonNode.opacity > 0);
        var offer = player.unitRefill.slots.First(one => one.creature is not null);
        var owned = player.GetAvaliableUnit(offer.creature!.className)!;
        // The currency depends on the number already owned. With 1 the next creature costs gold,
        // and the slot must be refreshed to show it.
        owned.amount = 1;
        slot.Refresh();
        var price = offer.GetCurrentCost();
        // The purse holds just one price, so the first click empties it, and the second can only
        // open the popup that sells gold.
        player.gold = price;
        Click(slot.button);
        Assert.Equal((0, 2), (player.gold, owned.amount));

        Click(slot.button);
        RunSeconds(1);
        Assert.Equal((0, 2), (player.gold, owned.amount));
        EngineObject.FindObjectsOfType<GoldBuyDirectlyPopup>().Single().Close();
        RunSeconds(1);

        // With n owned, the next creature is one of those for diamonds. These are asked about
        // first, and a refusal must cost nothing.
        owned.amount = player.cache.vars.everyNthCreature;
        player.diamonds = 40;
        slot.Refresh();
        Click(slot.button);
        Prompts.Answer(yes: false);
        Assert.Equal(40, player.diamonds);
        Click(slot.button);
        Prompts.Answer(yes: true);
        Assert.Equal((player.cache.vars.everyNthCreature + 1, true), (owned.amount, player.diamonds is > 0 and < 40));
    }

    [Fact]
    public void ReplacingTheCreaturesIsPaidOnce()
    {
        Begin();
        foreach (var kind in CreatureMetadata.FindFilterSortAvailable(kind => kind.minLevel <= 12))
            player.AddUnits(kind, 1);
        // The first replacement costs 50, which leaves 10, and raises the next price to 80.
        player.diamonds = 60;
        var market = Open(level: 12);
        Assert.True(Shop2Popup.CanToShowUpdateButton());
        Click(market.updateRefillSlots);
        Click(market.updateRefillSlots);
        Prompts.Answer(yes: true);
        RunSeconds(3);
        Assert.Equal((10, 80), (player.diamonds, player.unitRefill.costForUpdate));

        // A refresh that arrives while the question is open raises the price.
        player.diamonds = 500;
        Click(market.updateRefillSlots);
        // Called between question and answer, so the player agrees to 80 when the price is already
        // 130. The purchase must be dropped: all 500 diamonds remain, and the price doesn't rise
        // again.
        player.unitRefill.CountRefresh(80);
        Prompts.Answer(yes: true);
        RunSeconds(3);
        Assert.Equal((500, 130), (player.diamonds, player.unitRefill.costForUpdate));
    }
}
