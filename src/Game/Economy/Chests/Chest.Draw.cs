namespace Hexbanner;

// Chests that are opened without the server.
public abstract partial class Chest
{
    /// <summary>Chests hold experience from this level on.</summary>
    protected const int MinLevelOfXP = 5;

    protected static int Draw(int minValue, int maxValue) =>
        Player.current.GetRandomValue(Player.NumSeedChests, minValue, maxValue);

    protected static bool DrawChance(float chance) => Player.current.GetRandomValue(Player.NumSeedChests) < chance;

    /// <summary>The creatures that may be in a chest for this player, the most common first.</summary>
    protected static List<CreatureMetadata> FindCandidates(Predicate<CreatureMetadata>? filter = null)
    {
        var player = Player.current;
        return CreatureMetadata.FindFilterSortUnlocked(
            unit => player.level >= unit.minLevel && player.GetFaction(unit.faction) is not null && filter?.Invoke(unit) != false,
            (one, other) => one.rareness.CompareTo(other.rareness));
    }

    /// <summary>
    /// Takes a creature out of the candidates: of a rareness drawn by these weights, or of the next simpler one that there
    /// is. Null when none is left.
    /// </summary>
    /// <param name="evenly">Every creature of a rareness has the same chance.</param>
    protected static CreatureMetadata? DrawCreature(
        List<CreatureMetadata> candidates, ReadOnlySpan<int> weights, bool evenly = false)
    {
        var total = 0;
        foreach (var weight in weights)
            total += weight;
        var (rareness, left) = (0, Draw(0, total));
        while (left >= weights[rareness])
            left -= weights[rareness++];
        for (; rareness >= 0; rareness--)
        {
            var start = candidates.FindIndex(unit => (int)unit.rareness == rareness);
            if (start < 0)
                continue;
            var end = candidates.FindLastIndex(unit => (int)unit.rareness == rareness) + 1;
            var drawn = evenly ? candidates[Draw(start, end)] : CreatureMetadata.GetCreatureByWeight(candidates, start, end);
            candidates.Remove(drawn);
            return drawn;
        }
        return null;
    }

    protected static List<ChestResult> Finish(List<ChestResult> results)
    {
        if (Player.current.level >= MinLevelOfXP)
            AddXPResult(results, XPOfLeadership);
        Utilities.Shuffle(results);
        return results;
    }

    /// <summary>Whether the server has a say in a draw.</summary>
    protected static bool HasTreasure(List<ChestResult> results) => results.Exists(IsTreasure);

    private static bool IsTreasure(ChestResult result) =>
        result is ChestResultUnit { creature.rareness: CreatureRareness.Elite or CreatureRareness.Legend };

    /// <summary>Without the server there are only some of the rare creatures.</summary>
    protected static void GenerateOfflineSlot(List<ChestResult> results)
    {
        for (var i = 0; i < results.Count; i++)
            if (IsTreasure(results[i]))
                results[i] = new ChestResultUnit(Tables.GenerateOfflineCreature(), 1);
    }

    /// <summary>Gives what was drawn here, and notes it.</summary>
    protected void Grant(List<ChestResult> results, JObject? extraLog)
    {
        ApplyChestResult(results);
        var log = new JObject { ["id"] = id };
        log.AppendExtra(extraLog);
        FillLog(log, results);
        Player.current.LogAction("chest", log);
    }
}
