namespace Hexbanner;

/// <summary>The possible resource rewards of a battle: their number, and each resource's weight in the random choice.</summary>
public sealed class ItemResourcesConfiguration(List<ItemResourcesConfigurationItem> items)
{
    public int minItems;
    public int maxItems;
    public readonly List<ItemResourcesConfigurationItem> items = items;

    /// <summary>Reads the server's document; null when it can't yield anything.</summary>
    public static ItemResourcesConfiguration? FromJson(JObject? loot)
    {
        var (fewest, most) = (loot.Int("minItems"), loot.Int("maxItems"));
        if (most < fewest || most <= 0 || fewest < 0)
            return null;
        var items = new List<ItemResourcesConfigurationItem>();
        foreach (var entry in loot.Array("items") ?? new JArray())
        {
            if (entry.Object() is not { } item)
                continue;
            var (index, weight) = (Tables.FindItemResourceIndex(item.String("id")), item.Int("weight"));
            if (index < 0)
                Log.Warning($"The loot names an unknown material \"{item.String("id")}\".");
            else if (weight > 0)
                items.Add(new(index, weight));
        }
        return items.Count == 0 ? null : new(items) { minItems = fewest, maxItems = most };
    }

    /// <summary>Appends the ids of all possible resources.</summary>
    public void AddIds(List<string> target) => target.AddRange(items.Select(item => Tables.ItemResources[item.itemResourceIndex].Id));

    /// <summary>The index of a randomly chosen resource, or -1.</summary>
    public int GenerateLoot()
    {
        var possible = items.FindAll(item => item.weight > 0);
        var drawn = Utilities.PickByWeight(possible.Select(item => item.weight), GlobalRandom.Range);
        return drawn < 0 ? -1 : possible[drawn].itemResourceIndex;
    }
}

public readonly record struct ItemResourcesConfigurationItem(int itemResourceIndex, int weight);
