/*
 * Turns the server's JSON records into ChestResult objects. CanExtract tries each record in
 * advance with the same single-record Read that ExtractResult later uses, and ExtractResult then
 * adds experience according to the chest type and the player's level. The array overload of Read
 * walks the records in order and shares one list of excluded item names among them. Equipment is
 * the exception to plain reading: the record only asks for a piece, which is drawn here at random
 * for the player's level.
 */
namespace Hexbanner;

// Reads the contents of chests from the server's JSON.
public sealed partial class ChestOperation
{
    private static readonly CraftingRecipeType[] _itemTypes =
        [CraftingRecipeType.Weapon, CraftingRecipeType.Armor, CraftingRecipeType.Boots, CraftingRecipeType.Belt];

    /// <summary>
    /// Upper limit, inclusive, for each number found in a record or in its nested objects; a
    /// negative number is refused as well.
    /// </summary>
    private const int MaxAmount = 100_000_000;

    /// <summary>Reads the contents that the server has drawn. No piece of equipment occurs twice.</summary>
    public static List<ChestResult> ExtractResult(JArray arr, bool isLimited, ChestType chestType)
    {
        // The experience comes from the chest type and not from a record, so it is added after
        // reading. isLimited has no influence on it.
        var results = Read(arr, isLimited, chestType);
        AddXP(results, chestType);
        return results;
    }

    /// <summary>
    /// Whether the client can read all contents. Unknown ones would be left out, so this is checked before a chest is opened that
    /// can't be opened again.
    /// </summary>
    public static bool CanExtract(JArray? results) => results is not null && results.All(CanRead);

    /// <summary>
    /// Reads the record on trial and discards the result, so the chest type and the empty list of
    /// exclusions don't matter here.
    /// </summary>
    private static bool CanRead(JValue? record)
    {
        try
        {
            // Equipment is accepted by its type alone: a trial read would use up random draws, and
            // could give null because no item suits the player although the record is readable.
            return HasSaneAmounts(record)
                && (record.String("type") == "equipCommon" || Read(record, false, ChestType.Normal, []) is not null);
        }
        catch (InvalidCastException)
        {
            // A value of the wrong kind makes the record unreadable instead of ending the whole
            // check with an exception.
            return false;
        }
    }

    /// <summary>The amounts are values of the record itself, or of the object in it that names the good.</summary>
    private static bool HasSaneAmounts(JValue? record) => record is JObject members && members.All(member => member.Value switch
    {
        JNumber amount => amount.ToDouble() is >= 0 and <= MaxAmount,
        JObject good => HasSaneAmounts(good),
        _ => true,
    });

    /// <summary>Reads contents without the experience that <see cref="ExtractResult"/> adds.</summary>
    internal static List<ChestResult> Read(JArray arr, bool isLimited, ChestType chestType) =>
        Read(arr, (record, banned) => Read(record, isLimited, chestType, banned));

    /// <param name="read">Gets a record and the class names of items that are excluded. Returns null to skip the record.</param>
    internal static List<ChestResult> Read(JArray arr, Func<JValue?, List<string>, ChestResult?> read)
    {
        // One place more than there are records, for the experience that AddXP may append.
        var results = new List<ChestResult>(arr.Count + 1);
        var banned = new List<string>();
        foreach (var record in arr)
        {
            if (read(record, banned) is not { } result)
                continue;
            results.Add(result);
            // Later records see the names gathered so far. With two "equipCommon" records, the
            // second draw excludes the item that the first one made.
            if (result is ChestResultSuitableItem)
                banned.Add(result.GetItemClassName());
        }
        return results;
    }

