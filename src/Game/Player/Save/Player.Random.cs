namespace Hexbanner;

/// <summary>
/// The random number generators for rewards. Their state is saved, so restarting the game or restoring an old save gives the same
/// results again.
/// </summary>
public sealed partial class Player
{
    public const int MaxSeedsCount = 23;
    public const int RefreshSeedCount = 100;

    // The indexes of the generators.
    public const int NumSeedRefill = 0;
    public const int StartNumSeedItems = 1;
    public const int EndNumSeedItems = 3;
    public const int NumSeedChests = 4;
    public const int NumSeedTask = 5;
    public const int NumSeedCraftAmulet = 6;
    public const int NumSeedCraftStart = 7;
    public const int NumSeedCraftTabs = 4;
    public const int NumSeedCraftTiers = 4;
    public const int NumSeedCraftEnd = 23;

    /// <summary>
    /// The state of a generator. <c>count</c> is the number of values drawn since it was seeded plus 1, or 0 if it has no seed.
    /// </summary>
    public struct Seed
    {
        public RandomState state;
        public int count;
    }

    public int GetRandomValue(int num, int minValue, int maxValue)
    {
        RandomPreGet(_seeds, num % MaxSeedsCount, out var oldState);
        var value = GlobalRandom.Range(minValue, maxValue);
        RandomPostGet(_seeds, num % MaxSeedsCount, oldState);
        return value;
    }

    public float GetRandomValue(int num)
    {
        RandomPreGet(_seeds, num % MaxSeedsCount, out var oldState);
        var value = GlobalRandom.value;
        RandomPostGet(_seeds, num % MaxSeedsCount, oldState);
        return value;
    }

    /// <summary>The index of the generator for crafting. Each category of recipes has four, by the hero's level.</summary>
    public int GetNumSeedItem(int level, int tab)
    {
        var band = level switch { < 21 => 0, < 31 => 1, < 41 => 2, _ => 3 };
        return (band | (NumSeedCraftTiers * (tab - 1))) % (NumSeedCraftTabs * NumSeedCraftTiers + 1) + NumSeedCraftStart;
    }

    /// <summary>Loads the state of a generator into <see cref="GlobalRandom"/>, until <see cref="RandomPostGet"/>.</summary>
    public static void RandomPreGet(Seed[] seeds, int num, out RandomState oldState)
    {
        if (seeds[num].count < 1)
            seeds[num] = MakeSeed();
        oldState = GlobalRandom.state;
        GlobalRandom.state = seeds[num].state;
    }

    public static void RandomPostGet(Seed[] seeds, int num, RandomState oldState)
    {
        seeds[num].state = GlobalRandom.state;
        seeds[num].count++;
        GlobalRandom.state = oldState;
        if (seeds[num].count > RefreshSeedCount)
            seeds[num] = MakeSeed();
    }

    public void RandomReset() => System.Array.Clear(_seeds);

    public void RandomWrite(JObject save) => save["seeds"] = new JArray().AddRange(_seeds, (Seed seed, out JValue? node) =>
    {
        node = seed.count < 1 ? null : new JObject { ["state"] = seed.state.ToString(), ["count"] = seed.count };
        return true;
    });

    public void RandomRead(JValue? save)
    {
        var seeds = save.Value("seeds") as JArray;
        for (var i = 0; i < Math.Min(seeds.Count(), MaxSeedsCount); i++)
            if (seeds![i] is { } node)
                _seeds[i] = ReadSeed(node as JObject);
    }

    /// <summary>A generator whose state can't be read gets a new seed when it is used next.</summary>
    private static Seed ReadSeed(JObject? node) =>
        RandomState.TryParse(node.String("state"), out var state) && node.Value("count") is JNumber count
            ? new Seed { state = state, count = count.ToInt() }
            : default;

    /// <summary>Draws a seed from <see cref="GlobalRandom"/>.</summary>
    private static Seed MakeSeed()
    {
        var seed = GlobalRandom.Range(int.MinValue, int.MaxValue);
        var after = GlobalRandom.state;
        GlobalRandom.Seed(seed);
        var made = new Seed { state = GlobalRandom.state, count = 1 };
        GlobalRandom.state = after;
        return made;
    }
}
