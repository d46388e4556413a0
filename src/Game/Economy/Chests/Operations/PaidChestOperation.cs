/*
 * Carries a chest purchase from payment to contents. Apply spends the price, lets the subclass
 * book the purchase through OnPaid and logs it; then either Rollback undoes both, or Consume reads
 * the server's contents, gives them to the player and has the subclass show them. Contents are
 * given out in Consume alone, so Rollback has none to take back. ToJson and FromJson keep a
 * pending operation across restarts, and subclasses extend them by calling the base version first.
 */
namespace Hexbanner;

/// <summary>Pays for a chest. Its contents arrive with the server's confirmation.</summary>
public abstract class PaidChestOperation : NumberedOperation
{
    protected ChestType _chestType;
    private GameCost _cost;
    private JObject? _resourceBalance;
    /// <summary>
    /// Holds what the client has drawn, if anything, until the contents of the confirmation replace
    /// it.
    /// </summary>
    private List<ChestResult>? _chestResult;

    protected PaidChestOperation() { }

    protected PaidChestOperation(long timestamp, ChestType chestType, GameCost cost, long serverId, List<ChestResult>? chestResult)
    {
        _timeStamp = timestamp;
        _chestType = chestType;
        _cost = cost;
        _serverId = serverId;
        _chestResult = chestResult;
    }

    public override GameCost price => _cost;

    protected abstract void OnPaid(Player player);

    /// <summary>The server has refused the chest, and the player has his money again.</summary>
    protected abstract void OnReturned(Player player);

    public abstract List<ChestResult> ExtractResult(JArray arr, bool isLimited);

    protected abstract void Show(List<ChestResult> results);

    protected virtual void AddDetails(JObject json) { }

    public override bool Apply()
    {
        var player = Player.current;
        // A refused payment ends here, before OnPaid, so a failed Apply leaves nothing for
        // Rollback to undo.
        if (!player.Spend(_cost, "Chest", "Chest" + _chestType))
            return false;
        OnPaid(player);
        // Taken after spending, so it shows the balance with the price already deducted.
        _resourceBalance = BalanceSnapshot.OfMoney(_cost.currency);
        var log = MakeLog(subtract: true);
        log["balance"] = _resourceBalance;
        if (_chestResult is not null)
            Chest.FillLog(log, _chestResult);
        player.LogAction($"operations.{_chestType}ChestApply", log);
        return true;
    }

    public override void Rollback()
    {
        var player = Player.current;
        player.ReturnCost(_cost);
        OnReturned(player);
        player.LogAction($"operations.{_chestType}ChestRollBack", MakeLog(subtract: false));
    }

    private JObject MakeLog(bool subtract)
    {
        var log = new JObject();
        _cost.AddToLog(log, subtract);
        log["timestamp"] = _timeStamp;
        AddTerms(log);
        return log;
    }

    /// <summary>
    /// Shared by log entries and saves. FromJson reads these keys, so renaming one would also break
    /// saves that already exist.
    /// </summary>
    private void AddTerms(JObject json)
    {
        json["serverId"] = _serverId;
        AddDetails(json);
        json["cost"] = _cost.ToJson();
        json["chestType"] = (int)_chestType;
    }

    public override bool Consume(JObject json)
    {
        // Only contents from the confirmation are applied. Without them, those held from before
        // are still logged and shown, and if there are none, no popup opens.
        if (json.Array("chestResult") is { } contents)
        {
            _chestResult = ExtractResult(contents, json.Bool("isLimited"));
            Chest.ApplyChestResult(_chestResult);
        }
        ReportResult();
        if (_chestResult is not null)
            Show(_chestResult);
        return true;
    }

    public void ReportResult()
    {
        var log = new JObject { ["timestamp"] = _timeStamp, ["serverId"] = _serverId, ["chestType"] = (int)_chestType };
        Chest.FillLog(log, _chestResult ?? []);
        Player.current.LogAction($"operations.{_chestType}ChestConsume", log);
    }

    public override JObject ToJson()
    {
        var json = new JObject { ["timestamp"] = _timeStamp, ["type"] = type };
        AddTerms(json);
        json["balance"] = _resourceBalance;
        if (_chestResult is not null)
            Chest.FillLog(json, _chestResult);
        return json;
    }

    public override void FromJson(JObject json)
    {
        GameCost.TryReadFromJson(json.Object("cost"), out _cost);
        _timeStamp = json.Long("timestamp");
        _serverId = json.Long("serverId", -1);
        _chestType = (ChestType)json.Int("chestType");
        _resourceBalance = json.Object("balance");
        // Uses the plain reader instead of ExtractResult, whose override for clan chests adds a
        // result for experience and would do so again on every load. It needs _chestType, which is
        // therefore read first.
        if (json.Array("results") is { } results)
            _chestResult = ChestOperation.Read(results, isLimited: false, _chestType);
    }
}
