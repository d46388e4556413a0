namespace Hexbanner;

/// <summary>Opens a chest or scroll whose contents the server draws.</summary>
[OperationType(7)]
public sealed partial class ChestOperation : PaidChestOperation
{
    private long _offerId;

    public ChestOperation(JObject json) => FromJson(json);

    /// <param name="chestResult">The contents that the client has drawn, if any.</param>
    public ChestOperation(
        long timestamp, ChestType chestType, GameCost cost, int serverId, int offerId, List<ChestResult>? chestResult)
        : base(timestamp, chestType, cost, serverId, chestResult) => _offerId = offerId;

    protected override void OnPaid(Player player) => player.offers.CountPurchase(_offerId, 1);

    protected override void OnReturned(Player player) => player.offers.CountPurchase(_offerId, -1);

    protected override void AddDetails(JObject json) => json["offerId"] = _offerId;

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _offerId = json.Long("offerId", -1);
    }

    public override List<ChestResult> ExtractResult(JArray arr, bool isLimited) => ExtractResult(arr, isLimited, _chestType);

    public override bool Consume(JObject json)
    {
        base.Consume(json);
        if (_chestType == ChestType.Duel)
        {
            Player.current.tasks.AddStars(Player.current.cache.vars.medalsToUnlock);
            Player.current.Save(false);
        }
        return true;
    }

    protected override void Show(List<ChestResult> results)
    {
        if (_chestType is ChestType.ScrollFree or ChestType.ScrollNormal or ChestType.ScrollPremium)
            CommonUI.current.MakeChestResultPopup(results, ChestResultType.Spells);
        else if (CommonUI.current.ShowChestResults(results, ChestResultType.Creatures) is Shop2ChestResultPopup popup)
            popup.chest = _chestType;
    }
}
