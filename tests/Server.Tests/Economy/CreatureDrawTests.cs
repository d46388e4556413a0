/*
 * Draws creatures for diamonds in two ways, from a lottery for a chosen creature and from the
 * chests of an offer. Both loops first try a price that is one diamond too low and then pay the
 * exact one, which pins down how the price rises. They also count failures to check that luck
 * can't fail for too long.
 */
namespace Hexbanner.Server.Tests;

public class CreatureDrawTests : ServerTest
{
    private int orders;

    /// <summary>
    /// The two kinds of draw differ in one member: the lottery names its creature in "unitId", the
    /// chest its offer in "serverId". The key and value are therefore parameters.
    /// </summary>
    private JObject Order(int type, string key, JValue value, int diamonds) => new()
    {
        ["type"] = type,
        ["timestamp"] = ++orders,
        [key] = value,
        ["cost"] = new GameCost(GameCurrency.Diamonds, diamonds).ToJson(),
    };

    private TestPlayer JoinKnights(int level)
    {
        var player = Join(level);
        player.Document["factions"] = new JArray { new JObject { ["id"] = "Knights", ["isCurrent"] = true } };
        player.Save();
        return player;
    }

    private static string Refuse(TestPlayer player, JObject order) =>
        player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(order)));

    [Fact]
    public void TheLotteryCostsMoreUntilTheCreatureIsWon()
    {
        var player = JoinKnights(30);
        var attempts = 0;
        while (true)
        {
            // The price starts at 50 and rises by 10 per failed draw, so the third costs 70 and 69
            // is refused.
            Assert.Equal("wrong_price", Refuse(player, Order(16, "unitId", "Unicorn", 50 + 10 * attempts - 1)));
            var drawn = player.Buy(Order(16, "unitId", "Unicorn", 50 + 10 * attempts));
            var prize = Assert.Single(drawn.Array("chestResult")!).Object("unit");
            Assert.True(prize.Int("count") > 0);
            Assert.Equal(drawn.Bool("success"), prize.String("id") == "Unicorn");
            // Counted before the comparison, since the server's number already includes this draw.
            // A win sets it back to 0.
            attempts++;
            Assert.Equal(drawn.Bool("success") ? 0 : attempts, drawn.Int("attempts"));
            if (drawn.Bool("success"))
                break;
            // Five failures are allowed, so the sixth draw has to win.
            Assert.True(attempts < 6);
        }
        Assert.Equal("not_available", Refuse(player, Order(16, "unitId", "Peasant", 500)));
    }

    /// <summary>The offer of a player's first days: at most three chests in a row are without its creature.</summary>
    [Fact]
    public void ACreatureChestContainsItsCreatureAfterAtMostThreeFailures()
    {
        var player = JoinKnights(10);
        var offer = player.Status.Object("offers").Array("available")!.First(known => known.String("type") == "creatureChest").Int("id");
        // The price is right, but the player hasn't yet asked for the details. Only describeOffer
        // makes the offer available for purchase.
        Assert.Equal("not_available", Refuse(player, Order(6, "serverId", offer, 50)));
        player.Ask("describeOffer", ("offer", offer));
        var misses = 0;
        for (var bought = 0; bought < 12; bought++)
        {
            // The price rises by 20 with each chest bought, and a success doesn't lower it: the
            // third costs 90 in any case.
            Assert.Equal("wrong_price", Refuse(player, Order(6, "serverId", offer, 50 + 20 * bought - 1)));
            var opened = player.Buy(Order(6, "serverId", offer, 50 + 20 * bought));
            Assert.NotEmpty(opened.Array("chestResult")!);
            misses = opened.Bool("success") ? 0 : misses + 1;
            // Three misses in a row pass, a fourth fails. Twelve chests give the counter several
            // chances to get there.
            Assert.True(misses < 4);
        }
    }
}
