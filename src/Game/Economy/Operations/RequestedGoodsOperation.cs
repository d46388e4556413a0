/*
 * Collects goods that were given for a request, with the request's id in place of a timestamp, so
 * collecting one request twice counts as the same operation. The abstract class handles identity
 * and the receipt, and the derived ones decide when the goods arrive. Resources are added in Apply
 * and taken back in Rollback. Creatures are added only in Consume, so their Apply and Rollback
 * just write logs.
 */
namespace Hexbanner;

/// <summary>
/// Collects what clan mates have given in reply to the player's request in the chat. It is identified by the request.
/// </summary>
public abstract class RequestedGoodsOperation : ExchangeOperation
{
    private const int MaxNameLength = 30;
    /// <summary>
    /// Applies to the heading of the receipt; the lines of the givers are added after wrapping.
    /// </summary>
    private const int LineLength = 35;

    /// <summary>
    /// Saved as "serverId", but the derived classes log it as "timestamp".
    /// </summary>
    protected long _id;

    public override object subject => (type, _id);

    protected abstract string title { get; }

    /// <summary>Lists who has given how much.</summary>
    public override string GetReceipt(JObject confirmation, bool isLate)
    {
        // Names are shortened before they are escaped, so the cut can't fall inside an escape
        // sequence. A missing list counts as empty.
        var givers = (confirmation.Object("extra").Array("donaters") ?? []).Select(giver =>
            $"\n{ClansPopupChatMessageBase.Escape(Utilities.ScaleStringWidth(giver.String("name"), MaxNameLength))}: {giver.Int("donated")}");
        var list = string.Concat(givers);
        // Two givers yield the heading, a colon and two lines, each starting with its own line
        // break. Without givers the colon is dropped too.
        return QvText.WrapRich(Localization.GetMessageFormat("ClansPopupChatMessageResources.Got", title), LineLength)
            + (list == "" ? "" : ":" + list);
    }

    public override bool IdentifiedByJson(JObject? json) =>
        json is not null && json.Int("type") == type && json.Long("serverId") == _id;

    public override bool Equals(object? obj) =>
        obj is RequestedGoodsOperation other && other.GetType() == GetType() && other._id == _id;

    public override int GetHashCode() => _id.GetHashCode();
}

[OperationType(2)]
public sealed class ResourceReceiveOperation : RequestedGoodsOperation
{
    private ItemResource _resource;

    public ResourceReceiveOperation(JObject json) => FromJson(json);

    public ResourceReceiveOperation(long requestId, string resourceId, int amount) =>
        (_id, _resource) = (requestId, new(resourceId, amount));

    public ItemResource GetResourceItem() => _resource;

    protected override string title => Tables.ItemResources[Tables.FindItemResourceIndex(_resource.id)].GetTitle();

    public override bool Apply()
    {
        Player.current.AddItemResource(_resource);
        Player.current.LogAction("operations.receiveApply", MakeLog());
        return true;
    }

    public override void Rollback()
    {
        Player.current.SpendItemResource(_resource);
        Player.current.LogAction("operations.receiveRollBack", MakeLog());
    }

    private JObject MakeLog() => new() { ["timestamp"] = _id, ["itemResources"] = MakeLog(_resource) };

    /// <summary>
    /// ResourceSendOperation uses this as well, so both log a resource in the same form: an array
    /// with one entry.
    /// </summary>
    internal static JArray MakeLog(ItemResource resource) =>
        new() { new JObject { ["id"] = resource.id, ["amount"] = resource.amount } };

    public override JObject ToJson() => new()
    {
        ["type"] = type,
        ["serverId"] = _id,
        ["resourceId"] = _resource.id,
        ["resourceAmount"] = _resource.amount,
    };

    public override void FromJson(JObject json) =>
        (_id, _resource) = (json.Long("serverId"), new(json.String("resourceId"), json.Int("resourceAmount")));
}

[OperationType(13)]
public sealed class ClanCreatureReceiveOperation : RequestedGoodsOperation
{
    /// <summary>
    /// Null if the name in the JSON isn't found. The title is then empty, and the logs and the JSON
    /// carry no class name.
    /// </summary>
    private CreatureMetadata? _creature;
    private int _amount;

    public ClanCreatureReceiveOperation(JObject json) => FromJson(json);

    public ClanCreatureReceiveOperation(long requestId, CreatureMetadata creature, int amount)
    {
        _id = requestId;
        _creature = creature;
        _amount = amount;
    }

    protected override string title => _creature?.title ?? "";

    public override bool Apply()
    {
        Player.current.LogAction("operations.clanCreatureReceiveApply", MakeLog());
        return true;
    }

    public override void Rollback() => Player.current.LogAction("operations.clanCreatureReceiveRollBack", MakeLog());

    public override bool Consume(JObject json)
    {
        // The creatures are given here and nowhere else in this class. If this moved to Apply,
        // Rollback would have to take them away again.
        Player.current.AddUnits(_creature, _amount, Player.CreatureSource.Gift);
        var log = MakeLog();
        log["amount"] = _amount;
        Player.current.LogAction("operations.clanCreatureReceiveConsume", log);
        return true;
    }

    /// <summary>
    /// Leaves out the amount, which Consume adds for itself.
    /// </summary>
    private JObject MakeLog() => new() { ["timestamp"] = _id, ["creature"] = _creature?.className };

    public override JObject ToJson() => new()
    {
        ["type"] = type,
        ["serverId"] = _id,
        ["creature"] = _creature?.className,
        ["amount"] = _amount,
    };

    public override void FromJson(JObject json)
    {
        _id = json.Long("serverId");
        // Only the class name is saved, so the metadata is looked up anew when an operation is
        // restored.
        _creature = CreatureMetadata.Find(json.String("creature"));
        _amount = json.Int("amount");
    }
}
