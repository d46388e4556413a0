namespace Hexbanner;

// Shared by all rewards that are opened like a chest.
public abstract partial class Chest
{
    private static readonly string[] totals = ["gold", "diamonds", "xp"];

    public static void ApplyChestResult(List<ChestResult>? results) => results?.ForEach(result => result.Apply());

    /// <summary>Writes the results into a log entry, with the sums of their gold, diamonds and experience.</summary>
    public static void FillLog(JObject log, List<ChestResult> results)
    {
        var logs = GetResultsLog(results, null);
        log["results"] = logs;
        AddTotals(logs, log);
    }

    public static JArray GetResultsLog(List<ChestResult> results, JObject? topLevelLog)
    {
        var logs = results.Select(result => result.GetLog()).ToJArray();
        if (topLevelLog is not null)
            AddTotals(logs, topLevelLog);
        return logs;
    }

    private static void AddTotals(JArray logs, JObject target)
    {
        foreach (var log in logs)
            foreach (var key in totals)
                if (log.Int(key) is not 0 and var amount)
                    target[key] = target.Int(key) + amount;
    }

    /// <summary>Adds experience in proportion to the leadership of the creatures.</summary>
    public static void AddXPResult(List<ChestResult> results, float leadToExp)
    {
        var sum = results.OfType<ChestResultUnit>().Sum(unit => unit.amount * (unit.creature?.leadership ?? 0) * leadToExp);
        results.Add(new ChestResultXP(BattleScene.RecalculateBattleResultXP((int)MathF.Round(sum))));
    }

    /// <summary>Adds experience in proportion to what the player's next level takes.</summary>
    public static void AddPremiumXPResult(List<ChestResult> results, float coef)
    {
        var level = Player.current.level;
        if (level <= 0 || level >= Tables.Levels.Length)
        {
            AddXPResult(results, XPOfLeadership);
            return;
        }
        var need = Tables.Levels[level].XP - Tables.Levels[level - 1].XP;
        var amount = MathF.Round(MathF.Ceiling(need * coef / (level * 100)) * 100);
        results.Add(new ChestResultXP(BattleScene.RecalculateBattleResultXP((int)amount)));
    }

    protected const float XPOfLeadership = 0.5f;
}
