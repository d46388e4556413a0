namespace Hexbanner;

/// <summary>Handles the network messages of a live battle that are meant for one side.</summary>
public interface INetworkEventFilter
{
    /// <summary>True when the event was handled, and no other filter should get it.</summary>
    bool Filter(in NetworkEvent happened, NetworkConnection connection);
}
