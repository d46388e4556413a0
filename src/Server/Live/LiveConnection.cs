namespace Hexbanner.Server;

/// <summary>A connected socket, real or in memory. The server calls it while it holds its lock, so its methods must not block.</summary>
public abstract class LiveConnection
{
    /// <summary>The seat that uses the socket. Null before the player has registered.</summary>
    internal Seat? Seat { get; set; }

    internal LiveRooms Rooms { get; set; } = null!;
    internal DateTime OpenedAt { get; set; }

    protected internal abstract void Send(string text);
    protected internal abstract void Close(int code, string reason);

    /// <summary>Sends a message after the current transaction has been committed.</summary>
    internal void Post(string text) => Rooms.Outbox.Add(() => Send(text));

    /// <summary>Closes the socket after the messages that were posted before.</summary>
    internal void PostClose(int code) => Rooms.Outbox.Add(() => Close(code, ""));
}

/// <summary>The server's close codes. Clients only reconnect after the first one.</summary>
internal static class LiveCloseCode
{
    /// <summary>The server shuts down.</summary>
    public const int ServerEnds = 1001;

    /// <summary>The player has surrendered.</summary>
    public const int Surrender = 4001;

    /// <summary>The client has sent invalid or too long messages, or hasn't registered in time.</summary>
    public const int Refused = 4003;

    /// <summary>The match to which the client reconnects doesn't exist any more.</summary>
    public const int Unknown = 4004;

    /// <summary>The player was disconnected for too long.</summary>
    public const int Lost = 4005;

    /// <summary>The player has reconnected with another socket.</summary>
    public const int Replaced = 4007;
}
