/*
 * Carries out a paid attempt to enchant an item and deals with its outcome. Apply takes the price
 * and can start a cooldown for the item's slot and a player-wide one, both stamped with
 * _timeStamp. Rollback, Succeed and Upgrade compare that stamp before they end a cooldown, so that
 * one begun by another attempt normally goes on. Consume reads the answer through ConsumeInternal,
 * tells the listener in consumed, and then logs and shows a finished result.
 */
namespace Hexbanner;

/// <summary>The outcome of an enchantment.</summary>
/// <param name="ignore">The item has changed meanwhile, so that the enchantment has no effect.</param>
public sealed record ConsumedEventData(bool success, bool ignore)
{
    /// <summary>A listener that shows the outcome by itself sets this to false.</summary>
    public bool showNotification = true;
}

/// <summary>Pays for an attempt to raise the level of an item, and starts the cooldown for the next attempt.</summary>
[OperationType(3)]
public sealed class EnchantItemOperation : EnchantOperation
{
    private GameCost _cost;
    private string _slot = "";
    private float _cooldown;
    private float _globalCooldown;

    public EnchantItemOperation(JObject json) => FromJson(json);

    /// <param name="slot">The chosen way to pay: "diamonds" or "gold".</param>
    public EnchantItemOperation(long timestamp, string item, int level, string slot, GameCost cost) : base(timestamp, item, level) =>
        (_slot, _cost) = (slot, cost);

    public GameCost cost => _cost;

    public override GameCost price => _cost;
    public override string shopReason => "Enchant";

    /// <summary>
    /// Not stored by ToJson, so an operation that was read back has no listener at first and shows
    /// its result itself.
    /// </summary>
    public Action<ConsumedEventData>? consumed { get; set; }

    protected override string logName => "operations.enchantItem";

    public override bool Apply()
    {
        var player = Player.current;
        // A price of zero or less is refused before Spend, and a false result means that no
        // cooldown was started.
        if (_cost.value <= 0 || !player.Spend(_cost, "Enchant", "Apply"))
            return false;
        // The player's blessing points shorten the cooldown, even when no blessing is active.
        var factor = 1 - player.blessing.GetBonusValue(BlessBonusType.EnchantCooldown, -1, false);
        // With a bonus of 0.2 the factor is 0.8, and 100 seconds become 80. If the player doesn't
        // own the item, only this cooldown is dropped.
        if (_cooldown > 0)
            owned?.SetEnchant(_slot, _timeStamp, _cooldown * factor);
        if (_globalCooldown > 0 && (!player.GetItemsEnchantCooldown(out var left, out _) || _globalCooldown > left))
            player.SetItemsEnchantCooldown(_globalCooldown * factor, _timeStamp);
        _resourceBalance = BalanceSnapshot.OfMoney(_cost.currency);
        BalanceSnapshot.AddStone(_resourceBalance, _cost.currency, "warriorStone");
        var log = MakeLog();
        _cost.AddToLog(log, subtract: true);
        log["balance"] = _resourceBalance;
        player.LogAction(logName + "Apply", log);
        return true;
    }

    /// <summary>Cooldowns that another attempt has started continue.</summary>
    public override void Rollback()
    {
        var player = Player.current;
        player.ReturnCost(_cost);
        EndOwnCooldown();
        if (player.GetItemsEnchantCooldown(out _, out var started) && started == _timeStamp)
            player.SetItemsEnchantCooldown(0, 0);
        var log = MakeLog();
        _cost.AddToLog(log, subtract: false);
        player.LogAction(logName + "RollBack", log);
    }

    private void EndOwnCooldown()
    {
        // The slot may hold the cooldown of a newer attempt by now, which the timestamp tells
        // apart.
        if (owned is { } item && item.GetEnchant(_slot, out var enchant) && enchant.clientTimestamp == _timeStamp)
            item.RemoveEnchant(_slot);
    }

    protected override void Succeed(JObject json)
    {
        var player = Player.current;
        // With resetGlobalTime the answer ends the player-wide cooldown even if another attempt
        // has started it.
        if (player.GetItemsEnchantCooldown(out _, out var started) && (started == _timeStamp || json.Bool("resetGlobalTime")))
            player.SetItemsEnchantCooldown(0, 0);
    }

    protected override void Upgrade(PlayerItemData item)
    {
        base.Upgrade(item);
        EndOwnCooldown();
    }

    public override bool Consume(JObject json)
    {
        var isFinished = ConsumeInternal(json, out var success, out var ignore);
        var outcome = new ConsumedEventData(success, ignore);
        // Comes before ShowResult, because the listener may clear showNotification. It is called
        // for an unfinished answer too, when nothing is logged or shown.
        consumed?.Invoke(outcome);
        if (isFinished)
            LogOutcome(success, ignore);
        // An ignored outcome is logged but not shown.
        if (outcome.showNotification && isFinished && !ignore)
            ShowResult(success);
        return isFinished;
    }

    protected override void AddDetails(JObject json) => json["slot"] = _slot;

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["cost"] = _cost.ToJson();
        json["cooldown"] = _cooldown;
        json["globalCooldown"] = _globalCooldown;
        json["balance"] = _resourceBalance;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        GameCost.TryReadFromJson(json.Object("cost"), out _cost);
        _slot = json.String("slot") ?? "";
        _cooldown = json.Float("cooldown");
        _globalCooldown = json.Float("globalCooldown");
    }
}
