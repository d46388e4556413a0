/*
 * Pays for something that the server carries out, and keeps what is needed to undo the payment.
 * Apply spends the cost and notes the balance, Rollback returns the cost, and Consume just logs
 * the server's answer. Derived classes supply the names for analytics and the log, and can add
 * details or replace the logged outcome. What they pass as serverId depends on the class: a number
 * of points, an event type or a constant.
 */
namespace Hexbanner;

/// <summary>Buys something that only changes the server's state. The screen continues when its handler reports success.</summary>
public abstract class PurchaseOperation : NumberedOperation
{
    private GameCost _cost;
    /// <summary>
    /// Set in Apply and saved by ToJson, so a restored operation still carries the balance from the
    /// time of payment.
    /// </summary>
    private JObject? _resourceBalance;

    /// <summary>
    /// Calls a virtual method, so an override of FromJson runs before the body of the derived
    /// constructor. That body must not overwrite the fields that were read.
    /// </summary>
    protected PurchaseOperation(JObject json) => FromJson(json);

    protected PurchaseOperation(long timestamp, GameCost cost, long serverId)
    {
        _timeStamp = timestamp;
        _cost = cost;
        _serverId = serverId;
    }

    /// <summary>
    /// A free operation reports no price, though _cost keeps its value and still appears in the
    /// logs and the JSON.
    /// </summary>
    public override GameCost price => isFree ? default : _cost;
    public override string offlineKey => "RecoverEmailPasswordPopup.NetworkNotReachable";

    /// <summary>The name of the expense in analytics.</summary>
    protected abstract (string type, string id) reason { get; }

    /// <summary>The prefix of its names in the action log.</summary>
    protected abstract string logName { get; }

    /// <summary>Whether to record the totals of the currency that was paid, instead of those of diamonds.</summary>
    protected virtual bool notesOwnCurrency => false;

    /// <summary>
    /// Skips the payment in Apply and the refund in Rollback, so it must give the same answer in
    /// both. A class that overrides it has to save whatever the answer depends on.
    /// </summary>
    protected virtual bool isFree => false;

    /// <summary>
    /// Adds to the saved JSON as well as to the logs. ToJson calls it last, so a key such as "type"
    /// or "cost" would replace the operation's own value.
    /// </summary>
    protected virtual void AddDetails(JObject json) { }

    public override bool Apply()
    {
        var player = Player.current;
        // A cost of zero or less is refused unless the operation is free, and then Spend isn't
        // called at all. A refused operation leaves no log.
        if (!isFree && (_cost.value <= 0 || !player.Spend(_cost, reason.type, reason.id)))
            return false;
        // Has to come after Spend, so that the balance includes the payment.
        _resourceBalance = BalanceSnapshot.OfMoney(notesOwnCurrency ? _cost.currency : GameCurrency.Diamonds);
        var log = new JObject();
        _cost.AddToLog(log, subtract: true);
        log["timestamp"] = _timeStamp;
        if (!notesOwnCurrency)
            log["serverId"] = _serverId;
        AddDetails(log);
        log["balance"] = _resourceBalance;
        player.LogAction(logName + "Apply", log);
        return true;
    }

    public override void Rollback()
    {
        // Nothing was taken for a free operation, so returning its cost would be a gift to the
        // player.
        if (!isFree)
            Player.current.ReturnCost(_cost);
        var log = new JObject();
        _cost.AddToLog(log, subtract: false);
        log["timestamp"] = _timeStamp;
        log["serverId"] = _serverId;
        AddDetails(log);
        Player.current.LogAction(logName + "Rollback", log);
    }

    public override bool Consume(JObject json)
    {
        var log = new JObject { ["timestamp"] = _timeStamp };
        AddOutcome(log, json);
        Player.current.LogAction(logName + "Consume", log);
        return true;
    }

    /// <summary>
    /// An override that doesn't call this one also drops the number and the details from the log,
    /// not only the success.
    /// </summary>
    protected virtual void AddOutcome(JObject log, JObject answer)
    {
        log["serverId"] = _serverId;
        log["success"] = answer.Bool("success");
        AddDetails(log);
    }

    public override JObject ToJson()
    {
        var json = new JObject
        {
            ["type"] = type,
            ["cost"] = _cost.ToJson(),
            ["timestamp"] = _timeStamp,
            ["serverId"] = _serverId,
            ["balance"] = _resourceBalance,
        };
        AddDetails(json);
        return json;
    }

    /// <summary>
    /// Reads back what ToJson writes, except for the details. A class that adds details it needs
    /// later must override this and read them too.
    /// </summary>
    public override void FromJson(JObject json)
    {
        GameCost.TryReadFromJson(json.Object("cost"), out _cost);
        _timeStamp = json.Long("timestamp");
        _serverId = json.Long("serverId");
        _resourceBalance = json.Object("balance");
    }
}

/// <summary>Exchanges the offered reward of the main event for another one.</summary>
[OperationType(14)]
public sealed class RerollRewardOperation : PurchaseOperation
{
    public RerollRewardOperation(JObject json) : base(json) { }

    public RerollRewardOperation(long timestamp, GameCost cost) : base(timestamp, cost, serverId: 1) { }

    protected override (string type, string id) reason => ("RerollReward", "Apply");
    protected override string logName => "operations.rerollReward";
    protected override bool notesOwnCurrency => true;

