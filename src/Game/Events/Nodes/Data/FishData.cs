namespace Hexbanner;

/// <summary>Something to catch: "fish" stands for gold, any other name for a material.</summary>
/// <param name="level">The lowest level of a player who can catch it.</param>
public readonly record struct ItemFish(string? name, int weight, int level);

/// <summary>What bites at a place. The map's story fills it in.</summary>
public sealed class FishData
{
    public ItemFish[] items = [];

    /// <summary>Seconds from one catch to the next.</summary>
    public float cooldown;

    public int baseGold;
    public int goldPerLevel;

    public int GoldForFish() => baseGold + Player.current.level * goldPerLevel;

    /// <summary>Draws a catch; an empty one when the player's level is too low for all.</summary>
    /// <param name="weight">Where within the weight of the catch the drawn number lies.</param>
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
