/*
 * Checks how the kinds of offers are read from JSON, validated, priced, shown, bought and written
 * back. Load wraps the fields of an offer in a save as offer 7 and lets the session player's
 * Offers read it, which leave it out if its data are invalid; LoadPart does the same for a part of
 * bundle 6. The tests then change the returned offer or the player's gold and level, and look at
 * the price, the delivered goods or the JSON that results.
 */
namespace Hexbanner.Tests;

public class OfferKindTests : SessionTest
{
    /// <summary>
    /// An incomplete chest: each test appends maxAmount and primaryProbability, without which no
    /// row here loads it. The minAmount of 3 is what makes a maxAmount of 2 invalid.
    /// </summary>
    private const string Chest = """
        "type":"creatureChest","creature":"Pirate","percent":0.5,"diamondCostBase":100,"diamondCostIncrement":-20,
        "diamondCostMinimalLimit":30,"secondaryProbability":0.5,"minAmount":3,"goldCostBase":1000
        """;

    private static Offers offers => player.offers;

    /// <summary>Reads an offer from a save; null if it was left out.</summary>
    private static Offer? Load(string offer, string more = "")
    {
        var ends = Clock.utcNow.AddHours(1).ToString("O");
        // With three dollar signs only triple braces interpolate, so single braces stay JSON. The
        // text in more lands behind the closing brace of offer 7 but inside the array, so it has
        // to begin with a comma.
        var saved = $$$"""{"activeOffers":[{"id":7,"endsOn":"{{{ends}}}",{{{offer}}}}{{{more}}}]}""";
        offers.ReadJson((JObject)JValue.FromJson(saved)!, Clock.utcNow);
        return offers.activeOffers.FirstOrDefault(active => active.id == 7);
    }

    /// <summary>
    /// The bundle is in the same save and ends in 2999, so during a test the part can't run out
    /// because of its parent's date. A maxAmount of 9 leaves room for the five purchases of the
    /// price test. A rejected part comes back as null despite the cast.
    /// </summary>
    private static ComplexItemOffer LoadPart(string good, string price) => (ComplexItemOffer)Load(
        $$$""" "type":"complexItem","parentId":6,"maxAmount":9,{{{good}}},{{{price}}} """,
        $$$""",{"id":6,"type":"complexBundle","children":[7],"endsOn":"2999-01-01T00:00:00Z"}""")!;

    private static string Bundle(string good) => $$$""" "type":"bundle","product":"p","items":[{{{good}}}] """;

    /// <summary>
    /// The invalid rows mostly differ from a valid offer in one detail: a number given as text, a
    /// negative cost, a cost beside a product, a probability of 1.01, a maxAmount below minAmount,
    /// no children, or a price type in the wrong letter case.
    /// </summary>
    [Theory]
    [InlineData(""" "type":"diamonds","product":"p","amount":60 """, true)]
    [InlineData(""" "type":"diamonds","amount":60 """, false)]
    [InlineData(""" "type":"diamonds","product":"p","amount":"sixty" """, false)]
    [InlineData(""" "type":"presentBundle","minDiamonds":60,"maxAmount":2,"items":[{"type":"gold"}] """, true)]
    [InlineData(""" "type":"creature","creature":"Pirate","percent":0.5 """, true)]
    [InlineData(""" "type":"creature","creature":"Pirate","percent":0.5,"costBase":-1 """, false)]
    [InlineData(""" "type":"creature","creature":"Pirate","percent":0.5,"costBase":0,"product":"p" """, false)]
    [InlineData(""" "type":"creature","creature":"Nobody","percent":0.5 """, false)]
    [InlineData(Chest + ""","maxAmount":5,"primaryProbability":1""", true)]
    [InlineData(Chest + ""","maxAmount":5,"primaryProbability":1.01""", false)]
    [InlineData(Chest + ""","maxAmount":2,"primaryProbability":1""", false)]
    [InlineData(""" "type":"complexBundle","children":[8] """, true)]
    [InlineData(""" "type":"complexBundle","children":[] """, false)]
    [InlineData(""" "type":"complexItem","itemType":"gold","itemData":{"amount":5},"priceType":"GoldPrice","priceValue":1 """, true)]
    [InlineData(""" "type":"complexItem","itemType":"gold","itemData":{"amount":5},"priceType":"goldprice","priceValue":1 """, false)]
    [InlineData(""" "type":"complexItem","itemType":"gold","itemData":{"amount":5},"priceType":"Purchase" """, false)]
    [InlineData(""" "type":"complexItem","itemType":"gold","itemData":{},"priceType":"GoldPrice" """, false)]
    [InlineData(""" "type":"complexItem","itemType":"Gold","itemData":{"amount":5},"priceType":"GoldPrice" """, false)]
    public void OffersWithInvalidDataAreLeftOut(string offer, bool isOffered)
    {
        // Offer 8 stands behind the tested one, so finding it shows that an invalid entry is
        // skipped without losing the rest of the list. It is also the child that the valid
        // complexBundle row names.
        const string other = """,{"id":8,"type":"diamonds","product":"p","endsOn":"2999-01-01T00:00:00Z"}""";
        Assert.Equal(isOffered, Load(offer, other) is not null);
        Assert.Contains(offers.activeOffers, active => active.id == 8);
    }

