namespace Hexbanner;

/// <summary>Takes from a live battle's messages those that are meant for it.</summary>
public interface INetworkEventFilter
{
    /// <summary>True when nobody else should see the event.</summary>
    bool Filter(in NetworkEvent happened, NetworkConnection connection);
}
