/*
 * Checks enchanting, the heaven forge, amulets and ordinary crafting, above all that an order is
 * accepted only at the price the server has in mind. Make turns a fragment of JSON into an order
 * with a type and a fresh timestamp. Buy and Order send orders that must succeed, while Refuse
 * returns the error code of one that must fail. Refusals are mostly tried before the valid
 * purchase, because that purchase can change the price or start a cooldown.
 */
namespace Hexbanner.Server.Tests;

public class CraftingTests : ServerTest
{
    /// <summary>
    /// Counts the orders made by this test and serves as their timestamp, so no two of them have
    /// the same one. Refused orders count too.
    /// </summary>
    private int orders;

    /// <summary>
    /// The keys are the members of a JSON object without the outer braces, which are added here.
    /// The type and timestamp are set last and would replace members of the same name.
    /// </summary>
    private JObject Make(int type, string keys)
    {
        var order = (JObject)JValue.FromJson("{" + keys + "}")!;
        (order["type"], order["timestamp"]) = (type, ++orders);
        return order;
    }

    /// <summary>
    /// In these strings only doubled braces insert a value; single ones belong to the JSON.
    /// </summary>
    private JObject Enchant(int level, int gold) => Make(3, $$"""
        "item": "WeaponBow", "level": {{level}}, "slot": "gold", "cost": {"currency": "gold", "value": {{gold}}}
        """);

