/*
 * Follows the offers that the server lists in the status, from their first appearance through
 * their details to their end. Details are drawn up for a player when he asks for them and then
 * stay as they are, so tests must save the player's belongings before they call describeOffer.
 * ListOffers and List refresh the status before reading it. FindOffer and similar loops move the
 * clock day by day until a wanted offer is open.
 */
namespace Hexbanner.Server.Tests;

public class OfferTests : ServerTest
{
    /// <summary>
    /// Nine footmen and two archers, both in the only preset, with room for 900 leadership in each
    /// slot. The tests on creatures depend on these stacks being far from full.
    /// </summary>
    private TestPlayer JoinWithArmy(int level)
    {
        var player = Join(level);
        player.Document["factions"] = JValue.FromJson("""[{"id": "Knights", "isCurrent": true}]""");
        player.Document["unitsAvailable"] = JValue.FromJson("""[{"id": "Footman", "amount": 9}, {"id": "Archer", "amount": 2}]""");
        player.Document["presets"] = JValue.FromJson("""[["Footman", "Archer"]]""");
        player.Document["extraEquipped"] = JValue.FromJson("""[{"amulet": "AmuletArcher"}]""");
        player.Save(("extra", player.Payload(JValue.FromJson("""{"leadership": [900, 900, 900, 900, 900]}""")!)));
        return player;
    }

    private static List<JValue> ListOffers(TestPlayer player)
    {
        player.Ask("getStatus");
        return [.. player.Status.Object("offers").Array("available")!.Select(offer => offer!)];
    }

    /// <summary>
    /// Joins the entries of a list such as "accepted" with commas. An empty list gives an empty
    /// text, which tests use to check that nothing is left.
    /// </summary>
    private static string List(TestPlayer player, string list)
    {
        player.Ask("getStatus");
        return string.Join(",", player.Status.Object("offers").Array(list)!);
    }

    /// <summary>A year contains all periods of the calendar, all holidays and all faction weeks.</summary>
    [Fact]
    public void EveryOfferOfAYearHasCompleteDetails()
    {
        var player = JoinWithArmy(60);
        var ids = new HashSet<int>();
        var types = new HashSet<string>();
        for (var day = 0; day < 366; day++, Clock.Skip(TimeSpan.FromDays(1)))
        {
            var open = ListOffers(player);
            Assert.Equal(open.Count, open.DistinctBy(offer => offer.Int("id")).Count());
            // Add returns false for a known id, so each offer is described only on the first day
            // it is seen, although it stays open longer.
            foreach (var offer in open.Where(offer => ids.Add(offer.Int("id"))))
            {
                types.Add(offer.String("type")!);
                var answer = player.Ask("describeOffer", ("offer", offer.Int("id")));
                Assert.NotNull(answer.Object("data"));
                // The answer must contain neither the word goldUnits nor a text that begins with a
                // dollar sign.
                Assert.DoesNotMatch(@"goldUnits|""\$", answer.ToJson());
                Assert.True(answer.Double("duration") > 0);
                // An offer with a parent is part of another one and must be marked as not visible.
                // A missing mark counts as visible.
                Assert.Equal(offer.Value("parentId") is null, answer.Bool("isVisible", true));
            }
            player.Save();
        }
        // Also proves that the year was varied enough: if one of these seven types never came up,
        // its details would have gone unchecked.
        Assert.Equal(["bundle", "complexBundle", "complexItem", "creature", "creatureChest", "diamonds", "presentBundle"], types.Order());
        // Over for good, so nobody keeps them.
        Assert.InRange(Server.Db.Number("select count(*) from offer"), 1, 60);
    }

    [Fact]
    public void AnOfferKeepsTheDetailsThatThePlayerHasSeen()
    {
        var player = JoinWithArmy(10);
        // Takes the offers that belong to a parent.
        var parts = ListOffers(player).Where(offer => offer.Value("parentId") is not null).Select(offer => offer.Int("id")).ToList();
        var first = parts.Select(id => player.Ask("describeOffer", ("offer", id)).Object("data")?.ToJson()).ToList();
        player.Document["level"] = 40;
        // The higher level and the smaller preset would both lead to other details if they were
        // worked out anew.
        player.Document["presets"] = JValue.FromJson("""[["Archer"]]""");
        player.Save();
        Assert.Equal(first, parts.Select(id => player.Ask("describeOffer", ("offer", id)).Object("data")?.ToJson()));
        // The counter-check: a player who asks for the first time at level 40 gets something else.
        // The pattern is always true and only introduces a variable within the expression, so the
        // empty list is never used.
        Assert.NotEqual(first, JoinWithArmy(40) is var other
            ? parts.Select(id => other.Ask("describeOffer", ("offer", id)).Object("data")?.ToJson())
            : []);
        Assert.Equal("not_available", player.Refused("describeOffer", ("offer", 7)));
    }

