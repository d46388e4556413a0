namespace Hexbanner;

/// <summary>
/// Starts the timer of an additional content on the server, and permits the battle for which it was started. It is free.
/// </summary>
[OperationType(28)]
public sealed class SetAdditionalContentTimerOperation : NumberedOperation
{
    private const string LogName = "operations.setAdditionalContentTimer";

    /// <summary>A variable of the player: the content whose battle is permitted but hasn't begun yet.</summary>
    private const string PermitKey = "additionalContentBattle";

    public SetAdditionalContentTimerOperation(JObject json) => FromJson(json);

    public SetAdditionalContentTimerOperation(long timestamp, AdditionalContentType contentType) =>
        (_timeStamp, _serverId) = (timestamp, (long)contentType);

    public override string delayKey => "ClansPopupSetting.NetworkNotReachable";

    public override string? GetReceipt(JObject confirmation, bool isLate) =>
        isLate ? Localization.GetMessage("ExchangeOrder.IslandReady") : null;

    /// <summary>
    /// Whether the player can start a battle without another timer, because the last confirmation came too late for it.
    /// </summary>
    public static bool IsPermitted(AdditionalContentType contentType) =>
        Player.current.variables.Int(PermitKey, -1) == (int)contentType;

    /// <summary>Called when the battle begins.</summary>
    public static void UsePermit() => Player.current.variables.Remove(PermitKey);

    public override bool Apply()
    {
        Player.current.LogAction(LogName + "Apply", MakeLog());
        return true;
    }

    public override void Rollback() => Player.current.LogAction(LogName + "RollBack", MakeLog());

    public override bool Consume(JObject json)
    {
        var log = MakeLog();
        log["success"] = json.Bool("success");
        Player.current.LogAction(LogName + "Consume", log);
        Player.current.variables[PermitKey] = (int)_serverId;
        return true;
    }

    private JObject MakeLog() => new() { ["timestamp"] = _timeStamp, ["serverId"] = _serverId };

    public override JObject ToJson() => new() { ["type"] = type, ["timestamp"] = _timeStamp, ["serverId"] = _serverId };

    public override void FromJson(JObject json) => (_timeStamp, _serverId) = (json.Long("timestamp"), json.Long("serverId"));
}
