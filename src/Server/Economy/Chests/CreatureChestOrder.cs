namespace Hexbanner.Server;

/// <summary>A chest with a chance for the offer's creature, which grows with each attempt up to a guarantee.</summary>
[Operation(6)]
internal sealed class CreatureChestOrder : Operation
{
    /// <summary>Offer type, key in chests.json, and name of the record of purchases and attempts for each offer.</summary>
    private const string Key = "creatureChest";

    /// <summary>Checks the price, which rises with each chest that was bought.</summary>
    public override void Fill(Call call, JObject order)
    {
        var offer = Find(call, order);
        var kept = call.Read(Key, order.Long("serverId"));
        var currency = ReadCost(order.Value("cost")).currency;
        var bought = kept.Int("bought");
        var price = currency switch
        {
            GameCurrency.Diamonds => Math.Max(
                offer.Int("diamondCostMinimalLimit"), offer.Int("diamondCostBase") + bought * offer.Int("diamondCostIncrement")),
            GameCurrency.Gold when kept.Int("gold") < offer.Int("goldMaxCount") => offer.Int("goldCostBase")
                + bought * offer.Int("goldCostIncrement") + call.Account.Level * offer.Int("goldCostIncrementLevel"),
            _ => int.MaxValue,
        };
        // The client counts chests and levels that aren't saved yet.
        CheckPrice(order, new(currency, price), orMore: true);
    }

    public override JObject Confirm(Call call, JObject order)
    {
        var id = order.Long("serverId");
        var offer = Find(call, order);
        var player = call.Account.Belongings;
        var kept = call.Read(Key, id) ?? new JObject();
        var random = call.Random(Key, call.Account.Id, id, order.Long("timestamp"));
        var attempts = kept.Int("attempts");
        var chance = offer.Double(player.Units.ContainsKey(offer.String("creature")!) ? "secondaryProbability" : "primaryProbability")
            + attempts * offer.Double("virtualChance");
        var isWon = random.Chance(chance) || (offer.Int("accumulation") is > 0 and var certain && attempts + 1 >= certain);
        kept["attempts"] = isWon ? 0 : attempts + 1;
        kept["bought"] = kept.Int("bought") + 1;
        if (ReadCost(order.Value("cost")).currency == GameCurrency.Gold)
            kept["gold"] = kept.Int("gold") + 1;
        call.Write(Key, kept, id);
        var slots = call.Server.Rules["chests"].Object(Key).Array("slots")!;
        return new() { ["success"] = isWon, ["chestResult"] = new Rewards(call, random).Draw(slots) };
    }

    private static JObject Find(Call call, JObject order) =>
        ShownOffers.Find(call, (int)order.Long("serverId")) is { Type: Key, Data: { } data } ? data : throw new Refusal("not_available");
}
