/*
 * Trades creatures for gold at once, before the server's confirmation: Apply takes the units and
 * then pays, and Rollback reverses that. _goldReward starts as the base reward and is overwritten
 * by Apply with the amount really paid, on which Rollback, the receipt and later JSON depend.
 * Apply must therefore run only once per instance.
 */
namespace Hexbanner;

/// <summary>Gives creatures to a clan mate who has asked for them in the chat, and gets some gold for that.</summary>
[OperationType(12)]
public sealed class ClanCreatureSendOperation : NumberedOperation
{
    private const int LevelWithoutBonus = 25;

    private CreatureMetadata? _creature;
    private int _amount;
    private int _goldReward;

    public ClanCreatureSendOperation(JObject json) => FromJson(json);

    public ClanCreatureSendOperation(long timestamp, long requestId, CreatureMetadata creature, int amount, int goldReward)
    {
        _timeStamp = timestamp;
        _serverId = requestId;
        _creature = creature;
        _amount = amount;
        _goldReward = goldReward;
    }

    /// <summary>
    /// Apply opens its own alert when units are lacking, so the order adds no general error.
    /// </summary>
    public override bool explainsShortage => true;

    public override string GetReceipt(JObject confirmation, bool isLate) => Localization.GetMessageFormat(
        "ClansPopupChatMessageCreature.YourSendAndGet", _creature?.title ?? "", _goldReward);

    public override bool Apply()
    {
        var player = Player.current;
        if (!player.GiftUnits(_creature, _amount))
        {
            AlertPopup.Create(Localization.GetMessage("ClanCreatureOperation.CreatureLack"));
            return false;
        }
        // Levels up to 26 give the factor 1; at level 30 a base reward of 10 becomes 10 * (30 -
        // 25) = 50.
        _goldReward *= Math.Max(1, player.level - LevelWithoutBonus);
        player.AddGold(_goldReward);
        var log = MakeLog(_goldReward);
        // Counted after the gift, so it is what the player has left.
        log["creatureCount"] = player.GetAvaliableUnit(_creature!.className)?.amount ?? 0;
        player.LogAction("operations.clanCreatureSendApply", log);
        return true;
    }

    public override void Rollback()
    {
        var player = Player.current;
        var isTaken = player.SpendGold(_goldReward);
        player.AddUnits(_creature, _amount, Player.CreatureSource.Gift, gifted: true);
        // The creatures are returned whether or not the gold could be taken back; if it couldn't,
        // null leaves the gold entry out of the log.
        player.LogAction("operations.clanCreatureSendRollBack", MakeLog(isTaken ? -_goldReward : null));
    }

    private JObject MakeLog(int? gold)
    {
        var log = new JObject();
        if (gold is { } amount)
            log["gold"] = amount;
        log["timestamp"] = _timeStamp;
        log["serverId"] = _serverId;
        log["creature"] = _creature?.className;
        log["amount"] = _amount;
        return log;
    }

    public override JObject ToJson() => new()
    {
        ["type"] = type,
        ["timestamp"] = _timeStamp,
        ["creature"] = _creature?.className,
        ["amount"] = _amount,
        ["goldReward"] = _goldReward,
        ["serverId"] = _serverId,
    };

    public override void FromJson(JObject json)
    {
        _timeStamp = json.Long("timestamp");
        _serverId = json.Long("serverId", -1);
        _creature = CreatureMetadata.Find(json.String("creature"));
        _amount = json.Int("amount");
        _goldReward = json.Int("goldReward");
    }
}
