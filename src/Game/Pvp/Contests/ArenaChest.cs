namespace Hexbanner;

/// <summary>The chests of the arena's stages. Their contents are drawn on this device, from the player's seeded random numbers.</summary>
public static class ArenaChest
{
    public const string Sphere = "arena_sphere";

    /// <summary>From this index on, stages give more creatures and rarer ones.</summary>
    private const int GenerousStage = 3;

    /// <summary>From the smallest to the largest: each has one slot more.</summary>
    private static readonly string[] names =
        ["chestArenaTiny", "chestArenaSmall", "chestArenaAverage", "chestArenaLarge", "chestArenaHuge"];

    /// <summary>The number of slots of a chest; 0 for unknown names.</summary>
    public static int CountSlots(string? name) => Array.IndexOf(names, name) + 1;

    /// <summary>Draws what is in the chest, and gives it to the player.</summary>
    /// <param name="stage">Counted from 0.</param>
    public static List<ChestResult> GenerateArenaChestResults(int countSlots, int stage)
    {
        var results = new List<ChestResult>();
        for (var slot = 0; slot < countSlots; slot++)
            FillSlot(slot, stage, results);
        Chest.AddPremiumXPResult(results, Player.current.cache.vars.xpArenaChest);
        Chest.ApplyChestResult(results);
        var log = new JObject { ["id"] = "arena_chest", ["source"] = "onlineArena", ["arenaStage"] = stage };
        Chest.FillLog(log, results);
        Player.current.LogAction("chest", log);
        return results;
    }

    private static void FillSlot(int slot, int stage, List<ChestResult> results)
    {
        var isGenerous = stage >= GenerousStage;
        switch (slot)
        {
            case 1 when Player.current.GetRandomValue(Player.NumSeedChests, 0, 1600) is < 1200 and var drawn:
                GenerateCreature(drawn < 800 ? CreatureRareness.Common : CreatureRareness.Rare, results, 1);
                break;
            case 2:
                GenerateCreature(CreatureRareness.Rare, results, isGenerous ? 2 : 1);
                break;
            case 3 when isGenerous:
                GenerateCreature(CreatureRareness.Elite, results, 1);
                break;
            case 3 or 4:
                results.Add(new ChestResultResources(Tables.GetRandomGrindStone(), slot == 4 ? 2 : 1));
                break;
            default:
                results.Add(new ChestResultResources(Sphere, 1));
                break;
        }
    }

    /// <summary>A creature of this rareness, or of the next simpler one that the player may have.</summary>
    private static void GenerateCreature(CreatureRareness rarity, List<ChestResult> results, int count)
    {
        var player = Player.current;
        var candidates = CreatureMetadata.FindFilterSortUnlocked(
            unit => unit.minLevel <= player.level && player.GetFaction(unit.faction) is not null && unit.rareness <= CreatureRareness.Legend,
            (one, other) => one.rareness.CompareTo(other.rareness));
        for (; rarity >= CreatureRareness.Common; rarity--)
        {
            var start = candidates.FindIndex(unit => unit.rareness == rarity);
            if (start < 0)
                continue;
            var end = candidates.FindLastIndex(unit => unit.rareness == rarity) + 1;
            var creature = CreatureMetadata.GetCreatureByWeight(candidates, start, end);
            results.Add(new ChestResultUnitClan(creature, count, isSpecial: false, isPrize: false));
            return;
        }
    }
}
