namespace Hexbanner;

// The goods, such as {"type": "gold", "amount": 500}. The server delivers them; the client only shows them.
public sealed partial class BundleOffer
{
    public const string BundleTypeGold = "gold";
    public const string BundleTypeDiamonds = "diamonds";
    public const string BundleTypeCreaturePlayer = "creaturePlayer";
    public const string BundleTypeChest = "chest";
    public const string BundleTypeBlessing = "blessing";
    public const string BundleTypeBlessPoints = "blessPoints";
    public const string BundleTypeSkin = "skin";
    public const string BundleTypeCreature = "creature";
    public const string BundleTypeChestResources = "chestResources";
    public const string BundleTypeChestRandom = "chestRandom";
    public const string BundleTypeScroll = "scroll";
    public const string BundleTypeItem = "item";
    public const string BundleTypeItemResource = "resource";
    public const string BundleTypeItemAmulet = "itemAmulet";
    public const string BundleTypeSpell = "spell";
    public const string BundleTypeSuitableItem = "suitableItem";

    /// <summary>Whether the client knows all goods. Goods that are chosen for the player are chosen now.</summary>
    public static bool FilterItems(int offerId, JArray? items) => items is null || items.All(item => IsValid(offerId, item as JObject));

    /// <summary>The item that suits the player; see <see cref="ComplexBundleSuitableItem.GetSuitableItem"/>.</summary>
    public static bool GetSuitableItem(int offerId, JObject good, out CraftingRecipeItemBase? recipe, out GameCost? price)
    {
        recipe = null;
        price = null;
        return ComplexBundleSuitableItem.TryReadType(good.String("itemId"), out var type)
            && ComplexBundleSuitableItem.GetSuitableItem(
                out recipe, out price, type, good.Int("itemLevel"), offerId, 0, good.Bool("commonOnly"), good.Bool("shuffle"));
    }

    /// <summary>Creates a good that can be shown; null for an unknown one.</summary>
    public static ComplexBundleType? ReadGood(int offerId, JObject good)
    {
        var kind = good.String("type");
        if (ComplexBundleType.GetType(kind == BundleTypeDiamonds ? "diamond" : kind) is not { } shown)
            return null;
        // Bundles use other keys for the same values.
        var data = new JObject(good.Count + 2).AppendExtra(good)!;
        data["id"] = good.Value("itemId");
        data["level"] = good.Value("itemLevel");
        // Some goods are only refused for a sale by themselves, such as items without a recipe, which have no price.
        shown.LoadData(offerId, 0, data);
        return IsValid(offerId, good) ? shown : null;
    }

    internal static void WriteGoods(JObject target, JArray? items, string? icon)
    {
        if (items is not null)
            target["items"] = items;
        if (!string.IsNullOrWhiteSpace(icon))
            target["icon"] = icon;
    }

    private static bool IsValid(int offerId, JObject? good)
    {
        var itemId = good.String("itemId") ?? "";
        return good.String("type") switch
        {
            BundleTypeGold or BundleTypeDiamonds => true,
            BundleTypeCreaturePlayer => ComplexBundleCreaturePlayer.Pick(offerId, good!, out _) != null,
            BundleTypeChest => Parcel.ChestTypes.Contains(itemId),
            BundleTypeBlessing => Parcel.BlessingTypes.Contains(itemId) && good.Int("amount", 1) > 0,
            BundleTypeBlessPoints => good.Int("amount") > 0,
            BundleTypeSkin => SkinMetadata.Find(itemId) != null,
            BundleTypeCreature => CreatureMetadata.Find(itemId)?.CheckAvailableForPlayer() == true,
            BundleTypeChestResources => Array.Exists(Tables.ChestResourcesTypes, size => size.id == itemId),
            BundleTypeChestRandom => ChestRandom.ChestTypes.Any(size => size.Key == itemId),
            BundleTypeScroll => Parcel.ScrollTypes.ContainsKey(itemId),
            BundleTypeItem => Item.Find(itemId) != null,
            BundleTypeItemResource => Tables.FindItemResourceIndex(itemId) >= 0,
            BundleTypeItemAmulet => Item.Find(itemId) is ItemAmulet,
            BundleTypeSpell => Spell.Find(itemId) != null,
            BundleTypeSuitableItem => GetSuitableItem(offerId, good!, out _, out _),
            _ => false,
        };
    }
}
