using System.Collections;

namespace Hexbanner;

/// <summary>
/// Opens the chest that the player's clan has won at an event. While the operation is pending, the chest counts as collected.
/// </summary>
[OperationType(10)]
public sealed class ClanChestOperation : NumberedOperation
{
    private GameCost _cost;
    private ChestType _chestType;
    private JObject? _resourceBalance;
    private List<ChestResult>? _chestResult;

    public ClanChestOperation(JObject json) => FromJson(json);

    /// <param name="serverId">The id of the clan event.</param>
    public ClanChestOperation(long timestamp, ChestType chestType, GameCost cost, long serverId, List<ChestResult>? chestResult)
    {
        _timeStamp = timestamp;
        _chestType = chestType;
        _cost = cost;
        _serverId = serverId;
        _chestResult = chestResult;
    }

    public override bool Apply()
    {
        var player = Player.current;
        if (player.chestClan.isCollected || !player.Spend(_cost, "Chest", "Chest" + _chestType))
            return false;
        player.chestClan.CollectChest(_serverId);
        _resourceBalance = MakeBalance(player);
        var log = MakeLog(subtract: true);
        log["balance"] = _resourceBalance;
        if (_chestResult is not null)
            Chest.FillLog(log, _chestResult);
        player.LogAction($"operations.{_chestType}ChestApply", log);
        return true;
    }

    private JObject MakeBalance(Player player)
    {
        var balance = new JObject();
        if (_cost.currency == GameCurrency.Gold)
        {
            player.TotalGoldSpendings(out var spent, out var earned);
            balance["goldSpent"] = spent;
            balance["goldEarned"] = earned;
        }
        else if (_cost.currency == GameCurrency.Diamonds)
        {
            player.TotalDiamondsSpendings(out var spent, out var earned);
            balance["diamondsSpent"] = spent;
            balance["diamondsEarned"] = earned;
        }
        return balance;
    }

    public override void Rollback()
    {
        Player.current.chestClan.CollectChestRollback(_serverId);
        Player.current.ReturnCost(_cost);
        Player.current.LogAction($"operations.{_chestType}ChestRollBack", MakeLog(subtract: false));
    }

    private JObject MakeLog(bool subtract)
    {
        var log = new JObject();
        _cost.AddToLog(log, subtract);
        log["timestamp"] = _timeStamp;
        log["serverId"] = _serverId;
        log["cost"] = _cost.ToJson();
        log["chestType"] = (int)_chestType;
        return log;
    }

    public override bool Consume(JObject json)
    {
        if (json.Array("chestResult") is { } contents)
        {
            _chestResult = ExtractResult(contents, json.Bool("isLimited"));
            Chest.ApplyChestResult(_chestResult);
        }
        if (_chestResult is not null)
            Player.current.hostBehaviour.StartCoroutine(ShowResult(_chestResult));
        ReportResult();
        return true;
    }

    /// <summary>Players at the highest level who have paid before are then asked for feedback.</summary>
    private static IEnumerator ShowResult(List<ChestResult> results)
    {
        yield return Utilities.WaitForPopup(CommonUI.current.MakeChestResultPopup(results, ChestResultType.Creatures));
        var player = Player.current;
        if (player.cache.paymentTotal >= 1 && player.level == player.GetMaxLevel())
            yield return Utilities.WaitForPopup(CommonUI.current.MakeFeedbackPopup());
    }

    public void ReportResult()
    {
        var log = new JObject { ["timestamp"] = _timeStamp, ["serverId"] = _serverId, ["chestType"] = (int)_chestType };
        Chest.FillLog(log, _chestResult ?? []);
        Player.current.LogAction($"operations.{_chestType}ChestConsume", log);
    }

    public List<ChestResult> ExtractResult(JArray arr, bool isLimited)
    {
        var results = ChestOperation.Read(arr, isLimited, _chestType);
        Chest.AddPremiumXPResult(results, Player.current.cache.vars.xpClanChest);
        return results;
    }

    public override JObject ToJson()
    {
        var json = new JObject
        {
            ["timestamp"] = _timeStamp,
            ["type"] = type,
            ["serverId"] = _serverId,
            ["cost"] = _cost.ToJson(),
            ["chestType"] = (int)_chestType,
            ["balance"] = _resourceBalance,
        };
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
        if (json.Array("results") is { } results)
            _chestResult = ChestOperation.Read(results, isLimited: false, _chestType);
    }
}
