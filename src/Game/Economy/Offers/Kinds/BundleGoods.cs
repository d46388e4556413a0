/*
 * Checks the goods listed in a bundle's JSON and prepares them for display. FilterItems passes the
 * goods to IsValid until one fails, and IsValid looks up the itemId in the table that belongs to
 * the type. Read turns a single good into a ComplexBundleType, and Write puts the list and icon
 * back into JSON. The class keeps no state, so the offer's id is handed through to the code that
 * chooses goods for the player.
 */
namespace Hexbanner;

/// <summary>
/// The goods of a bundle, such as {"type": "gold", "amount": 500}. The server delivers them; the client only shows them.
/// </summary>
public static class BundleGoods
{
    /// <summary>
    /// These values are matched exactly against the "type" key. Inside this class, names such as
    /// Item, Spell and ChestRandom mean the constants, which is why IsValid writes the classes of
    /// the same name with their namespace.
    /// </summary>
    public const string Gold = "gold";
    public const string Diamonds = "diamonds";
    public const string CreaturePlayer = "creaturePlayer";
    public const string Chest = "chest";
    public const string Blessing = "blessing";
    public const string BlessPoints = "blessPoints";
    public const string Skin = "skin";
    public const string Creature = "creature";
    public const string ChestResources = "chestResources";
    public const string ChestRandom = "chestRandom";
    public const string Scroll = "scroll";
    public const string Item = "item";
    public const string ItemResource = "resource";
    public const string ItemAmulet = "itemAmulet";
    public const string Spell = "spell";
    public const string SuitableItem = "suitableItem";

    /// <summary>Whether the client knows all goods. Goods that are chosen for the player are chosen now.</summary>
    public static bool FilterItems(int offerId, JArray? items) => items is null || items.All(item => IsValid(offerId, (JObject?)item));

    /// <summary>The item that suits the player; see <see cref="ComplexBundleSuitableItem.GetSuitableItem"/>.</summary>
    public static bool GetSuitableItem(int offerId, JObject good, out CraftingRecipeItemBase? recipe, out GameCost? price)
    {
        // Set first because the second call is skipped when itemId names no known type; both
        // results then stay null.
        recipe = null;
        price = null;
        return ComplexBundleSuitableItem.TryReadType(good.String("itemId"), out var type)
            && ComplexBundleSuitableItem.GetSuitableItem(
                out recipe, out price, type, good.Int("itemLevel"), offerId, 0, good.Bool("commonOnly"), good.Bool("shuffle"));
    }

    /// <summary>Creates a good that can be shown; null for an unknown one.</summary>
    public static ComplexBundleType? Read(int offerId, JObject good)
    {
        var kind = good.String("type");
        // Bundles say "diamonds" where ComplexBundleType knows "diamond"; the other type names are
        // passed on unchanged.
        if (ComplexBundleType.GetType(kind == Diamonds ? "diamond" : kind) is not { } shown)
            return null;
        // Bundles use other keys for the same values.
        var data = new JObject(good.Count + 2).AppendExtra(good)!;
        // Added to a new object rather than to the good, which keeps its own keys: an itemLevel of
        // 3 is repeated as a level of 3.
        data["id"] = good.Value("itemId");
        data["level"] = good.Value("itemLevel");
        // Null also results when the type is known but refuses the data. The 0 stands where
        // ComplexItemOffer passes the id of its parent.
        return shown.LoadData(offerId, 0, data) ? shown : null;
    }

    internal static void Write(JObject target, JArray? items, string? icon)
    {
        // A null list or a blank icon leaves its key out, while an empty list is still written.
        if (items is not null)
            target["items"] = items;
        if (!string.IsNullOrWhiteSpace(icon))
            target["icon"] = icon;
    }

    private static bool IsValid(int offerId, JObject? good)
    {
        var itemId = good.String("itemId") ?? "";
        // A type without a case makes the whole list fail in FilterItems. A blessing without an
        // amount counts as 1 and passes, but an explicit 0 fails. An amulet has to be an item of
        // the class ItemAmulet, whereas "item" accepts whatever Item.Find returns. For the two
        // kinds chosen for the player, only the success of the choice matters here; the chosen
        // good is discarded.
        return good.String("type") switch
        {
            Gold or Diamonds => true,
            CreaturePlayer => ComplexBundleCreaturePlayer.Pick(offerId, good!, out _) != null,
            Chest => Parcel.ChestTypes.Contains(itemId),
            Blessing => Parcel.BlessingTypes.Contains(itemId) && good.Int("amount", 1) > 0,
            BlessPoints => good.Int("amount") > 0,
            Skin => SkinMetadata.Find(itemId) != null,
            Creature => CreatureMetadata.Find(itemId)?.CheckAvailableForPlayer() == true,
            ChestResources => Array.Exists(Tables.ChestResourcesTypes, size => size.id == itemId),
            ChestRandom => Hexbanner.ChestRandom.ChestTypes.Any(size => size.Key == itemId),
            Scroll => Parcel.ScrollTypes.ContainsKey(itemId),
            Item => Hexbanner.Item.Find(itemId) != null,
            ItemResource => Tables.FindItemResourceIndex(itemId) >= 0,
            ItemAmulet => Hexbanner.Item.Find(itemId) is Hexbanner.ItemAmulet,
            Spell => Hexbanner.Spell.Find(itemId) != null,
            SuitableItem => GetSuitableItem(offerId, good!, out _, out _),
            _ => false,
        };
    }
}
