/*
 * Swaps a resource for gold in Apply, without waiting for the server, and swaps them back in
 * Rollback. The request's id serves as the number, so gifts to one request share a subject and the
 * timestamp tells them apart. The resource and the reward are saved, so a restored operation can
 * still be rolled back.
 */
namespace Hexbanner;

/// <summary>Gives a resource to a clan mate who has asked for it in the chat, and gets some gold for that.</summary>
[OperationType(1)]
public sealed class ResourceSendOperation : NumberedOperation
{
    private ItemResource _resource;
    private int _goldReward;

    public ResourceSendOperation(JObject json) => FromJson(json);

    public ResourceSendOperation(long timestamp, long requestId, string resourceId, int amount, int goldReward)
    {
        _timeStamp = timestamp;
        _serverId = requestId;
        _resource = new(resourceId, amount);
        _goldReward = goldReward;
    }

    public override string GetReceipt(JObject confirmation, bool isLate) => Localization.GetMessageFormat(
        "ClansPopupChatMessageResources.RewardForResource", Tables.ItemResources[Tables.FindItemResourceIndex(_resource.id)].GetTitle(),
        _goldReward);

    public override bool Apply()
    {
        // Both checks come before AddGold, so there is no reward for an empty gift or for a
        // resource that couldn't be spent.
        if (_resource.amount <= 0 || !Player.current.SpendItemResource(_resource))
            return false;
        Player.current.AddGold(_goldReward);
        Player.current.LogAction("operations.sendApply", MakeLog(_goldReward));
        return true;
    }

    public override void Rollback()
    {
        // The player may have spent the gold by now. The resource is returned either way, and the
        // log shows what happened: for a reward of 20, gold is -20 if it was taken and is left out
        // if not.
        var isTaken = Player.current.SpendGold(_goldReward);
        Player.current.ReturnItemResource(_resource);
        Player.current.LogAction("operations.sendRollBack", MakeLog(isTaken ? -_goldReward : null));
    }

    private JObject MakeLog(int? gold)
    {
        var log = new JObject();
        if (gold is { } amount)
            log["gold"] = amount;
        log["timestamp"] = _timeStamp;
        log["serverId"] = _serverId;
        log["itemResources"] = ResourceReceiveOperation.MakeLog(_resource);
        return log;
    }

    public override JObject ToJson() => new()
    {
        ["type"] = type,
        ["timestamp"] = _timeStamp,
        ["resourceId"] = _resource.id,
        ["resourceAmount"] = _resource.amount,
        ["goldReward"] = _goldReward,
        ["serverId"] = _serverId,
    };

    public override void FromJson(JObject json)
    {
        _timeStamp = json.Long("timestamp");
        _serverId = json.Long("serverId", -1);
        _resource = new(json.String("resourceId"), json.Int("resourceAmount"));
        _goldReward = json.Int("goldReward");
    }
}
