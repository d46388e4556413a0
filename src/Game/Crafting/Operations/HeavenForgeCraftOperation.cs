/*
 * Charges the player for a random item and, once the server has named it, gives it and offers to
 * swap a duplicate for grindstones. Apply takes the price, Rollback returns it, and Consume
 * applies the drawn item, logs it and starts ShowReward. That coroutine asks about a duplicate,
 * lets Exchange book the swap and shows the final result. The kind of equipment has no field of
 * its own: it is kept in _serverId, which the logs and the saved JSON also use.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Buys a random piece of equipment of one kind, which the server draws.</summary>
[OperationType(17)]
public sealed class HeavenForgeCraftOperation : NumberedOperation
{
    private GameCost _cost;
    private int _offerId;
    private JObject? _resourceBalance;

    public HeavenForgeCraftOperation(JObject json) => FromJson(json);

    /// <param name="offerId">The offer that sold it; below 1 for none.</param>
    public HeavenForgeCraftOperation(long timestamp, GameCost cost, CraftingRecipeType kind, int offerId)
    {
        _timeStamp = timestamp;
        _cost = cost;
        _serverId = (int)kind;
        _offerId = offerId;
    }

    public override GameCost price => _cost;

    private CraftingRecipeType kind => (CraftingRecipeType)_serverId;

    public override bool Apply()
    {
        var player = Player.current;
        // A cost of zero or less is refused before Spend is called, so nothing is charged or
        // logged.
        if (_cost.value <= 0 || !player.Spend(_cost, "Chest", "HeavenForgeCraft"))
            return false;
        // Taken after Spend, so it shows the money that is left.
        _resourceBalance = BalanceSnapshot.OfMoney(_cost.currency);
        var log = MakeLog();
        _cost.AddToLog(log, subtract: true);
        log["balance"] = _resourceBalance;
        player.LogAction("operations.heavenForgeCraftApply", log);
        return true;
    }

    public override void Rollback()
    {
        Player.current.ReturnCost(_cost);
        var log = MakeLog();
        _cost.AddToLog(log, subtract: false);
        Player.current.LogAction("operations.heavenForgeCraftollBack", log);
    }

    /// <summary>
    /// Gives the item at once. A player who had one already can exchange the new one for grindstones afterwards, so nothing is
    /// lost when the game ends before he has answered.
    /// </summary>
    public override bool Consume(JObject json)
    {
        var player = Player.current;
        var attempts = json.Int("attempts");
        var result = new ChestResultItem(kind, json.String("resultItem"));
        // Has to be read before ApplyChestResult: that call adds the item, after which a first
        // copy would count as a duplicate too.
        var isDuplicate = player.GetItem(result.item) is { amount: > 0 };
        List<ChestResult> results = [result];
        Chest.ApplyChestResult(results);
        var log = MakeLog();
        Chest.FillLog(log, results);
        player.onForgeConsume.Fire(attempts);
        player.onItemsCraft.Fire(player, null, 1);
        player.LogAction("operations.heavenForgeCraftConsume", log);
        if (_offerId > 0)
            LogOffer(player, results);
        player.hostBehaviour.StartCoroutine(ShowReward(result, isDuplicate));
        return true;
    }

    private void LogOffer(Player player, List<ChestResult> results)
    {
        var log = new JObject
        {
            ["id"] = _offerId,
            ["type"] = kind.ToString(),
            ["number"] = 1,
            ["isFree"] = false,
            ["diamonds"] = -_cost.value,
        };
        Chest.FillLog(log, results);
        player.LogAction("offer.complexItem", log);
    }

    private IEnumerator ShowReward(ChestResultItem result, bool isDuplicate)
    {
        ChestResult shown = result;
        var stones = GetRefund(_cost.value, Player.current.cache.vars.grindStoneRefundPercent);
        if (isDuplicate && stones > 0)
        {
            var prompt = PromptPopup.Create(
                Localization.GetMessageFormat("HeavenForgeCraftOperation.Replace", result.item!.GetTitle(null, -1), stones), 1, 1);
            yield return prompt.WaitForResult();
            // SpendItem is called only after a Yes, and grindstones are given only if it succeeds.
            // Otherwise the player keeps the item and sees it as the reward.
            if (prompt.result == PromptPopupResult.Yes && Player.current.SpendItem(result.item, 1))
                shown = Exchange(result, stones);
        }
        CommonUI.current.MakeChestResultPopup([shown], ChestResultType.HeavenForge);
    }

    private ChestResultResources Exchange(ChestResultItem result, int amount)
    {
        var player = Player.current;
        var stone = new GameCost(Tables.FindGrindStone(kind) ?? GameCurrency.WarriorStone, amount).resource!;
        var stones = new ChestResultResources(stone, amount);
        stones.Apply();
        player.LogAction("item.conversionGrindstone", new JObject
        {
            ["from"] = result.GetItemClassName(),
            ["to"] = stone,
            ["value"] = amount,
            ["amount"] = 1,
        });
        // The prompt is answered after Consume has returned, so the swap is saved here on its own.
        player.Save(false);
        return stones;
    }

    /// <summary>The number of grindstones for an item that the player has already.</summary>
    public static int GetRefund(int price, float share)
    {
        var stonePrice = Player.current.cache.vars.grindStoneExtraCost;
        // Both prices are whole numbers, so the division drops the remainder before the share is
        // applied and the product is rounded up. A price of 100, a stone price of 30 and a share
        // of 0.5 give 3, then 1.5, then 2 grindstones. A price below the stone price gives 0, and
        // ShowReward then doesn't ask.
        return stonePrice <= 0 ? 0 : (int)MathF.Ceiling(share * (price / stonePrice));
    }

    /// <summary>
    /// Shared by the logs and ToJson, so FromJson depends on these keys.
    /// </summary>
    private JObject MakeLog() => new() { ["timestamp"] = _timeStamp, ["serverId"] = _serverId, ["offerId"] = _offerId };

    public override JObject ToJson()
    {
        var json = MakeLog();
        json["type"] = type;
        json["cost"] = _cost.ToJson();
        json["balance"] = _resourceBalance;
        return json;
    }

    public override void FromJson(JObject json)
    {
        GameCost.TryReadFromJson(json.Object("cost"), out _cost);
        _timeStamp = json.Long("timestamp");
        _serverId = json.Int("serverId");
        _offerId = json.Int("offerId");
        _resourceBalance = json.Object("balance");
    }
}
