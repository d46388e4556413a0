namespace Hexbanner;

// Random contents that the client draws by itself.
public abstract partial class Chest
{
    /// <summary>Chests contain experience from this level on.</summary>
    protected const int MinLevelOfXP = 5;

    protected static int Draw(int minValue, int maxValue) =>
        Player.current.GetRandomValue(Player.NumSeedChests, minValue, maxValue);

    protected static bool DrawChance(float chance) => Player.current.GetRandomValue(Player.NumSeedChests) < chance;

    /// <summary>The creatures that a chest can contain for this player, sorted by rareness.</summary>
    protected static List<CreatureMetadata> FindCandidates(Predicate<CreatureMetadata>? filter = null)
    {
        var player = Player.current;
        return CreatureMetadata.FindFilterSortUnlocked(
            unit => player.level >= unit.minLevel && player.GetFaction(unit.faction) is not null && filter?.Invoke(unit) != false,
            (one, other) => one.rareness.CompareTo(other.rareness));
    }

    /// <summary>
    /// Draws a creature and removes it from the candidates: first a rareness by these weights, then a creature of it. If none of
    /// that rareness is left, the next lower one is taken. Null without candidates.
    /// </summary>
    /// <param name="evenly">Gives every creature of a rareness the same chance, instead of using the weights of creatures.</param>
    protected static CreatureMetadata? DrawCreature(
        List<CreatureMetadata> candidates, ReadOnlySpan<int> weights, bool evenly = false)
    {
        var total = 0;
        foreach (var weight in weights)
            total += weight;
        var rareness = 0;
        var left = Draw(0, total);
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

    /// <summary>Whether the server has to confirm a draw, because it contains elite or legendary creatures.</summary>
    protected static bool HasTreasure(List<ChestResult> results) => results.Exists(IsTreasure);

    private static bool IsTreasure(ChestResult result) =>
        result is ChestResultUnit { creature.rareness: CreatureRareness.Elite or CreatureRareness.Legend };

    /// <summary>Replaces elite and legendary creatures by those that can be had without the server.</summary>
    protected static void GenerateOfflineSlot(List<ChestResult> results)
    {
        for (var i = 0; i < results.Count; i++)
            if (IsTreasure(results[i]))
                results[i] = new ChestResultUnit(Tables.GenerateOfflineCreature(), 1);
    }

    /// <summary>Gives the results to the player, writes them into the action log and saves them.</summary>
    protected void Grant(List<ChestResult> results, JObject? extraLog)
    {
        ApplyChestResult(results);
        var log = new JObject { ["id"] = id };
        log.AppendExtra(extraLog);
        FillLog(log, results);
        Player.current.LogAction("chest", log);
        Player.current.Save(false);
    }
}
