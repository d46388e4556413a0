/*
 * Gives operations on a named item their identity and their JSON form. The type, the timestamp and
 * the item name decide whether two operations are the same, be it against another object or
 * against JSON. FromJson also reads a balance, which ToJson here doesn't write.
 */
namespace Hexbanner;

/// <summary>An operation on one kind of item, identified by its timestamp and the item's name.</summary>
public abstract class ItemOperation : ExchangeOperation
{
    protected long _timeStamp;
    protected string _item = "";
    protected JObject? _resourceBalance;

    /// <summary>
    /// Without the timestamp, so two operations of one type on the same item share a subject though
    /// they aren't equal.
    /// </summary>
    public override object subject => (type, _item);

    public override bool IdentifiedByJson(JObject? json) =>
        json is not null && json.Int("type") == type && json.Long("timestamp") == _timeStamp && json.String("item") == _item;

    public override bool Equals(object? obj) =>
        obj is ItemOperation other && other.GetType() == GetType() && other._timeStamp == _timeStamp && other._item == _item;

    public override int GetHashCode() => HashCode.Combine(_timeStamp, _item);

    public override JObject ToJson() => new() { ["type"] = type, ["timestamp"] = _timeStamp, ["item"] = _item };

    public override void FromJson(JObject json)
    {
        _timeStamp = json.Long("timestamp");
        _item = json.String("item") ?? "";
        _resourceBalance = json.Object("balance");
    }
}
