using System.Collections;

namespace Hexbanner;

/// <summary>
/// Opens the chest that the player's clan has won at an event. While the operation is pending, the chest counts as collected.
/// </summary>
[OperationType(10)]
public sealed class ClanChestOperation : PaidChestOperation
{
    /// <summary>The event whose chest the player has collected before.</summary>
    private long? _formerId;

    public ClanChestOperation(JObject json) => FromJson(json);

    /// <param name="serverId">The id of the clan event.</param>
    public ClanChestOperation(long timestamp, ChestType chestType, GameCost cost, long serverId, List<ChestResult>? chestResult)
        : base(timestamp, chestType, cost, serverId, chestResult) { }

    public override bool Apply() => !Player.current.chestClan.isCollected && base.Apply();

    protected override void OnPaid(Player player)
    {
        _formerId = player.chestClan.collectedId;
        player.chestClan.CollectChest(_serverId);
    }

    protected override void OnReturned(Player player) => player.chestClan.CollectChestRollback(_serverId, _formerId);

    public override JObject ToJson()
    {
        var json = base.ToJson();
        if (_formerId is { } former)
            json["formerId"] = former;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _formerId = json.ContainsKey("formerId") ? json.Long("formerId") : null;
    }

    public override List<ChestResult> ExtractResult(JArray arr, bool isLimited)
    {
        var results = ChestOperation.Read(arr, isLimited, _chestType);
        Chest.AddPremiumXPResult(results, Player.current.cache.vars.xpClanChest);
        return results;
    }

    protected override void Show(List<ChestResult> results) => Player.current.hostBehaviour.StartCoroutine(ShowResult(results));

    /// <summary>Players at the highest level who have paid before are then asked for feedback.</summary>
    private static IEnumerator ShowResult(List<ChestResult> results)
    {
        yield return Utilities.WaitForPopup(CommonUI.current.MakeChestResultPopup(results, ChestResultType.Creatures));
        var player = Player.current;
        if (player.cache.paymentTotal >= 1 && player.level == player.GetMaxLevel())
            yield return Utilities.WaitForPopup(CommonUI.current.MakeFeedbackPopup());
    }
}
