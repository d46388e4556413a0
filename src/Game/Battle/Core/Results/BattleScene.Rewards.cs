namespace Hexbanner;

// The rewards of a battle.
public sealed partial class BattleScene
{
    private readonly List<BattleReward> _rewards = new(3);

    /// <summary>Adds a reward found on the field. The battle's mode decides whether it is paid.</summary>
    public void AddReward(BattleReward? reward)
    {
        if (reward is not null)
            _rewards.Add(reward);
    }

    public int GetRewardGold() => _rewards.Sum(reward => Math.Max(0, reward.gold));

    /// <summary>Null when there are none.</summary>
    public List<ItemResource>? GetRewardItemResources()
    {
        var found = _rewards.Select(reward => reward.itemResource)
            .Where(resource => !string.IsNullOrEmpty(resource.id)).ToList();
        return found.Count > 0 ? found : null;
    }

    public void ConfigureBattleResultDefault()
    {
        configuration?.ConfigureBattleResult(this);
        if (BattleResult.isConfigured)
            return;
        BattleResult.isConfigured = true;
        BattleResult.goldPlus = 0;
        BattleResult.goldMinus = 0;
        BattleResult.xp = 0;
    }

    /// <summary>Switching to the AI too early reduces the gold, and the deduction never exceeds the gold that was won.</summary>
    private void SettleResult()
    {
        var rules = Player.current.cache.vars;
        if (aiBattleActivatedRound < rules.aiBattleMinRound)
        {
            BattleResult.goldPlus = (int)MathF.Round(BattleResult.goldPlus * rules.aiBattleGoldFactor);
            BattleResult.goldMinus = (int)MathF.Round(BattleResult.goldMinus * rules.aiBattleGoldFactor);
        }
        BattleResult.goldMinus = Math.Min(Math.Max(0, BattleResult.goldPlus), BattleResult.goldMinus);
        BattleResult.xp = RecalculateBattleResultXP(BattleResult.xp);
    }

    private static void PayPlayer()
    {
        var player = Player.current;
        player.AddGold(BattleResult.gold);
        player.AddXP(BattleResult.xp);
        foreach (var resource in BattleResult.itemResources ?? [])
            player.AddItemResource(resource.id!, resource.amount);
    }

    /// <summary>Replaces the provisional loss that the map has recorded at the beginning of the battle.</summary>
    private void ReportResult()
    {
        if (isAdditionalContent || string.IsNullOrEmpty(nodeName) || string.IsNullOrEmpty(eventName))
            return;
        var result = new JObject { ["win"] = BattleResult.win, ["finishedOn"] = Clock.utcNow };
        if (!BattleResult.win)
        {
            result["gold"] = BattleResult.gold;
            result["round"] = currentRound;
        }
        result["id"] = randomNotificationId;
        WorldMap.NotifyEvent(nodeName, eventName, result);
    }

    /// <summary>Players near the highest level get less experience.</summary>
    public static int RecalculateBattleResultXP(int amount)
    {
        if (amount < 1)
            return 0;
        var player = Player.current;
        if (player.level >= player.GetSecondaryMaxLevel())
            return Scale(amount, player.SecondaryXPFactor());
        return player.level < player.GetPrimaryMaxLevel() ? amount : Scale(amount, GetLateFactor(player));
    }

    private static int Scale(int amount, float factor) => Math.Max(0, (int)MathF.Floor(factor * amount));

    /// <summary>Decreases linearly between the two levels that limit the reduction.</summary>
    private static float GetLateFactor(Player player)
    {
        var (from, to) = (GetThreshold(player.GetPrimaryMaxLevel()), GetThreshold(player.GetSecondaryMaxLevel()));
        var (start, end) = (player.PrimaryXPFactorStart(), player.PrimaryXPFactorEnd());
        if (from > player.xp || from >= to)
            return start;
        return player.xp >= to ? end : start + (player.xp - from) * (end - start) / (to - from);
    }

    private static int GetThreshold(int level) => Tables.Levels[Math.Clamp(level - 1, 0, Tables.Levels.Length - 1)].XP;
}
