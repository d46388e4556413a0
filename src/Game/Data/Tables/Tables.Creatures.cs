namespace Hexbanner;

public static partial class Tables
{
    /// <summary>A random creature for battles without a server.</summary>
    public static CreatureMetadata? GenerateOfflineCreature() =>
        CreatureMetadata.Find(OfflineCreatures[PickReward(0, OfflineCreatures.Count)]);

    /// <summary>
    /// The creature of an offer, chosen randomly from those that the player owns; ones that he leads and whose stack isn't full
    /// are preferred. The same seed results in the same creature on every device.
    /// </summary>
    public static CreatureMetadata? GetPlayerCreatureBundleSlot(out int amount, JObject? data)
    {
        var usual = GlobalRandom.state;
        GlobalRandom.Seed(data.Int("seed", 10));
        try
        {
            var drawn = PickOwnCreature(data);
            amount = drawn is { Shortfall: >= 1 } ? PickAmount(data) : 1;
            return drawn?.Creature ?? CreatureMetadata.Find("Peasant");
        }
        finally
        {
            GlobalRandom.state = usual;
        }
    }

    private static Candidate? PickOwnCreature(JObject? data)
    {
        var candidates = FindCandidates(data, PickRareness(data));
        AddWeights(candidates, data.Int("weightReferenceBonus", 50), data.Int("incompleteStackFactor", 3));
        // The highest weight first; among equal ones the last one added.
        candidates.Reverse();
        candidates = [.. candidates.OrderByDescending(candidate => candidate.Weight)];
        var drawn = Utilities.PickByWeight(candidates.Select(candidate => candidate.Weight), GlobalRandom.Range);
        return drawn >= 0 ? candidates[drawn] : null;
    }

    private static int PickRareness(JObject? data)
    {
        int[] weights = data.Array("weights") is { Count: 4 } given
            ? [.. given.Select(weight => weight.Int())]
            : [50, 100, 50, 20];
        var drawn = Utilities.PickByWeight(weights, GlobalRandom.Range);
        return drawn >= 0 ? drawn : (int)CreatureRareness.Legend;
    }

    private static int PickAmount(JObject? data)
    {
        var fewest = data.Int("amountMin", 1);
        return GlobalRandom.Range(fewest, Math.Max(fewest, data.Int("amountMax", 2) + 1));
    }

    /// <summary>The owned creatures of a rarity; of a lower one when there are too few.</summary>
    private static List<Candidate> FindCandidates(JObject? data, int rareness)
    {
        var (weight, necessary) = (data.Int("weightInStack", 20), data.Int("amountNecessary", 2));
        for (; ; rareness--)
        {
            var candidates = new List<Candidate>();
            foreach (var unit in Player.current.unitsAvailable)
                if (CreatureMetadata.Find(unit.name) is { } creature && (int)creature.rareness == rareness
                    && creature.CheckAvailableForPlayer())
                    candidates.Add(new(creature, Math.Max(0, creature.GetMaxCreaturesAvg() - unit.amount)) { Weight = weight });
            if (candidates.Count >= necessary || rareness == 0)
                return candidates;
        }
    }

    private static void AddWeights(List<Candidate> candidates, int perSquad, int whenIncomplete)
    {
        for (var preset = 0; preset < Player.PresetCount; preset++)
            for (var slot = 0; slot < Player.SquadSize; slot++)
                if (Player.current.GetPickedUnit(slot, out _, preset) is { } picked
                    && candidates.Find(candidate => candidate.Creature.className == picked.name) is { } candidate)
                    candidate.Weight += perSquad;
        foreach (var candidate in candidates)
            if (candidate.Shortfall >= 1)
                candidate.Weight *= whenIncomplete;
    }

    private sealed record Candidate(CreatureMetadata Creature, int Shortfall) { public int Weight; }
}
