/*
 * Turns what an offer showed the player into the JSON of one parcel. Pack chooses by the offer's
 * type: a share of a creature is built on the spot, diamonds and a complex item go straight to
 * MakeGood, and other types are read as a bundle by PackAll. MakeGood translates the name of a
 * kind into the client's number and fills in defaults.
 */
namespace Hexbanner.Server;

/// <summary>The goods of an offer in the form of a parcel.</summary>
internal static class OfferGoods
{
    /// <summary>The client's numbers for the kinds of goods. A bundle and a single good have their own names for some.</summary>
    private static readonly Dictionary<string, int> types = new()
    {
        ["diamonds"] = 1,
        ["diamond"] = 1,
        ["gold"] = 2,
        ["chest"] = 3,
        ["creature"] = 4,
        ["scroll"] = 6,
        ["item"] = 7,
        ["resource"] = 8,
        ["spell"] = 9,
        ["itemAmulet"] = 10,
        ["suitableItem"] = 11,
        ["blessing"] = 12,
        ["skin"] = 13,
        ["chestResources"] = 14,
        ["chestRandom"] = 15,
        ["creaturePlayer"] = 16,
        ["blessPoints"] = 18,
    };

    /// <summary>
    /// Belongs to a type of offer, not to a kind of good, so MakeGood can't look it up. The share
    /// is sent in hundredths: 0.25 becomes the amount 25.
    /// </summary>
    private const int CreaturePercent = 5;

    /// <param name="type">Of the offer.</param>
    /// <param name="data">What the player was shown.</param>
    public static JObject Pack(string type, JObject data) => type switch
    {
        "diamonds" => MakeGood("diamonds", null, data),
        "creature" => new()
        {
            ["type"] = CreaturePercent,
            ["itemId"] = data.String("creature"),
            ["amount"] = (int)Math.Round(data.Double("percent") * 100),
        },
        "complexItem" => MakeGood(data.String("itemType")!, data.Object("itemData").String("id"), data.Object("itemData")!),
        _ => PackAll(data.Array("items")!),
    };

    /// <summary>
    /// The list needs at least one good, because the first becomes the parcel itself.
    /// </summary>
    private static JObject PackAll(JArray items)
    {
        var goods = items.Select(good => MakeGood(good.String("type")!, good.String("itemId"), (JObject)good!)).ToList();
        // Of three goods, the first carries the second and third. A lone good gets no such key.
        if (goods.Count > 1)
            goods[0]["extraItems"] = goods.Skip(1).Select(good => (JValue)good).ToJArray();
        return goods[0];
    }

    /// <summary>
    /// A kind without a number throws. An "itemLevel" wins over a "level", and a missing amount
    /// counts as 1.
    /// </summary>
    private static JObject MakeGood(string kind, string? id, JObject data)
    {
        var good = new JObject
        {
            ["type"] = types.TryGetValue(kind, out var type) ? type : throw new InvalidDataException($"\"{kind}\" can't be sent."),
            ["itemId"] = id ?? "",
            ["itemLevel"] = data.Int("itemLevel", data.Int("level")),
            ["amount"] = data.Int("amount", 1),
        };
        if (kind == "suitableItem")
            good["extra"] = new JObject { ["commonOnly"] = data.Bool("commonOnly"), ["shuffle"] = data.Bool("shuffle") };
        if (kind == "creaturePlayer")
            good["creaturePlayerParams"] = data;
        return good;
    }
}