    /// <param name="banned">Class names of items that are excluded.</param>
    internal static ChestResult? Read(JValue? record, bool isLimited, ChestType chestType, List<string> banned)
    {
        // A case whose condition fails, such as a "unit" with an id that CreatureMetadata doesn't
        // find, falls through to default and gives null, so the record is skipped.
        switch (record.String("type"))
        {
            case "gold": return new ChestResultGold(record.Int("gold", Player.current.cache.goldChestFree));
            case "diamonds": return new ChestResultDiamonds(record.Int("diamonds", 1), "Chest" + chestType);
            case "xp": return new ChestResultXP(record.Int("xp"));
            case "itemResource" when record.Object("resource") is { } resource:
                return new ChestResultResources(resource.String("id"), resource.Int("count", 1));
            case "unit" when CreatureMetadata.Find(record.Object("unit").String("id")) is { } creature:
                // A limited chest is treated as Free, which MakeUnit turns into a plain
                // ChestResultUnit. A limited Premium chest therefore doesn't give a
                // ChestResultUnitPremium.
                return MakeUnit(creature, record.Object("unit")!, isLimited ? ChestType.Free : chestType);
            case "scroll" when Spell.Find(record.Object("spell").String("id")) is { } spell:
                return new ChestResultScroll(spell, record.Object("spell").Int("count", 1));
            case "Amulet" when record.Object("item") is { } amulet:
                return new ChestResultAmulet(amulet.String("id"), amulet.Int("amountWood", 1));
            case "faction": return new ChestResultHero(record.String("id"));
            case "skin": return new ChestResultSkin(record.Object("item").String("id"));
            case "equipCommon": return MakeEquipment(banned);
            default: return null;
        }
    }

    private static ChestResultUnit MakeUnit(CreatureMetadata creature, JObject unit, ChestType chestType)
    {
        var count = unit.Int("count", 1);
        // The "special" member is only read for PremiumSpecial and OnlineHunt; a Clan chest
        // ignores it.
        return chestType switch
        {
            ChestType.PremiumSmall => new ChestResultUnitPremiumSmall(creature, count),
            ChestType.Premium or ChestType.PremiumWithLegend => new ChestResultUnitPremium(creature, count),
            ChestType.Clan => new ChestResultUnitClan(creature, count, false, false),
            ChestType.PremiumSpecial or ChestType.OnlineHunt =>
                new ChestResultUnitClan(creature, count, unit.Bool("special"), false),
            _ => new ChestResultUnit(creature, count),
        };
    }

    private static ChestResultSuitableItem? MakeEquipment(List<string> banned)
    {
        var kind = _itemTypes[GlobalRandom.Range(0, _itemTypes.Length)];
        // Up to level 25 the offset is 0, from 26 to 37 it is 3, and from 38 on it is 4.
        var levelsBelow = Player.current.level switch { <= 25 => 0, <= 37 => 3, _ => 4 };
        var made = new ChestResultSuitableItem(kind, levelsBelow, banned);
        // Null makes Read skip the record, so the chest then holds one reward fewer.
        return made.isEmpty || !made.isAvailable ? null : made;
    }

    private static void AddXP(List<ChestResult> results, ChestType chestType)
    {
        var vars = Player.current.cache.vars;
        var level = Player.current.level;
        // Elite and premium chests add experience from level 1, and the other listed types from
        // level 5. Types without a case, such as Free or PremiumWithLegend, leave the results
        // unchanged.
        switch (chestType)
        {
            case ChestType.PremiumSmall when level > 0: Chest.AddPremiumXPResult(results, vars.xpEliteChest); break;
            case ChestType.Premium when level > 0: Chest.AddPremiumXPResult(results, vars.xpPremiumChest); break;
            case ChestType.Duel when level > 4: Chest.AddPremiumXPResult(results, vars.xpDuelChest); break;
            case ChestType.OnlineHunt when level > 4: Chest.AddPremiumXPResult(results, vars.xpHuntChest); break;
            // Uses a fixed factor and AddXPResult, whereas the amounts of the other cases come
            // from the player's cached variables.
            case ChestType.Normal when level > 4: Chest.AddXPResult(results, 0.5f); break;
        }
    }
}
