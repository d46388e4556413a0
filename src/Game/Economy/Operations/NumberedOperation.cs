/*
 * Identifies an operation by its type, timestamp and number, against other objects as well as
 * JSON. Derived classes set both fields, and must write them under the keys that IdentifiedByJson
 * reads.
 */
namespace Hexbanner;

/// <summary>An operation that is identified by its timestamp and a number.</summary>
public abstract class NumberedOperation : ExchangeOperation
{
    protected long _timeStamp;
    protected long _serverId;

    /// <summary>
    /// Leaves out the timestamp, so operations of one type with the same number share it.
    /// </summary>
    public override object subject => (type, _serverId);

    public override bool IdentifiedByJson(JObject? json) =>
        json is not null && json.Int("type") == type && json.Long("timestamp") == _timeStamp
        && json.Long("serverId") == _serverId;

    public override bool Equals(object? obj) =>
        obj is NumberedOperation other && other.GetType() == GetType() && other._timeStamp == _timeStamp
        && other._serverId == _serverId;

    public override int GetHashCode() => HashCode.Combine(_timeStamp, _serverId);
}
