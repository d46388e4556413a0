/*
 * Upgrades the item, material and equipment records of an old save by rewriting the JSON document
 * in place. The steps run in ascending order and lean on it: amounts, names and levels are settled
 * first, then RunFixes21 copies them into earned totals, which RunFixes40 turns into totals by
 * source. Moving a step past RunFixes21 would leave those totals out of line with the amounts.
 */
namespace Hexbanner;

public sealed partial class Player
{
    private static readonly Dictionary<string, string> itemsRenamed = new()
    {
        ["GreatArmorHoodHunter"] = "ArmorHoodHunterGL",
        ["GreatWeaponStaffMage"] = "WeaponStaffMageGL",
        ["GreatArmorOfficer"] = "ArmorOfficerGL",
        ["GreatWeaponStaff"] = "WeaponStaffGL",
        ["GreatBeltPirate"] = "BeltPirateGL",
        ["GreatBootsHigh"] = "BootsHighGL",
    };

    /// <summary>Adds the rings for battles that were won before these rings existed.</summary>
    public static void RunFixes6(JObject json)
    {
        if (json.Object("worldMapData").Object("nodes") is not { } nodes)
            return;
        // Node names are those RunFixes1 produces, so it has to run earlier. Rewards add up into
        // one record: with only "2_1" and "3_0_m1" enabled, the player gets 11 rings.
        var rings = 0;
        foreach (var (node, worth) in ((string, int)[])[("2_1", 1), ("3_0_m1", 10), ("4_0_m1", 100), ("5_0_m1", 100)])
            if (nodes.Object(node).Bool("enabled"))
                rings += worth;
        if (rings > 0)
            json.EnsureArray("items")!.Add(MakeItem("Ring", 0, rings));
    }

    /// <summary>Converts the amounts of amulets to pieces of the lowest grade.</summary>
    public static void RunFixes8(JObject json)
    {
        foreach (var name in (string[])["AmuletArcher", "AmuletDefender", "AmuletMage", "AmuletWarrior"])
            Recount(json, name, GetNewCountAmulet);
    }

    /// <summary>
    /// Rings added by RunFixes6 in the same run are converted here too.
    /// </summary>
    public static void RunFixes12(JObject json) => Recount(json, "Ring", GetNewCountRing);

    /// <summary>Renames six items. If the player has both names, the amounts are added.</summary>
    public static void RunFixes17(JObject json)
    {
        var items = json.EnsureArray("items")!;
        // The list is copied first because the loop removes from and adds to the same array.
        foreach (var old in items.OfType<JObject>().Where(IsRenamed).ToList())
        {
            items.Remove(old);
            var name = itemsRenamed[old.String("name")!];
            var (level, amount) = (old.Int("level"), old.Int("amount", 1));
            // Searches the whole array, not just its objects, so that the position found is valid
            // as an index into items.
            var place = items.ToList().FindIndex(item => item is JObject && item.String("name") == name);
            if (place < 0)
                items.Add(MakeItem(name, level, amount));
            else
                items[place] = MakeItem(name, Math.Max(level, items[place].Int("level")), amount + items[place].Int("amount", 1));
        }
        if (json.Value("equippedItems") is not JObject equipped)
            return;
        // Equipment refers to items by name, so worn items must be renamed along with the owned
        // ones.
        foreach (var slot in (string[])["armor", "weapon", "boots", "belt"])
            if (equipped.String(slot) is { } worn && itemsRenamed.TryGetValue(worn, out var name))
                equipped[slot] = name;

        static bool IsRenamed(JObject item) => item.String("name") is { } name && itemsRenamed.ContainsKey(name);
    }

    /// <summary>Raises items whose effects depended on upgrades to the highest level.</summary>
    public static void RunFixes19(JObject json)
    {
        // An effect active from level 0 up to the item's last level is left alone. With 5 upgrade
        // levels, a range of 0 to 3 sets the record to level 5, whatever it was before.
        foreach (var record in Records(json, "items"))
            if (Item.Find(record.String("name")) is { tier: > ItemTier.None } item && item.GetComponent<ItemEffect>() is { } effect
                && (effect.activatableLevelFrom != 0 || effect.activatableLevelTo != item.upgradeLevels))
                record["level"] = item.upgradeLevels;
    }

    /// <summary>Adds the totals earned and spent of items and materials.</summary>
    public static void RunFixes21(JObject json)
    {
        foreach (var item in Records(json, "items"))
        {
            item["amountEarned"] = item.Int("amount", 1);
            item["amountSpent"] = 0;
            item["levelEarned"] = item.Int("level");
        }
        if (json.Value("itemResources") is not JObject resources)
            return;
        // Iterates over a copy, as entries are replaced on the way. Plain integers alone are
        // converted, so 7 becomes amount 7, earned 7, spent 0, while entries that are already
        // objects stay as they are.
        foreach (var (id, amount) in resources.ToList())
            if (amount is JNumber.IntNumber)
                resources[id] = new JObject { ["amount"] = amount, ["earned"] = amount, ["spent"] = 0 };
    }

    /// <summary>Adds the sources of items: existing ones count as crafted.</summary>
    public static void RunFixes40(JObject json)
    {
        foreach (var item in Records(json, "items"))
        {
            // Reads the total written by RunFixes21, then removes it below once it has been
            // carried over.
            item["amountEarnedCraft"] = item.Int("amountEarned", 1);
            item["amountEarnedBuyLocal"] = item["amountEarnedBuyParcel"] = item["amountEarnedChest"] = 0;
            item.Remove("amountEarned");
        }
    }

    /// <summary>Makes the equipment the first of four sets.</summary>
    public static void RunFixes57(JObject json)
    {
        if (json.Value("equippedItems") is not JObject equipped)
            return;
        var first = new JObject();
        // Empty slots get no key in the set. Both preset indexes then point to set 0, so the
        // player keeps wearing the same items.
        foreach (var slot in Tables.ItemSlots)
            if (equipped.String(KeyOf(slot)) is { Length: > 0 } worn)
                first[KeyOf(slot)] = worn;
        json["extraEquipped"] = new JArray { first, new JObject(), new JObject(), new JObject() };
        json["mainEquipPreset"] = json["currentEquipPreset"] = 0;
    }

    /// <summary>
    /// Changes the amount of matching records in place, leaving their level and other fields
    /// intact.
    /// </summary>
    private static void Recount(JObject json, string name, Func<int, int> count)
    {
        foreach (var item in Records(json, "items"))
            if (item.String("name") == name)
                item["amount"] = count(item.Int("amount"));
    }

    private static JObject MakeItem(string name, int level, int amount) =>
        new() { ["name"] = name, ["level"] = level, ["amount"] = amount };
}
