/*
 * Checks and opens the goods that are chests or scrolls. CheckChest has to accept a good before
 * OpenChests runs, because the opening looks up ids and server results without testing them again.
 * ParcelItem.Consume calls OpenChests for every type of good; one that isn't a chest yields an
 * empty list and is left to Give.
 */
namespace Hexbanner;

public readonly partial struct ParcelItem
{
    /// <summary>
    /// Accepts chests whose contents the server has drawn, and those that the client can draw. Other chests would need an order,
    /// and would be lost if it failed.
    /// </summary>
    private bool CheckChest()
    {
        // A local copy is needed because a lambda in a struct can't use the struct's instance
        // members.
        var id = itemId;
        return type switch
        {
            ParcelItemType.Chest => ChestOperation.CanExtract(chestResults) && Parcel.ChestTypes.Contains(id),
            ParcelItemType.ChestRandom => ChestOperation.CanExtract(chestResults) && ChestRandom.ChestTypes.Any(size => size.Key == id),
            ParcelItemType.ChestResources => Array.Exists(Tables.ChestResourcesTypes, size => size.id == id),
            ParcelItemType.Scroll => Parcel.ScrollTypes.ContainsKey(id),
            _ => false,
        };
    }

    private JArray? chestResults => extra.Array("chestResults");

    private List<ParcelConsumedResult> OpenChests(Player player, JObject log, JObject entry)
    {
        var opened = new List<ParcelConsumedResult>();
        // Only Chest and Scroll repeat: an amount of 3 opens three and 0 opens one. The other two
        // kinds open once, whatever their amount.
        var amountOfChests = type is ParcelItemType.Chest or ParcelItemType.Scroll ? atLeastOne : 1;
        // The condition itself opens the chest. For other types it gets null and ends the loop
        // before anything is logged.
        for (var i = 0; i < amountOfChests && OpenChest(player, out var results) is { } chest; i++)
        {
            entry.EnsureArray("results")!.Add(Chest.GetResultsLog(results, log));
            opened.Add(chest);
        }
        return opened;
    }

    /// <summary>Gives the contents of one chest; null for a good that isn't a chest.</summary>
    private ParcelConsumedResult? OpenChest(Player player, out List<ChestResult> results)
    {
        var id = itemId;
        switch (type)
        {
            case ParcelItemType.Chest:
                // The assignment inside the argument gives the same list to the record and to the
                // out parameter, so the popup and the log agree.
                return new ParcelConsumedChest(id, results = Unpack(GetChestType(id)));
            case ParcelItemType.Scroll:
                return new ParcelConsumedChest(id, results = ScrollFree.Consume(Parcel.ScrollTypes[id]));
            case ParcelItemType.ChestRandom:
                // First would throw for an unknown size, but CheckChest has already compared the
                // id with the same table.
                var size = ChestRandom.ChestTypes.First(known => known.Key == id);
                return new ParcelConsumedChestRandom(size, results = Unpack(ChestRandom.GetChestType(size.Value)));
            case ParcelItemType.ChestResources:
                var row = Array.Find(Tables.ChestResourcesTypes, known => known.id == id)!;
                return new ParcelConsumedChestResources(row, results = Tables.GenerateChestResources(player, row, true));
            default:
                results = [];
                return null;
        }
    }

    /// <summary>
    /// The contents are applied to the player here, during Consume, and not when the popup is
    /// shown. That way the save that follows includes them.
    /// </summary>
    private List<ChestResult> Unpack(ChestType chest)
    {
        var results = ChestOperation.ExtractResult(chestResults!, extra.Bool("isLimited"), chest);
        Chest.ApplyChestResult(results);
        return results;
    }

    /// <summary>
    /// Ids without a case of their own, such as "normal", become Normal. ParcelConsumedChest uses
    /// the same mapping for its popup.
    /// </summary>
    internal static ChestType GetChestType(string id) => id switch
    {
        ChestPremium.Id => ChestType.Premium,
        ChestPremiumSmall.Id => ChestType.PremiumSmall,
        ChestPremium.Id_legend => ChestType.PremiumWithLegend,
        ChestPremium.Id_special => ChestType.PremiumSpecial,
        "WarriorChest" => ChestType.WarriorChest,
        _ => ChestType.Normal,
    };
}