    /// <summary>
    /// The gold in front is valid, so the second good alone decides, and one bad good rejects the
    /// whole bundle. A blessing may omit its amount, but a stated amount of 0 is refused.
    /// </summary>
    [Theory]
    [InlineData("""{"type":"chest","itemId":"premium"}""", true)]
    [InlineData("""{"type":"chest","itemId":"golden"}""", false)]
    [InlineData("""{"type":"blessing","itemId":"week"}""", true)]
    [InlineData("""{"type":"blessing","itemId":"week","amount":0}""", false)]
    [InlineData("""{"type":"blessPoints"}""", false)]
    [InlineData("""{"type":"suitableItem","itemId":"Weapon","commonOnly":true}""", true)]
    [InlineData("""{"type":"suitableItem","itemId":"ItemResource","commonOnly":true}""", false)]
    [InlineData("""{"type":"itemAmulet","itemId":"WeaponDagger"}""", false)]
    [InlineData("""{"type":"chestRandom","itemId":"big"}""", false)]
    [InlineData("""{"type":"dragonEgg"}""", false)]
    [InlineData("7", false)]
    public void ABundleNeedsAllItsGoodsToBeValid(string good, bool isOffered) =>
        Assert.Equal(isOffered, Load(Bundle($$"""{"type":"gold","amount":5},{{good}}""")) is not null);

    /// <summary>The player sees everything that he pays for.</summary>
    [Fact]
    public void EveryGoodOfAValidBundleIsShown()
    {
        (string type, IEnumerable<string> ids)[] kinds =
        [
            (BundleOffer.BundleTypeItem, Item.EnsurePalette().Select(item => item.className)),
            (BundleOffer.BundleTypeChest, Parcel.ChestTypes),
            (BundleOffer.BundleTypeScroll, Parcel.ScrollTypes.Keys),
            (BundleOffer.BundleTypeBlessing, Parcel.BlessingTypes),
            (BundleOffer.BundleTypeCreature, CreatureMetadata.FindFilterSortAvailable().Select(creature => creature.className)),
            (BundleOffer.BundleTypeItemResource, Tables.ItemResources.Select(resource => resource.Id)),
            (BundleOffer.BundleTypeItemAmulet, Item.EnsurePalette().OfType<ItemAmulet>().Select(amulet => amulet.className)),
        ];
        // An id fails only if FilterItems accepts the good while ReadGood returns null, which
        // would be a good that is sold but not shown. Ids that the filter refuses pass. The
        // pattern "is var good" always matches and merely names the object for the two calls.
        foreach (var (type, ids) in kinds)
            Assert.DoesNotContain(ids, id => new JObject { ["type"] = type, ["itemId"] = id } is var good
                && BundleOffer.FilterItems(7, [good]) && BundleOffer.ReadGood(7, good) is null);
    }

    [Fact]
    public void EveryKindOfOfferIsReadFromItsOwnJson()
    {
        foreach (var offer in new[]
        {
            """ "type":"diamonds","product":"p","amount":60,"display":"times","displayValue":2.5 """,
            """ "type":"bundle","product":"p","theme":"newyear","icon":"king","items":[{"type":"gold","amount":5}] """,
            """ "type":"presentBundle","minDiamonds":60,"maxAmount":3,"amount":1,"items":[] """,
            """ "type":"creature","creature":"Pirate","percent":0.5,"costBase":30,"costPerUnit":2 """,
            Chest + ""","maxAmount":5,"primaryProbability":0.5,"attempts":3,"buyGoldAmount":1,"unitType":1""",
            """ "type":"complexBundle","isMultiple":true,"icon":"king","display":"holiday","children":[8,9] """,
        })
        {
            Assert.NotNull(Load(offer));
            var first = new JObject();
            var again = new JObject();
            offers.WriteJson(first);
            // The doubled braces put literal ones around the fields, which makes them an object.
            // Each given field must come back with the same JSON text; fields that are only in the
            // output, such as id and endsOn, are not compared.
            foreach (var (key, value) in (JObject)JValue.FromJson($"{{{offer}}}")!)
                Assert.Equal(value?.ToJson(), first.Array("activeOffers")!.Object(0).Value(key)?.ToJson());
            // The second round starts from the written text, so equal outputs show that reading
            // back loses nothing that was written.
            offers.ReadJson((JObject)JValue.FromJson(first.ToJson())!, Clock.utcNow);
            offers.WriteJson(again);
            Assert.Equal(first.ToJson(), again.ToJson());
        }
    }

