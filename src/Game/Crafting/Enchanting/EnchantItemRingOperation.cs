/*
 * Pays for raising a ring with a list of prices, all of them or none. Apply checks the totals
 * before it spends anything, Rollback returns each price, and Consume logs a finished outcome.
 * Unlike EnchantItemOperation, it starts no cooldown.
 */
namespace Hexbanner;

/// <summary>Raises the level of a ring for several kinds of grindstones.</summary>
[OperationType(22)]
public sealed class EnchantItemRingOperation : EnchantOperation
{
    private GameCost[] _cost = [];

    public EnchantItemRingOperation(JObject json) => FromJson(json);

    public EnchantItemRingOperation(long timestamp, string item, int level, GameCost[] cost) : base(timestamp, item, level) =>
        _cost = cost;

    public override bool explainsShortage => true;
    public override string delayKey => "ExchangeOrder.PaidAndOnItsWay";

    protected override string logName => "operations.enchantItemRing";

    public override bool Apply()
    {
        var player = Player.current;
        // Adds up prices in the same currency: with 5 grindstones, prices of 3 and 4 would each
        // pass alone, but their sum of 7 doesn't.
        var sums = _cost.GroupBy(price => price.currency).Select(same => new GameCost(same.Key, same.Sum(price => price.value)));
        if (!sums.All(player.Check))
        {
            AlertPopup.Create(Localization.GetMessage("CraftItemsPopupItem.NotEnoughResources"));
            return false;
        }
        _resourceBalance = new JObject();
        foreach (var price in _cost)
        {
            // The result of Spend isn't looked at, so the check of the totals above is what keeps
            // this loop from paying only some of the prices.
            player.Spend(price, "Enchant", "Apply");
            BalanceSnapshot.AddStone(_resourceBalance, price.currency, "WarriorStone");
        }
        var log = MakePriceLog();
        log["balance"] = _resourceBalance;
        player.LogAction(logName + "Apply", log);
        return true;
    }

    public override void Rollback()
    {
        foreach (var price in _cost)
            Player.current.ReturnCost(price);
        Player.current.LogAction(logName + "RollBack", MakePriceLog());
    }

    private JObject MakePriceLog()
    {
        var log = MakeLog();
        foreach (var price in _cost)
            price.AddToLog(log, subtract: true);
        return log;
    }

    public override bool Consume(JObject json)
    {
        // An unfinished answer ends here, with nothing logged or shown.
        if (!ConsumeInternal(json, out var success, out var ignore))
            return false;
        LogOutcome(success, ignore);
        // A failed attempt is only logged, whereas EnchantItemOperation shows it as well.
        if (success)
            ShowResult(success);
        return true;
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["cost"] = _cost.Select(price => (JValue?)price.ToJson()).ToJArray();
        json["balance"] = _resourceBalance;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _cost = [.. (json.Array("cost") ?? []).Select(ReadPrice)];
    }

    private static GameCost ReadPrice(JValue? json)
    {
        GameCost.TryReadFromJson(json as JObject, out var price);
        return price;
    }
}
