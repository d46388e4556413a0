/*
 * Pays for new creatures in the tavern and puts in those that the server draws. Apply spends the
 * cost, counts a paid refresh and remembers its day, which Rollback needs to take the refresh
 * back. Consume may swap one drawn creature for one that the player already collects. It then
 * either keeps the current slots with a new date or fills them anew.
 */
namespace Hexbanner;

/// <summary>Requests new creatures for the tavern.</summary>
[OperationType(9)]
public sealed class UnitRefillOperation : NumberedOperation
{
    /// <summary>
    /// Decides whether the refresh is counted and the balance saved. The cost is spent and returned
    /// regardless of it.
    /// </summary>
    private bool _paidRefresh;
    private GameCost _cost;
    private JObject? _resourceBalance;

    /// <summary>The end of the day on which the refresh was counted.</summary>
    private DateTime day;

    public UnitRefillOperation(long timestamp, GameCost cost, bool paidRefresh)
    {
        _timeStamp = timestamp;
        _cost = cost;
        _paidRefresh = paidRefresh;
    }

    public UnitRefillOperation(JObject json) => FromJson(json);

    /// <summary>
    /// Only whether there is a cost matters, not how much: costs of 10 and 20 give the same
    /// subject, 0 and 10 different ones.
    /// </summary>
    public override object subject => (type, _paidRefresh, _cost.value > 0);
    public override GameCost price => _cost;

    public override bool Apply()
    {
        var player = Player.current;
        if (!player.Spend(_cost, "Refill", "UnitRefill"))
            return false;
        if (_paidRefresh)
            player.unitRefill.CountRefresh(_cost.value);
        // Kept because a rollback may come on a later day, when the tavern's own date has moved
        // on. ToJson saves it for the same reason.
        day = player.unitRefill._updateOnUtc;
        var log = MakeLog();
        if (_paidRefresh)
        {
            _resourceBalance = BalanceSnapshot.OfMoney(GameCurrency.Diamonds);
            log["balance"] = _resourceBalance;
        }
        player.LogAction("operations.unitRefillApply", log);
        return true;
    }

    public override void Rollback()
    {
        Player.current.ReturnCost(_cost);
        if (_paidRefresh)
            Player.current.unitRefill.ReturnRefresh(_cost.value, day);
        Player.current.LogAction("operations.unitRefillRollback", MakeLog());
    }

    private JObject MakeLog()
    {
        var log = new JObject();
        _cost.AddToLog(log, subtract: false);
        log["timestamp"] = _timeStamp;
        log["serverId"] = _serverId;
        log["paidRefresh"] = _paidRefresh;
        log["cost"] = _cost.ToJson();
        return log;
    }

    public override JObject ToJson()
    {
        var json = new JObject
        {
            ["type"] = type,
            ["timestamp"] = _timeStamp,
            ["serverId"] = _serverId,
            ["paidRefresh"] = _paidRefresh,
            ["cost"] = _cost.ToJson(),
            ["day"] = day,
        };
        if (_paidRefresh)
            json["balance"] = _resourceBalance;
        return json;
    }

    public override void FromJson(JObject json)
    {
        _timeStamp = json.Long("timestamp");
        _serverId = json.Long("serverId");
        _paidRefresh = json.Bool("paidRefresh");
        GameCost.TryReadFromJson(json.Object("cost"), out _cost);
        _resourceBalance = json.Object("balance");
        day = json.DateTimeUtc("day");
    }

    /// <summary>Puts the creatures that the server has drawn into the slots.</summary>
    public override bool Consume(JObject json)
    {
        var drawn = json.Array("refill");
        string?[] names = [.. (drawn ?? []).Select(name => name.String())];
        var refill = Player.current.unitRefill;
        var isRepeated = json.Bool("repeat");
        // Has to come before the comparison and InitializeBy, as it may change the first name and
        // both use the result. The log below still shows the server's own draw.
        PutLoyalCreature(names);
        // The slots are kept if each of them is among the names, in whatever order. Slots A and B
        // pass with the names B, A and C; a slot D would cause a refill, even though the answer is
        // marked as repeated.
        if (isRepeated && refill.GetCurrentSlots().All(names.Contains))
            refill.SetExtraDate(json.DateTimeUtc("extraDate"));
        else
            refill.InitializeBy(names);
        var log = new JObject
        {
            ["timestamp"] = _timeStamp,
            ["serverId"] = _serverId,
            ["paidRefresh"] = _paidRefresh,
            ["result"] = drawn,
        };
        if (isRepeated)
        {
            log["repeat"] = true;
            log["extraDate"] = json.Value("extraDate");
        }
        Player.current.LogAction("operations.unitRefillConsume", log);
        return true;
    }

    /// <summary>
    /// At low levels, one slot always offers a creature that the map's shop sells and of which the player can have more.
    /// </summary>
    private static void PutLoyalCreature(string?[] names)
    {
        var player = Player.current;
        // The limit itself is included: if it is 5, level 5 goes on and level 6 stops here. An
        // empty draw stops too, as there is no first name to replace.
        if (names.Length == 0 || player.level > player.cache.vars.commonLoyalSlotLevel)
            return;
        var shop = player.worldMapData.Object("nodes").Object("1_7_1_shop").Object("events").Object("Shop")
            .Object("creatureShopEvent").Array("array") ?? [];
        string[] collected = [.. shop.Select(unit => unit.String("name") ?? "").Where(IsCollected)];
        // One suitable creature in the draw is enough, and then it stays as it is. Otherwise a
        // random suitable one takes the first slot.
        if (collected.Length > 0 && !names.Any(name => collected.Contains(name)))
            names[0] = collected[GlobalRandom.Range(0, collected.Length)];
    }

    /// <summary>
    /// The player must own at least one and fewer than the maximum for the main equipment. With a
    /// maximum of 10, amounts from 1 to 9 qualify, while 0 and 10 don't. An unknown name doesn't
    /// qualify either.
    /// </summary>
    private static bool IsCollected(string name) => CreatureMetadata.Find(name) is { } unit
        && Player.current.GetAvaliableUnit(name) is { amount: > 0 } owned
        && owned.amount < unit.GetMaxCreatures(Player.current.mainEquipPreset);
}
