// What recipes and the start of battles ask of single exchange operations, until these land themselves: delete this
// file then.
namespace Hexbanner;

/// <summary>Refuses the order, so that nothing is paid for what nobody can give yet.</summary>
public abstract class AwaitedOperation(long timestamp) : ExchangeOperation
{
    public long timestamp { get; } = timestamp;
    public override bool Apply() => false;
    public override void Rollback() { }
    public override JObject ToJson() => new() { ["timestamp"] = timestamp };
    public override void FromJson(JObject json) { }
    public override bool IdentifiedByJson(JObject? json) => json.Long("timestamp") == timestamp;
}

public sealed class CraftItemOperation(long timestamp, CraftingRecipe recipe, List<CraftingResourceCost> resourceCost, int amount)
    : AwaitedOperation(timestamp)
{
    public CraftItemOperation(JObject json) : this(json.Long("timestamp"), null!, [], 1) { }
    public readonly (CraftingRecipe, List<CraftingResourceCost>, int) order = (recipe, resourceCost, amount);
}

public sealed class CraftItemAmuletOperation(
    long timestamp, CraftingRecipeItemAmulet amulet, List<CraftingResourceCost> resourceCost)
    : AwaitedOperation(timestamp)
{
    public CraftItemAmuletOperation(JObject json) : this(json.Long("timestamp"), null!, []) { }
    public readonly (CraftingRecipe, List<CraftingResourceCost>) order = (amulet, resourceCost);
}