    [Fact]
    public void TheDiamondPriceOfACreatureChestFallsToItsLimit()
    {
        var chest = (CreatureChestOffer)Load(Chest + ""","maxAmount":5,"primaryProbability":1,"goldPlayerPercent":5""")!;
        // The query is lazy: it runs when Assert.Equal goes through it, sets amountBuy from 0 to 5
        // and leaves it at 5 for the lines that follow.
        var prices = Enumerable.Range(0, 6).Select(bought =>
        {
            chest.amountBuy = bought;
            return chest.diamondCost;
        });
        // Each purchase takes off 20: 100, 80, 60, 40. The fifth price would be 20, so the limit
        // of 30 applies from there on.
        Assert.Equal([100, 80, 60, 40, 30, 30], prices);
        player.gold = 12_345;
        // Five percent of 12345 gold is about 617, less than the base of 1000, so the base holds.
        // With 40000 gold it is 2000, which replaces the base.
        Assert.Equal((1000, false), (chest.goldCost, chest.availableBuyForGold));
        player.gold = 40_000;
        Assert.Equal(2000, chest.goldCost);
    }

    [Fact]
    public void APartEndsWithItsBundle()
    {
        var part = LoadPart(""" "itemType":"gold","itemData":{"amount":5} """, """ "priceType":"GoldPrice","priceValue":10 """);
        Assert.False(part.isExpired);
        // Only the parent is ended, while the part still has its own hour left, so the part has to
        // take its expiry from the bundle.
        offers.EndOffer(part.parentId, 1, accepted: true);
        Assert.True(part.isExpired);
    }

    [Fact]
    public void AWonCreatureResetsTheAttemptsEvenAfterItsPopupHasClosed()
    {
        var chest = (CreatureChestOffer)Load(Chest + ""","maxAmount":5,"primaryProbability":1,"attempts":3""")!;
        // Consume is called directly with a successful answer and without any popup, so the
        // attempts can go from 3 to 0 only through the operation itself.
        new CreatureChestOperation(1, chest, new(GameCurrency.Diamonds, 100), 1).Consume(new JObject { ["success"] = true });
        Assert.Equal(0, chest.attempts);
    }

