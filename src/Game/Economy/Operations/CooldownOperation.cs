/*
 * Sells the end of a wait for diamonds. Apply spends the cost and notes the balance after it, and
 * Rollback gives the same cost back; Consume isn't overridden, so the confirmation itself brings
 * no goods. Two kinds of identity are in use: subject decides whether a new order joins a pending
 * one, while the timestamp ties an instance to its JSON. Subclasses supply names and receipts, and
 * can add fields through AddDetails, which serves the log and the JSON alike.
 */
namespace Hexbanner;

/// <summary>Ends a cooldown for diamonds. It is identified by its timestamp alone.</summary>
public abstract class CooldownOperation : ExchangeOperation
{
    private long _timestamp;
    private long _serverId;
    private int _cooldown;
    private int _cost;
    private JObject? _resourceBalance;

    protected CooldownOperation(JObject json) => FromJson(json);

    /// <param name="cooldown">The remaining seconds.</param>
    /// <param name="cost">Diamonds.</param>
    protected CooldownOperation(long timestamp, double cooldown, int cost, long serverId)
    {
        _timestamp = timestamp;
        // Cut to whole seconds for the log and the JSON, so 90.7 becomes 90; waitEnd keeps the
        // fraction.
        _cooldown = (int)cooldown;
        // Set only here and not saved, so an instance read from JSON has null, and an order's
        // check whether the wait is over is then false.
        waitEnd = Clock.utcNow.AddSeconds(cooldown);
        _cost = cost;
        _serverId = serverId;
    }

    /// <summary>
    /// Leaves out time and cost, so a new order at another price joins the pending one.
    /// </summary>
    public override object subject => (type, _serverId);
    public override GameCost price => new(GameCurrency.Diamonds, _cost);

    /// <summary>The name of the expense in analytics.</summary>
    protected abstract string reason { get; }

    /// <summary>The prefix of its names in the action log.</summary>
    protected abstract string logName { get; }

    protected virtual void AddDetails(JObject json) { }

    public override bool Apply()
    {
        var player = Player.current;
        // A cost of 0 or less is refused before any diamonds move.
        if (_cost <= 0 || !player.SpendDiamonds(_cost, reason, "Apply"))
            return false;
        // Taken after the spend, so that the balance includes it. JSON written before Apply, as
        // for the reservation, has null here.
        _resourceBalance = BalanceSnapshot.OfMoney(GameCurrency.Diamonds);
        var log = MakeLog(-_cost);
        log["balance"] = _resourceBalance;
        player.LogAction(logName + "Apply", log);
        return true;
    }

    public override void Rollback()
    {
        Player.current.AddDiamonds(_cost, reason, "Rollback");
        Player.current.LogAction(logName + "RollBack", MakeLog(_cost));
    }

    private JObject MakeLog(int diamonds)
    {
        var log = new JObject { ["timestamp"] = _timestamp, ["cooldown"] = _cooldown, ["serverId"] = _serverId };
        AddDetails(log);
        log["diamonds"] = diamonds;
        return log;
    }

    public override JObject ToJson()
    {
        var json = new JObject
        {
            ["type"] = type,
            ["timestamp"] = _timestamp,
            ["cooldown"] = _cooldown,
            ["serverId"] = _serverId,
        };
        AddDetails(json);
        json["cost"] = _cost;
        json["balance"] = _resourceBalance;
        return json;
    }

    public override void FromJson(JObject json)
    {
        _timestamp = json.Long("timestamp");
        _cooldown = json.Int("cooldown");
        _serverId = json.Long("serverId");
        _cost = json.Int("cost");
        _resourceBalance = json.Object("balance");
    }

    /// <summary>
    /// An order rejects the server's copy when this is false, so type and timestamp must come back
    /// unchanged.
    /// </summary>
    public override bool IdentifiedByJson(JObject? json) =>
        json is not null && json.Int("type") == type && json.Long("timestamp") == _timestamp;

    public override bool Equals(object? obj) =>
        obj is CooldownOperation other && other.GetType() == GetType() && other._timestamp == _timestamp;

    /// <summary>
    /// Equal instances share a timestamp and therefore a hash; different types with one timestamp
    /// collide, and Equals tells them apart.
    /// </summary>
    public override int GetHashCode() => _timestamp.GetHashCode();
}

/// <summary>Ends the cooldown between two battles against the raid boss.</summary>
[OperationType(11)]
public sealed class RaidbossCooldownOperation : CooldownOperation
{
    private bool _isCreate;

    public RaidbossCooldownOperation(JObject json) : base(json) { }

    /// <summary>
    /// The fixed serverId gives all raid boss orders the subject (11, 1), whatever isCreate is, so
    /// a second order joins the one under way.
    /// </summary>
    public RaidbossCooldownOperation(long timestamp, double cooldown, int cost, bool isCreate)
        : base(timestamp, cooldown, cost, serverId: 1) => _isCreate = isCreate;

    protected override string reason => "RaidbossCooldown";
    protected override string logName => "operations.raidbossCooldown";

    public override string? GetReceipt(JObject confirmation, bool isLate) =>
        isLate ? Localization.GetMessage("ExchangeOrder.RaidsReady") : null;

    protected override void AddDetails(JObject json) => json["isCreate"] = _isCreate;

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _isCreate = json.Bool("isCreate");
    }
}

/// <summary>Ends the cooldown between two requests for resources in the clan chat.</summary>
[OperationType(19)]
public sealed class SendRecourceCooldownOperation : CooldownOperation
{
    public SendRecourceCooldownOperation(JObject json) : base(json) { }

    public SendRecourceCooldownOperation(long timestamp, double cooldown, int cost) : base(timestamp, cooldown, cost, serverId: 1) { }

    protected override string reason => "SendRecourceCooldown";
    protected override string logName => "operations.sendResourceCooldown";

    public override string? GetReceipt(JObject confirmation, bool isLate) =>
        isLate ? Localization.GetMessage("ExchangeOrder.GiftsReady") : null;
}

/// <summary>Ends the cooldown of an additional content, such as an event on an island. It is equal only to itself.</summary>
[OperationType(29)]
public sealed class ResetAdditionalContentTimerOperation : CooldownOperation
{
    public ResetAdditionalContentTimerOperation(JObject json) : base(json) { }

    /// <summary>
    /// The content type is kept as serverId, so each content has a subject of its own, and the base
    /// class saves and reads it with no further code.
    /// </summary>
    public ResetAdditionalContentTimerOperation(long timestamp, double cooldown, int cost, AdditionalContentType contentType)
        : base(timestamp, cooldown, cost, (long)contentType) { }

    protected override string reason => "ResetAdditionalContentTimer";
    protected override string logName => "operations.resetAdditionalContentTimer";
    public override string offlineKey => "RecoverEmailPasswordPopup.NetworkNotReachable";

    public override string? GetReceipt(JObject confirmation, bool isLate) =>
        isLate ? Localization.GetMessage("ExchangeOrder.IslandReady") : null;

    /// <summary>
    /// Two instances read from the same JSON are unequal, though IdentifiedByJson matches both.
    /// </summary>
    public override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public override int GetHashCode() => base.GetHashCode();
}
