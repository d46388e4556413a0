/*
 * Opens a chest or scroll of the player's own, or one sold by an offer, and keeps the player's
 * state in step with the payment. The base class drives it: Apply spends the price and calls
 * OnPaid, Rollback refunds it and calls OnReturned, and Consume applies and shows the contents of
 * the confirmation. _isOwn decides what the two hooks change: the chest itself, or the purchase
 * counts of the offer and the chest. It is saved with _offerId, so that an operation loaded from a
 * save is undone the same way it was paid.
 */
namespace Hexbanner;

/// <summary>Opens a chest or scroll whose contents the server draws.</summary>
[OperationType(7)]
public sealed partial class ChestOperation : PaidChestOperation
{
    private long _offerId;

    /// <summary>Whether it is one of the player's own chests, whose stock, price or cooldown it changes.</summary>
    private bool _isOwn;

    public ChestOperation(JObject json) => FromJson(json);

    /// <param name="chestResult">The contents that the client has drawn, if any.</param>
    public ChestOperation(
        long timestamp, ChestType chestType, GameCost cost, int serverId, int offerId, List<ChestResult>? chestResult)
        : base(timestamp, chestType, cost, serverId, chestResult) => _offerId = offerId;

    /// <summary>Opens one of the player's own chests.</summary>
    /// <param name="drawn">The contents that the client has drawn, if any.</param>
    public ChestOperation(ChestType chestType, GameCost cost, List<ChestResult>? drawn = null)
        : this(GetTimestamp(), chestType, cost, (int)chestType, -1, drawn) => _isOwn = true;

    /// <summary>The offer that has sold the chest; below 1 for none.</summary>
    public long offerId => _offerId;

    /// <summary>
    /// Tuples compare by value, so two operations have equal subjects when all four parts match.
    /// With the currency in it, the same offer bought for another currency is a different subject.
    /// </summary>
    public override object subject => (type, _serverId, _offerId, price.currency);

    public override string shopReason => FindChest(Player.current)?.id ?? "";

    /// <summary>
    /// LevelUp gets a new object on each call, while the other chests come from the player. Types
    /// without an entry, such as Clan, give null, which the callers skip with "?.".
    /// </summary>
    private Chest? FindChest(Player player) => _chestType switch
    {
        ChestType.Free => player.chestFree,
        ChestType.Normal => player.chestNormal,
        ChestType.LevelUp => new ChestLevelUp(),
        ChestType.PremiumSmall => player.chestPremiumSmall,
        ChestType.Premium => player.chestPremium,
        ChestType.Duel => player.chestDuels,
        ChestType.ScrollFree => player.scrollFree,
        ChestType.ScrollNormal => player.scrollNormal,
        ChestType.ScrollPremium => player.scrollPremium,
        _ => null,
    };

    protected override void OnPaid(Player player)
    {
        if (_isOwn)
            FindChest(player)?.Take();
        else
            Count(player, 1);
    }

    /// <summary>
    /// Must mirror OnPaid branch by branch, or a refused chest would leave its cooldown, price or
    /// counts changed.
    /// </summary>
    protected override void OnReturned(Player player)
    {
        if (_isOwn)
            FindChest(player)?.Return();
        else
            Count(player, -1);
    }

    /// <summary>
    /// The change is 1 on payment and -1 on return, so that a purchase and its rollback cancel out
    /// in both counters.
    /// </summary>
    private void Count(Player player, int change)
    {
        player.offers.CountPurchase(_offerId, change, price.currency);
        FindChest(player)?.CountOffer(change);
    }

    protected override void AddDetails(JObject json) => json["offerId"] = _offerId;

    public override JObject ToJson()
    {
        var json = base.ToJson();
        if (_isOwn)
            json["isOwn"] = true;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _offerId = json.Long("offerId", -1);
        _isOwn = json.Bool("isOwn");
    }

    public override List<ChestResult> ExtractResult(JArray arr, bool isLimited) => ExtractResult(arr, isLimited, _chestType);

    public override bool Consume(JObject json)
    {
        base.Consume(json);
        // The base call has already applied, logged and shown the contents. The stars added here
        // come from the same medalsToUnlock that Show gives to the popup, so the two must stay
        // equal.
        if (_chestType == ChestType.Duel)
        {
            Player.current.tasks.AddStars(Player.current.cache.vars.medalsToUnlock);
            Player.current.Save(false);
        }
        return true;
    }

    protected override void Show(List<ChestResult> results)
    {
        // Scrolls go straight to the popup with one row, however many there are. For creatures,
        // the type test accepts both popups, since the one with two rows derives from
        // Shop2ChestResultPopup.
        if (_chestType is ChestType.ScrollFree or ChestType.ScrollNormal or ChestType.ScrollPremium)
            CommonUI.current.MakeChestResultPopup(results, ChestResultType.Spells).chest = _chestType;
        else if (CommonUI.current.ShowChestResults(results, ChestResultType.Creatures) is Shop2ChestResultPopup popup)
            (popup.chest, popup.stars) = (_chestType, _chestType == ChestType.Duel ? Player.current.cache.vars.medalsToUnlock : 0);
    }
}