    [Fact]
    public void AnOfferEndsByTheClientsReportOrTheCalendar()
    {
        var player = JoinWithArmy(10);
        // Only offers with an end date are suitable, and the test needs three of them: one to
        // accept, one to reject and one to run out.
        var ids = ListOffers(player).Where(offer => offer.Value("to") is not null).Select(offer => offer.Int("id")).Take(3).ToList();
        foreach (var id in ids)
            player.Ask("describeOffer", ("offer", id));
        // An amount of 1 reports a purchase and 0 a refusal. Both lists are sent as text.
        player.Save(
            ("offersAccepted", $$"""[{"id": {{ids[0]}}, "amount": 1}]"""), ("offersRejected", $$"""[{"id": {{ids[1]}}, "amount": 0}]"""));
        Assert.Equal(($"{ids[0]}", $"{ids[1]}"), (List(player, "accepted"), List(player, "rejected")));
        // The client's own count may have stood still meanwhile.
        player.Document["offers"] = new JObject { ["activeOffers"] = new JArray { new JObject { ["id"] = ids[2] } } };
        // The third offer can still be refreshed before its end; after 20 days all three are
        // refused.
        player.Ask("refreshOffer", ("offer", ids[2]));
        Clock.Skip(TimeSpan.FromDays(20));
        foreach (var id in ids)
            Assert.Equal("offer_ended", player.Refused("refreshOffer", ("offer", id)));
        player.Save();
        // The first two are over and vanish from both lists. The third is named as rejected
        // because the client's document still holds it as active.
        Assert.Equal(("", $"{ids[2]}"), (List(player, "accepted"), List(player, "rejected")));
        player.Document.Remove("offers");
        player.Save();
        // Once the document no longer mentions the offer, there is nothing left to tell the
        // client.
        Assert.Equal("", List(player, "rejected"));
    }

    /// <summary>Moves the clock to a day on which something of this type is sold for gold or diamonds.</summary>
    private int FindOffer(string type)
    {
        while (true)
        {
            // A new player asks each day, so the details are drawn up for his usual army and
            // aren't fixed for the player under test. The caller has to create that player
            // afterwards.
            var player = JoinWithArmy(40);
            foreach (var offer in ListOffers(player).Where(offer => offer.String("type") == "complexItem"))
                if (player.Ask("describeOffer", ("offer", offer.Int("id"))).Object("data").String("itemType") == type)
                    return offer.Int("id");
            Clock.Skip(TimeSpan.FromDays(1));
        }
    }

    /// <summary>
    /// Returns null when the offer has no details for this player, which means that nothing is sold
    /// to him. The first call settles the answer, so the belongings must be saved before it.
    /// </summary>
    private static string? AskWhatIsSold(TestPlayer player, int offer) =>
        player.Ask("describeOffer", ("offer", offer)).Object("data").Object("itemData").String("id");

    /// <summary>
    /// The rows go through the pieces in order: armor, belt, boots, weapon. In the third, armor GL3
    /// and belt GL2 are good enough but boots GL1 aren't, so boots GL2 are sold. In the last, each
    /// piece has GL2 or more, and nothing is left to sell.
    /// </summary>
    [Theory]
    [InlineData("", "ArmorFullPlateGL2")]
    [InlineData("ArmorFullPlateGL2", "BeltSeaGL2")]
    [InlineData("ArmorFullPlateGL3 BeltSeaGL2 BootsHighlanderGL1", "BootsHighlanderGL2")]
    [InlineData("ArmorFullPlateGL4 BeltSeaGL2 BootsHighlanderGL3 WeaponKingdomGL2", null)]
    public void TheMerchantSellsNoEquipmentThatIsWorseThanThePlayersOwn(string owned, string? sold)
    {
        var offer = FindOffer("item");
        var player = JoinWithArmy(40);
        // An empty text gives an empty list instead of one item without a name.
        player.Document["items"] = owned.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(name => (JValue)new JObject { ["name"] = name, ["level"] = 0, ["amount"] = 1 }).ToJArray();
        player.Save();
        player.Save();
        Assert.Equal(sold, AskWhatIsSold(player, offer));
    }

