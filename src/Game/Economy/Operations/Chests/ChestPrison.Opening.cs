namespace Hexbanner;

public sealed partial class ChestPrison
{
    private static readonly int[] rarenessWeights = [1000, 200, 30, 3];

    /// <summary>Buys the prisoner free; null when he isn't there or the gold is short.</summary>
    public List<ChestResult>? Consume()
    {
        var price = cost;
        if (!isAvailable || !Player.current.SpendGold(price))
            return null;
        StartCooldown();
        var results = new List<ChestResult>(2);
        if (DrawCreature(FindCandidates(), rarenessWeights) is { } creature)
            results.Add(new ChestResultUnit(creature, 1));
        Finish(results);
        Grant(results, new JObject { ["cost"] = price, ["gold"] = -price });
        return results;
    }
}
