namespace Hexbanner;

/// <summary>A possible catch: "fish" stands for gold, any other name is the id of a crafting material.</summary>
/// <param name="level">The player level from which it can be caught.</param>
public readonly record struct ItemFish(string? name, int weight, int level);

/// <summary>The possible catches at a fishing spot. A map script routine creates this record.</summary>
public sealed class FishData
{
    public ItemFish[] items = [];

    /// <summary>Seconds between two catches.</summary>
    public float cooldown;

    public int baseGold;
    public int goldPerLevel;

    public int GoldForFish() => baseGold + Player.current.level * goldPerLevel;

    /// <summary>Picks a random catch. Returns an empty one if the player's level is too low for all.</summary>
    /// <param name="weight">The offset of the random number within the weight of the catch.</param>
    public ItemFish GeneratePossibleItem(out int weight)
    {
        var possible = Array.FindAll(items, item => item.level <= Player.current.level);
        weight = GlobalRandom.Range(0, possible.Sum(item => item.weight));
        foreach (var item in possible)
        {
            if (weight < item.weight)
                return item;
            weight -= item.weight;
        }
        weight = 0;
        return default;
    }
}