    /// <summary>
    /// In the first row 100 falls by 30 to 70 and 40, then stops at 30 instead of reaching 10. In
    /// the second, 7 less 10 gives 3 and not a negative price. A discount of 150 percent ends at 0.
    /// Without an increment the price stays the same for all five purchases.
    /// </summary>
    [Theory]
    [InlineData(""" "itemType":"gold","itemData":{"amount":5} """, """ "priceType":"GoldPrice","priceValue":100,"priceValueIncrement":-30 """, "100 70 40 30 30")]
    [InlineData(""" "itemType":"gold","itemData":{"amount":5} """, """ "priceType":"DiamondPrice","priceValue":7,"priceValueIncrement":-10 """, "7 3 3 3 3")]
    [InlineData(""" "itemType":"gold","itemData":{"amount":50000} """, """ "priceType":"DiamondDiscountPrice","priceValue":25 """, "255 255 255 255 255")]
    [InlineData(""" "itemType":"chest","itemData":{"id":"premium"} """, """ "priceType":"DiamondDiscountPrice","priceValue":150 """, "0 0 0 0 0")]
    [InlineData(""" "itemType":"spell","itemData":{"id":"Ice.Shard"} """, """ "priceType":"GoldPrice","priceValue":50,"priceValueNew":500 """, "500 50 50 50 50")]
    public void APriceFollowsItsRule(string good, string price, string expected)
    {
        player.gold = 10_000;
        player.diamonds = 10_000;
        var part = LoadPart(good, price);
        var prices = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            // The price is taken before the count goes up, so the first entry is the price at zero
            // purchases.
            prices.Add(part.GetGameCost()!.Value.value);
            part.amountBuy++;
            // Once the player has the spell it is no longer new, so the price drops from
            // priceValueNew, 500, to priceValue, 50.
            if (part.type is ComplexBundleSpell && i == 0)
                player.AddSpellNew("Ice.Shard", 1, SpellSource.Local);
        }
        Assert.Equal(expected, string.Join(" ", prices));
    }

    /// <summary>
    /// The item stays the same at a new level and when it is delivered. The other part of the bundle sells another item.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheItemThatAnOfferShowsIsTheOneDelivered(bool shuffle)
    {
        player.level = 30;
        // Both parts use these rules word for word and differ only in their ids, 7 and 8, so the
        // different items must result from telling the parts of one bundle apart.
        var rules = $$$""" "type":"complexItem","parentId":6,"maxAmount":1,"priceType":"GoldPrice","priceValue":10,"itemType":"suitableItem","itemData":{"id":"Weapon","commonOnly":true,"shuffle":{{{(shuffle ? "true" : "false")}}}} """;
        var first = ((ComplexItemOffer)Load(rules, $$$""",{"id":8,{{{rules}}}}""")!).type.id;
        var second = offers.activeOffers.OfType<ComplexItemOffer>().Single(part => part.id == 8).type.id;
        Assert.NotEqual(first, second);

        player.level = 60;
        var saved = new JObject();
        offers.WriteJson(saved);
        // The save that is read back names no active offers, and the level has gone from 30 to 60,
        // so the item can't be taken from the offer in this save, nor simply chosen again for the
        // new level.
        saved.Remove("activeOffers");
        offers.ReadJson(saved, Clock.utcNow);
        // The parcel names no item class. It carries the kind Weapon, the same two rules and the
        // offer's id, from which ConsumeParcel has to arrive at the item shown before.
        var parcel = new Parcel(JValue.FromJson($$$"""
            {"id":1,"type":11,"itemId":"Weapon","amount":1,"source":"purchase","extra":{"offerId":7,"commonOnly":true,"shuffle":{{{(shuffle ? "true" : "false")}}}}}
            """));
        var results = new List<ParcelConsumedResult>();
        Assert.True(player.ConsumeParcel(parcel, results));
        Assert.Equal(first, Assert.IsType<ParcelConsumedItem>(results.Single()).item.className);
    }

    [Fact]
    public void AGoodThatCannotBeGivenCostsNothing()
    {
        player.gold = 100;
        // All purchases share this flag, so Apply must also set it back: it is true after the
        // third purchase and false after the fourth.
        var done = new ValueRef<bool>();
        void Buy(ComplexItemOffer part) => Finish(part.Apply(done));

        // The price is one gold more than the player has, so nothing is taken.
        Buy(LoadPart(""" "itemType":"resource","itemData":{"id":"iron"} """, """ "priceType":"GoldPrice","priceValue":101 """));
        Assert.Equal((100, false), (player.gold, done.Value));
        // Here the gold would suffice, but the good is not given, and the 10 gold must still be
        // there afterwards.
        Buy(LoadPart(""" "itemType":"blessPoints","itemData":{"amount":4} """, """ "priceType":"GoldPrice","priceValue":10 """));
        Assert.Equal((100, false), (player.gold, done.Value));
        var iron = LoadPart(""" "itemType":"resource","itemData":{"id":"iron"} """, """ "priceType":"GoldPrice","priceValue":10 """);
        Buy(iron);
        Assert.Equal((90, 1, true), (player.gold, iron.amountBuy, done.Value));
        // The limit is lowered to the one piece already bought, so the next purchase is refused
        // although 90 gold are left.
        iron.maxAmount = 1;
        Buy(iron);
        Assert.Equal((90, 1, false), (player.gold, iron.amountBuy, done.Value));
    }

    [Theory]
    [InlineData("premium", true)]
    [InlineData("legend", false)]    // It has no usual price to which a discount could apply.
    public void AGoodWithoutAPriceIsNotOfferedForFree(string chest, bool isSold)
    {
        LoadPart($$$""" "itemType":"chest","itemData":{"id":"{{{chest}}}"} """, """ "priceType":"DiamondDiscountPrice","priceValue":20 """);
        new GameObject("camera").AddComponent<Camera>();
        // LoadPart has put bundle 6 beside the part. Presenting the bundle builds a slot for the
        // part, whose button shows whether it can be bought.
        offers.activeOffers.OfType<ComplexBundleOffer>().Single().Present();
        RunSeconds(1);
        var button = EngineObject.FindObjectOfType<ComplexBundleOfferPopupSlot>()!.buyButton;
        Assert.Equal((isSold, isSold ? "" : Localization.GetMessage("BundleOfferPopup.Unavailable")), (button.IsEnabled, button.text));
    }
}
