namespace Hexbanner;

/// <summary>A prisoner of the campaign whom the player can ransom for gold.</summary>
public sealed class ChestPrison : CoolingChest
{
    private const int CostBase = 200;
    private const int CostIncrement = 100;
    private const float CooldownBase = 1800;
    private const float CooldownIncrement = 60;

    private static readonly int[] rarenessWeights = [1000, 200, 30, 3];

    public override string id => "prison";
    public override float cooldown => CooldownBase + CooldownIncrement * _chestsOpened;

    /// <summary>In gold.</summary>
    public int cost => CostBase + CostIncrement * _chestsOpened;

    /// <summary>When the cooldown ends; default when it has ended. Setting a date in the past ends it.</summary>
    public DateTime unlockTimeUtc
    {
        get => isAvailable ? default : Clock.utcNow.AddSeconds(secondsToChest);
        set
        {
            if (value <= Clock.utcNow)
                EndCooldown();
        }
    }

    public override string GetAdjective() => Localization.GetMessage("ChestPrison.Prison");

    /// <summary>Pays the ransom. Null when the cooldown is running or the player lacks the gold.</summary>
    public List<ChestResult>? Consume()
    {
        var price = cost;
        if (!isAvailable || !Player.current.SpendGold(price))
            return null;
        Take();
        var results = new List<ChestResult>(2);
        if (DrawCreature(FindCandidates(), rarenessWeights) is { } creature)
            results.Add(new ChestResultUnit(creature, 1));
        Finish(results);
        Grant(results, new JObject { ["cost"] = price, ["gold"] = -price });
        return results;
    }
}
