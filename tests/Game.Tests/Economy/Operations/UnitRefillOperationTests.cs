/*
 * Follows a tavern refresh from the purchase to the creatures on offer, and checks what a refusal
 * or a repeated offer does to prices, free attempts and slots. The first two tests go through the
 * request path, where Serve plays the server: it grants the reservation and settles the operation
 * when a save carries it. The others call Apply, Rollback or Consume directly and set the fields
 * of the refill beforehand.
 */
namespace Hexbanner.Tests;

public class UnitRefillOperationTests : SessionTest
{
    /// <summary>The server reserves what it is asked for, and settles it with the save.</summary>
    private void Serve(string settled) => answer = (action, form, request) =>
    {
        if (action == "reserveExchangeOperation")
        {
            // An empty result grants the reservation; without it the purchase would not reach the
            // save below.
            request.Answer(new JObject { ["result"] = new JObject() });
            return;
        }
        // A save without pending operations gets a plain success. Otherwise TIME is replaced by
        // the timestamp of the first operation, which is only known once the purchase has created
        // it.
        var operations = JValue.FromJson(form.String("data")).Array("exchangeOperations");
        if (operations is null)
            request.Answer(new JObject { ["result"] = new JObject() });
        else
            request.Answer((JObject)JValue.FromJson(settled.Replace("TIME", operations[0].Long("timestamp").ToString()))!);
    };

    /// <summary>
    /// Starts with 60 diamonds; the test of the successful refresh expects 10 to remain, so the
    /// refresh costs 50. The frames at the end let the reservation and the save be answered.
    /// </summary>
    private static void BuyRefresh()
    {
        player.diamonds = 60;
        player.SpendDiamonds(player.unitRefill.costForUpdate, "UpdateUnitRefill", "");
        player.unitRefill.PaidRefresh();
        Run(40);
    }

    [Fact]
    public void APaidTavernRefreshShowsTheServersCreatures()
    {
        Serve("""
            {"result":{"exchangeOperations":[{"type":9,"serverId":0,"timestamp":TIME,
            "refill":["Pirate","Footman",null,"PirateGirl",null,null]}]}}
            """);
        var refreshes = 0;
        player.unitRefill.onRefresh.AddListener(_ => refreshes++);
        BuyRefresh();
        Assert.Equal((10, 1), (player.diamonds, refreshes));
        // Empty slots are joined as empty strings, so the commas show that the server's nulls kept
        // their places.
        Assert.Equal("Pirate,Footman,,PirateGirl,,", string.Join(",", player.unitRefill.GetCurrentSlots()));
        Assert.Empty(player._exchangeOperations);
    }

    [Fact]
    public void ARefusedTavernRefreshReturnsTheDiamonds()
    {
        Serve("""
            {"error":{"code":"exchange_failed","extra":{"failedOperations":[{"type":9,"serverId":0,"timestamp":TIME}]}}}
            """);
        BuyRefresh();
        Assert.Equal(60, player.diamonds);
    }

    /// <summary>The new day has its own refreshes, whatever becomes of yesterday's.</summary>
    [Theory]
    [InlineData(0, false, 2)]
    [InlineData(0, true, 1)]
    [InlineData(50, true, 1)]
    public void ARefusedTavernRefreshOfYesterdayChangesNothingToday(int price, bool isLate, int free)
    {
        // With price 0 on the same day the free attempts must end at 2 again. Once the day has
        // changed, the new day's single attempt stays at 1 and its cost at 80, while a price of 50
        // diamonds is still returned.
        var refill = player.unitRefill;
        (refill._freeAttempts, player.diamonds) = (2, 50);
        var order = new UnitRefillOperation(1, new GameCost(GameCurrency.Diamonds, price), true);
        Assert.True(order.Apply());
        if (isLate)
        {
            // Imitates the change of day by hand: the clock, the free attempts, the date of the
            // next update and both costs.
            Clock.Skip(TimeSpan.FromDays(1));
            (refill._freeAttempts, refill._updateOnUtc) = (1, refill._updateOnUtc.AddDays(1));
            (refill._previousCost, refill.costForUpdate) = (50, 80);
        }
        var today = refill.costForUpdate;
        // The rollback runs on a copy read from JSON, as after a restart, so it can only use what
        // the operation writes down.
        ExchangeOperation.Create((JObject)JValue.FromJson(order.ToJson().ToJson())!)!.Rollback();
        Assert.Equal((free, today, 50), (refill.freeAttempts, refill.costForUpdate, player.diamonds));
    }

    [Theory]
    [InlineData(10, true, "Pirate")]
    [InlineData(100, true, "Footman")]
    [InlineData(10, false, "Footman")]
    public void TheTavernOffersACreatureOfTheMapsShopUntilItsStackIsFull(int owned, bool isNew, string first)
    {
        // The server's list starts with Footman, so Pirate in the first slot can only come from
        // the shop on the map. Owning 100 of them, or being level 31 instead of 2, leaves the
        // server's order alone.
        player.level = 2;
        player.AddUnits(CreatureMetadata.Find("Pirate"), owned);
        if (!isNew)
            player.level = 31;
        player.worldMapData = (JObject)JValue.FromJson("""
            {"nodes":{"1_7_1_shop":{"events":{"Shop":{"creatureShopEvent":{"array":[{"name":"Bat"},{"name":"Pirate"}]}}}}}}
            """)!;
        new UnitRefillOperation(1, default, false).Consume((JObject)JValue.FromJson("""{"refill":["Footman","Archer"]}""")!);
        Assert.Equal(first, player.unitRefill.GetCurrentSlots()[0]);
    }

    [Theory]
    [InlineData("""["Pirate","Footman",null]""", true)]
    [InlineData("""["Pirate",null]""", false)]
    public void ARepeatedTavernOfferOnlyGetsANewDate(string names, bool isKept)
    {
        player.unitRefill.InitializeBy(["Pirate", "Footman"]);
        // The amount of 3 marks the slot: it survives only if the slots are not built anew. The
        // trailing null doesn't make the offer a different one, but a missing Footman does, and
        // then the hour 20 of the extra date isn't taken over either.
        player.unitRefill._slots[1].amount = 3;
        new UnitRefillOperation(1, default, false).Consume(
            (JObject)JValue.FromJson($$"""{"repeat":true,"extraDate":"2026-03-02T20:00:00Z","refill":{{names}}}""")!);
        Assert.Equal((isKept, isKept), (player.unitRefill._slots[1].amount == 3, player.unitRefill._updateOnUtc.Hour == 20));
    }
}