    /// <summary>At level 40, the best common pieces need level 30.</summary>
    [Theory]
    [InlineData("WeaponGreataxe", "Weapon")]
    [InlineData("WeaponHammer", null)]
    [InlineData("WeaponKingdomGL1", null)]
    public void TheMerchantSellsNoCommonPieceThatThePlayerHasSurpassed(string owned, string? sold)
    {
        // This is the other kind of item offer. One owned weapon decides the outcome: the first
        // row still gets an offer, the other two get none.
        var offer = FindOffer("suitableItem");
        var player = JoinWithArmy(40);
        player.Document["items"] = new JArray { new JObject { ["name"] = owned, ["level"] = 0, ["amount"] = 1 } };
        player.Save();
        Assert.Equal(sold, AskWhatIsSold(player, offer));
    }

    [Fact]
    public void ABundleWithASkinIsOnlySoldToPlayersWhoLackIt()
    {
        var (owner, other) = (JoinWithArmy(40), JoinWithArmy(40));
        owner.Document["factions"] = JValue.FromJson(
            """[{"id": "Knights", "isCurrent": true, "skinsAvailable": ["KnightsCommon", "KnightsAdept"]}, {"id": "Elves"}]""");
        owner.Save();
        JValue? bundle;
        // Both players joined before this search, but neither has seen the bundle yet. Only the
        // owner's list is watched, because the offer appears in it even though he can't buy it.
        while ((bundle = ListOffers(owner).Find(offer => offer.String("product") == "bundle_court")) is null)
            Clock.Skip(TimeSpan.FromDays(1));
        // The offer exists for the owner but comes without details, while the other player finds
        // the missing skin as its first item.
        Assert.Null(owner.Ask("describeOffer", ("offer", bundle.Int("id"))).Object("data"));
        Assert.Equal("KnightsAdept", other.Ask("describeOffer", ("offer", bundle.Int("id"))).Object("data").Array("items")![0].String("itemId"));
    }

    /// <summary>With a leadership of 900, no stack has more than 900 creatures.</summary>
    [Theory]
    [InlineData("""[{"id": "Footman", "amount": 9}, {"id": "Archer", "amount": 900}]""", "Footman")]
    [InlineData("""[{"id": "Footman", "amount": 900}, {"id": "Archer", "amount": 900}, {"id": "Monk", "amount": 9}]""", "Monk")]
    [InlineData("""[{"id": "Footman", "amount": 900}, {"id": "Archer", "amount": 900}]""", null)]
    public void TheMerchantSellsNoCreaturesForAFullStack(string units, string? sold)
    {
        // The offer is found with the usual small stacks. The player below then gets the stacks of
        // the row, where 900 counts as full: with footmen and archers full, the monks are offered,
        // and without monks nothing is.
        var offer = FindOffer("creature");
        var player = JoinWithArmy(40);
        player.Document["unitsAvailable"] = JValue.FromJson(units);
        player.Save();
        Assert.Equal(sold, AskWhatIsSold(player, offer));
    }

    /// <summary>The others wait while they are stored.</summary>
    [Fact]
    public void ASaveEndsOnlySoManyOffersAsAGameCanHave()
    {
        var player = JoinWithArmy(10);
        var id = ListOffers(player).First(offer => offer.Value("to") is not null).Int("id");
        player.Ask("describeOffer", ("offer", id));
        // The real id stands behind 8000 empty entries. Reading must stop before it, so the offer
        // isn't accepted by this save. With the id in front, the test would prove nothing.
        player.Save(("offersAccepted", Enumerable.Range(0, 8000).Select(_ => (JValue)new JObject()).Append(new JObject { ["id"] = id }).ToJArray()));
        Assert.Equal("", List(player, "accepted"));
    }
}
