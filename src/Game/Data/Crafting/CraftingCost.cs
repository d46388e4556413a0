namespace Hexbanner;

/// <summary>One line of what a recipe consumes.</summary>
public struct CraftingResourceCost(CraftingResource resource, int amount)
{
    public CraftingResource resource = resource;
    public int amount = amount;
}

/// <summary>Where recipes write what they consume.</summary>
public interface ICraftingCostContainer
{
    void EnsureCapacity(int capacity);
    void AddCost(CraftingResource resource, int amount);
}

internal sealed class CraftingCostList : ICraftingCostContainer
{
    public readonly List<CraftingResourceCost> entries = [];

    public void EnsureCapacity(int capacity) => entries.EnsureCapacity(capacity);

    public void AddCost(CraftingResource resource, int amount) => entries.Add(new(resource, amount));

    /// <summary>Adds materials; those with an unknown id or without an amount don't count.</summary>
    public static void Add(ICraftingCostContainer container, IEnumerable<ItemResource> materials)
    {
        foreach (var material in materials)
            if (material.amount > 0 && CraftingResourceItemResource.Get(material.id) is { } resource)
                container.AddCost(resource, material.amount);
    }
}
