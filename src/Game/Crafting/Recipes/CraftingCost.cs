namespace Hexbanner;

/// <summary>One ingredient of a recipe with its amount.</summary>
public struct CraftingResourceCost(CraftingResource resource, int amount)
{
    public CraftingResource resource = resource;
    public int amount = amount;
}

/// <summary>Collects the ingredients of recipes.</summary>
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

    /// <summary>Adds resources, ignoring unknown ids and amounts of 0.</summary>
    public static void Add(ICraftingCostContainer container, IEnumerable<ItemResource> materials)
    {
        foreach (var material in materials)
            if (material.amount > 0 && CraftingResourceItemResource.Get(material.id) is { } resource)
                container.AddCost(resource, material.amount);
    }
}
