namespace Hexbanner;

/// <summary>Pays for an attempt to win a certain creature, which the server draws.</summary>
public abstract class CreatureDrawOperation : ExchangeOperation
{
    protected long _timeStamp;
    protected GameCost _cost;
    private JObject? _resourceBalance;

    public override GameCost price => _cost;

    /// <summary>The name of the expense in analytics, which is also a part of the names of the log entries.</summary>
    protected abstract string reason { get; }

    /// <summary>Adds the values that saves and log entries have in common.</summary>
    protected abstract void AddDetails(JObject json);

    private string logName => "operations." + char.ToLowerInvariant(reason[0]) + reason[1..];

    public override bool Apply()
    {
        if (_cost.value <= 0 || !Player.current.Spend(_cost, "Chest", reason))
            return false;
        _resourceBalance = BalanceSnapshot.OfMoney(_cost.currency);
        var log = new JObject();
        _cost.AddToLog(log, subtract: true);
        AddMarks(log);
        log["balance"] = _resourceBalance;
        Player.current.LogAction(logName + "Apply", log);
        return true;
    }

    public override void Rollback()
    {
        Player.current.ReturnCost(_cost);
        var log = new JObject();
        _cost.AddToLog(log, subtract: false);
        AddMarks(log);
        Player.current.LogAction(logName + "RollBack", log);
    }

    protected void LogResults(List<ChestResult> results)
    {
        var log = new JObject();
        AddMarks(log);
        Chest.FillLog(log, results);
        Player.current.LogAction(logName + "Consume", log);
    }

    /// <summary>Reads the creatures of the server's confirmation, without unknown ones.</summary>
    protected static IEnumerable<(CreatureMetadata creature, int count)> ReadCreatures(JArray? records)
    {
        foreach (var record in records ?? [])
            if (record.Object("unit") is { } unit && CreatureMetadata.Find(unit.String("id")) is { } creature)
                yield return (creature, unit.Int("count", 1));
    }

    private void AddMarks(JObject log)
    {
        log["timestamp"] = _timeStamp;
        AddDetails(log);
    }

    public override JObject ToJson()
    {
        var json = new JObject { ["cost"] = _cost.ToJson(), ["timestamp"] = _timeStamp, ["type"] = type };
        AddDetails(json);
        json["balance"] = _resourceBalance;
        return json;
    }

    public override void FromJson(JObject json)
    {
        GameCost.TryReadFromJson(json.Object("cost"), out _cost);
        _timeStamp = json.Long("timestamp");
        _resourceBalance = json.Object("balance");
    }
}
