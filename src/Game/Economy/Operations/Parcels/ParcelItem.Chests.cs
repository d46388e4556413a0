/*
 * Decides whether a parcel's chest or scroll can be opened by the game, and opens it. CheckChest
 * tests the id and, for two of the types, that the server's results are present. OpenChests relies
 * on these tests, as its lookups don't handle an unknown id. It returns what was opened and writes
 * a log of each opening into the entry.
 */
namespace Hexbanner;

public readonly partial struct ParcelItem
{
    /// <summary>
    /// Chests that the server has filled, and those that the game fills itself. Others stay with the server: an order
    /// that fails on the way would lose them.
    /// </summary>
    private bool CheckChest()
    {
        // A lambda in a struct can't use the struct's instance members, so the id is copied first.
        var id = itemId;
        return type switch
        {
            ParcelItemType.Chest => chestResults is not null && Parcel.ChestTypes.Contains(id),
            ParcelItemType.ChestRandom => chestResults is not null && ChestRandom.ChestTypes.Any(size => size.Key == id),
            ParcelItemType.ChestResources => Array.Exists(Tables.ChestResourcesTypes, size => size.id == id),
            ParcelItemType.Scroll => Parcel.ScrollTypes.ContainsKey(id),
            _ => false,
        };
    }

    private JArray? chestResults => extra.Array("chestResults");

    private List<ParcelConsumedResult> OpenChests(Player player, JObject log, JObject entry)
    {
        // The local functions below can't reach the struct's members either, hence the copies here
        // and in the next line.
        var (id, logs, opened) = (itemId, new JArray(), new List<ParcelConsumedResult>());
        var (contents, isLimited) = (chestResults, extra.Bool("isLimited"));
        switch (type)
        {
            case ParcelItemType.Chest:
                for (var i = 0; i < atLeastOne; i++)
                    opened.Add(new ParcelConsumedChest(id, Open(GetChestType(id))));
                break;
            case ParcelItemType.Scroll:
                for (var i = 0; i < atLeastOne; i++)
                    opened.Add(new ParcelConsumedChest(id, Note(ScrollFree.Consume(Parcel.ScrollTypes[id]))));
                break;
            case ParcelItemType.ChestRandom:
                var size = ChestRandom.ChestTypes.First(known => known.Key == id);
                opened.Add(new ParcelConsumedChestRandom(size, Open(ChestRandom.GetChestType(size.Value))));
                break;
            case ParcelItemType.ChestResources:
                // CheckChest has searched the same table for this id, so a row is expected here.
                var row = Array.Find(Tables.ChestResourcesTypes, known => known.id == id)!;
                opened.Add(new ParcelConsumedChestResources(row, Note(Tables.GenerateChestResources(player, row, true))));
                break;
        }
        // This is the array that Note fills. For other types nothing is opened and the entry stays
        // as it was.
        if (opened.Count > 0)
            entry["results"] = logs;
        return opened;

        // Only for chests filled by the server, whose contents CheckChest requires to be present.
        // The results of scrolls and resource chests go straight to Note, without
        // ApplyChestResult.
        List<ChestResult> Open(ChestType chest)
        {
            var results = ChestOperation.ExtractResult(contents!, isLimited, chest);
            Chest.ApplyChestResult(results);
            return Note(results);
        }

        List<ChestResult> Note(List<ChestResult> results)
        {
            logs.Add(Chest.GetResultsLog(results, log));
            return results;
        }
    }

    /// <summary>
    /// An id that isn't listed counts as a normal chest, so a new special chest needs its own case.
    /// </summary>
    private static ChestType GetChestType(string id) => id switch
    {
        ChestPremium.Id => ChestType.Premium,
        ChestPremiumSmall.Id => ChestType.PremiumSmall,
        ChestPremium.Id_legend => ChestType.PremiumWithLegend,
        ChestPremium.Id_special => ChestType.PremiumSpecial,
        "WarriorChest" => ChestType.WarriorChest,
        _ => ChestType.Normal,
    };
}
