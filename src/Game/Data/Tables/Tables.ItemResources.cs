/*
 * Holds the table of grindstones and crafting resources, and draws random chest contents from it.
 * Ids are found by binary search over a separately sorted array of indexes, so the table can keep
 * its own order. GenerateChestResources filters the table by the level of the given player, draws
 * without repetition, and can apply the rewards at once. The random choices go through PickReward,
 * which uses the rewards stream of Player.current, so that player must be set before a draw.
 */
namespace Hexbanner;

public static partial class Tables
{
    /// <summary>The player's random number stream for rewards.</summary>
    private const int RewardsRandom = 4;

    /// <summary>Grindstones and crafting resources. The player's inventory refers to them by index.</summary>
    public static readonly ItemResourceInfo[] ItemResources =
    [
        new("defender_stone", "grinding_stone_defender", 50, ResourceRareness.Elite, 0, 1, 1, 4, 0.65f),
        new("archer_stone", "grinding_stone_archer", 50, ResourceRareness.Elite, 0, 1, 1, 4, 0.65f),
        new("mage_stone", "grinding_stone_mage", 50, ResourceRareness.Elite, 0, 1, 1, 4, 0.65f),
        new("warrior_stone", "grinding_stone_warrior", 50, ResourceRareness.Elite, 0, 1, 1, 4, 0.65f),
        new("arena_sphere", "res_arena_sphere", 40, ResourceRareness.Elite, 0, 1, 1, 14, 1),
        new("iron", "res_iron", 3, ResourceRareness.Common, 100, 3, 5, 0, 1),
        new("leather", "res_leather", 3, ResourceRareness.Common, 100, 3, 5, 0, 1),
        new("thread", "res_thread", 3, ResourceRareness.Common, 100, 3, 5, 0, 0.9f),
        new("wood", "res_wood", 3, ResourceRareness.Common, 100, 3, 5, 0, 1),
        new("cloth", "res_cloth", 3, ResourceRareness.Common, 100, 3, 5, 0, 0.9f),
        new("powder", "res_powder", 5, ResourceRareness.Rare, 60, 2, 4, 0, 1),
        new("paint", "res_paint", 7, ResourceRareness.Rare, 45, 2, 4, 0, 1),
        new("seal", "res_seal", 7, ResourceRareness.Rare, 45, 2, 4, 0, 1),
        new("powder_2", "res_powder_2", 9, ResourceRareness.Rare, 30, 1, 3, 10, 1),
        new("leather_2", "res_leather_2", 9, ResourceRareness.Rare, 30, 1, 3, 10, 1),
        new("thread_2", "res_thread_2", 9, ResourceRareness.Rare, 30, 1, 3, 15, 0.8f),
        new("wood_2", "res_wood_2", 12, ResourceRareness.Rare, 25, 1, 3, 15, 1),
        new("iron_2", "res_iron_2", 14, ResourceRareness.Rare, 20, 1, 3, 15, 1),
        new("crystal_2", "res_crystal_2", 25, ResourceRareness.Elite, 10, 1, 2, 20, 1),
        new("cloth_2", "res_cloth_2", 25, ResourceRareness.Elite, 10, 1, 2, 20, 1),
        new("paint_2", "res_paint_2", 25, ResourceRareness.Elite, 8, 1, 1, 31, 1),
        new("seal_2", "res_seal_2", 35, ResourceRareness.Elite, 5, 1, 1, 31, 1),
        new("leather_3", "res_leather_3", 55, ResourceRareness.Elite, 5, 1, 1, 36, 1),
        new("powder_3", "res_powder_3", 55, ResourceRareness.Elite, 5, 1, 1, 36, 1),
        new("thread_3", "res_thread_3", 55, ResourceRareness.Legend, 3, 1, 1, 41, 1),
        new("wood_3", "res_wood_3", 55, ResourceRareness.Legend, 3, 1, 1, 41, 1),
        new("iron_3", "res_iron_3", 55, ResourceRareness.Legend, 1, 1, 1, 46, 1),
        new("crystal_3", "res_crystal_3", 55, ResourceRareness.Legend, 1, 1, 1, 46, 1),
    ];

    /// <summary>
    /// The number is the most different resources that a chest of this size holds. The ids also
    /// select the icon and title in ChestResourcesType, so a new id needs cases there too.
    /// </summary>
    public static readonly ChestResourcesType[] ChestResourcesTypes =
        [new("Tiny", 1), new("Small", 2), new("Average", 3), new("Large", 4), new("Huge", 5)];

    /// <summary>
    /// These are the eight resources with a minLevel of 0, which a player of level 0 can already
    /// draw.
    /// </summary>
    public static readonly string[] AvailableChestFreeResources =
        ["iron", "leather", "thread", "wood", "cloth", "powder", "paint", "seal"];

    /// <summary>
    /// Holds table indexes in ordinal order of id: it starts with 1, 4, 9 for archer_stone,
    /// arena_sphere and cloth. It must stay below ItemResources, because static fields are
    /// initialized in textual order.
    /// </summary>
    private static readonly int[] _itemResourcesLookup =
        [.. Enumerable.Range(0, ItemResources.Length).OrderBy(index => ItemResources[index].Id, StringComparer.Ordinal)];

    /// <summary>The index of a resource, or -1 for an unknown id.</summary>
    public static int FindItemResourceIndex(string? id)
    {
        // The comparison has to be ordinal like the sort of the lookup, otherwise the search could
        // miss ids that exist.
        var place = Utilities.BinarySearchFirst(
            _itemResourcesLookup, id, (index, sought) => string.CompareOrdinal(ItemResources[index].Id, sought));
        // The place is a position in the sorted lookup, not in the table: arena_sphere is found at
        // 1, which leads to table index 4.
        return place < 0 ? -1 : _itemResourcesLookup[place];
    }

    /// <summary>
    /// Randomly generates the contents of a chest: different resources that are available at the player's level.
    /// </summary>
    public static List<ChestResult> GenerateChestResources(Player player, ChestResourcesType chestType, bool needApply)
    {
        var results = new List<ChestResult>(chestType.countSlots);
        // The new list lets drawn entries be removed without touching the table. At level 0 it has
        // eight entries, enough for the five slots of a huge chest; the grindstones join at level
        // 4.
        var candidates = ItemResources.Where(resource => resource.minLevel <= player.level).ToList();
        for (var slot = 0; slot < chestType.countSlots && candidates.Count > 0; slot++)
        {
            var drawn = Utilities.PickByWeight(candidates.Select(resource => resource.weight), PickReward);
            // If the draw by weight yields no index, the last remaining candidate in table order
            // fills the slot.
            var chosen = drawn >= 0 ? candidates[drawn] : candidates[^1];
            // The upper bound is exclusive, hence the + 1: iron, with amounts 3 to 5, draws from 3
            // to below 6.
            var amount = PickReward(chosen.minAmount, chosen.maxAmount + 1);
            results.Add(new ChestResultResources(chosen.Id, Math.Max(1, amount)));
            // Keeps a resource from appearing twice in a chest; the next draw builds its weights
            // from the shortened list, so indexes still match.
            candidates.Remove(chosen);
        }
        Utilities.Shuffle(results);
        // Without needApply the results are only returned, and applying them is left to the
        // caller.
        if (needApply)
            results.ForEach(result => result.Apply());
        return results;
    }

    public static string GetRandomGrindStone()
    {
        string[] stones = ["defender_stone", "mage_stone", "warrior_stone", "archer_stone"];
        return stones[PickReward(0, stones.Length)];
    }

    internal static int PickReward(int from, int below) => Player.current.GetRandomValue(RewardsRandom, from, below);
}
