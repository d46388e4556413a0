/*
 * Checks that orders are paid once however often the client repeats them, and that parcels stay
 * listed until their receiver reports them as consumed. An order takes two steps: Order reserves
 * it and leaves it in exchangeOperations of the player's document, and the next Save confirms it
 * and returns the answer with its chest. FreeChest builds the orders, while Send puts parcels into
 * the server without a client's request.
 */
namespace Hexbanner.Server.Tests;

public class OrderTests : ServerTest
{
    /// <summary>
    /// Two of these orders differ only in their timestamp. Repeating a value therefore repeats an
    /// order, and a new value makes a new one.
    /// </summary>
    private static JObject FreeChest(int time) => (JObject)JValue.FromJson(
        $$"""{"type": 7, "timestamp": {{time}}, "serverId": 0, "chestType": 0, "results": [{"type": "gold", "gold": 110}]}""")!;

    [Fact]
    public void AnOrderIsConfirmedOnceAndItsReplyCanBeRepeated()
    {
        var player = Join();
        player.Order(FreeChest(1));
        player.Order(FreeChest(2));
        var pending = player.Document.Array("exchangeOperations")!;
        // The client pays, and may say of its order what it likes: only the reserved copy counts.
        pending[0]!.Array("results")!.Clear();
        var first = player.Save().Array("exchangeOperations")!;
        Assert.Equal([1, 2], first.Select(answer => answer.Int("timestamp")));
        Assert.Equal(110, first[0].Array("chestResult")![0].Int("gold"));

        // After a new login the same orders are sent again, as if the first reply had been lost,
        // and must get the same answers. Reserving timestamp 1 anew is refused instead.
        player.Authenticate();
        player.Document["exchangeOperations"] = pending;
        Assert.Equal(first.ToJson(), player.Save().Array("exchangeOperations")!.ToJson());
        Assert.Equal("already_done", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(FreeChest(1)))));
    }

    [Fact]
    public void ARefusedOrderRefusesTheWholeSaveAndIsListed()
    {
        var player = Join();
        player.Order(FreeChest(1));
        // Order 2 and the one of type 999 were never reserved. They make the save fail as a whole,
        // so neither the gold nor order 1 goes through.
        player.Document.Array("exchangeOperations")!.Add(FreeChest(2));
        player.Document.Array("exchangeOperations")!.Add(new JObject { ["type"] = 999 });
        player.Document["gold"] = 5;
        Assert.Equal("exchange_failed", player.Refused("save", ("data", player.Payload(player.Document))));
        player.Authenticate();
        // Authenticate has replaced the local document with the stored one, so gold is 0 and not
        // 5. Order 1 is still reserved and can be confirmed on its own.
        Assert.Equal(0, player.Document.Int("gold"));
        player.Document["exchangeOperations"] = new JArray { FreeChest(1) };
        Assert.Single(player.Save().Array("exchangeOperations")!);
    }

    [Fact]
    public void AParcelIsListedUntilItsReceiverHasOpenedIt()
    {
        var (player, other) = (Join(), Join());
        Send(player, 5);
        var parcel = Assert.Single(player.Ask("getParcels").Array("items")!);
        Assert.Equal(5, parcel.Int("amount"));
        // The id in the save of another player must not remove the parcel.
        other.Save(("consumedParcels", new JArray { parcel.Int("id") }));
        Assert.Single(player.Ask("getParcels").Array("items")!);
        player.Save(("consumedParcels", new JArray { parcel.Int("id") }));
        Assert.Empty(player.Ask("getParcels").Array("items")!);
    }

    /// <summary>Whoever buys something waits for the latest. The others would have to wait for an endless list.</summary>
    [Fact]
    public void OfManyParcelsTheLatestAreListedFirst()
    {
        var player = Join();
        for (var number = 1; number <= 250; number++)
            Send(player, number);
        // One reply lists 200 parcels at most: of the amounts 1 to 250 these are 51 to 250, in
        // ascending order. The older 50 appear once those are consumed.
        var parcels = player.Ask("getParcels").Array("items")!;
        Assert.Equal(Enumerable.Range(51, 200), parcels.Select(parcel => parcel.Int("amount")));
        player.Save(("consumedParcels", parcels.Select(parcel => parcel.Value("id")).ToJArray()));
        Assert.Equal(Enumerable.Range(1, 50), player.Ask("getParcels").Array("items")!.Select(parcel => parcel.Int("amount")));
    }

    private void Send(TestPlayer player, int gold)
    {
        var receiver = Account.Find(Server, player.Document.Long("userId"))!;
        Parcels.Send(new Call(Server, new Form(), receiver, ""), receiver, new JObject { ["type"] = 2, ["amount"] = gold });
    }
}