    private static string Refuse(TestPlayer player, JObject order) =>
        player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(order)));

    /// <summary>Repeating the order with other timestamps doesn't change the chance.</summary>
    [Fact]
    public void EnchantmentsSucceedWithTheOfferedChance()
    {
        const int Attempts = 300;
        var player = Join(20);
        var offer = player.Ask("getItemEnchantment", ("item", "WeaponBow"), ("level", 4)).Object("gold");
        var successes = 0;
        for (var i = 0; i < Attempts; i++)
        {
            successes += player.Buy(Enchant(4, offer.Object("cost").Int("value"))).Bool("success") ? 1 : 0;
            // A failure starts a cooldown, and the next order would be refused without this pause.
            Clock.Skip(TimeSpan.FromMinutes(4));
        }
        // With 300 attempts, the share of successes has a standard deviation of at most about
        // 0.029. The tolerance of 0.07 is therefore more than twice as wide, but a rare miss
        // remains possible.
        Assert.InRange(successes / (double)Attempts, offer.Double("chance") - 0.07, offer.Double("chance") + 0.07);
    }

    [Fact]
    public void AFailedEnchantmentStartsACooldownThatDiamondsEnd()
    {
        var player = Join(20);
        // Enchants until one attempt fails. The limit on the orders keeps endless success from
        // hanging the test.
        while (player.Buy(Enchant(4, 200)).Bool("success"))
            Assert.True(orders < 50);
        Assert.Equal("cooldown", Refuse(player, Enchant(4, 200)));
        string End(int cost) => $$"""
            "item": "WeaponBow", "level": 4, "slot": "gold", "cost": {{cost}}, "cooldown": 100
            """;
        // Ending the cooldown costs exactly 2 here, sent as a plain number instead of an object
        // with a currency. The refused order with 1 leaves the cooldown running.
        Assert.Equal("wrong_price", Refuse(player, Make(4, End(1))));
        player.Buy(Make(4, End(2)));
        player.Order(Enchant(4, 200));
        Assert.Equal("wrong_price", Refuse(player, Enchant(3, 20)));
    }

    [Fact]
    public void TheHeavenForgeGuaranteesItsTopItemAndResetsItsCounter()
    {
        var player = Join(45);
        for (var i = 0; i < 12; i++)
        {
            var terms = player.Ask("getHeavenForge", ("type", 2)).Object("data");
            var attempts = terms.Int("attempts");
            // Each attempt without the top item makes the next one dearer by 40: 300 at first, 380
            // after two.
            Assert.Equal(300 + 40 * attempts, terms.Int("cost"));
            string Order(int cost) => $$"""
                "serverId": 2, "offerId": -1, "cost": {"currency": "diamonds", "value": {{cost}}}
                """;
            // 299 is below any price the forge can ask. The refusal must not count as an attempt,
            // or the counter checked below would be one too high.
            Assert.Equal("wrong_price", Refuse(player, Make(17, Order(299))));
            var made = player.Buy(Make(17, Order(terms.Int("cost"))));
            // The top item is the last key in the offered list, so the order of that object
            // matters.
            var isBest = made.String("resultItem") == terms.Object("items")!.Last().Key;
            Assert.Equal(isBest ? 0 : attempts + 1, made.Int("attempts"));
            // After a miss the counter must stay below the guarantee. Reaching it without the top
            // item would break the promise.
            Assert.True(isBest || made.Int("attempts") < terms.Int("guarantee"));
        }
    }

    [Fact]
    public void TheForgeDiscountNeedsAnOfferForThatEquipmentType()
    {
        var player = Join(45);
        var (offer, forge) = FindForgeOffer(player);
        // The price of 225 is three quarters of the 300 that a first attempt costs without an
        // offer.
        string Order(int kind, int from) => $$"""
            "serverId": {{kind}}, "offerId": {{from}}, "cost": {"currency": "diamonds", "value": 225}
            """;
        var kind = forge.Int("id");
        Assert.Equal("wrong_price", Refuse(player, Make(17, Order(kind, offer + 1))));
        // Picks a different equipment type from 1 to 4: 2 becomes 3, and 4 becomes 1. The offer is
        // real but holds for another type.
        Assert.Equal("wrong_price", Refuse(player, Make(17, Order(kind % 4 + 1, offer))));
        // A new player sends the right type, offer and price, but has never looked at this offer.
        Assert.Equal("wrong_price", Refuse(Join(45), Make(17, Order(kind, offer))));
        player.Buy(Make(17, Order(kind, offer)));
    }

    /// <summary>
    /// Goes through the offers day by day, for at most 60 days, and leaves the clock on the day of
    /// the find. Asking for the details also makes the offer known for this player. Offers without
    /// data are passed over.
    /// </summary>
    private (int Id, JObject Forge) FindForgeOffer(TestPlayer player)
    {
        for (var day = 0; day < 60; day++, Clock.Skip(TimeSpan.FromDays(1)))
        {
            player.Ask("getStatus");
            foreach (var id in player.Status.Object("offers").Array("available")!.Select(offer => offer.Int("id")))
                if (player.Ask("describeOffer", ("offer", id)).Object("data") is { } data && data.String("itemType") == "heavenForge")
                    return (id, data.Object("itemData")!);
        }
        throw new InvalidOperationException("No offer for the heaven forge.");
    }

    [Fact]
    public void AmuletsCostTheListedMaterialsAndHaveACooldown()
    {
        var player = Join(50);
        player.Document["itemResources"] = JValue.FromJson("""{"wood_3": {"amount": 2}, "iron_3": {"amount": 7}}""");
        player.Document["extraEquipped"] = new JArray { new JObject { ["amulet"] = "AmuletMage" } };
        player.Save();
        var terms = player.Ask("getRemoteAmuletRecipes").Object("data").Object("craft").Object("3");
        Assert.Equal("""[["iron_3",1],["powder_2",1]]""", terms.Array("slots")!.ToJson());
        string Order(string material) => $$"""
            "item": "AmuletSilver", "cost": {"currency": "gold", "value": 36000},
            "itemResources": [{"id": "{{material}}", "amount": 1}, {"id": "powder_2", "amount": 1}]
            """;
        // Gold and powder are right, but plain wood takes the place of iron_3. The materials
        // belong to the price, hence the same error code.
        Assert.Equal("wrong_price", Refuse(player, Make(8, Order("wood"))));
        var made = player.Buy(Make(8, Order("iron_3")));
        // The recipe is for level 3. Success raises the amulet to level 4, and a failure still
        // yields one of level 3.
        Assert.Equal(made.Bool("success") ? 4 : 3, made.Int("level"));
        Assert.StartsWith("Amulet", made.String("amuletType"), StringComparison.Ordinal);
        // The same order is refused directly afterwards and works again eight hours later.
        Assert.Equal("not_available", Refuse(player, Make(8, Order("iron_3"))));
        Clock.Skip(TimeSpan.FromHours(8));
        player.Order(Make(8, Order("iron_3")));
    }

    [Fact]
    public void CraftingNeedsTheExactPrice()
    {
        var player = Join(20);
        string Order(int gold, int iron) => $$"""
            "item": "WeaponSpear", "amount": 5, "cost": {"currency": "gold", "value": {{gold}}},
            "itemResources": [{"id": "iron", "amount": {{iron}}}, {"id": "wood", "amount": 10}]
            """;
        // The accepted order costs 1000 gold and 15 iron for five spears. Here the gold, and in
        // the next line the iron, is only a fifth of that, the share of a single spear.
        Assert.Equal("wrong_price", Refuse(player, Make(5, Order(200, 15))));
        Assert.Equal("wrong_price", Refuse(player, Make(5, Order(1000, 3))));
        Assert.Equal("""{"WeaponSpear":5}""", player.Buy(Make(5, Order(1000, 15))).Object("resultItem")!.ToJson());
    }
}
