/*
 * Takes diamonds to end two cooldowns at once: that of one payment slot of the item, and the
 * player-wide one. Apply pays, records in _local and _global what it ends, and clears both;
 * Rollback pays back and restores them from these records. ToJson and FromJson carry the records
 * along, so that an operation that was read back can still be rolled back. Rollback belongs only
 * after an Apply that returned true, since it returns the diamonds without a check.
 */
namespace Hexbanner;

/// <summary>Ends the cooldowns of enchanting an item for diamonds. It is identified by its timestamp alone.</summary>
[OperationType(4)]
public sealed class EnchantItemCooldownOperation : ExchangeOperation
{
    /// <summary>A cooldown that was ended: when it began, and when it would have run out.</summary>
    private readonly record struct Ended(long timestamp, DateTime recoverUtc)
    {
        /// <summary>
        /// Measured against the clock at each call, and negative once the cooldown would have run
        /// out.
        /// </summary>
        public float secondsLeft => (float)(recoverUtc - Clock.utcNow).TotalSeconds;
    }

    private long _timestamp;
    private string _item = "";
    private int _level;
    private string _slot = "";
    private int _cooldown;
    private int _cost;
    private Ended? _local;
    private Ended? _global;
    private JObject? _resourceBalance;

    public EnchantItemCooldownOperation(JObject json) => FromJson(json);

    /// <param name="cooldown">The remaining seconds.</param>
    /// <param name="cost">Diamonds.</param>
    public EnchantItemCooldownOperation(long timestamp, string item, int level, string slot, float cooldown, int cost)
    {
        ArgumentNullException.ThrowIfNull(item);
        _timestamp = timestamp;
        _item = item;
        _level = level;
        _slot = slot;
        // Rounded up for the log and the JSON, 12.2 seconds becoming 13, while waitEnd keeps the
        // fraction.
        _cooldown = (int)MathF.Ceiling(cooldown);
        _cost = cost;
        waitEnd = Clock.utcNow.AddSeconds(cooldown);
    }

    /// <summary>
    /// Leaves out the slot, so operations of this type on the same item share one subject.
    /// </summary>
    public override object subject => (type, _item);
    public override GameCost price => new(GameCurrency.Diamonds, _cost);
    public override string offlineKey => "RecoverEmailPasswordPopup.NetworkNotReachable";

    public override string? GetReceipt(JObject confirmation, bool isLate) =>
        isLate ? Localization.GetMessage("ExchangeOrder.EnchanterReady") : null;

    /// <summary>
    /// Null if the player has no entry for the item or one with amount 0. Apply and Rollback then
    /// skip the item's own cooldown.
    /// </summary>
    private PlayerItemData? owned => Player.current.GetItem(Item.Find(_item)) is { amount: > 0 } item ? item : null;

    public override bool Apply()
    {
        var player = Player.current;
        // Both refusals come before any cooldown is touched, so a false result leaves nothing to
        // roll back.
        if (_cost <= 0 || !player.SpendDiamonds(_cost, "EnchantCooldown", "Apply"))
            return false;
        // Clears the records of an earlier run, which Rollback would otherwise restore.
        _local = null;
        _global = null;
        if (player.GetItemsEnchantCooldown(out var left, out var started))
        {
            // Stores the end as a point in time: with 90 seconds left at 12:00:00 it is 12:01:30,
            // so a rollback at 12:00:30 restores 60 seconds rather than 90.
            _global = new(started, Clock.utcNow.AddSeconds(left));
            player.SetItemsEnchantCooldown(0, 0);
        }
        if (owned is { } item && item.GetEnchant(_slot, out var enchant))
        {
            _local = new(enchant.clientTimestamp, Clock.utcNow.AddSeconds(enchant.timeLeft));
            item.RemoveEnchant(_slot);
        }
        _resourceBalance = BalanceSnapshot.OfMoney(GameCurrency.Diamonds);
        var log = MakeLog(-_cost);
        log["cooldown"] = _cooldown;
        log["balance"] = _resourceBalance;
        player.LogAction("operations.enchantItemCooldownApply", log);
        return true;
    }

    /// <summary>Restores the cooldowns with the time that is left of them, unless a longer one is running.</summary>
    public override void Rollback()
    {
        var player = Player.current;
        player.AddDiamonds(_cost, "EnchantCooldown", "Rollback");
        // With 40 seconds left of the old cooldown, a running one of 60 stays and one of 20 is
        // replaced. The old timestamp comes back too, by which EnchantItemOperation recognises the
        // cooldown it started.
        if (_global is { secondsLeft: > 0 } global
            && !(player.GetItemsEnchantCooldown(out var running, out _) && running >= global.secondsLeft))
            player.SetItemsEnchantCooldown(global.secondsLeft, global.timestamp);
        // The same rule for the item's slot, provided that the player still owns the item.
        if (_local is { secondsLeft: > 0 } local && owned is { } item
            && !(item.GetEnchant(_slot, out var enchant) && enchant.timeLeft >= local.secondsLeft))
            item.SetEnchant(_slot, local.timestamp, local.secondsLeft);
        player.LogAction("operations.enchantItemCooldownRollBack", MakeLog(_cost));
    }

    private JObject MakeLog(int diamonds) =>
        new() { ["diamonds"] = diamonds, ["timestamp"] = _timestamp, ["item"] = _item, ["slot"] = _slot };

    public override JObject ToJson()
    {
        var json = new JObject
        {
            ["type"] = type,
            ["timestamp"] = _timestamp,
            ["item"] = _item,
            ["level"] = _level,
            ["slot"] = _slot,
            ["cost"] = _cost,
            ["cooldown"] = _cooldown,
        };
        Write(json, "local", _local);
        Write(json, "global", _global);
        json["balance"] = _resourceBalance;
        return json;
    }

    public override void FromJson(JObject json)
    {
        _timestamp = json.Long("timestamp");
        _item = json.String("item") ?? "";
        _level = json.Int("level");
        _slot = json.String("slot") ?? "";
        _cost = json.Int("cost");
        _cooldown = json.Int("cooldown");
        _local = Read(json, "local");
        _global = Read(json, "global");
        _resourceBalance = json.Object("balance");
    }

    private static void Write(JObject json, string name, Ended? ended)
    {
        // A cooldown that wasn't running leaves no keys, which Read turns back into null.
        if (ended is { } known)
        {
            json[name + "RecoverUtc"] = known.recoverUtc;
            json[name + "Timestamp"] = known.timestamp;
        }
    }

    private static Ended? Read(JObject json, string name) => json.ContainsKey(name + "RecoverUtc")
        ? new(json.Long(name + "Timestamp"), json.DateTimeUtc(name + "RecoverUtc"))
        : null;

    public override bool IdentifiedByJson(JObject? json) =>
        json is not null && json.Int("type") == type && json.Long("timestamp") == _timestamp;

    public override bool Equals(object? obj) => obj is EnchantItemCooldownOperation other && other._timestamp == _timestamp;

    /// <summary>
    /// The hash follows _timestamp, which FromJson overwrites, so don't call that on an operation
    /// held in a hash-based collection.
    /// </summary>
    public override int GetHashCode() => _timestamp.GetHashCode();
}
