namespace Hexbanner;

/// <summary>Starts the timer of an additional content on the server. It is free.</summary>
[OperationType(28)]
public sealed class SetAdditionalContentTimerOperation : NumberedOperation
{
    private const string LogName = "operations.setAdditionalContentTimer";

    public SetAdditionalContentTimerOperation(JObject json) => FromJson(json);

    public SetAdditionalContentTimerOperation(long timestamp, AdditionalContentType contentType) =>
        (_timeStamp, _serverId) = (timestamp, (long)contentType);

    /// <summary>Otherwise the player would have to wait after a battle that hasn't taken place.</summary>
    public override bool isOnlyForNow => true;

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
        return true;
    }

    private JObject MakeLog() => new() { ["timestamp"] = _timeStamp, ["serverId"] = _serverId };

    public override JObject ToJson() => new() { ["type"] = type, ["timestamp"] = _timeStamp, ["serverId"] = _serverId };

    public override void FromJson(JObject json) => (_timeStamp, _serverId) = (json.Long("timestamp"), json.Long("serverId"));
}