    /// <summary>
    /// This answer has no plain flag to copy: attempts of -1 is logged as success, while 0 or 2 is
    /// logged as failure.
    /// </summary>
    protected override void AddOutcome(JObject log, JObject answer) => log["success"] = answer.Int("attempts") == -1;

    public override string? GetReceipt(JObject confirmation, bool isLate) =>
        isLate ? Localization.GetMessage("ExchangeOrder.EventPrizesChanged") : null;

    /// <summary>
    /// The other constructor passes 1 as the number for every reroll, so the timestamp is enough to
    /// tell two of them apart.
    /// </summary>
    public override bool Equals(object? obj) => obj is RerollRewardOperation other && other._timeStamp == _timeStamp;

    public override int GetHashCode() => _timeStamp.GetHashCode();
}

/// <summary>Changes the hero of the online hunt.</summary>
[OperationType(20)]
public sealed class HuntHeroChangeOperation : PurchaseOperation
{
    public HuntHeroChangeOperation(JObject json) : base(json) { }

    public HuntHeroChangeOperation(long timestamp, GameCost cost) : base(timestamp, cost, serverId: 0) { }

    protected override (string type, string id) reason => ("HuntHeroChange", "Apply");
    protected override string logName => "operations.huntHeroChange";
    protected override bool notesOwnCurrency => true;

    /// <summary>
    /// Replaces the base outcome, so the log holds the timestamp and the number but no success.
    /// </summary>
    protected override void AddOutcome(JObject log, JObject answer) => log["serverId"] = _serverId;

    public override string? GetReceipt(JObject confirmation, bool isLate) =>
        isLate ? Localization.GetMessage("ExchangeOrder.HunterChanged") : null;

    public override bool Equals(object? obj) => obj is HuntHeroChangeOperation other && other._timeStamp == _timeStamp;

    public override int GetHashCode() => _timeStamp.GetHashCode();
}

/// <summary>
/// Buys points for the battle pass. Their number travels as the serverId, which makes it part of
/// the identity and the subject: purchases of 5 and of 10 points have different subjects.
/// </summary>
[OperationType(24)]
public sealed class BattlepassExtraPointsOperation : PurchaseOperation
{
    public BattlepassExtraPointsOperation(JObject json) : base(json) { }

    public BattlepassExtraPointsOperation(long timestamp, GameCost cost, int points) : base(timestamp, cost, points) { }

    protected override (string type, string id) reason => ("Battlepass", "ExtraPoints");
    protected override string logName => "operations.battlepassExtraPoints";

    public override string GetReceipt(JObject confirmation, bool isLate) => Localization.GetMessage("BattlepassExtraPointsSlot.BuyExtraPoints");
}

/// <summary>Assembles a team for the main event. The first team of an event is free.</summary>
[OperationType(25)]
public sealed class AssembleTeamOperation : PurchaseOperation
{
    /// <summary>
    /// Makes the operation free, so it has to survive saving. If it were lost, a rollback after a
    /// restart would return a cost that was never paid.
    /// </summary>
    private bool _initial;
    private int _eventId;

    public AssembleTeamOperation(JObject json) : base(json) { }

    /// <summary>
    /// The event's type becomes the number and so part of the identity. The event's id is only a
    /// detail and isn't compared.
    /// </summary>
    public AssembleTeamOperation(long timestamp, GameCost cost, int eventType, bool initial, int eventId)
        : base(timestamp, cost, eventType) => (_initial, _eventId) = (initial, eventId);

    protected override (string type, string id) reason => ("Clanteam", "ExtraTeam");
    protected override string logName => "operations.assembleTeam";
    protected override bool isFree => _initial;

    public override string GetReceipt(JObject confirmation, bool isLate) => Localization.GetMessage("EventMainPopup.TeamAssembleCreate");

    protected override void AddDetails(JObject json)
    {
        json["initial"] = _initial;
        json["eventId"] = _eventId;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _initial = json.Bool("initial");
        _eventId = json.Int("eventId");
    }
}

/// <summary>
/// Buys the premium battle pass. New purchases have the same number, so they share a subject and
/// differ only by timestamp.
/// </summary>
[OperationType(26)]
public sealed class BattlepassBuyPremiumOperation : PurchaseOperation
{
    public BattlepassBuyPremiumOperation(JObject json) : base(json) { }

    public BattlepassBuyPremiumOperation(long timestamp, GameCost cost) : base(timestamp, cost, serverId: 1) { }

    protected override (string type, string id) reason => ("Battlepass", "Premium");
    protected override string logName => "operations.battlepassBuyPremium";

    public override string GetReceipt(JObject confirmation, bool isLate) => Localization.GetMessage("ExchangeOrder.PremiumPass");
}

/// <summary>
/// Buys an advertisement for the clan. Payment, refund and saving come from the base class; only
/// the type, the names and the receipt are its own.
/// </summary>
[OperationType(27)]
public sealed class ClanAdBuyOperation : PurchaseOperation
{
    public ClanAdBuyOperation(JObject json) : base(json) { }

    public ClanAdBuyOperation(long timestamp, GameCost cost) : base(timestamp, cost, serverId: 1) { }

    protected override (string type, string id) reason => ("Clans", "ClanAd");
    protected override string logName => "operations.clanAdBuy";

    public override string GetReceipt(JObject confirmation, bool isLate) => Localization.GetMessage("ExchangeOrder.ClanAd");
}
