/*
 * Turns the details of an offer into the JSON of one parcel, which the offer sales send or attach
 * to a payment. Pack chooses by offer type: a creature offer becomes a percentage, with 0.25 sent
 * as 25, a diamond offer or a single complex item becomes one good, and other types are read as a
 * list of items. Apart from the creature percentage, goods are built by MakeGood, which maps the
 * kind to a parcel type.
 */
namespace Hexbanner.Server;

/// <summary>Converts the goods of an offer to a parcel.</summary>
internal static class OfferGoods
{
    /// <summary>Bundles and single goods use different names for some types.</summary>
    private static readonly Dictionary<string, ParcelItemType> types = new()
    {
        ["diamonds"] = ParcelItemType.Diamonds,
        ["diamond"] = ParcelItemType.Diamonds,
        ["gold"] = ParcelItemType.Gold,
        ["chest"] = ParcelItemType.Chest,
        ["creature"] = ParcelItemType.Creature,
        ["scroll"] = ParcelItemType.Scroll,
        ["item"] = ParcelItemType.Item,
        ["resource"] = ParcelItemType.ItemResources,
        ["spell"] = ParcelItemType.Spell,
        ["itemAmulet"] = ParcelItemType.ItemAmulet,
        ["suitableItem"] = ParcelItemType.SuitableItem,
        ["blessing"] = ParcelItemType.Blessing,
        ["skin"] = ParcelItemType.Skin,
        ["chestResources"] = ParcelItemType.ChestResources,
        ["chestRandom"] = ParcelItemType.ChestRandom,
        ["creaturePlayer"] = ParcelItemType.CreaturePlayer,
        ["blessPoints"] = ParcelItemType.BlessPoints,
    };

    /// <param name="type">The type of the offer.</param>
    /// <param name="data">The details of the offer as the player has seen them.</param>
    public static JObject Pack(string type, JObject data) => type switch
    {
        "diamonds" => MakeGood("diamonds", null, data),
        "creature" or "creatureChest" => new()
        {
            ["type"] = (int)ParcelItemType.CreaturePercent,
            ["itemId"] = data.String("creature"),
            ["amount"] = (int)Math.Round(data.Double("percent") * 100),
        },
        "complexItem" => MakeGood(data.String("itemType")!, data.Object("itemData").String("id"), data.Object("itemData")!),
        _ => PackAll(data.Array("items")!),
    };

    /// <summary>
    /// The first good is the parcel itself and carries the others: three goods give the first with
    /// two extraItems, a single good has no such field. The list must not be empty, or taking the
    /// first one throws.
    /// </summary>
    private static JObject PackAll(JArray items)
    {
        var goods = items.Select(good => MakeGood(good.String("type")!, good.String("itemId"), (JObject)good!)).ToList();
        if (goods.Count > 1)
            goods[0]["extraItems"] = goods.Skip(1).Select(good => (JValue)good).ToJArray();
        return goods[0];
    }

    private static JObject MakeGood(string kind, string? id, JObject data)
    {
        // An unknown kind throws instead of producing a parcel. The field itemLevel takes
        // precedence over level, and a good without an amount counts as one piece.
        var good = new JObject
        {
            ["type"] = types.TryGetValue(kind, out var type) ? (int)type : throw new InvalidDataException($"\"{kind}\" can't be sent."),
            ["itemId"] = id ?? "",
            ["itemLevel"] = data.Int("itemLevel", data.Int("level")),
            ["amount"] = data.Int("amount", 1),
        };
        if (kind == "suitableItem")
            good["extra"] = new JObject { ["commonOnly"] = data.Bool("commonOnly"), ["shuffle"] = data.Bool("shuffle") };
        // This kind needs the whole description of the good, not just the common fields.
        if (kind == "creaturePlayer")
            good["creaturePlayerParams"] = data;
        return good;
    }
}
