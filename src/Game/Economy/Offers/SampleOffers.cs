/*
 * Puts ready-made offers into a player's account so that popups can be tried without a server.
 * Give parses the JSON list, keeps the records that belong to the requested ids, adds deadlines
 * and bundle links, and passes them to ReadJson of the player's offers. Find then picks an offer
 * by its class, so Give has to run first.
 */
namespace Hexbanner;

/// <summary>An offer of each kind for examples, without the server.</summary>
public static class SampleOffers
{
    /// <summary>
    /// The ids that Give accepts. A bundle with parts needs a multiple of ten, because Give works
    /// out the owner of a part by rounding its id down; the other offers keep their own id.
    /// </summary>
    public const int Pedlar = 10, Choice = 20, Court = 30, Present = 31, Diamonds = 32, Creature = 33, Chest = 34, Week = 40;

    /// <summary>
    /// Records of type complexItem are parts of the bundle at the ten below them, which also names
    /// them in its children. Give adds the fields endsOn, parentId and isVisible.
    /// </summary>
    private const string Records = """
        [
          {"id": 10, "type": "complexBundle", "isMultiple": true, "icon": "salesman_west", "children": [11, 12, 13, 14, 15]},
          {"id": 11, "type": "complexItem", "maxAmount": 1, "itemType": "diamond", "itemData": {"amount": 15}, "priceType": "GoldPrice"},
          {"id": 12, "type": "complexItem", "maxAmount": 8, "itemType": "creature", "itemData": {"id": "Archer", "forceShow": true},
            "priceType": "GoldDiscountPrice", "priceValue": 25},
          {"id": 13, "type": "complexItem", "maxAmount": 10, "itemType": "spell", "itemData": {"id": "Ice.Shard"},
            "priceType": "GoldPrice", "priceValue": 450},
          {"id": 14, "type": "complexItem", "maxAmount": 1, "itemType": "chest", "itemData": {"id": "premium"},
            "priceType": "DiamondDiscountPrice", "priceValue": 25},
          {"id": 15, "type": "complexItem", "maxAmount": 1, "itemType": "suitableItem", "itemData": {"id": "Weapon", "commonOnly": true},
            "priceType": "GoldPrice", "priceValue": 5250},
          {"id": 20, "type": "complexBundle", "display": "holiday", "icon": "chest", "children": [21, 22, 23]},
          {"id": 21, "type": "complexItem", "maxAmount": 1, "itemType": "chest", "itemData": {"id": "premium_small"}, "priceType": "GoldPrice"},
          {"id": 22, "type": "complexItem", "maxAmount": 1, "itemType": "scroll", "itemData": {"id": "scroll_premium"}, "priceType": "GoldPrice"},
          {"id": 23, "type": "complexItem", "maxAmount": 1, "itemType": "blessing", "itemData": {"id": "day", "amount": 3},
            "priceType": "GoldPrice"},
          {"id": 30, "type": "bundle", "product": "bundle_court", "icon": "king", "theme": "king", "items": [
            {"type": "skin", "itemId": "KnightsAdept"}, {"type": "creature", "itemId": "Guardian", "amount": 10},
            {"type": "spell", "itemId": "Ice.Shard", "amount": 10}, {"type": "diamonds", "amount": 40},
            {"type": "blessPoints", "amount": 20}]},
          {"id": 31, "type": "presentBundle", "icon": "diamonds", "minDiamonds": 60, "maxAmount": 2, "items": [
            {"type": "chestRandom", "itemId": "Biggest"}, {"type": "blessPoints", "amount": 20}]},
          {"id": 32, "type": "diamonds", "product": "sale_diamonds", "amount": 136, "display": "times", "displayValue": 2},
          {"id": 33, "type": "creature", "creature": "Barbarian", "percent": 0.9, "costBase": 30, "costPerUnit": 1},
          {"id": 34, "type": "creatureChest", "creature": "DragonRed", "percent": 0.6, "primaryProbability": 0.25,
            "secondaryProbability": 0.5, "virtualChance": 0.1, "attemptsLeadFactor": 0.05, "attemptsLeadMax": 0.8, "accumulation": 4,
            "minAmount": 3, "maxAmount": 6, "diamondCostBase": 120, "diamondCostIncrement": 20, "diamondCostMinimalLimit": 120,
            "goldCostIncrement": 4800, "goldCostIncrementLevel": 480, "goldMaxCount": 2},
          {"id": 40, "type": "complexBundle", "isMultiple": true, "icon": "king", "display": "week_orcs", "children": [41, 42, 43, 44, 45]},
          {"id": 41, "type": "complexItem", "maxAmount": 3, "itemType": "creature", "itemData": {"id": "DragonBlack", "forceShow": true},
            "priceType": "GoldDiscountPrice", "priceValue": 25},
          {"id": 42, "type": "complexItem", "maxAmount": 10, "amountBuy": 10, "itemType": "creature",
            "itemData": {"id": "Orc", "forceShow": true}, "priceType": "GoldDiscountPrice", "priceValue": 25},
          {"id": 43, "type": "complexItem", "maxAmount": 1, "itemType": "skin", "itemData": {"id": "OrcsDark"},
            "priceType": "DiamondDiscountPrice", "priceValue": 30},
          {"id": 44, "type": "complexItem", "maxAmount": 1, "itemType": "heavenForge", "itemData": {"id": 3, "discount": 25},
            "priceType": "DiamondPrice"},
          {"id": 45, "type": "complexItem", "maxAmount": 1, "product": "bless_points", "itemType": "blessPoints",
            "itemData": {"amount": 40}, "priceType": "Purchase"}
        ]
        """;

    /// <summary>Replaces the player's offers by these, with the parts of the bundles among them.</summary>
    public static void Give(Player player, params int[] ids)
    {
        var records = new JArray();
        // The text is parsed anew on each call, so the fields set below don't carry over to the
        // next one.
        foreach (var record in ((JArray)JValue.FromJson(Records)!).OfType<JObject>())
        {
            var isPart = record.String("type") == "complexItem";
            // Integer division drops the last digit: part 23 gives 23 / 10 * 10 = 20, while the
            // whole offer 31 keeps its own id.
            var parent = isPart ? record.Int("id") / 10 * 10 : record.Int("id");
            // Parts come along only with their bundle; asking for 12 alone finds nothing, since
            // its parent is 10.
            if (!ids.Contains(parent))
                continue;
            records.Add(record);
            // Counted from the parent, so a bundle and its parts get the same span while different
            // offers show different times: 10 gives 5.2 + 10 / 7, about 6.6 hours, and 31 about
            // 9.6.
            record["endsOn"] = Clock.utcNow.AddHours(5.2 + parent / 7.0);
            if (isPart)
            {
                record["parentId"] = parent;
                record["isVisible"] = false;
            }
        }
        // With the present as the base time, a TimeOffer gets endsOn minus now as its seconds
        // left, so the full span remains.
        player.offers.ReadJson(new JObject { ["activeOffers"] = records }, Clock.utcNow);
    }

    /// <summary>
    /// Throws when there is no offer of this class. With several, such as Pedlar and Week, which
    /// share the type complexBundle, the first in the list wins.
    /// </summary>
    public static T Find<T>(Player player) where T : Offer => player.offers.activeOffers.OfType<T>().First();
}
