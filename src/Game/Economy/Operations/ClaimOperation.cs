/*
 * Carries a free reward from the request to the player. Apply and Rollback only log, because
 * nothing changes hands until Consume gets the server's confirmation; there Read turns the drawn
 * results into chest results, which are applied, shown and logged in that order. Subclasses supply
 * the log prefix and Read, and may replace Show or add fields through AddDetails. Such fields go
 * into both the log and the JSON, so a subclass that adds one has to read it back in FromJson.
 */
namespace Hexbanner;

/// <summary>Claims a reward that the server draws. It is free, and the contents arrive with the confirmation.</summary>
public abstract class ClaimOperation : NumberedOperation
{
    /// <summary>
    /// FromJson is virtual and runs here before the body of a subclass constructor, so that body
    /// must not reset a field which the override has read.
    /// </summary>
    protected ClaimOperation(JObject json) => FromJson(json);

    protected ClaimOperation(long timestamp, long serverId) => (_timeStamp, _serverId) = (timestamp, serverId);

    public override string offlineKey => "RecoverEmailPasswordPopup.NetworkNotReachable";

    /// <summary>The prefix of its names in the action log.</summary>
    protected abstract string logName { get; }

    protected virtual void AddDetails(JObject json) { }

    protected abstract List<ChestResult> Read(JArray results);

    protected virtual void Show(List<ChestResult> results) => CommonUI.current.MakeChestResultPopup(results, ChestResultType.Creatures);

    public override bool Apply()
    {
        Player.current.LogAction(logName + "Apply", MakeLog());
        return true;
    }

    public override void Rollback() => Player.current.LogAction(logName + "RollBack", MakeLog());

    public override bool Consume(JObject json)
    {
        // Without the array the list is empty, yet Show and the log still run and the operation
        // counts as consumed.
        var results = Read(json.Array("chestResult") ?? []);
        Chest.ApplyChestResult(results);
        Show(results);
        var log = MakeLog();
        Chest.FillLog(log, results);
        Player.current.LogAction(logName + "Consume", log);
        return true;
    }

    private JObject MakeLog()
    {
        var log = new JObject { ["timestamp"] = _timeStamp, ["serverId"] = _serverId };
        AddDetails(log);
        return log;
    }

    public override JObject ToJson()
    {
        var json = new JObject { ["type"] = type, ["timestamp"] = _timeStamp, ["serverId"] = _serverId };
        AddDetails(json);
        return json;
    }

    public override void FromJson(JObject json) => (_timeStamp, _serverId) = (json.Long("timestamp"), json.Long("serverId"));
}

/// <summary>The reward of a finished season of duels.</summary>
[OperationType(18)]
public sealed class PvpSeasonRewardOperation : ClaimOperation
{
    public PvpSeasonRewardOperation(JObject json) : base(json) { }

    public PvpSeasonRewardOperation(long timestamp) : base(timestamp, serverId: 0) { }

    protected override string logName => "operations.pvpSeasonReward";

    /// <summary>
    /// Each result becomes gold. One that names no amount gets the player's cached value for the
    /// free gold chest.
    /// </summary>
    protected override List<ChestResult> Read(JArray results) =>
        [.. results.Select(result => new ChestResultGold(result.Int("gold", Player.current.cache.goldChestFree)))];
}

/// <summary>The reward of the online hunt.</summary>
[OperationType(21)]
public sealed class HuntRewardOperation : ClaimOperation
{
    public HuntRewardOperation(JObject json) : base(json) { }

    public HuntRewardOperation(long timestamp) : base(timestamp, serverId: 0) { }

    protected override string logName => "operations.huntReward";

    protected override List<ChestResult> Read(JArray results) =>
        ChestOperation.ExtractResult(results, isLimited: false, ChestType.OnlineHunt);

    protected override void Show(List<ChestResult> results) => CommonUI.current.MakeContestChestPopup(results);

    public override bool Consume(JObject json)
    {
        // Fires before the base method applies the results, so listeners run while the reward is
        // still outstanding.
        Player.current.onHuntChestConsume.Fire("paw_gold");
        return base.Consume(json);
    }
}

/// <summary>One reward of the battle pass.</summary>
[OperationType(23)]
public sealed class BattlepassRewardOperation : ClaimOperation
{
    private int _premium;

    /// <summary>
    /// _serverId holds the points here, so the rewards for 100 points on two tracks are separate
    /// orders, while a second order for one of them joins the pending one.
    /// </summary>
    public override object subject => (type, _serverId, _premium);

    public BattlepassRewardOperation(JObject json) : base(json) { }

    /// <param name="points">The number of points at which the reward is given.</param>
    /// <param name="premium">The number of the reward track: free or premium.</param>
    public BattlepassRewardOperation(long timestamp, int points, int premium) : base(timestamp, points) => _premium = premium;

    protected override string logName => "operations.battlePassReward";

    protected override void AddDetails(JObject json) => json["premium"] = _premium;

    protected override List<ChestResult> Read(JArray results) =>
        ChestOperation.ExtractResult(results, isLimited: false, ChestType.PremiumSpecial);

    /// <summary>The track has named the amount of gold and diamonds already, so they need no card to open.</summary>
    protected override void Show(List<ChestResult> results)
    {
        // The list patterns match exactly one result. A single gold result of 500 gives an alert,
        // but gold together with diamonds, or an empty list, gives null and the usual popup.
        // Consume has already applied the reward, so this choice affects only the display.
        GameCost? money = results switch
        {
            [ChestResultGold gold] => new(GameCurrency.Gold, gold.amount),
            [ChestResultDiamonds diamonds] => new(GameCurrency.Diamonds, diamonds.amount),
            _ => null,
        };
        if (money is { } paid)
            AlertPopup.Create(Localization.GetMessageFormat("BattlepassSlot.Received", paid));
        else
            base.Show(results);
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _premium = json.Int("premium");
    }
}
